// Texts that nobody can guess, and passwords kept so that nobody can read them.
#pragma once
#include "engine/std.h"

std::string randomToken(std::size_t bytes = 16);  // as hexadecimal digits

// Slow on purpose: about 0.1 seconds. The hash holds its salt and what it was made with.
std::string hashPassword(std::string_view password);
bool isPassword(std::string_view password, std::string_view hash);
