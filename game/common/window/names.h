// Names and short texts that players type and others read.
#pragma once
#include "engine/std.h"

inline constexpr int MAX_ROLENAME_LEN = 16;

// The text that explains what is wrong with a name; 0: nothing.
int nameFault(std::string_view name);
inline constexpr int NameHasBadWords = 10758;

// Returns the name without blanks around it, or nothing after telling the player what is wrong with it.
std::optional<std::string> checkedName(std::string_view typed);

// Asks for a name, and calls `changeText` once it is valid.
void showChangeTextWnd(std::string_view text, std::function<void(const std::string&)> changeText);
