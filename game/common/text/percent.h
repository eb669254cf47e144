#pragma once
#include "engine/std.h"

// Decimal numbers as the player's language writes them, with all digits or rounded to `places`.
std::string decimal(double number, int places = -1);  // "12.5", "12,5"
std::string percent(double number, int places = -1);  // "12.5%", "12,5 %", "%12,5"
std::string_view thousandsSign();                     // "1,000", "1.000", "1 000"
