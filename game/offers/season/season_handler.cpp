/*
 * Works out which season and pool are running, how much time is left and whether something
 * deserves a notice. The answers are computed on each call from g_GameData, the tables and the
 * server's clock; the handlers themselves keep only their isFirst flags. Small checks on scores,
 * draws, tasks and shops are combined in hasRedPoint(), which feeds the season's red point. For a
 * newcomer that method hands over to the handler of the personal season.
 */
#include "game/offers/season/season_handler.h"

#include "game/common/foundation/holdings.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/tables/season_tables.h"
#include "game/common/text/formats.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/red_point.h"
#include "game/common/window/set_handler.h"
#include "game/offers/draw/bar_handler.h"
#include "game/offers/tasks/task_handler.h"

double qnSeasonHandler::getSeasonLeftTime(int drawType) const {
    if (!g_GameData::SeasonInfo) return 0;
    // The first pool of this type with an end of its own decides; failing that, the end of the
    // season does.
    for (auto& pool : g_GameData::SeasonInfo->SeasonHero)
        if (pool.DrawType == drawType && pool.ActEnd) return secondsUntil(*pool.ActEnd);
    return secondsUntil(g_GameData::SeasonInfo->EndTm);
}

// The result points into SeasonInfo, so it must not be kept after that data is replaced.
const SeasonHeroPool* qnSeasonHandler::getSeasonHeroDrawInfo(int drawType) const {
    for (auto& pool : g_GameData::SeasonInfo->SeasonHero) {
        // A pool with neither date is always current. Below, a missing start reads as 0, which is
        // long past, so such a pool counts as begun.
        bool always = !pool.ActStart && !pool.ActEnd;
        if (pool.DrawType == drawType &&
            (always || (secondsUntil(pool.ActStart.value_or(0)) < 0 && secondsUntil(pool.ActEnd.value_or(0)) > 0)))
            return &pool;
    }
    return nullptr;
}

double qnSeasonNewerHandler::getSeasonLeftTime() const {
    return g_GameData::SeasonNewerInfo ? secondsUntil(g_GameData::SeasonNewerInfo->EndTm) : 0;
}

const SeasonHeroPool* qnSeasonNewerHandler::getSeasonHeroDrawInfo() const {
    auto& season = *g_GameData::SeasonNewerInfo;
    return secondsUntil(season.StartTm) <= 0 && secondsUntil(season.EndTm) > 0 ? &season.SeasonNewerHero : nullptr;
}

Event<>& seasonChanged() {
    return g_Self::kSeasonNewerHandler->isSeasonNewer() ? Event_Update_SeasonNewer : Event_Update_Season;
}

bool isScoreDue(const SeasonScoreEntry& entry) {
    // An empty list has to be ruled out first, because front() needs an element. The reminder is
    // looked up by the id of the first award.
    return !entry.AwardList.empty() && g_Self::kSetHandler->getSeasonHeroScoreState(entry.AwardList.front().Id) &&
           entry.Count < entry.LimitNum && hasEnoughMoney(EMoneyType::SeasonHeroScore, entry.Score);
}

static bool hasScoreDue(const SeasonHeroPool* pool) { return pool && std::ranges::any_of(pool->ScoreList, isScoreDue); }

bool qnSeasonHandler::hasSeasonHeroScoreNotify(int drawType) const {
    return hasScoreDue(getSeasonHeroDrawInfo(drawType));
}
bool qnSeasonNewerHandler::hasSeasonHeroScoreNotify() const { return hasScoreDue(getSeasonHeroDrawInfo()); }

static bool hasDrawDue(const SeasonHeroPool* pool) {
    // Either condition silences both reasons below, even an affordable exchange.
    if (g_Self::kBarHandler->lacksDraws() || isLockNoTip(EFuncType::MonthSeason)) return false;
    return hasScoreDue(pool) || hasEnoughMoney(EMoneyType::SeasonHeroJade, ManyDraws);
}

bool qnSeasonHandler::hasSeasonHeroNotify() const {
    return !g_Self::kSeasonNewerHandler->isSeasonNewer() && g_GameData::SeasonInfo->IsOpen &&
           hasDrawDue(getSeasonHeroDrawInfo(ESeasonHeroType::First));
}
bool qnSeasonNewerHandler::hasSeasonHeroNotify() const {
    return isSeasonNewer() && isPoolSeted() && hasDrawDue(getSeasonHeroDrawInfo());
}

bool qnSeasonHandler::hasTaskNotify() const {
    return hasActiveNotify(*g_GameData::MonthTaskInfo, qnMonthTaskTargetTable);
}
bool qnSeasonNewerHandler::hasTaskNotify() const {
    return hasActiveNotify(*g_GameData::SeasonNewerTaskInfo, qnSeasonNewerTaskTargetTable);
}

static bool sellsMore(const SeasonShopInfo& shop) {
    // An empty list gives false, as all_of is true for it.
    return !std::ranges::all_of(shop.RecordList, &SeasonShopEntry::bought);
}
bool qnSeasonHandler::hasSeasonShopNotify() const {
    return isFirstShop && sellsMore(g_GameData::SeasonInfo->SeasonShop);
}
bool qnSeasonNewerHandler::hasSeasonShopNotify() const {
    return isFirstShop && sellsMore(g_GameData::SeasonNewerInfo->SeasonNewerShop);
}

bool qnSeasonHandler::isSeasonChallengeOpen() const {
    // Builds below this number have the challenge at any time; from it on the server's date
    // decides.
    constexpr int FirstGatedBuild = 2;  // GA1
    return g_playformType < FirstGatedBuild || g_Self::kTimeHandler->getServerDateTime() >= "2024-01-02 12:00:00";
}

ChallengeTime qnSeasonHandler::getSeasonChallengeTime() const {
    if (!g_GameData::SeasonInfo) return {};
    // With the start 2 days off and the end 20, the text counts the 2 days and runs stays false.
    // Once the start has passed, it counts to the end and runs is true. When both have passed, the
    // text is empty.
    double toStart = secondsUntil(g_GameData::SeasonInfo->challengeStart()), toEnd = getSeasonLeftTime();
    if (toStart > 0) return {getStringTable(11968) + getPassTime2(toStart)};    // "Starts in "
    if (toEnd > 0) return {getStringTable(11967) + getPassTime2(toEnd), true};  // "Ends in "
    return {};
}

bool qnSeasonHandler::isSeasonChallengeTasked(int taskId) const {
    auto& tasks = g_GameData::SeasonChallengeTaskInfo->TaskList;
    auto task = std::ranges::find(tasks, taskId, &TaskInfo::TaskId);
    // Only a claimed task counts, not one that is merely finished or missing from the list.
    return task != tasks.end() && task->State == ECommonState::END;
}
bool qnSeasonHandler::isSeasonChallengeUnlocked(int taskId) const {
    auto row = qnSeasonChallengeTaskTable.getRecord(taskId);
    // An unknown id stays locked, and a task without a preTask is open from the outset.
    return row && (!row->preTask || isSeasonChallengeTasked(row->preTask));
}

bool qnSeasonHandler::hasSeasonChallengeNotify() const {
    auto waits = [this](auto& task) {
        // A finished task that is still locked gives no notice, since listedTasks() shows at most
        // a placeholder for it.
        return task.State == ECommonState::YES && isSeasonChallengeUnlocked(task.TaskId);
    };
    return isSeasonChallengeOpen() && (std::ranges::any_of(g_GameData::SeasonChallengeTaskInfo->TaskList, waits) ||
                                       hasSeasonChallengeShopNotify());
}
bool qnSeasonHandler::hasSeasonChallengeShopNotify() const {
    constexpr int WorthALook = 100;
    return isFirstChallengeShop && getSeasonChallengeTime().runs &&
           !std::ranges::all_of(g_GameData::SeasonInfo->SeasonChallengeShop, &SeasonChallengeGoods::soldOut) &&
           hasEnoughMoney(EMoneyType::SeasonScore, WorthALook);
}

bool qnSeasonHandler::hasRedPoint() const {
    if (isLockNoTip(EFuncType::MonthSeason)) return false;
    // The newcomer's answer replaces the monthly one; nothing below is added to it.
    if (g_Self::kSeasonNewerHandler->isSeasonNewer()) return g_Self::kSeasonNewerHandler->hasRedPoint();
    return g_GameData::SeasonInfo->IsOpen &&
           (hasSeasonHeroNotify() || hasTaskNotify() || hasSeasonShopNotify() || hasSeasonChallengeNotify());
}
bool qnSeasonNewerHandler::hasRedPoint() const {
    // A pool that isn't set yet is a reason in itself, because hasSeasonHeroNotify() stays false
    // until then.
    return !isLockNoTip(EFuncType::MonthSeason) && isSeasonNewer() && g_Self::kSeasonHandler->isSeasonChallengeOpen() &&
           (hasSeasonHeroNotify() || !isPoolSeted() || hasTaskNotify() || hasSeasonShopNotify());
}

RED_POINT(Season) { return g_Self::kSeasonHandler->hasRedPoint(); }
// Newcomers get the tag only while isSeasonChallengeOpen() holds, the same condition as for their
// red point.
NEW_TAG(Season) {
    return !isLockNoTip(EFuncType::MonthSeason) &&
           (!g_Self::kSeasonNewerHandler->isSeasonNewer() || g_Self::kSeasonHandler->isSeasonChallengeOpen());
}
