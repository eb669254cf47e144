// What the world boss and the guild bosses share: nobody beats them in one fight, and only the damage counts.
#pragma once
#include "protocol/world_boss.h"
#include "server/common/player.h"

inline constexpr int NoFightYet = 31085;  // error code of a sweep without an earlier fight to repeat

BattleTeam bigBossTeam(int hero, int level);

// From the boxes that this much damage has opened.
AwardList awardsUpTo(const auto& boxes, std::int64_t hurt) {
    AwardList awards;
    for (auto& box : boxes)
        if (box.Hurt <= hurt) awards.push_back(box.Award);
    return awards;
}

// The damage in a request isn't signed, so it only counts as far as the result confirms it.
std::int64_t provenHurt(std::int64_t claimed, const ResultInfo& result);

// The damage that an invented player does the world boss in one fight. It falls with each place.
std::int64_t hurtAtPlace(int place);
BossRecord inventRecord(const Player& fighter, int bossHero, int function, std::int64_t hurt, std::int64_t time);
