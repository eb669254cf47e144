// The requests that the server may ask the client to send again, because their data has changed: after a purchase, or
// when an answer was refused for data that is old. A feature names its own, beside the answer that they bring:
//
//     SYNC(GS_Arena_Data)
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/message.h"
#include "protocol/sync.h"

EVENT(Event_Game_Data)  // all of the player's data has come anew, as it does when a day begins

void SyncMsg(int requestId);  // one that nobody has named sends nothing
bool hasSync(int requestId);
bool addSync(int requestId, void (*ask)());

#define SYNC(Name) \
    [[maybe_unused]] static const bool sync_##Name = addSync(MSG_ID(#Name "_Req"), [] { send(Name##_Req{}); });
// For what changes while the player does something else: fetching it must not hold him up.
#define QUIET_SYNC(Name) \
    [[maybe_unused]] static const bool sync_##Name = addSync(MSG_ID(#Name "_Req"), [] { send(Name##_Req{}, Quiet{}); });
