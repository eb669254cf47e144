// The server's rules for the homeland: its economy, work, heroes, handbook, invasions and visits.
#include "game/battle/buffs/buff_ids.h"
#include "game/common/tables/force_tables.h"
#include "game/common/tables/vip_tables.h"
#include "protocol/force.h"
#include "protocol/homeland.h"
#include "protocol/homeland_force.h"
#include "protocol/vip.h"
#include "server/common/calendar.h"
#include "server/common/population.h"
#include "server/common/tasks.h"
#include "server/homeland/land.h"
#include "tests/server/ask.h"
#include "tests/server/battle_result.h"

namespace {
// Ids, in contrast to Library in the next line, which is a type. Building 3 is the mill, so the
// two kinds of number must not be exchanged.
constexpr int Tower = 1, Hut = 2, Mill = 3, House = 4;  // the ids of a new land's buildings
constexpr int Library = 3, Light = EMoneyType::HomeLight, Wood = EMoneyType::HomeWood, Diamond = EMoneyType::Diamond;

// A beginner's land, but the player owns all heroes.
class HomeRules : public testing::Test {
protected:
    // Starts without any homeland money, so that the amounts in the tests come only from what they
    // do themselves.
    HomeRules() {
        player[keptLand].rich = false;
        for (int money : HomeMoneys) own(money, 0);
        enter();
    }
    // A request for the land also makes the server settle what has happened since the last one.
    // Tests therefore call it after moving the clock, while land() only reads what is stored.
    HomelandInfo enter() { return ask<GS_Homeland_Data_Ack>(player, GS_Homeland_Data_Req{}).HomelandInfo.value(); }
    HomelandInfo& land() { return player[keptLand].info; }
    std::int64_t owned(int money) { return player.count(EResourceType::Money, money); }
    void own(int money, std::int64_t count) { player.stack(EResourceType::Money, money).Count = count; }
    int hero(int n) { return player.read(g_GameData::HeroList).at(n)->HeroBaseInfo.TemplateId; }
    // Enters the research as done, without its price, time or predecessors.
    void know(int techId) { land().TechInfo.TechList.push_back({techId}); }
    // Expects the server to accept the request, where 0 means no refusal, and prints the request
    // if it doesn't.
    void does(const auto& request) { EXPECT_EQ(refusal(player, request), 0) << toJson(request); }
    std::int64_t lightPerHour() { return entryOf(land().MoneyList, &HomeMoney::MoneyType, Light)->OutNum; }

    // Fights whoever is first in the list. A beaten invader leaves it, so repeated calls work
    // through them all, while a lost fight leaves the same one in front.
    GS_HomelandForce_FightResult_Ack fightInvader(int stars) {
        std::int64_t id = land().ForceInfo.EnemyList.at(0).RoleId;
        auto start = ask<GS_HomelandForce_FightStart_Ack>(player, GS_HomelandForce_FightStart_Req{id});
        return ask<GS_HomelandForce_FightResult_Ack>(
            player, GS_HomelandForce_FightResult_Req{id, resultOf(start.BattleInfo, stars)});
    }

    // Declared before the player, so it is set up first and outlives him.
    TestClock clock;
    TestPlayer player{Rich};
};
}

TEST_F(HomeRules, OutputFollowsHeroesHousesAndBoostersInRange) {
    EXPECT_EQ(lightPerHour(), 0);
    does(GS_Homeland_ProduceHeroSet_Req{Hut, 0, hero(0)});
    EXPECT_EQ(lightPerHour(), 120);
    does(GS_Homeland_HouseHeroSet_Req{House, 0, hero(0)});
    // Housing the worker adds a tenth: 120 + 12.
    EXPECT_EQ(lightPerHour(), 132);

    know(20301);
    int library = ask<GS_Homeland_BuildCreate_Ack>(player, GS_Homeland_BuildCreate_Req{Library, {156, 52}}).BuildId;
    EXPECT_EQ(lightPerHour(), 132);  // the hut ends at 150, and the library has a range of five cells
    does(GS_Homeland_BuildMove_Req{library, {155, 52}});
    // From 155 the range covers 150 to 154 and touches the hut's last cell. Bonuses are added and
    // not multiplied: 120 * (1 + 0.1 + 0.2) = 156.
    EXPECT_EQ(lightPerHour(), 156);
    does(GS_Homeland_BuildDestroy_Req{library});
    EXPECT_EQ(lightPerHour(), 132);
}

TEST_F(HomeRules, WhatWasMadeAtAnOldRateIsPaidLaterAndOnlyUpToTheLimit) {
    own(Light, 0);
    does(GS_Homeland_ProduceHeroSet_Req{Hut, 0, hero(0)});
    clock.advance(Hour);
    does(GS_Homeland_HouseHeroSet_Req{House, 0, hero(0)});
    // The first hour's 120 is remembered at the old rate when the rate changes, but isn't paid out
    // yet.
    EXPECT_EQ(owned(Light), 0);
    // Twenty seconds at 132 an hour make about 0.73, so each of the 180 requests earns less than a
    // whole stone. If the fractions were dropped each time, nothing would ever be paid.
    for (int i = 0; i < 3600; i += 20) {  // less than one stone each time
        clock.advance(20);
        does(GS_Homeland_MoneyOutput_Req{});
    }
    EXPECT_NEAR(double(owned(Light)), 120 + 132, 1);
    // A week would make 168 * 132 = 22176, far above the limit.
    clock.advance(Week);
    does(GS_Homeland_MoneyOutput_Req{});
    EXPECT_EQ(owned(Light), 3000);
}

TEST_F(HomeRules, AnUpgradeEndsByItselfAndCountsFromThen) {
    EXPECT_EQ(refusal(player, GS_Homeland_BuildUpgrade_Req{Hut}), EErrorCode::Locked);
    know(20202);
    does(GS_Homeland_ProduceHeroSet_Req{Hut, 0, hero(0)});
    does(GS_Homeland_BuildUpgrade_Req{Hut});
    // Emptied after the upgrade has been paid, so that only later output is counted.
    own(Light, 0);
    clock.advance(1200 + Hour);
    // The ids of a new land count from 1 in the order of the list, hence the minus one.
    HomeBuild hut = enter().MapInfo.BuildList.at(Hut - 1);
    EXPECT_EQ(std::pair(hut.Level, hut.EndTm), std::pair(2, std::int64_t(0)));
    // The upgrade takes 1200 seconds, in which the hut still makes 120 an hour, that is 40. The
    // full hour after it counts at the new level's 250, though nobody asked for the land in
    // between.
    EXPECT_EQ(owned(Light), 40 + 250);
}

TEST_F(HomeRules, ATornDownBuildingPaysBackHalfOfAllItsLevels) {
    know(20202);
    does(GS_Homeland_BuildUpgrade_Req{Hut});
    own(Wood, 0);
    does(GS_Homeland_BuildDestroy_Req{Hut});
    // Half of 100 for the first level and half of 800 for the second. The second counts although
    // its upgrade is still running, as no time has passed.
    EXPECT_EQ(owned(Wood), 50 + 400);
}

TEST_F(HomeRules, DiamondsPayWhatTheClientShowsAndNeedNoQueue) {
    know(20202);
    know(20402);
    does(GS_Homeland_ProduceHeroSet_Req{Mill, 0, hero(0)});
    does(GS_Homeland_BuildUpgrade_Req{Hut});
    // One short of the 800 that the upgrade costs.
    own(Wood, 799);
    clock.advance(61);  // the mill has made the missing wood, but the client doesn't know yet
    // The hut's upgrade occupies the only queue.
    EXPECT_EQ(refusal(player, GS_Homeland_BuildUpgrade_Req{Mill}), EErrorCode::QueuesBusy);

    std::int64_t before = owned(Diamond);
    does(GS_Homeland_BuildUpgrade_Req{Mill, 1});
    // The missing wood is charged even though the mill has made it by now, because the player was
    // shown a price that included it. Time costs 5 a minute, so the whole is 120.
    EXPECT_EQ(before - owned(Diamond), 10 + 10 + 20 * 5);  // one lot of wood, one of ore, and twenty minutes
    EXPECT_EQ(needBuild(land(), Mill).Level, 2);

    before = owned(Diamond);
    does(GS_Homeland_BuildSpeedDiamond_Req{Hut});
    // After 61 of 1200 seconds, 1139 are left, or 18 full minutes; the part of a minute is free.
    EXPECT_EQ(before - owned(Diamond), 18 * 5);
    EXPECT_NE(refusal(player, GS_Homeland_BuildSpeedDiamond_Req{Hut}), 0);
}

TEST_F(HomeRules, SpeedItemsMustFitAndNoneIsWasted) {
    constexpr int Whistle = 32602, Lamp = 32701;
    does(GS_HomelandTech_Active_Req{10102});
    EXPECT_EQ(refusal(player, GS_HomelandTech_Active_Req{41701}), EErrorCode::QueuesBusy);
    EXPECT_NE(refusal(player, GS_HomelandTech_SpeedItem_Req{10102, {{Whistle, 1}}}), 0);
    // A negative count must be refused, or it would add items instead of taking them.
    EXPECT_NE(refusal(player, GS_HomelandTech_SpeedItem_Req{10102, {{Lamp, -1}}}), 0);
    std::int64_t before = player.count(EResourceType::Item, Lamp);
    does(GS_HomelandTech_SpeedItem_Req{10102, {{Lamp, 4}}});
    EXPECT_FALSE(isResearched(land(), 10102));
    // Four lamps weren't enough and a fifth is. Of the nine offered here only one is taken, so
    // five are gone in all.
    does(GS_HomelandTech_SpeedItem_Req{10102, {{Lamp, 9}}});
    EXPECT_TRUE(isResearched(land(), 10102));
    EXPECT_EQ(before - player.count(EResourceType::Item, Lamp), 5);
    EXPECT_EQ(refusal(player, GS_HomelandTech_Active_Req{10103}), EErrorCode::Locked);
}

TEST_F(HomeRules, QueuesAreBoughtOnceAndTheMonthCardLendsOne) {
    does(GS_Homeland_BuyQueue_Req{});
    does(GS_HomelandTech_BuyQueue_Req{});
    EXPECT_EQ(refusal(player, GS_Homeland_BuyQueue_Req{}), EErrorCode::LimitReached);
    EXPECT_EQ(refusal(player, GS_HomelandTech_BuyQueue_Req{}), EErrorCode::LimitReached);
    player[g_GameData::VipShopInfo].VipCardShop = {
        {.GoodsId = kVipBaseTable->vipCard.month.goodsId, .ExpireTm = serverTime() + Hour}};
    // One queue of the land's own, one bought and one lent by the card.
    EXPECT_EQ(enter().BaseInfo.BuildQueue, 3);
    // The clock now stands exactly at ExpireTm, and at that moment the card no longer counts.
    clock.advance(Hour);
    EXPECT_EQ(enter().BaseInfo.BuildQueue, 2);
    EXPECT_EQ(land().BaseInfo.TechQueue, 2);
}

TEST_F(HomeRules, EveryPlacementIsChecked) {
    constexpr int MagicHut = EHomeBuildType::MagicHut;
    // The order matters. The refused places must leave nothing behind, or the one at 151 would
    // fail, and only because that one stands does the last meet the limit. Cell 150 is still the
    // hut's, so 151 is the first free one beside it.
    for (auto [request, code] : {std::pair{GS_Homeland_BuildCreate_Req{MagicHut, {150, 52}}, EErrorCode::PlaceTaken},
                                 {{MagicHut, {135, 40}}, EErrorCode::PlaceTaken},
                                 {{MagicHut, {0, 0}}, EErrorCode::PlaceTaken},
                                 {{Library, {160, 52}}, EErrorCode::Locked},
                                 {{EHomeBuildType::MainTower, {160, 52}}, EErrorCode::ParamError},
                                 {{MagicHut, {151, 52}}, 0},
                                 {{MagicHut, {160, 52}}, EErrorCode::LimitReached}})
        EXPECT_EQ(refusal(player, request), code) << toJson(request);
    // Here the hut would run into the magic hut that now begins at 151.
    EXPECT_EQ(refusal(player, GS_Homeland_BuildMove_Req{Hut, {145, 52}}), EErrorCode::PlaceTaken);
    does(GS_Homeland_BuildMove_Req{Hut, {143, 52}});  // overlaps its old place
    EXPECT_NE(refusal(player, GS_Homeland_BuildMove_Req{Tower, {170, 60}}), 0);
    EXPECT_NE(refusal(player, GS_Homeland_BuildDestroy_Req{Tower}), 0);
}

TEST_F(HomeRules, AHeroHasOneHouseAndOneWorkAndAScoutStays) {
    auto workers = [&](int id) { return entryOf(land().MapInfo.ProduceList, &HomeProduce::BuildId, id)->HeroList; };
    // Uses the tenth hero, so that the fast filling further down can't choose him merely because
    // he is first in the list.
    does(GS_Homeland_ProduceHeroSet_Req{Hut, 0, hero(9)});
    EXPECT_EQ(refusal(player, GS_Homeland_ProduceHeroSet_Req{Hut, 0, hero(1)}), EErrorCode::LimitReached);
    EXPECT_EQ(refusal(player, GS_Homeland_ProduceHeroSet_Req{Mill, 0, 4}), EErrorCode::NotOwned);
    EXPECT_NE(refusal(player, GS_Homeland_HouseHeroSet_Req{Mill, 0, hero(1)}), 0);
    does(GS_Homeland_ProduceHeroSet_Req{Mill, 0, hero(9)});
    // Taking work at the mill has ended his work at the hut.
    EXPECT_TRUE(workers(Hut).empty());
    does(GS_Homeland_HouseHeroSetFast_Req{House});
    EXPECT_EQ(land().MapInfo.HouseList.at(0).HeroList, std::vector{hero(9)});  // heroes with a job come first
    EXPECT_EQ(refusal(player, GS_Homeland_HouseHeroSetFast_Req{House}), EErrorCode::LimitReached);

    // Sends the worker scouting by writing the event directly. Until its end he can neither change
    // his work nor be taken off it, but he may still lose his house.
    land().WildEvent.EventList = {{.NodeId = 1, .EventId = 2001, .HeroTid = hero(9), .EndTm = serverTime() + Hour}};
    EXPECT_EQ(refusal(player, GS_Homeland_ProduceHeroSet_Req{Hut, 0, hero(9)}), EErrorCode::InUse);
    EXPECT_EQ(refusal(player, GS_Homeland_ProduceHeroRemoveFast_Req{Mill}), EErrorCode::InUse);
    does(GS_Homeland_HouseHeroRemoveFast_Req{House});
}

TEST_F(HomeRules, AHandbookClaimPaysAllTargetsUpToIt) {
    does(GS_Homeland_HandBookScore_Req{EHomeBuildType::MainTower});
    EXPECT_EQ(refusal(player, GS_Homeland_HandBookScore_Req{EHomeBuildType::MainTower}), EErrorCode::AwardTaken);
    EXPECT_EQ(refusal(player, GS_Homeland_HandBookTargetAward_Req{50}), EErrorCode::TargetNotReached);
    // Set directly, which is enough for the target of 100. That claim pays the three targets up to
    // 100 at 50 each, and the one at 50 then counts as taken.
    land().HandBook.TotalScore = 120;
    std::int64_t before = owned(Diamond);
    does(GS_Homeland_HandBookTargetAward_Req{100});
    EXPECT_EQ(owned(Diamond) - before, 3 * 50);
    EXPECT_EQ(refusal(player, GS_Homeland_HandBookTargetAward_Req{50}), EErrorCode::AwardTaken);
}

TEST_F(HomeRules, TheLightHelpsInBattleAndFades) {
    own(Light, 3100);
    for (int i = 0; i < 3; ++i) does(GS_Homeland_MainTowerBuff_Req{});
    auto start = ask<GS_HomelandForce_FightStart_Ack>(
        player, GS_HomelandForce_FightStart_Req{land().ForceInfo.EnemyList.at(0).RoleId});
    auto* health = entryOf(start.BattleInfo.Self.at(0).BuffList, &BattleBuff::Id, SideBuff::Health);
    ASSERT_TRUE(health);
    // The value is sent scaled by the side's Factor, so it is divided out again to leave the plain
    // half.
    EXPECT_DOUBLE_EQ(health->Value1 / start.BattleInfo.Self[0].Factor, 0.5);
    // The light doesn't fade evenly: it stands at 3, 1 and 0 after 30, 60 and 90 minutes.
    for (int light : {3, 1, 0}) {
        clock.advance(30 * Minute);
        EXPECT_EQ(enter().MapInfo.MainTower.Light, light);
    }
}

TEST_F(HomeRules, ABeatenInvasionIsFollowedByAHarderOneAndAMissedOneComesAgain) {
    EXPECT_EQ(land().ForceInfo.stateAt(serverTime()), EForceState::Announced);
    EXPECT_EQ(refusal(player, GS_HomelandForce_BossFightStart_Req{}), EErrorCode::NotCleared);
    own(Light, 250);
    EXPECT_EQ(fightInvader(EBattleResult::Fail).ForceInfo->EnemyList.size(), 3u);
    for (int left : {2, 1, 0}) EXPECT_EQ(std::ssize(fightInvader(3).ForceInfo->EnemyList), left);
    auto boss = ask<GS_HomelandForce_BossFightStart_Ack>(player, GS_HomelandForce_BossFightStart_Req{});
    // The four fights with invaders, the lost one included, cost 50 each and leave 50 of 250.
    // Starting the boss fight has taken nothing yet; its 50 goes with the result.
    EXPECT_EQ(owned(Light), 50);
    auto result = ask<GS_HomelandForce_BossFightResult_Ack>(
        player, GS_HomelandForce_BossFightResult_Req{resultOf(boss.BattleInfo, 3)});
    EXPECT_EQ(result.ForceInfo->stateAt(serverTime()), EForceState::Over);
    EXPECT_EQ(owned(Light), 0);
    EXPECT_EQ(counted(player, ETaskType::HomelandForcePass), 1);
    EXPECT_EQ(refusal(player, GS_HomelandForce_BossFightStart_Req{}), EErrorCode::NotInOpenTime);

    clock.advance(12 * Hour);
    EXPECT_EQ(enter().ForceInfo.stateAt(serverTime()), EForceState::Over);  // only one a day can be beaten
    // The second visit comes a day later without a fight. The invasion must still be the second
    // one and not a third.
    for (int visit = 0; visit < 2; ++visit) {
        clock.advance(Day);
        HomeForceInfo next = enter().ForceInfo;
        EXPECT_EQ(std::tuple(next.ForceId, next.BossId, next.stateAt(serverTime())),
                  std::tuple(2, 2, EForceState::Announced));
    }
    EXPECT_EQ(refusal(player, GS_HomelandForce_FightStart_Req{land().ForceInfo.EnemyList.at(0).RoleId}),
              EErrorCode::MoneyNotEnough);
}

// Pays with diamonds instead of waiting. The campaign and the wild area count as done.
TEST_F(HomeRules, TheTowerCanBeRaisedToItsTop) {
    own(Diamond, 100'000'000);
    player[g_GameData::ForceInfo].LevelId = getMaxForceLevelId(32);
    did(player, ETaskType::HomelandWildEventCount, 200);
    land().WildEvent.EventCount = 200;
    for (int tower = 1, plot = 0; tower < 10; ++tower) {
        // Refusals are ignored here and below, since each request is simply tried. The second
        // round reaches what the first has opened.
        for (int round = 0; round < 2; ++round)
            for (auto& tech : homeTechRecords) refusal(player, GS_HomelandTech_Active_Req{tech.id, 1});
        // Builds as many of each kind as the server allows. A taken place moves on to the next
        // plot, while any other refusal ends the kind. Plots lie nine cells apart, ten to a row:
        // plot 23 is at {127, 18}.
        for (auto& kind : homeBuildRecords)
            for (int code = 0; code == 0 || code == EErrorCode::PlaceTaken; plot += code == EErrorCode::PlaceTaken)
                code = refusal(player, GS_Homeland_BuildCreate_Req{kind.type, {100 + plot % 10 * 9, plot / 10 * 9}, 1});
        // A copy, because the requests in the loop change the stored buildings.
        for (HomeBuild build : std::vector(land().MapInfo.BuildList)) {
            // Raises the building until it is refused. The tower is left out, as its upgrade is
            // checked below.
            while (build.BuildId != Tower && !refusal(player, GS_Homeland_BuildUpgrade_Req{build.BuildId, 1})) {
            }
            refusal(player, GS_Homeland_HouseHeroSetFast_Req{build.BuildId});
            refusal(player, GS_Homeland_ProduceHeroSetFast_Req{build.BuildId});
        }
        EXPECT_EQ(refusal(player, GS_Homeland_BuildUpgrade_Req{Tower, 1}), EErrorCode::TargetNotReached);
        // The ids combine level and task: for a tower of level 3 they are 301 to 305.
        for (int task = 1; task <= 5; ++task) does(GS_Homeland_MainTaskAward_Req{tower * 100 + task});
        ASSERT_EQ(refusal(player, GS_Homeland_BuildUpgrade_Req{Tower, 1}), 0) << "from level " << tower;
    }
    EXPECT_EQ(refusal(player, GS_Homeland_BuildUpgrade_Req{Tower, 1}), EErrorCode::MaxLevel);
}

TEST_F(HomeRules, AClaimedTaskGetsTheNumberThatItsTypeHasToday) {
    TaskInfo& chapters = land().MainTask.back();
    // A number that doesn't match the task's present type. Entering must correct it yet keep the
    // state, or the award could be claimed twice.
    chapters.TaskType = 311;
    chapters.State = ECommonState::END;
    TaskInfo claimed = enter().MainTask.back();
    EXPECT_EQ(claimed.TaskType, ETaskType::ForcePass);
    EXPECT_EQ(claimed.State, ECommonState::END);
}

TEST_F(HomeRules, InventedLandsAreSoundAndStayTheSame) {
    // The first and last place are included as the ends of the range.
    for (int place : {1, 800, InventedPlayers}) {
        auto visit = [&] {
            return ask<GS_HomelandVisit_Player_Ack>(player, GS_HomelandVisit_Player_Req{inventedId(place)});
        };
        // The visited buildings are put into a land of their own, because fitsOnLand() judges a
        // building against a whole land.
        HomelandInfo seen{.MapInfo = {.BuildList = visit().PlayerHomelandInfo.BuildList}};
        EXPECT_EQ(toJson(visit().PlayerHomelandInfo.BuildList), toJson(seen.MapInfo.BuildList));
        // The tower is exempt from the check of its place, as it stands where nothing else may be
        // built.
        for (auto& build : seen.MapInfo.BuildList)
            EXPECT_TRUE(levelOf(build).level && (build.BuildId == Tower || fitsOnLand(seen, build))) << toJson(build);
    }
}

TEST(HomeLock, ANewRoleHasNoLandYet) {
    TestPlayer player;
    EXPECT_EQ(refusal(player, GS_Homeland_Data_Req{}), EErrorCode::FunctionLocked);
}

TEST(HomeBuildings, OneWhoseLevelIsNewOnTheServerLooksLikeTheLastKnown) {
    // Level 99 lies beyond the table, so the last row is given instead. That row has no next
    // level, which must be reported as none.
    const int last = levelOf({.Type = EHomeBuildType::MainTower, .Level = 99}).level;
    EXPECT_GT(last, 1);
    EXPECT_FALSE(nextLevelOf({.Type = EHomeBuildType::MainTower, .Level = last}));
}
