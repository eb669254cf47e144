// A player who follows the red dots.
#pragma once
#include "tests/whole/regular.h"

using Buttons = std::vector<std::string>;

bool wearsDot(Node&);
bool isOffered(Node&);  // a button that has an effect here, and costs no real money

// Touches everything with a dot, also in windows that this opens, and in each claims awards and tries `buttons`.
void followDots(Regular& game, const Buttons& buttons = {});
