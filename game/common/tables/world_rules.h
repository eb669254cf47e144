// What client and server both work out from a player's world: where he stands in the dungeon, and what idling yields.
#pragma once
#include "game/common/tables/world_tables.h"
#include "protocol/world.h"

inline constexpr std::int64_t LeastIdleTime = 720, MostIdleTime = 43200;  // seconds: to collect at all, and to store

struct DungeonProgress {
    int levelId = 0;    // to fight next
    int chapterId = 0;  // in which the heroes stand: the last one, while the next waits for a role level
    bool isOpen = true, isAllPassed = false;
    bool canFight() const { return levelId && isOpen && !isAllPassed; }
    bool liftsFogOf(const WorldMapAreaRow& area) const { return isOpen && area.dungeonId < chapterId; }
};
DungeonProgress dungeonProgress(const DungeonInfo& passed, int roleLevel);

AwardList chapterYield(int chapterId, std::int64_t seconds);
// Of the chapter and of the held nodes in the last so many seconds before `now`, without random finds.
AwardList idleYield(const WorldInfo& world, int chapterId, std::int64_t seconds, std::int64_t now);
AwardList fastYield(const WorldInfo& world, int chapterId);
int fastGainsOf(int vipLevel);                                        // in a day: a free one, and those that he may buy
std::optional<int> fastGainCost(const IdleInfo& idle, int vipLevel);  // of the next one; none: today's are used up
