/*
 * Ties GS_Arena_Data to ArenaInfo and lights the arena's red point only while the function isn't
 * locked and a fight is possible.
 */
#include "game/arena/arena_handler.h"

#include "game/foundation/sync.h"
#include "game/window/function_lock.h"
#include "game/window/red_point.h"
#include "protocol/enums.h"

SYNC(GS_Arena_Data)
ON_ACK(GS_Arena_Data, PUT(ArenaInfo))

RED_POINT(Arena) { return !isLockNoTip(EFuncType::Arena) && g_Self::kArenaHandler->hasArenaCanFight(); }
