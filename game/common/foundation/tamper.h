// What the client does when it finds that somebody cheats with it.
#pragma once
#include "protocol/tamper.h"

namespace g_Self {

// Tells the server (an EZuobiType, and what was found), once for each kind. The player is logged out in the next frame.
void reportZuobi(int type, std::string_view detail = {}, bool logsOut = true);

// With the time of each heartbeat, and when it was asked for: reports a clock that keeps running much faster than the server's.
void checkAddSpeedZuobi(std::int64_t serverTime, double askedAt);

}
