// "Welcome back": the last account logs in by itself, unless the player chooses another one within two seconds.
#pragma once
#include "engine/std.h"

void showLoginLoading(const std::string& userId, const std::string& token);
