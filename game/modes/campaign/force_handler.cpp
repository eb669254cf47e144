/*
 * Works out the campaign's progress from the last level passed and the tables. The level to fight
 * and its chapter come first, and the checks for passed and open chapters, the hints and the
 * chapter's opening show build on them. Stars and targets come from the lists in ForceInfo. The
 * constructor also hands the basic questions to g_Progress, for code that doesn't use the handler.
 */
#include "game/modes/campaign/force_handler.h"

#include "engine/base/log.h"
#include "engine/base/settings.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/force_tables.h"
#include "game/common/tables/known_level.h"
#include "game/common/text/formats.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/red_point.h"
#include "protocol/entry_of.h"

qnForceHandler::qnForceHandler() {
    // Looks the handler up at each call instead of capturing `this`, so while there is none the
    // answer is simply that nothing is passed.
    g_Progress.isChapterPass = [](int chapter) {
        return g_Self::kForceHandler && g_Self::kForceHandler->isForcePass(chapter);
    };
    g_Progress.getCurForceId = [] { return g_Self::kForceHandler ? g_Self::kForceHandler->getCurForceId() : 1; };
    g_Progress.getCurForceLevel = [] { return g_Self::kForceHandler->getCurForceLevelId().level; };
}

void qnForceHandler::updateForceInfoData(std::optional<ForceInfo> info) {
    if (!info) return warning("invalid ForceInfo");
    // Replaced before the event is sent, so listeners see the new progress.
    g_GameData::ForceInfo.edit() = std::move(*info);
    Event_Update_Force.send();
}

static int passedLevel() { return lastKnown(qnForceLevelTable, g_GameData::ForceInfo->LevelId); }

qnForceHandler::Place qnForceHandler::getCurForceLevelId() const {
    if (!g_GameData::present()) return {};
    int passed = passedLevel();
    int next = getNextForceLevelId(passed);
    // After the final level there is no next one, and the last passed level stays the current one.
    auto& level = qnForceLevelTable[next ? next : passed];
    if (!level.id) warning("the campaign has no level %d", passed);
    return {level.id, level.fid};
}

bool qnForceHandler::isForcePass(int chapter) const {
    int passed = passedLevel();
    // Once everything is passed, the current chapter remains the last one, and the comparison
    // below would never count it as passed. This covers that case.
    bool all = passed && qnForceLevelTable[passed].id && !getNextForceLevelId(passed);
    return all || chapter < getCurForceId();
}

bool qnForceHandler::isForceUnLock(int chapter) const {
    auto row = qnForceTable.getRecord(chapter);
    // A passed chapter stays open whatever role level its row demands.
    return isForcePass(chapter) || (row && g_Self::getLevel() >= row->roleLvl);
}

int qnForceHandler::getPassLevelsByForceId(int chapter) const {
    Place now = getCurForceLevelId();
    if (chapter < now.chapter) return int(levelsOfForce[chapter].size());
    // If the level to fight has index 4 in its chapter, 3 are passed. Later chapters have none.
    return chapter == now.chapter ? qnForceLevelTable[now.level].index - 1 : 0;
}

std::string qnForceHandler::getChapterHint(int chapter) const {
    if (!isForcePass(chapter)) return qnForceTable[chapter].getRecordDesc();
    int next = chapter + 1;
    // Only the passed chapter right before the current one gets a hint, and only while the role
    // level keeps the current one shut.
    if (next != getCurForceId() || isForceUnLock(next)) return "";
    return getStringTable(19410, qnForceTable[next].roleLvl,
                          getNumberBig(next));  // "Reach level %d to open chapter %s"
}

qnForceHandler::Access qnForceHandler::getForceCanFightSweep(int levelId) const {
    int next = getNextForceLevelId(passedLevel());
    // If 8 is next, 8 can only be fought and 9 not even that. From 7 down levels count as passed,
    // but sweeping also takes all stars.
    if (next && levelId >= next) return {.canFight = levelId == next};
    return {.canFight = true, .isPassed = true, .canSweep = getStarsByLevelId(levelId) == AllStars};
}

static std::string chapterShowKey(int chapter) {
    // The player's id is part of the key, so several players on one device each have their own
    // record.
    return format("%s_force_chaptershow_%d", g_Self::getPlayerId(), chapter);
}

bool qnForceHandler::isAtChapterStart() const { return qnForceLevelTable[getCurForceLevelId().level].index == 1; }

bool qnForceHandler::isChapterShowDue() const {
    // Due at a chapter's first level until setChapterShown has stored a value for it.
    return isAtChapterStart() && qnGameCore::getConfigValue(chapterShowKey(getCurForceId())).empty();
}

void qnForceHandler::setChapterShown(int chapter) { qnGameCore::setConfigValue(chapterShowKey(chapter), 1); }

const ForceChapter* qnForceHandler::getForceInfo(int chapter) const {
    auto& fought = g_GameData::ForceInfo->ForceList;
    return entryOf(fought, &ForceChapter::ForceId, chapter);
}

int qnForceHandler::getStarsByForceId(int chapter) const {
    auto info = getForceInfo(chapter);
    // A chapter without an entry in the list has no stars.
    return info ? info->stars() : 0;
}

bool qnForceHandler::isForcePerfect(int chapter) const {
    return qnForceTable[chapter].awardStar <= getStarsByForceId(chapter);
}

bool qnForceHandler::hasForceTargetNotify() const {
    auto& targets = g_GameData::ForceInfo->ForceTarget;
    auto next = forceTargets.next(targets.TargetAward);
    // If the last award taken was for 5 and the next target is 10, a PerfectCount of 10 lights
    // this and 9 does not.
    return next && next->target <= targets.PerfectCount;
}

qnForceHandler::Target qnForceHandler::getCurForceTargetAndCell() const {
    auto& targets = g_GameData::ForceInfo->ForceTarget;
    // An award waiting to be taken holds the display back. With targets 5, 10 and 15, a count of
    // 12 and the award for 5 taken, it shows 10 in cell 2; once that is taken, 15 in cell 3. Past
    // the last target the number is 0.
    int behind = hasForceTargetNotify() ? targets.TargetAward : targets.PerfectCount;
    auto next = forceTargets.next(behind);
    auto below = std::ranges::count_if(qnForceTargetTable, [=](auto& row) { return row.target <= behind; });
    return {next ? next->target : 0, int(below) + 1};
}

RED_POINT(Force) { return g_Self::kForceHandler->hasRedPoint(); }
