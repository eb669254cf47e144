// The world boss: its hours, the player's rank, and the boxes earned by damage.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/red_point.h"
#include "protocol/world_boss.h"

EVENT(Event_Update_WorldBoss)
EVENT(Event_GS_WorldBoss_FightReborn_Ack)
EVENT(Event_WorldBoss_FightResult_Ack)
EVENT(Event_WorldBoss_SaoDong_Ack)

struct BossPhase {
    double left = 0;  // seconds until the next one
    std::string text;
};

class qnWorldBossHandler : public Handler {
public:
    bool isWorldBossShowTime() const;
    bool isWorldBossTime() const;  // the boss can be fought now
    BossPhase getWorldBossLeftTm() const;
    int fightsLeft() const;
    bool hasRedPoint() const;

    void updateRankListData(const std::vector<RankDetail>& rows);
    void updateSelfRankData(const std::optional<RankData>& rank);
    void updateWorldBossDetail(const std::optional<WorldBossDetail>& detail);
    int getBoxCount(std::int64_t hurt) const;  // boxes earned by that much damage

    RankData selfRankData;
    WorldBossDetail worldBossDetail;
    std::int64_t worldbossHurt = 0;  // the damage in the last result sent
    AwardList sweepAwardList;        // of the last sweep, even if it was of a guild's boss
    int reborn = ECommonState::NO;   // whether the player was revived in the current fight
    bool isRebornOffered = false;
};
HANDLER(kWorldBossHandler, qnWorldBossHandler)

namespace ERedPointType {
inline RedPoint WorldBoss;
}
