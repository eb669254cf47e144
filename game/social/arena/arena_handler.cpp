#include "game/social/arena/arena_handler.h"

#include "game/common/foundation/sync.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/red_point.h"
#include "protocol/enums.h"

SYNC(GS_Arena_Data)
ON_ACK(GS_Arena_Data, PUT(ArenaInfo))

RED_POINT(Arena) { return !isLockNoTip(EFuncType::Arena) && g_Self::kArenaHandler->hasArenaCanFight(); }
