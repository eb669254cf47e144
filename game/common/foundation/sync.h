// Requests that the server may ask the client to repeat because their data has changed: after a purchase, or when it
// refused something because the client's data was old. A feature declares its own next to the answer's handler:
//
//     SYNC(GS_Arena_Data)
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/message.h"
#include "protocol/sync.h"

EVENT(Event_Game_Data)     // all of the player's data has been reloaded, as when a day begins
EVENT(Event_Notices_Lost)  // then, after a new login, for what isn't part of that data

// Shows what the player has more of in newer data, before it is applied. Set by the award windows.
inline void (*g_tellGains)(const Json& data) = [](const Json&) {};

void SyncMsg(int requestId);  // the log names a request that no feature has declared
bool hasSync(int requestId);
bool addSync(int requestId, void (*ask)());

// Fetched quietly, since the data may change while the player is busy.
#define SYNC(Name) \
    [[maybe_unused]] static const bool sync_##Name = addSync(MSG_ID(#Name "_Req"), [] { send(Name##_Req{}, Quiet{}); });
