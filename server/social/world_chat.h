// The latest lines of a world's chat.
#pragma once
#include "protocol/chat.h"
#include "server/common/world.h"

inline const Kept<std::vector<ChatInfo>> worldChat{"WorldChat"};  // the oldest first
