// How the land changes with time: work ends, output gathers, the light fades. Also the tower's tasks.
#include "server/homeland/land.h"

#include "game/common/tables/vip_tables.h"
#include "protocol/homeland.h"
#include "protocol/vip.h"
#include "server/common/calendar.h"
#include "server/common/function.h"
#include "server/common/players.h"
#include "server/common/tasks.h"

// Brings a land from the time it was last settled to the present. `openLand` finishes due work
// through `recount`, counts output up to now, lowers the light and renews invasions and wild
// events; a handler then makes its change, and `recount` or `closeLand` derives what follows from
// it. Output gathers as fractions in `Land::made`, and `closeLand` turns the whole units into
// money. `TIME_PASSES` opens the land between requests if something is due that the client can't
// work out.
HomeBuild& needBuild(HomelandInfo& land, int buildId) {
    return need(entryOf(land.MapInfo.BuildList, &HomeBuild::BuildId, buildId));
}

// Ids count up from the last one given, so the id of a removed building isn't given out again
// here. Don't hold the returned reference while adding another building, as the list may move its
// elements.
HomeBuild& addBuild(Land& land, int type, HomeCell cell) {
    return land.info.MapInfo.BuildList.emplace_back(HomeBuild{.BuildId = ++land.lastBuildId, .Type = type, .XY = cell});
}

bool fitsOnLand(const HomelandInfo& land, const HomeBuild& build) {
    std::vector<Footprint> others;
    // A building is not compared with itself, so one that is moved may overlap its old place.
    for (auto& other : land.MapInfo.BuildList)
        if (other.BuildId != build.BuildId) others.push_back(footprintOf(other));
    return isFreePlace(footprintOf(build), others);
}

int towerLevel(const HomelandInfo& land) {
    auto* tower = entryOf(land.MapInfo.BuildList, &HomeBuild::Type, EHomeBuildType::MainTower);
    return tower ? tower->Level : 0;
}

bool isResearched(const HomelandInfo& land, int techId) {
    auto* tech = entryOf(land.TechInfo.TechList, &HomeTech::TechId, techId);
    // An entry with an end time is still being worked on.
    return tech && !tech->EndTm;
}

bool isScouting(const HomelandInfo& land, int heroTid) {
    // Events without a scout hold hero 0, so without the first test a 0 would match any of them.
    return heroTid && entryOf(land.WildEvent.EventList, &WildEventNode::HeroTid, heroTid);
}

// ---- Time

static double roomFor(const Player& player, const HomeMoney& money) {
    return double(std::max<std::int64_t>(money.Limit - player.count(EResourceType::Money, money.MoneyType), 0));
}

static void produceUntil(const Player& player, Land& land, std::int64_t time) {
    if (time <= land.settledTm) return;
    for (auto& money : land.info.MoneyList) {
        double& made = land.made[money.MoneyType];
        // With `OutNum` 120, half an hour adds 60; with room for 40, `made` stops at 40. A player
        // who already holds the limit has no room, so `made` falls to 0.
        made = std::min(made + double(money.OutNum * (time - land.settledTm)) / Hour, roomFor(player, money));
    }
    land.settledTm = time;
}

// In order of time, since a building produces more from the moment it has been raised.
static void finishWork(const Player& player, Land& land, std::int64_t now) {
    // With buildings due at 10:00 and 11:00 and the land opened at 12:00, output runs to 10:00 at
    // the old rates and to 11:00 with the first one raised; `openLand` adds the last hour with
    // both. Two may end at the same time, hence a multimap.
    std::multimap<std::int64_t, HomeBuild*> risen;
    for (auto& build : land.info.MapInfo.BuildList)
        if (build.EndTm && build.EndTm <= now) risen.emplace(build.EndTm, &build);
    for (auto [time, build] : risen) {
        produceUntil(player, land, time);
        ++build->Level;
        build->EndTm = 0;
        // Gives the next stretch of output the new rates.
        deriveLand(land.info);
    }
    for (auto& tech : land.info.TechInfo.TechList)
        if (tech.EndTm <= now) tech.EndTm = 0;
}

static std::int64_t lightLasts() { return kHomeBaseTable->mainTower.buff.minute * Minute; }
static bool isLightFading(const Land& land) {
    return land.info.MapInfo.MainTower.Light > 0 && land.litTm + lightLasts() <= serverTime();
}

static void fadeLight(Land& land) {
    // Moves `litTm` on by whole periods, so a long absence fades several steps and the remainder
    // still counts. If a period is 60 minutes and a step 10, light 25 after 150 minutes goes to 15
    // and 5, with 30 minutes already run towards the next step.
    for (int& light = land.info.MapInfo.MainTower.Light; isLightFading(land); land.litTm += lightLasts())
        light = std::max(light - kHomeBaseTable->mainTower.buff.incr, 0);
}

// ---- Queues and tasks

static bool hasMonthCard(const Player& player) {
    auto* card = entryOf(player.read(g_GameData::VipShopInfo).VipCardShop, &VipCardInfo::GoodsId,
                         kVipBaseTable->vipCard.month.goodsId);
    return card && card->ExpireTm > serverTime();
}

static int buildQueues(const Player& player, const Land& land) {
    // The card adds 1 while it is valid, so the number can drop with time alone.
    return kHomeBaseTable->build.queue.initNum + land.info.BaseInfo.BuyBuildQueue + hasMonthCard(player);
}

static void countQueues(const Player& player, Land& land) {
    auto& base = land.info.BaseInfo;
    base.BuildQueue = buildQueues(player, land);
    base.TechQueue = kHomeBaseTable->tech.queue.initNum + land.boughtTechQueues;
}

static void updateMainTasks(const Player& player, HomelandInfo& land) {
    static const Group tasksOfLevel{homeMainTaskRecords, &HomeMainTaskRow::mainLvl};
    // The list is rebuilt for the tower's present level: tasks still in it keep their state and
    // the others are dropped. References into the old list are dead after this.
    auto before = std::exchange(land.MainTask, {});
    for (auto* row : tasksOfLevel[towerLevel(land)]) {
        auto* known = entryOf(before, &TaskInfo::TaskId, row->id);
        auto& task = land.MainTask.emplace_back(known ? *known : TaskInfo{.TaskId = row->id});
        task.TaskType = row->type;  // an older world may have another number for it
        if (task.State != ECommonState::END) updateTask(player, task, row->type, row->targetN, row->targetM);
    }
}

static const HomelandInfo& landOf(const Player& player) { return player.read(keptLand).info; }
static std::int64_t heroesIn(const auto& places) {
    std::int64_t count = 0;
    for (auto& place : places) count += std::ssize(place.HeroList);
    return count;
}

MEASURE(HomelandScore) { return landOf(player).BaseInfo.HomeScore; }
MEASURE(HomelandBuildCount) { return std::ranges::count(landOf(player).MapInfo.BuildList, n, &HomeBuild::Type); }
MEASURE(HomelandBuildLevel) {
    auto* entry = entryOf(landOf(player).HandBook.BuildList, &HomeBookEntry::Type, n);
    return entry ? entry->Reach : 0;
}
MEASURE(HomelandHeroHoused) { return heroesIn(landOf(player).MapInfo.HouseList); }
MEASURE(HomelandHeroAtWork) { return heroesIn(landOf(player).MapInfo.ProduceList); }

// ---- Around each rule

void recount(Player& player) {
    Land& land = player[keptLand];
    // The order matters: raised levels feed the derived values, and the tasks then measure the
    // result.
    finishWork(player, land, serverTime());
    deriveLand(land.info);
    countQueues(player, land);
    updateMainTasks(player, land.info);
}

HomelandInfo& openLand(Player& player) {
    needFunction(player, EFuncType::Homeland);
    Land& land = player[keptLand];
    if (!land.settledTm) foundLand(player);
    recount(player);
    // `recount` has already counted output up to each raised building, so this adds the time since
    // then.
    produceUntil(player, land, serverTime());
    fadeLight(land);
    keepInvasion(player, land);
    keepWild(player, land);
    // Cleared last, because `keepInvasion` and `keepWild` read it.
    land.rich = false;
    return land.info;
}

void closeLand(Player& player) {
    recount(player);
    Land& land = player[keptLand];
    keepWild(player, land);
    for (auto& money : land.info.MoneyList) {
        double& made = land.made[money.MoneyType];
        // With 7.6 made and enough room, 7 is paid and 0.6 stays for next time. Room is measured
        // again, as the handler may have paid or given money since `openLand`.
        auto whole = std::int64_t(std::min(made, roomFor(player, money)));
        made -= std::floor(made);
        if (whole > 0) player.give({{EResourceType::Money, money.MoneyType, whole}}, false);
    }
}

// Reports changes that the client can't foresee.
TIME_PASSES(homeland) {
    const Land& land = player.read(keptLand);
    if (!land.settledTm) return;
    // The stored number differs from a fresh one once the month card has started or run out.
    bool hasOtherQueues = land.info.BaseInfo.BuildQueue != buildQueues(player, land);
    if (!hasOtherQueues && !isLightFading(land) && !isInvasionDue(land.info.ForceInfo) && !isWildDue(player)) return;
    openLand(player);
    player.sync<GS_Homeland_Data_Req>();
}

SERVE(GS_Homeland_Data) {
    HomelandInfo& land = openLand(player);
    closeLand(player);
    ack.HomelandInfo = land;
}

// The answer is left empty, as the payout happens inside `closeLand`.
SERVE(GS_Homeland_MoneyOutput) {
    openLand(player);
    closeLand(player);
}
