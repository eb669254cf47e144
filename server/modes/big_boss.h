// What the bosses of the world and of the guilds share: nobody beats them in one fight, and only the damage counts.
#pragma once
#include "protocol/world_boss.h"
#include "server/common/player.h"

inline constexpr int NoFightYet = 31085;  // the error of a sweep that has no fight to repeat

BattleTeam bigBossTeam(int hero, int level);
AwardInfo drawFromPool(int poolId);  // what a box holds

// Of the boxes that so much damage has opened.
AwardList awardsUpTo(const auto& boxes, std::int64_t hurt) {
    AwardList awards;
    for (auto& box : boxes)
        if (box.Hurt <= hurt) awards.push_back(box.Award);
    return awards;
}

// The damage that a request names isn't signed, so it counts only as far as the result bears it out.
std::int64_t provenHurt(std::int64_t claimed, const ResultInfo& result);

// What an invented player deals in one fight. It falls from each place to the next.
std::int64_t hurtAtPlace(int place);
BossRecord inventRecord(const Player& fighter, int bossHero, int function, std::int64_t hurt, std::int64_t time);
