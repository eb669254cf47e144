// A quick choice from the general stream of random numbers. Battles have their own: Battle::pick.
#pragma once
#include "engine/base/random.h"

// One of the choices, of which there must be some.
auto& anyOf(auto&& choices) { return choices[random(0, int(std::size(choices)) - 1)]; }
