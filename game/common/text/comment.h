// The rules for players' comments on heroes, shared by the client and the local server.
#pragma once
#include "engine/std.h"

inline constexpr int MAX_CHAT_LEN = 300;  // bytes, in comments and chat lines

std::string getCommentFault(std::string_view trimmed);  // what to tell the player; empty: no fault
