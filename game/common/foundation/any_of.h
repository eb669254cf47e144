// Random choices from the general stream of random numbers. Battles have their own: Battle::pick.
#pragma once
#include "engine/base/random.h"

// Returns one of the choices, which must not be empty.
auto& anyOf(auto&& choices) { return choices[random(0, int(std::size(choices)) - 1)]; }
