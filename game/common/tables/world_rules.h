// World rules shared by client and server: progress in the dungeon, and what idling yields.
#pragma once
#include "game/common/tables/world_tables.h"
#include "protocol/world.h"

inline constexpr std::int64_t LeastIdleTime = 720, MostIdleTime = 43200;  // in seconds: least to collect, most to store

struct DungeonProgress {
    int levelId = 0;    // next level to fight
    int chapterId = 0;  // where the heroes are: the last one, until the role level allows the next
    bool isOpen = true, isAllPassed = false;
    bool canFight() const { return levelId && isOpen && !isAllPassed; }
    bool liftsFogOf(const WorldMapAreaRow& area) const { return isOpen && area.dungeonId < chapterId; }
};
DungeonProgress dungeonProgress(const DungeonInfo& passed, int roleLevel);

AwardList chapterYield(int chapterId, std::int64_t seconds);
// The yield of the chapter and of the held nodes in the last `seconds` before `now`, without random finds.
AwardList idleYield(const WorldInfo& world, int chapterId, std::int64_t seconds, std::int64_t now);
int idleFinds(std::int64_t seconds, std::int64_t now);  // however often they are collected, none is lost
AwardList fastYield(const WorldInfo& world, int chapterId);
int fastGainsOf(int vipLevel);  // per day: a free one, and those that can be bought
std::optional<int> fastGainCost(const IdleInfo& idle, int vipLevel);  // of the next one; none: used up for today
