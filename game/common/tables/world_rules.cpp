#include "game/common/tables/world_rules.h"

#include "engine/base/log.h"
#include "game/common/tables/progress_tables.h"

DungeonProgress dungeonProgress(const DungeonInfo& passed, int roleLevel) {
    if (!passed.PassChapter && !passed.PassLevel) return {getMinDungeonLevelId(1), 1};
    auto level = qnDungeonLevelTable.getRecord(passed.PassLevel);
    if (!level) {
        static int lastUnknown = 0;  // this is asked every second
        if (std::exchange(lastUnknown, passed.PassLevel) != passed.PassLevel)
            warning("the dungeon has no level %d", passed.PassLevel);
        return {};
    }
    if (level->id != getMaxDungeonLevelId(level->chapterId)) return {level->id + 1, level->chapterId};
    auto next = qnDungeonChapterTable.getRecord(level->chapterId + 1);
    if (!next) return {.levelId = level->id, .chapterId = level->chapterId, .isAllPassed = true};
    bool isOpen = next->roleLvl <= roleLevel;
    return {getMinDungeonLevelId(next->id), isOpen ? next->id : level->chapterId, isOpen};
}

static void addShare(AwardList& yield, AwardInfo output, std::int64_t seconds, int every) {
    output.Count = output.Count * seconds / every;
    if (output.Count > 0) yield.push_back(output);
}

AwardList chapterYield(int chapterId, std::int64_t seconds) {
    AwardList yield;
    for (auto& output : qnDungeonChapterTable[chapterId].outRes)
        addShare(yield, output, seconds, kWorldBaseTable->gainEvery);
    return yield;
}

AwardList idleYield(const WorldInfo& world, int chapterId, std::int64_t seconds, std::int64_t now) {
    AwardList yield = chapterYield(chapterId, seconds);
    for (auto& node : world.ResList)
        if (node.HoldTm)
            addShare(yield, qnWorldResTable[node.ResId].outRes, std::min(seconds, now - node.HoldTm),
                     kWorldBaseTable->resEvery);
    return mergeAwards(yield);
}

// Every held node counts in full, however lately it was taken.
AwardList fastYield(const WorldInfo& world, int chapterId) {
    return idleYield(world, chapterId, kWorldBaseTable->fastGain, std::numeric_limits<std::int64_t>::max());
}

std::optional<int> fastGainCost(const IdleInfo& idle) {
    auto& costs = kWorldBaseTable->fastCost;
    if (idle.FastGain < 0 || idle.FastGain >= std::ssize(costs)) return {};
    return costs[idle.FastGain];
}
