/*
 * Works out from events what the player can claim, afford or reach next. The yes-or-no rules feed
 * the red points of the tabs, while the counts, types and cursors describe an event's progress.
 * Results are computed afresh from the event, the player's holdings and the settings in
 * kSetHandler; nothing is stored here. Most rules read a row's State: NO is not reached yet, YES
 * can be claimed, END is done.
 */
#include "game/offers/events/event_rules.h"

#include "game/common/foundation/holdings.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/event_tables.h"
#include "game/common/window/set_handler.h"
#include "game/offers/events/operate_handler.h"
#include "protocol/bar.h"
#include "protocol/entry_of.h"
#include "protocol/event_games.h"
#include "protocol/task_lists.h"

using g_Self::kSetHandler;
using std::ranges::any_of;
using State = ECommonState;

// Gives the first row in that state, or null. The pointer leads into the event's own list, so it
// must not be kept once that list is replaced.
template <class Row>
static const Row* firstIn(const std::vector<Row>& rows, int state) {
    return entryOf(rows, &Row::State, state);
}
static bool anyWaits(const auto& targets) { return firstIn(targets, State::YES); }
static std::int64_t heldProps(int id) { return getResourceByType(EResourceType::Props, id); }

// --- Targets and single awards

bool hasTargetGift(const TargetEvent& event) { return anyWaits(event.TargetList); }

// Counts days that are claimed as well as those still to claim: states END, YES and NO give 2.
int getRechargeDailyDays(const TargetEvent& event) {
    return int(std::ranges::count_if(event.TargetList, [](auto& day) { return day.State != State::NO; }));
}

int barDrawType(const BarDrawEvent& event) {
    return event.BarType == EBarType::Special ? EOperateType::BarDrawCountry : EOperateType::BarDrawNormal;
}

int doubleDropType(const DoubleDropEvent& event) {
    // Values other than Force and ForceElite count as a trial.
    if (event.FuncType == EFuncType::Force) return EOperateType::DoubleDropForce;
    return event.FuncType == EFuncType::ForceElite ? EOperateType::DoubleDropElite : EOperateType::DoubleDropTrial;
}

int getTodaysActive() { return g_GameData::DailyTaskInfo->TaskTarget.Active; }

bool hasDailyActivieGift(const DailyActiveEvent& event) {
    // The state alone isn't enough: today's activity has to reach ActiveNeeded too.
    return getTodaysActive() >= ActiveNeeded && event.State == State::YES;
}

// --- Exchanges

int getResourceExchangeCount(const AwardList& cost) {
    // The scarcest part decides. Holding 35 of a part that costs 10 and 9 of one that costs 4
    // gives 3 and 2, so the result is 2. An empty cost gives 0. Parts with a count of 0 are
    // skipped, which also avoids dividing by zero.
    std::int64_t times = cost.empty() ? 0 : Unlimited;
    for (const AwardInfo& part : cost)
        if (part.Count > 0) times = std::min(times, getResourceByType(part.Type, part.Id) / part.Count);
    return int(times);
}

bool hasExchangeGift(const PropsExchangeEvent& event) {
    return anyWaits(event.TargetList) || any_of(event.ExchangeList, [&](const PropsExchangeItem& row) {
               return timesLeft(row.LimitNum, row.Count) && heldProps(event.PropsId) > row.PropsNum &&
                      kSetHandler->getPropsExchangeTishiState(event.BaseInfo.UUID, row.Index);
           });
}

bool hasJiZiGift(const JiZiEvent& event) {
    // A row counts if exchanges are left, its cost can be paid at least once and its own setting
    // in kSetHandler is on.
    return any_of(event.ExchangeList, [&](const JiZiItem& row) {
        return timesLeft(row.LimitNum, row.Count) && getResourceExchangeCount(row.cost()) &&
               kSetHandler->getJiZiTishiState(event.BaseInfo.UUID, row.Index);
    });
}

// Only the first row with a reminder counts.
bool hasResourceExchangeGift(const ResourceExchangeEvent& event) {
    // The return inside the loop ends the search at the first row with exchanges left and its
    // setting on. If that one can't be paid, the answer is false, even if a later row could be.
    for (const ResourceExchangeItem& row : event.ExchangeList)
        if (timesLeft(row.Limit, row.Count) &&
            kSetHandler->getResourceExchangeTishiState(event.BaseInfo.UUID, row.Index))
            return getResourceExchangeCount(row.SrcList) > 0;
    return false;
}

// --- Games

bool hasLuckyDrawGift(const LuckyDrawEvent& event) { return anyWaits(event.TargetList); }
bool hasScratchCardGift(const ScratchCardEvent& event) {
    return heldProps(event.PropsId) > 0 || anyWaits(event.TargetList);
}
bool hasCipherBoxGift(const CipherBoxEvent& event) { return event.Count < event.LimitNum; }
bool hasCatcherCoin(const CatcherEvent&) { return hasEnoughMoney(EMoneyType::CatcherCoin, 1); }

// Points at the first claimable target, or else the next one to reach, or else the last.
static TargetCursor cursorOf(const std::vector<OperateTarget>& targets) {
    // Without targets there is nothing to point at, and the cursor counts as all claimed.
    if (targets.empty()) return {.allClaimed = true};
    // For states END, YES, NO this finds the second target, and for END, END, NO the third. If all
    // are END it is null, so the last target is shown and allClaimed becomes true.
    auto* open = anyWaits(targets) ? firstIn(targets, State::YES) : firstIn(targets, State::NO);
    auto* current = open ? open : &targets.back();
    // The previous target is the one just before in the vector, or null for the first. Both
    // pointers are good only as long as the event's list stays as it is.
    return {current == &targets.front() ? nullptr : current - 1, current, !open};
}

bool hasFusionGift(bool holiday) {
    auto& event = g_GameData::OperateInfo->FusionInfo;
    if (!event || !qnOperateHandler::isLive(*event, holiday)) return false;
    // Judged by score rather than by YES: with a best score of 620, a target of 500 is due until
    // its state is END.
    auto isDue = [&](auto& target) {
        return target.Target <= event->FusionBase.BestScore && target.State != State::END;
    };
    return any_of(event->FusionBase.TargetList, isDue) || kSetHandler->getFusionRed();
}

TargetCursor getFusionLastCurTarget() {
    auto& event = g_GameData::OperateInfo->FusionInfo;
    return event ? cursorOf(event->FusionBase.TargetList) : TargetCursor{};
}

bool hasInfiniteGift(const InfiniteGiftEvent& event) {
    // Goods that cost something give no red point, even when they are next to buy; a GoodsId of 0
    // marks a free one.
    auto isFreeNow = [](const ChainGoods& goods) { return goods.State == State::YES && !goods.GoodsId; };
    return event.DailyFreeState == 0 || any_of(event.GoodsList, isFreeNow) || anyWaits(event.TargetList);
}

const ChainGoods* getInfiniteGiftCurGood(const InfiniteGiftEvent& event) {
    // Null once no goods are left in either state, so callers have to expect that.
    return firstIn(event.GoodsList, anyWaits(event.GoodsList) ? State::YES : State::NO);
}

TargetCursor getInfiniteGiftLastCurTarget(const InfiniteGiftEvent& event) { return cursorOf(event.TargetList); }

bool hasPrayLanternGift(const PrayLanternEvent& event) {
    // A free draw, the ultimate award or a floor's award each suffice, whatever coins the player
    // has.
    if (!event.DailyFree || event.Ultimate.State == State::YES || anyWaits(event.TargetList)) return true;
    // YES has returned above, so this tells NO from END: coins stop giving a point once the
    // ultimate award is done.
    return event.Ultimate.State == State::NO && hasEnoughMoney(EMoneyType::PrayLanternCoin, 1);
}

static int floorOf(int lantern) { return qnPrayLanternAwardTable[lantern].floor; }

FloorProgress getTargetProgress(const PrayLanternEvent& event, int floor) {
    // Returns the lit lanterns and the total of a floor. Each unlocked id is translated to its
    // floor before it is compared.
    return {int(std::ranges::count(event.UnlockList, floor, floorOf)), int(lanternsOfFloor[floor].size())};
}

bool isUnlock(const PrayLanternEvent& event, int lantern) { return std::ranges::count(event.UnlockList, lantern); }

bool isFloorGray(const PrayLanternEvent& event, int floor) {
    // A floor opens as soon as the award of the floor below can be claimed; it needn't have been
    // claimed yet. The first floor has none below and is never gray.
    auto opensIt = [floor](const LanternFloor& below) { return below.Floor == floor - 1 && below.State != State::NO; };
    return floor != 1 && !any_of(event.TargetList, opensIt);
}

int getMaxDrawId(const PrayLanternEvent& event, const std::vector<int>& drawn) {
    constexpr int TopFloor = 3;
    int reached = 1;
    // A fully lit floor opens the next one, up to the third. With floor 1 full and floor 2 not,
    // reached is 2.
    for (int floor = 1; floor <= TopFloor; ++floor)
        if (auto [lit, all] = getTargetProgress(event, floor); lit >= all) reached = std::min(floor + 1, TopFloor);
    // drawn may hold lanterns that aren't in UnlockList yet, so a lantern from a higher floor
    // raises the result by itself.
    for (int lantern : drawn) reached = std::max(reached, floorOf(lantern));
    int last = 1;
    // The highest id on that floor, whatever the order of its lanterns.
    for (auto* lantern : lanternsOfFloor[reached]) last = std::max(last, lantern->id);
    return last;
}

const LanternChoice* getUltimateAward(const PrayLanternEvent& event) {
    auto& choices = event.Ultimate.UltimateAwardList;
    // Null as long as the player has selected nothing.
    return entryOf(choices, &LanternChoice::Selected, 1);
}

// --- The holiday's tasks

static int topLevel() { return int(qnHolidayTaskLevelTable.size()); }

int getHolidayTaskToday(const HolidayTaskEvent& event) {
    // A day begun counts in full: half a day after the start is day 1, and 1.2 days is day 2. The
    // clamp turns the very start, 0, into day 1 and stays at the last day afterwards.
    double days = secondsSince(event.BaseInfo.StartTm) / SecondsOfADay;
    return int(std::clamp(std::ceil(days), 1.0, double(HolidayTaskDays)));
}

bool hasTaskGiftByDay(const HolidayTaskEvent& event, int day) {
    // Tasks of days still to come don't count, even if they are already fulfilled.
    return day <= getHolidayTaskToday(event) && any_of(event.TaskList, [day](const HolidayTaskItem& task) {
               return task.State == State::YES && qnHolidayTaskTaskTable[task.TaskId].day == day;
           });
}

bool hasTaskGift(const HolidayTaskEvent& event) {
    for (int day = 1; day <= HolidayTaskDays; ++day)
        if (hasTaskGiftByDay(event, day)) return true;
    return false;
}

bool hasLevelGift(const HolidayTaskEvent& event) {
    // The level may go beyond the table, so it is capped before being used to look up rows.
    int reached = std::min(topLevel(), event.Level);
    // Starts just above the last claimed level: with LowAwardLevel 2 and level 5 it looks at 3, 4
    // and 5. Levels without a low award are passed over, so they give no red point.
    for (int level = std::clamp(event.LowAwardLevel, 0, topLevel()) + 1; level <= reached; ++level)
        if (!qnHolidayTaskLevelTable[level].awardLow.empty()) return true;
    // The high awards need ActiveState 1, and here one unclaimed level is enough.
    return event.ActiveState == 1 && event.HighAwardLevel < reached;
}

bool hasScoreExchangeGiftByIndex(const HolidayTaskEvent& event, int index) {
    // The exchange opens only at the top level and with ActiveState set; before that no row
    // counts.
    if (!event.ActiveState || event.Level < topLevel()) return false;
    // ExchangeScore is what has been spent. With a total of 900 and 300 spent, a row may cost up
    // to 600.
    return any_of(event.ExchangeList, [&](const HolidayExchangeItem& row) {
        return row.Index == index && timesLeft(row.LimitCount, row.ExchangeCount) &&
               row.ScoreCost <= event.TotalScore - event.ExchangeScore &&
               kSetHandler->getHolidayTaskScoreTishiState(index);
    });
}

bool hasScoreExchangeGift(const HolidayTaskEvent& event) {
    return any_of(event.ExchangeList, [&](auto& row) { return hasScoreExchangeGiftByIndex(event, row.Index); });
}

bool hasHolidayTaskGift(const HolidayTaskEvent& event) {
    return hasTaskGift(event) || hasLevelGift(event) || hasScoreExchangeGift(event);
}
