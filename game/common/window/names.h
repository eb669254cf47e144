// Names and short texts that players type for others to read.
#pragma once
#include "engine/std.h"

inline constexpr int MAX_ROLENAME_LEN = 16;

// The text that tells what is wrong with a name; 0: nothing.
int nameFault(std::string_view name);
inline constexpr int NameHasBadWords = 10758;

// Without blanks around it, or nothing: the player was then told what is wrong with it.
std::optional<std::string> checkedName(std::string_view typed);

// Asks for one, and gives it on once it is fine.
void showChangeTextWnd(std::string_view text, std::function<void(const std::string&)> changeText);
