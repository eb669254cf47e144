// Reads fractions to the last bit, whatever the standard library can do.
#pragma once
#include "engine/std.h"

// Takes a decimal number off the front of a text. If there is none, or none that fits, it returns false and changes
// nothing.
bool takeNumber(std::string_view& text, double& to);

// Our files measure in floats: lengths, seconds, degrees, shares. A number that is too large for any of these is
// damage: it returns false and changes nothing.
bool toMeasure(double number, float& to);
