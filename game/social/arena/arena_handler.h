#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "protocol/arena.h"

EVENT(Event_Update_ArenaInfo)
EVENT(Event_GS_Arena_FightPreview_Ack, std::int64_t roleId, int rank)

class qnArenaHandler : public Handler {
public:
    bool hasArenaCanFight() const { return g_GameData::ArenaInfo->CombatCount < g_GameData::ArenaInfo->DailyCount; }
};
HANDLER(21, kArenaHandler, qnArenaHandler)
