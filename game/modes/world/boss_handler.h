// The world boss: his hours, the player's rank, and the boxes that damage drops.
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
    bool isWorldBossTime() const;  // he can be fought
    BossPhase getWorldBossLeftTm() const;
    int fightsLeft() const;
    bool hasRedPoint() const;

    void updateRankListData(const std::vector<RankDetail>& rows);
    void updateSelfRankData(const std::optional<RankData>& rank);
    void updateWorldBossDetail(const std::optional<WorldBossDetail>& detail);
    int getBoxCount(std::int64_t hurt) const;  // that so much damage drops

    RankData selfRankData;
    WorldBossDetail worldBossDetail;
    std::int64_t worldbossHurt = 0;  // of the last result that was sent
    AwardList sweepAwardList;        // of the last sweep, of a guild's boss too
    int reborn = ECommonState::NO;   // in the running fight
    bool isRebornOffered = false;
};
HANDLER(kWorldBossHandler, qnWorldBossHandler)

namespace ERedPointType {
inline RedPoint WorldBoss;
}
