// A player who lets the red dots lead him.
#pragma once
#include "tests/whole/regular.h"

using Buttons = std::vector<std::string>;

bool wearsDot(Node&);
bool isOffered(Node&);  // a button that does something here, and costs no real money

// He touches whatever wears a dot, also in the windows that this opens. Everywhere he claims, and tries `buttons`.
void followDots(Regular& game, const Buttons& buttons = {});
