#pragma once
#include "engine/std.h"

// Numbers with a fraction as the player's language writes them, with all their digits or with so many `places`.
std::string decimal(double number, int places = -1);  // "12.5", "12,5"
std::string percent(double number, int places = -1);  // "12.5%", "12,5 %", "%12,5"
std::string_view thousandsSign();                     // "1,000", "1.000", "1 000"
