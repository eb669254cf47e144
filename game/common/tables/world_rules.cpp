/*
 * Works out where a player stands in the dungeon and what idling has earned. Yields pass through
 * addShare, which counts whole pieces between two readings of a clock: the chapter's clock is the
 * time itself, a node's clock starts when it was taken. Because consecutive readings share their
 * border, collecting often or rarely gives the same total. Nothing is stored here, so the caller
 * must keep the time of the last collection and the number of fast gains used.
 */
#include "game/common/tables/world_rules.h"

#include "engine/base/log.h"
#include "game/common/tables/known_level.h"
#include "game/common/tables/progress_tables.h"
#include "game/common/tables/vip_tables.h"

DungeonProgress dungeonProgress(const DungeonInfo& passed, int roleLevel) {
    // Nothing passed yet: start at the first level of chapter 1, without asking for a role level.
    if (!passed.PassChapter && !passed.PassLevel) return {getMinDungeonLevelId(1), 1};
    auto level = qnDungeonLevelTable.getRecord(lastKnown(qnDungeonLevelTable, passed.PassLevel));
    if (!level) {
        static int lastUnknown = 0;  // this runs every second, so it warns only once
        if (std::exchange(lastUnknown, passed.PassLevel) != passed.PassLevel)
            warning("the dungeon has no level %d", passed.PassLevel);
        // levelId stays 0, which makes canFight() false although isOpen defaults to true.
        return {};
    }
    // Within a chapter the next level is id + 1, so the ids of a chapter must have no gaps.
    if (level->id != getMaxDungeonLevelId(level->chapterId)) return {level->id + 1, level->chapterId};
    auto next = qnDungeonChapterTable.getRecord(level->chapterId + 1);
    if (!next) return {.levelId = level->id, .chapterId = level->chapterId, .isAllPassed = true};
    bool isOpen = next->roleLvl <= roleLevel;
    // With a role level too low, levelId already names the next chapter's first level while
    // chapterId stays behind and isOpen is false.
    return {getMinDungeonLevelId(next->id), isOpen ? next->id : level->chapterId, isOpen};
}

// Adds a source's yield between two readings of its own clock. Whole pieces are counted from that clock's start, so a
// piece half finished at one collection comes with the next.
static void addShare(AwardList& yield, AwardInfo output, int every, std::int64_t from, std::int64_t to) {
    // Multiplies before dividing, to keep fractions. With Count 3 and every 10, seconds 0 to 5
    // give 1 and 5 to 10 give 3 - 1 = 2, together the full 3.
    output.Count = output.Count * to / every - output.Count * from / every;
    if (output.Count > 0) yield.push_back(output);
}

static AwardList chapterShare(int chapterId, std::int64_t from, std::int64_t to) {
    AwardList yield;
    for (auto& output : qnDungeonChapterTable[chapterId].outRes)
        addShare(yield, output, kWorldBaseTable->gainEvery, from, to);
    return yield;
}
AwardList chapterYield(int chapterId, std::int64_t seconds) { return chapterShare(chapterId, 0, seconds); }

static void addNodeShare(AwardList& yield, const NodeRes& node, std::int64_t from, std::int64_t to) {
    if (node.HoldTm) addShare(yield, qnWorldResTable[node.ResId].outRes, kWorldBaseTable->resEvery, from, to);
}

AwardList idleYield(const WorldInfo& world, int chapterId, std::int64_t seconds, std::int64_t now) {
    AwardList yield = chapterShare(chapterId, now - seconds, now);
    for (auto& node : world.ResList) {
        std::int64_t held = now - node.HoldTm;
        // A node taken within the period counts from 0: held for 100 of 300 seconds it yields 0 to
        // 100, held for 500 it yields 200 to 500.
        addNodeShare(yield, node, std::max<std::int64_t>(held - seconds, 0), held);
    }
    return mergeAwards(yield);
}

int idleFinds(std::int64_t seconds, std::int64_t now) {
    const int every = kWorldBaseTable->findEvery;
    // Counts the multiples of findEvery that were passed: with every 100, now 1050 and seconds 120
    // it is 10 - 9 = 1.
    return int(now / every - (now - seconds) / every);
}

// Every held node counts in full, however recently it was taken.
AwardList fastYield(const WorldInfo& world, int chapterId) {
    AwardList yield = chapterYield(chapterId, kWorldBaseTable->fastGain);
    for (auto& node : world.ResList) addNodeShare(yield, node, 0, kWorldBaseTable->fastGain);
    return mergeAwards(yield);
}

int fastGainsOf(int vipLevel) { return 1 + qnVipTable[vipLevel].exSweep; }

std::optional<int> fastGainCost(const IdleInfo& idle, int vipLevel) {
    auto& costs = kWorldBaseTable->fastCost;
    if (idle.FastGain < 0 || idle.FastGain >= fastGainsOf(vipLevel)) return {};
    // FastGain is the number already used, so it indexes the next cost. Past the end the last cost
    // repeats: with three costs, a FastGain of 4 takes the third. The list must not be empty.
    return costs[std::min<std::size_t>(idle.FastGain, costs.size() - 1)];
}
