// The wild area around the homeland: the airship's scouts go to events, robbers camp there, and villages trade.
#include "game/common/tables/wild_tables.h"
#include "protocol/homeland_wild.h"
#include "server/common/battles.h"
#include "server/common/calendar.h"
#include "server/common/lottery.h"
#include "server/common/tasks.h"
#include "server/homeland/land.h"

namespace {
// Runs scouting events, robber fights and village trade. `keepWild`, called when the land is
// opened and closed, renews events and fights, finds villages and resets the daily trade, and
// `WildClock` holds the times it goes by. Event handlers send a scout out, call them back or pay
// for the finished trip; finished trips raise a counter that finds villages, and villages grow by
// daily tasks until they can be raised. Robber fights go through the common battle code and are
// recognised in the result by a negated id.
struct WildClock {
    std::int64_t renewedTm = 0, tradeDay = 0;  // when the events were last renewed; the day exchanges are counted for
    std::int64_t nextFightTm = 0;
    int fights = 0;  // how many have appeared so far
    FIELDS(WildClock, renewedTm, tradeDay, nextFightTm, fights)
};
}
static const Kept<WildClock> keptClock{"HomelandWild"};

// Events follow this cycle, while trades follow `today()`, so the two are renewed independently.
constexpr Cycle Renewal{.every = Day, .begins = 16 * Hour};
constexpr int DailyTrades = 3;  // plus one for each level of the relay station
constexpr int RichEvents = 34;

static const HomeBuild* buildOf(const HomelandInfo& land, int type) {
    return entryOf(land.MapInfo.BuildList, &HomeBuild::Type, type);
}

// ---- What appears there

static int freeNode(const WildEventInfo& wild) {
    // Events and fights share the nodes, so both lists are searched. The draw counts on a free
    // node being left: the table needs at least as many nodes as `eventAwardMax` and
    // `eventFightMax` together.
    auto isFree = [&](const WildEventNodeRow& node) {
        return !entryOf(wild.EventList, &WildEventNode::NodeId, node.id) &&
               !entryOf(wild.FightList, &WildFightNode::NodeId, node.id);
    };
    return drawLot(wildEventNodeRecords, isFree).id;
}

// Events with a scout on them stay.
static void renewEvents(WildEventInfo& wild, int airshipLevel) {
    std::erase_if(wild.EventList, [](auto& event) { return !event.HeroTid; });
    // An event already in the list weighs 0, so none appears twice, not even beside one kept for
    // its scout. The list is read afresh for each draw and so includes the events just added.
    auto weightOf = [&](const WildEventAwardRow& row) {
        return row.level <= airshipLevel && !entryOf(wild.EventList, &WildEventNode::EventId, row.id) ? row.weight : 0;
    };
    while (std::ssize(wild.EventList) < kHomeBaseTable->wildEvent.eventAwardMax)
        wild.EventList.push_back({freeNode(wild), drawLot(wildEventAwardRecords, weightOf).id});
}

// The more fights there have been, the longer the wait for the next.
static std::int64_t pauseAfter(int fights) {
    // With steps of total 3, interval 10 and total 6, interval 30, 2 fights give 10 minutes and 3
    // give 30. Beyond the last total, the last interval stays in force.
    std::int64_t pause = 0;
    for (auto& step : kHomeBaseTable->wildEvent.eventFight) {
        pause = step.interval * Minute;
        if (fights < step.total) break;
    }
    return pause;
}

// A fight is still open at `EndTm` itself.
static bool hasExpired(const WildFightNode& fight) { return fight.EndTm < serverTime(); }

static bool isFightDue(const WildEventInfo& wild, const WildClock& clock) {
    return std::ssize(wild.FightList) < kHomeBaseTable->wildEvent.eventFightMax && serverTime() >= clock.nextFightTm;
}

static void keepFights(WildEventInfo& wild, WildClock& clock) {
    // The pause runs from the end of the fight, not from the player's return, so after a long
    // absence the next one can be due at once. This must come before the erasing, which loses the
    // end time.
    for (auto& fight : wild.FightList)
        if (hasExpired(fight)) clock.nextFightTm = fight.EndTm + pauseAfter(clock.fights);
    std::erase_if(wild.FightList, hasExpired);
    if (!isFightDue(wild, clock)) return;

    auto& row = drawLot(wildEventFightRecords, &WildEventFightRow::weight);
    wild.FightList.push_back({freeNode(wild), row.id, serverTime() + row.minute * Minute});
    // The new fight is counted first, so the third one to appear is followed by the pause for 3.
    clock.nextFightTm = serverTime() + pauseAfter(++clock.fights);
}

// The counter's target is the one for the next village.
static void findVillages(HomelandInfo& land) {
    auto& villages = land.WildVillage.VillageList;
    // Rows must be in rising order of `eventNum`, as the first one out of reach ends the search.
    // With rows 5 and 12 and a count of 7, the first village is found and the target becomes 12.
    // Villages already known are passed over, since this runs at each opening.
    for (auto& row : wildVillageRecords) {
        land.WildEvent.EventTarget = row.eventNum;
        if (land.WildEvent.EventCount < row.eventNum) return;
        if (!entryOf(villages, &VillageInfo::VillageId, row.id))
            villages.push_back({.VillageId = row.id, .TaskTarget = wildVillageUpgradeRecords(row.id, 1).taskNum});
    }
    land.WildEvent.EventCount = land.WildEvent.EventTarget;  // all are found, so the counter stays full
}

static bool isFullyGrown(const VillageInfo& village) {
    return village.TaskCount >= village.TaskTarget &&
           !wildVillageUpgradeRecords.getRecord(village.VillageId, village.Level + 1);
}

static void keepTrade(HomelandInfo& land, WildClock& clock) {
    auto* station = buildOf(land, EHomeBuildType::RelayStation);
    // A relay station of level 2 gives 3 + 2 = 5 trades.
    land.WildVillage.DailyLimit = DailyTrades + (station ? station->Level : 0);
    // `exchange` stores today and returns the day stored before, so the reset below runs once per
    // day.
    if (std::exchange(clock.tradeDay, today().start) == today().start) return;
    land.WildVillage.DailyCount = 0;
    // A village with nothing left to grow starts the day marked as done, so `VillageTask` refuses
    // it.
    for (auto& village : land.WildVillage.VillageList) village.TaskState = isFullyGrown(village);
}

// Three villages have been found, and one of them is ready to be raised.
static void exploreForTheRich(Player& player, HomelandInfo& land) {
    land.WildEvent.EventCount = RichEvents;
    did(player, ETaskType::HomelandWildEventCount, RichEvents);
    // Must run before `back()`, which needs at least one village in the list.
    findVillages(land);
    VillageInfo& last = land.WildVillage.VillageList.back();
    last.TaskCount = last.TaskTarget;
}

void keepWild(Player& player, Land& land) {
    HomelandInfo& info = land.info;
    auto* airship = buildOf(info, EHomeBuildType::Airship);
    if (!airship) return info.WildEvent.FightList.clear();  // fights would show a red point out of reach

    WildClock& clock = player[keptClock];
    if (land.rich) exploreForTheRich(player, info);
    // True once per cycle, and at once for a new clock, whose time is 0.
    if (clock.renewedTm < Renewal.current().start) {
        clock.renewedTm = serverTime();
        renewEvents(info.WildEvent, airship->Level);
    }
    // Follows the renewal, so that a new fight takes a node the new events have left free.
    keepFights(info.WildEvent, clock);
    // Comes before the trade, so that villages found just now are part of the daily reset.
    findVillages(info);
    keepTrade(info, clock);
}

// Has to match the conditions in `keepWild` and `keepFights`: a change there needs the same change
// here. Expired fights are tested separately, because they must go even when no new one is due.
bool isWildDue(const Player& player) {
    const HomelandInfo& land = player.read(keptLand).info;
    if (!buildOf(land, EHomeBuildType::Airship)) return false;
    const WildClock& clock = player.read(keptClock);
    return clock.renewedTm < Renewal.current().start || clock.tradeDay != today().start ||
           isFightDue(land.WildEvent, clock) || std::ranges::any_of(land.WildEvent.FightList, hasExpired);
}

static void tellWild(const HomelandInfo& land, auto& ack) {
    ack.WildEvent = land.WildEvent;
    ack.WildVillage = land.WildVillage;
}

// ---- Events

static WildEventNode& needEvent(HomelandInfo& land, int nodeId) {
    return need(entryOf(land.WildEvent.EventList, &WildEventNode::NodeId, nodeId));
}

static const HomeWorker& needScout(const HomelandInfo& land, int heroTid) {
    int airship = need(buildOf(land, EHomeBuildType::Airship)).BuildId;
    // The airship is a workplace, and its workers are the crew. A scout must belong to it and not
    // be away already.
    auto& crew = need(entryOf(land.MapInfo.ProduceList, &HomeProduce::BuildId, airship)).HeroList;
    need(!isScouting(land, heroTid));
    return need(entryOf(crew, &HomeWorker::HeroTid, heroTid));
}

SERVE(GS_HomelandWild_EventStart) {
    HomelandInfo& land = openLand(player);
    WildEventNode& event = needEvent(land, req.NodeId);
    // The node may hold another event by now, so the id the client saw is compared, too.
    need(event.EventId == req.EventId && !event.HeroTid);
    auto& row = wildEventAwardRecords[event.EventId];
    // `needScout` must run before `HeroTid` is set, or the hero would already count as scouting
    // and be refused.
    event.EndTm = serverTime() + std::int64_t(row.tripTime(needScout(land, req.HeroTid).Rate));
    event.HeroTid = req.HeroTid;
    player.pay(row.costList);
    closeLand(player);
    ack.WildEvent = land.WildEvent;
}

SERVE(GS_HomelandWild_EventCancel) {
    HomelandInfo& land = openLand(player);
    WildEventNode& event = needEvent(land, req.NodeId);
    need(event.HeroTid != 0);
    // Clears the scout and the end time but keeps the event, which can be started again. The cost
    // of the trip isn't returned.
    event = {event.NodeId, event.EventId};
    tellWild(land, ack);
}

SERVE(GS_HomelandWild_EventComplete) {
    HomelandInfo& land = openLand(player);
    // A copy, since the erasing below would leave a reference dangling.
    WildEventNode event = needEvent(land, req.NodeId);
    need(event.HeroTid && event.EndTm <= serverTime());
    std::erase_if(land.WildEvent.EventList, [&](auto& other) { return other.NodeId == event.NodeId; });
    player.give(wildEventAwardRecords[event.EventId].awardList);
    // `closeLand` then runs `findVillages`, so a village found by this event is already in the
    // answer. The freed node stays empty until the next renewal or a new fight.
    ++land.WildEvent.EventCount;
    did(player, ETaskType::HomelandWildEventCount);
    closeLand(player);
    tellWild(land, ack);
}

// ---- Fights. They share a battle type with invasions, so the subject is the event's id, negated.

static const WildEventFightRow& needFight(HomelandInfo& land, int nodeId, int eventId) {
    need(need(entryOf(land.WildEvent.FightList, &WildFightNode::NodeId, nodeId)).EventId == eventId);
    return wildEventFightRecords[eventId];
}

// Each band has its own line-up, taken from ordinary campaign levels, at the player's level. That alone would be no
// match for heroes with gear and stars.
static BattleTeam robbers(const Player& player, const WildEventFightRow& band) {
    std::vector<const LineUpRow*> common;
    // Only line-ups with at most one empty slot are used, and none with a boss.
    for (auto& row : qnForceNpcTable)
        if (!row.boss && std::ranges::count(row.p, 0) <= 1) common.push_back(&row);
    need(!common.empty());
    // The choice depends on the id alone, so preview and fight show the same heroes: id 7 among 5
    // line-ups takes index 2.
    auto& heroes = common[band.id % common.size()]->p;
    constexpr double Strength = 2.5;
    double strength = kHomeBaseTable->wildEvent.eventFightDiff * Strength;
    return enemyTeam({.lv = player.level(), .diff = strength, .p = heroes});
}

SERVE(GS_HomelandWild_EventFightPreview) {
    ack.EnemyTeam = robbers(player, needFight(openLand(player), req.NodeId, req.EventId));
}

SERVE(GS_HomelandWild_EventFightStart) {
    HomelandInfo& land = openLand(player);
    auto& band = needFight(land, req.NodeId, req.EventId);
    ack.NodeId = req.NodeId;
    ack.EventId = req.EventId;
    ack.BattleInfo = openBattle(player, {.type = EFuncType::Homeland,
                                         .subject = -band.id,
                                         .enemy = {robbers(player, band)},
                                         .buffs = lightBuffs(land),
                                         .cost = band.costList});
}

SERVE_RESULT(GS_HomelandWild_EventFightResult, EFuncType::Homeland) {
    need(battle.subject < 0);
    auto& band = wildEventFightRecords[int(-battle.subject)];
    HomelandInfo& land = openLand(player);
    if (battle.won()) {
        // The subject holds the event's id and not the node, so the fight is found by that id.
        std::erase_if(land.WildEvent.FightList, [&](auto& fight) { return fight.EventId == band.id; });
        WildClock& clock = player[keptClock];
        // The wait starts anew from the win. `fights` isn't raised here, as the fight was counted
        // when it appeared.
        clock.nextFightTm = serverTime() + pauseAfter(clock.fights);
        player.give(band.awardList);
    }
    closeLand(player);
    tellWild(land, ack);
}

// ---- Villages

static VillageInfo& needVillage(HomelandInfo& land, int villageId) {
    return need(entryOf(land.WildVillage.VillageList, &VillageInfo::VillageId, villageId));
}

SERVE(GS_HomelandWild_VillageTask) {
    HomelandInfo& land = openLand(player);
    VillageInfo& village = needVillage(land, req.VillageId);
    need(land.WildVillage.DailyCount < land.WildVillage.DailyLimit);
    // One task per village and day. Once the target is reached, the village takes no more until it
    // is raised.
    need(village.TaskState == 0 && village.TaskCount < village.TaskTarget);
    auto& row = wildVillageUpgradeRecords(village.VillageId, village.Level);
    player.pay({row.cost});
    player.give({row.award});
    village.TaskState = 1;
    ++village.TaskCount;
    ++land.WildVillage.DailyCount;
    closeLand(player);
    tellWild(land, ack);
}

SERVE(GS_HomelandWild_VillageUpgrade) {
    HomelandInfo& land = openLand(player);
    VillageInfo& village = needVillage(land, req.VillageId);
    // Refuses a village at its last level, which has no next row.
    auto& next = need(wildVillageUpgradeRecords.getRecord(village.VillageId, village.Level + 1));
    need(village.TaskCount >= village.TaskTarget);
    // Must come before `Level` changes, since the cost stands in the row of the level being left.
    player.pay(wildVillageUpgradeRecords(village.VillageId, village.Level).buildCost);
    village.Level = next.lv;
    // Progress starts again from 0 for the new level. `TaskState` stays, so a village whose task
    // was done today waits for the next day.
    village.TaskCount = 0;
    village.TaskTarget = next.taskNum;
    closeLand(player);
    tellWild(land, ack);
}
