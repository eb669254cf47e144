#pragma once
#include "game/common/foundation/handler.h"
#include "protocol/arena.h"

class qnArenaHandler : public Handler {
public:
    bool hasArenaCanFight() const { return g_GameData::ArenaInfo->CombatCount < g_GameData::ArenaInfo->DailyCount; }
};
HANDLER(21, kArenaHandler, qnArenaHandler)
