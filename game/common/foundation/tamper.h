// How the client reacts to cheating.
#pragma once
#include "protocol/tamper.h"

namespace g_Self {

// Reports an EZuobiType to the server, with what was found, once per type. The player is logged out in the next frame.
void reportZuobi(int type, std::string_view detail = {}, bool logsOut = true);

// Call it for each heartbeat. Reports a clock that keeps running much faster than the server's.
void checkAddSpeedZuobi(std::int64_t serverTime, double askedAt);

}
