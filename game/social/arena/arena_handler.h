// The player's place in the arena: the opponents, the latest fights, and what the last fight has changed.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/red_point.h"
#include "protocol/arena.h"

EVENT(Event_Update_ArenaInfo)
EVENT(Event_Update_ArenaCombatList)
EVENT(Event_GS_Arena_FightPreview_Ack, std::int64_t roleId, int rank)
EVENT(Event_Arena_FightResult_Ack)
EVENT(Event_GS_Arena_RecordList_Ack)

class qnArenaHandler : public Handler {
public:
    // Missing parts of an answer are logged as a warning, and change nothing.
    void updateArenaInfo(const std::optional<ArenaInfo>& info, bool keepOld = false);
    void updateArenaPlayerList(std::optional<std::vector<ArenaPlayerInfo>> players);
    void updateRecordListData(std::optional<std::vector<ArenaFightRecord>> records);

    bool hasArenaCanFight() const { return g_GameData::ArenaInfo->CombatCount < g_GameData::ArenaInfo->DailyCount; }
    bool hasRedPoint() const;

    std::vector<ArenaPlayerInfo> PlayerList;                  // best first
    std::optional<std::vector<ArenaFightRecord>> RecordList;  // newest first
    ::AwardList AwardList;                                    // of the last fight
    int oldRank = 0, oldBestRank = 0;                         // the ranks before that fight
    bool recordNotify = false;                                // there are records that the player hasn't seen
};
HANDLER(kArenaHandler, qnArenaHandler)

namespace ERedPointType {
inline RedPoint Arena;
}

int getArenaDailyAward(int rank);  // in honour; 0 below the last rank with an award
