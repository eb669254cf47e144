// Events that count something, with an award at each of their targets.
#include "protocol/bar.h"
#include "protocol/event_messages.h"
#include "protocol/task_lists.h"
#include "server/common/tasks.h"
#include "server/offers/events/events.h"

using State = ECommonState;

// Holds the events' UUIDs. Without it, a second recharge on the same day would meet a further
// target.
static const Kept<std::vector<std::string>> metToday{"RechargeDaysMet"};  // recharge events whose target was met today

// True only for the step from NO to YES. A target that is already claimed stays so, and one that
// waits to be claimed isn't news again.
static bool reach(int& state) {
    if (state != State::NO) return false;
    state = State::YES;
    return true;
}

// `count` is the running total, so one large step can reach several targets at once, and going
// through them again does no harm.
bool reachTargets(std::vector<OperateTarget>& targets, std::int64_t count) {
    bool reached = false;
    for (OperateTarget& target : targets)
        if (count >= target.Target) reached |= reach(target.State);
    return reached;
}

// --- Counting

Deeds deedsOf(const Player& player) {
    // These are totals and say nothing about single events. countDeeds() works with the difference
    // between two such snapshots. The active points are the exception: they are today's, and are
    // compared as they stand.
    Deeds deeds{.cents = counted(player, ETaskType::Recharge), .diamonds = counted(player, ETaskType::CostDiamond)};
    for (int pool : {EBarType::Normal, EBarType::Special}) deeds.draws[pool] = counted(player, ETaskType::Bar, 0, pool);
    for (int rarity = ERarityType::R; rarity <= ERarityType::UR; ++rarity)
        deeds.heroes[rarity] = counted(player, ETaskType::NewHero, 0, rarity);
    deeds.active = player.read(g_GameData::DailyTaskInfo).TaskTarget.Active;
    return deeds;
}

static std::int64_t dollars(std::int64_t cents) { return std::llround(double(cents) / 100); }  // $4.99 count as five

// Count belongs to the event and grows by what is new, so deeds from before its round don't count.
static bool add(TargetEvent& event, std::int64_t more) {
    event.Count += more;
    return reachTargets(event.TargetList, event.Count);
}

// Looks for recharges since the round began under the target's own amount, much as deedsOf() looks
// up draws by pool. Several small recharges don't add up to a larger target here.
static bool reachSingles(const Player& player, TargetEvent& event) {
    bool reached = false;
    for (OperateTarget& target : event.TargetList)
        if (counted(player, ETaskType::Recharge, event.BaseInfo.StartTm, int(target.Target)))
            reached |= reach(target.State);
    return reached;
}

// Each day with a large enough recharge meets the next target.
static bool reachDay(Player& player, TargetEvent& event) {
    // Targets are met in the order of the list: the first one still at NO is next.
    auto next = std::ranges::find(event.TargetList, State::NO, &OperateTarget::State);
    if (next == event.TargetList.end() || std::ranges::count(player.read(metToday), event.BaseInfo.UUID)) return false;
    // Compares the sum of today's recharges, rounded once: two of $4.99 make 998 cents, which
    // count as ten dollars.
    if (dollars(counted(player, ETaskType::Recharge, today().start)) < next->Target) return false;
    player[metToday].push_back(event.BaseInfo.UUID);
    return reach(next->State);
}

// `more` is in dollars and matters only to the two sums at the end. The other three lists look up
// the recorded recharges themselves.
static bool countRecharge(Player& player, std::int64_t more) {
    OperateInfo& events = player[g_GameData::OperateInfo];
    bool reached = false;
    for (auto& event : events.RechargeDailyList) reached |= reachDay(player, event);
    for (auto& event : events.RechargeDailySingleList) reached |= reachSingles(player, event);
    for (auto& event : events.RechargeSingleList) reached |= reachSingles(player, event);
    for (auto& event : events.RechargeDailySumList) reached |= add(event, more);
    for (auto& event : events.RechargeSumList) reached |= add(event, more);
    return reached;
}

// A missing key counts as 0, so a pool first drawn from since the last snapshot counts in full:
// nothing before and 4 now give 4.
static std::int64_t growth(const std::map<int, std::int64_t>& before, const std::map<int, std::int64_t>& now, int of) {
    return (now.contains(of) ? now.at(of) : 0) - (before.contains(of) ? before.at(of) : 0);
}

bool countDeeds(Player& player, const Deeds& before, const Deeds& now) {
    OperateInfo& events = player[g_GameData::OperateInfo];
    // Recharge events are gone through only if money came in. Cents become dollars after the
    // subtraction, so the rounding applies to the whole difference.
    bool reached = now.cents > before.cents && countRecharge(player, dollars(now.cents - before.cents));
    // `|=` calls add() for every event. With `||`, the events after the first success would go
    // uncounted.
    for (auto& event : events.ConsumDailySumList) reached |= add(event, now.diamonds - before.diamonds);
    for (auto& event : events.ConsumSumList) reached |= add(event, now.diamonds - before.diamonds);
    for (auto& event : events.BarDrawList) reached |= add(event, growth(before.draws, now.draws, event.BarType));
    for (auto& event : events.CollectHeroList) reached |= add(event, growth(before.heroes, now.heroes, event.Rarity));
    // beginEventDay() sets the state back to NO, so this award can be earned once each day.
    for (auto& event : events.DailyActiveList) reached |= now.active >= ActiveNeeded && reach(event.State);
    return reached;
}

// Only an award that was earned and not yet claimed is left over. Both other states give an empty
// list.
AwardList unclaimed(const DailyActiveEvent& event) { return event.State == State::YES ? event.AwardList : AwardList{}; }

// Runs after the old day's deeds are counted and ended rounds are removed, as catchUp() arranges.
// Otherwise the old day's deeds would fall into the new one, and finished login events would gain
// a day.
void beginEventDay(Player& player) {
    OperateInfo& events = player[g_GameData::OperateInfo];
    AwardList left;
    for (auto& event : events.DailyActiveList) {
        // Collected before the state is reset, which would wipe out the only sign that the award
        // was earned.
        std::ranges::copy(unclaimed(event), std::back_inserter(left));
        event.State = State::NO;
    }
    sendUnclaimed(player, left);
    for (auto& event : events.LoginSumList) add(event, 1);
    for (auto& event : events.PrayLanternList) event.DailyFree = 0;
    for (auto& event : events.InfiniteGiftList) event.DailyFreeState = 0;
    // From now on a recharge can meet the next target again.
    player[metToday].clear();
}

// In each event, the first target has been claimed and the second can be.
void giveHeadStart(Player& player) {
    // Visits lists of different types. The test at compile time passes over kinds that aren't a
    // TargetEvent and so may lack these fields.
    forEachEventList([&]<class Kind>(EventList<Kind> list) {
        if constexpr (std::is_base_of_v<TargetEvent, Kind>)
            for (TargetEvent& event : player[g_GameData::OperateInfo].*list) {
                if (event.TargetList.size() < 2) continue;
                // The count is put exactly at the second target, so that it agrees with the states
                // set below.
                event.Count = event.TargetList[1].Target;
                event.TargetList[0].State = State::END;
                event.TargetList[1].State = State::YES;
            }
    });
    // The merge event stands outside the lists, so the loop above doesn't reach it. Its score is
    // set to the first target, which reachTargets() then opens for claiming.
    if (auto& merge = player[g_GameData::OperateInfo].FusionInfo; merge && !merge->FusionBase.TargetList.empty()) {
        FusionBase& counters = merge->FusionBase;
        counters.ActScore = counters.HistoryScore = int(counters.TargetList.front().Target);
        reachTargets(counters.TargetList, counters.ActScore);
    }
}

// --- Claims

#define SERVE_TARGETS(Name, List)                                                                       \
    SERVE(Name) {                                                                                       \
        claimTarget(player, runningEvent(player, &OperateInfo::List, req.UUID).TargetList, req.Index); \
        ack.List = player.read(g_GameData::OperateInfo).List;                                           \
    }
// Each line makes a handler that claims one target and answers with the whole list. runningEvent()
// brings the counts up to date first, so a target met just now can already be claimed. The boxes
// of PropsExchangeList are reached in exchanges.cpp.
SERVE_TARGETS(GS_Operate_RechargeDaily, RechargeDailyList)
SERVE_TARGETS(GS_Operate_RechargeDailySingle, RechargeDailySingleList)
SERVE_TARGETS(GS_Operate_RechargeDailySum, RechargeDailySumList)
SERVE_TARGETS(GS_Operate_RechargeSingle, RechargeSingleList)
SERVE_TARGETS(GS_Operate_RechargeSum, RechargeSumList)
SERVE_TARGETS(GS_Operate_ConsumDailySum, ConsumDailySumList)
SERVE_TARGETS(GS_Operate_ConsumSum, ConsumSumList)
SERVE_TARGETS(GS_Operate_LoginSum, LoginSumList)
SERVE_TARGETS(GS_Operate_BarDraw, BarDrawList)
SERVE_TARGETS(GS_Operate_CollectHero, CollectHeroList)
SERVE_TARGETS(GS_Operate_PropsExchangeTarget, PropsExchangeList)

SERVE(GS_Operate_DailyActive) {
    // This kind has one award with its own state instead of a list of targets, so the request
    // needs no index and the macro above doesn't fit.
    DailyActiveEvent& event = runningEvent(player, &OperateInfo::DailyActiveList, req.UUID);
    claimOnce(event.State);
    player.give(event.AwardList);
    ack.DailyActiveList = player.read(g_GameData::OperateInfo).DailyActiveList;
}
