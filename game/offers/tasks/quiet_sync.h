// Tasks move on while the player does something else, and the server says so. Fetching them then must not hold him up.
#pragma once
#include "game/common/foundation/sync.h"

#define QUIET_SYNC(Name) \
    [[maybe_unused]] static const bool sync_##Name = addSync(MSG_ID(#Name "_Req"), [] { send(Name##_Req{}, Quiet{}); });
