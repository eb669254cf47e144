// What a player may write about a hero. The client and the local server both ask here.
#pragma once
#include "engine/std.h"

inline constexpr int MAX_CHAT_LEN = 300;  // bytes, of a comment as of a line in the chat

std::string getCommentFault(std::string_view trimmed);  // what the player is told; empty: it is fine
