// Unguessable tokens, and hashes of passwords.
#pragma once
#include "engine/std.h"

std::string randomToken(std::size_t bytes = 16);  // as hexadecimal digits

// Slow on purpose: about 0.1 seconds. The hash includes its salt and parameters.
std::string hashPassword(std::string_view password);
bool isPassword(std::string_view password, std::string_view hash);
