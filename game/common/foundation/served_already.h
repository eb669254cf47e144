// A late answer may be kept for the next tap that asks for the same.
#pragma once
#include "game/common/foundation/message.h"

// Returns true if a kept answer has just served this request, so that it needn't be sent.
inline bool (*g_isServedAlready)(const Request&) = [](const Request&) { return false; };
