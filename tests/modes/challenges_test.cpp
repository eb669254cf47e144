// Tower, trials, trial bosses and expedition, by taps and by the server's rules.
#include "game/battle/line_up/battle_modes.h"
#include "game/city/map/city_map.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/self_role.h"
#include "game/common/window/link.h"
#include "game/common/window/main_screen.h"
#include "game/entry/tutorial/guide.h"
#include "game/modes/expedition/bgz_handler.h"
#include "game/modes/tower/pata_handler.h"
#include "game/modes/trials/trial_boss_handler.h"
#include "game/modes/trials/trial_handler.h"
#include "protocol/rune.h"
#include "server/common/calendar.h"
#include "server/common/tasks.h"
#include "tests/modes/campaign_game.h"
#include "tests/server/ask.h"
#include "tests/server/battle_result.h"

// Plays the challenge modes in two ways. Tests with a CampaignGame tap through the windows and
// compare what these show with the client's data and sometimes with the server's player; tests
// with a TestPlayer send requests straight to the server and check its answers and refusals. The
// short accessors look up the client's data anew on each call, so a condition given to until sees
// every change. Taps need the right window on top and time to pass in between, which is why the
// helpers and tests keep running the game.
static const PataInfo& tower() { return *g_GameData::PataInfo; }
static const BgzInfo& expedition() { return *g_GameData::BgzInfo; }

constexpr int TrialBuilding = 11, TowerBuilding = 14, ExpeditionBuilding = 15;

// The main window with the city has to be on top. The map is first moved to the building and given
// time to get there; the point to tap is worked out only then, as it depends on where the map has
// come to rest.
static void enter(CampaignGame& game, int building, const char* window) {
    game.run(0.5);
    auto& city = dynamic_cast<CityMap&>(game.part("tzMainWnd.city"));
    city.gotoPointPos(building);
    game.run(1);
    game.tap(city.screenPoint(city.getObjectOffsetOfSv(*city.mapNodeMgr.nodelist[building])));
    game.reaches(window);
    game.run(1.2);
}
// The bosses are reached through the campaign window, not through a building as in enter.
static void enterBosses(CampaignGame& game) {
    showMain();  // the campaign may have replaced it
    game.run(0.5);
    game.press("force");
    game.reaches("tzForceWnd");
    game.run(2);
    game.press("btnTrialBoss");
    game.reaches("tzTrialBossWnd");
    game.run(1.2);
}
// Turns a distance from the current floor into the name of a list item, where 0 is the current
// floor itself. At level 23, the floor above is 1 + 1 + 1, so floor3; at level 24 it is 0 + 1 + 1,
// so floor2. The level is read at the call, so the name must be built after any climb.
static std::string floorItem(int above) { return format("floor%d", tower().Level % 2 + above + 1); }

TEST(Tower, APlayerWinsClimbsGoesOnToTheBoxAndSweeps) {
    CampaignGame game;
    enter(game, TowerBuilding, "tzPataWnd");
    ASSERT_EQ(tower().Level, 23);
    game.press(floorItem(1), "btnTouch");
    ASSERT_TRUE(game.fightUntil("tzBalanceWinWnd"));
    game.run(2);
    // Counted after the victory, so that only the box can raise the number.
    auto diamonds = getResourceMoneyByType(EMoneyType::Diamond);
    game.press("btnNext");
    ASSERT_TRUE(game.until([] { return tower().Level == 25; })) << "Next climbs, and goes on to the box";
    EXPECT_GT(getResourceMoneyByType(EMoneyType::Diamond), diamonds) << "received at once";
    EXPECT_EQ(game.top(), "tzModelWnd") << "but shown on arrival";
    ASSERT_TRUE(game.until([&] { return game.top().find("Award") != std::string::npos; }, 5)) << game.top();
    game.closeWindows();

    enter(game, TowerBuilding, "tzPataWnd");
    auto merit = getResourceMoneyByType(EMoneyType::Pata);
    game.press(floorItem(0), "btnTouch");
    EXPECT_EQ(getResourceMoneyByType(EMoneyType::Pata), merit + getPataFloor(25).awardList.front().Count);
    // The won fight and the sweep have each used one attempt, and the box none: 10 - 2 = 8. The
    // task below counts the same two.
    EXPECT_EQ(game.text("tzPataWnd.attempts"), "Attempts left: 8/10");
    EXPECT_EQ(counted(game.player(), ETaskType::Pata), 2);
}

TEST(Tower, AFloorThatWasWonIsClimbedOnceOnOpening) {
    CampaignGame game;
    // Set on the server's player before the window opens, as if the floor had been won but not yet
    // left. Opening the window must then climb from 23 to 24, and only once.
    game.player()[g_GameData::PataInfo].Pass = ECommonState::YES;
    enter(game, TowerBuilding, "tzPataWnd");
    EXPECT_EQ(tower().Level, 24);
    EXPECT_EQ(game.notice(), "") << "a second step would be refused";
    game.press("add");
    game.press("confirm");
    // A bought attempt raises both numbers, what is left and the total.
    EXPECT_EQ(game.text("tzPataWnd.attempts"), "Attempts left: 11/11");

    // A named array is needed: find_if on a temporary would return std::ranges::dangling instead
    // of an iterator that can be compared and read.
    const std::array floors{1, 2, 3};
    auto crowded =
        std::ranges::find_if(floors, [](int above) { return !g_Self::kPataHandler->getPlayers(24 + above).empty(); });
    ASSERT_NE(crowded, floors.end());
    game.press(floorItem(*crowded), "players");
    EXPECT_EQ(game.top(), "tzPataPlayersWnd");
}

// The result window stays open underneath while the link opens the tower, and the tower climbs by
// itself. When the player comes back, Next must notice that the floor has already been left, and
// lead home without another request to climb.
TEST(Tower, TheResultsNextIsNotRefusedAfterAnotherVisit) {
    CampaignGame game;
    enter(game, TowerBuilding, "tzPataWnd");
    game.press(floorItem(1), "btnTouch");
    ASSERT_TRUE(game.fightUntil("tzBalanceWinWnd"));
    game.run(2);
    execLink("pata");  // as "How to get it" does
    ASSERT_TRUE(game.until([] { return tower().Level == 24; }));
    game.run(3);
    game.back();
    game.run(1);
    game.press("btnNext");
    EXPECT_EQ(game.top(), "tzMainWnd");
    EXPECT_EQ(game.notice(), "");
}

TEST(Tower, TheServerKeepsItsOrder) {
    TestPlayer player(Rich);
    // The return type is written out because a lambda would otherwise return a copy, and the
    // changes below would be lost.
    auto climb = [&]() -> PataInfo& { return player[g_GameData::PataInfo]; };
    EXPECT_EQ(refusal(player, GS_Pata_Forward_Req{}), EErrorCode::NotCleared);
    EXPECT_EQ(refusal(player, GS_Pata_AwardLevel_Req{}), EErrorCode::NotCleared);
    auto start = ask<GS_Pata_FightStart_Ack>(player, GS_Pata_FightStart_Req{});
    // A lost fight neither costs an attempt nor clears the floor.
    auto lost = ask<GS_Pata_FightResult_Ack>(
        player, GS_Pata_FightResult_Req{24, resultOf(start.BattleInfo, EBattleResult::Fail)});
    EXPECT_EQ(lost.PataInfo.left(), 10);
    EXPECT_EQ(lost.PataInfo.Pass, ECommonState::NO);

    climb().CombatCount = 10;
    EXPECT_EQ(refusal(player, GS_Pata_FightStart_Req{}), EErrorCode::NoAttempts);
    EXPECT_EQ(refusal(player, GS_Pata_SaoDang_Req{}), EErrorCode::NoAttempts);
    EXPECT_EQ(refusal(player, GS_Pata_BuyCombat_Req{1000}), EErrorCode::LimitReached);
    // From level 24 the next floor is the box on 25. All ten attempts are still used up here,
    // which is the point of the next check.
    climb().Level = 24;
    EXPECT_EQ(refusal(player, GS_Pata_AwardLevel_Req{}), 0) << "a box needs no attempt";
    climb().Level = 200;
    EXPECT_EQ(refusal(player, GS_Pata_FightPreview_Req{}), EErrorCode::LevelTooLow);
}

TEST(Trials, EachIsWonUnderItsRuleAndThenSwept) {
    CampaignGame game;
    for (int type = 1; type <= TrialKinds; ++type) {
        SCOPED_TRACE(type);
        // Read before the fight, because winning moves the trial on by one stage.
        int level = g_Self::kTrialHandler->getTrialLevel(type);
        enter(game, TrialBuilding, "tzTrialWnd");
        game.press(format("trial%d", type), "btnTrials");
        ASSERT_TRUE(game.reaches("tzTrialDetailWnd"));
        game.press("btnFight");
        ASSERT_TRUE(game.fightUntil("tzBalanceWinWnd"));
        game.run(2);
        showEmbattleNormal(COMBAT_TYPE_PATA, 24);  // found through "How to get it", but left again
        game.run(1);
        game.back();
        game.run(0.5);
        game.press("btnNext");
        EXPECT_EQ(game.notice(), "");
        ASSERT_TRUE(game.reaches("tzTrialDetailWnd"));
        EXPECT_EQ(game.text("floor"), format("Stage %d", level + 1));

        AwardInfo award = g_Self::kTrialHandler->getTrial(type).AwardList.front();
        auto owned = getResourceByType(award.Type, award.Id);
        game.run(1);
        game.press("sweep");
        EXPECT_GE(getResourceByType(award.Type, award.Id), owned + award.Count);
        EXPECT_THAT(game.text("tzTrialDetailWnd.attempts"), testing::StartsWith("Can buy: "));
        // One for the fight and one for the sweep.
        EXPECT_EQ(counted(game.player(), ETaskType::TrialTypeFightCount, 0, type), 2);
        // The same game goes on with the next trial, and enter needs the city to be free of
        // windows.
        game.closeWindows();
    }
    // After a fight and a sweep in each trial, nothing may be left to remind the player of.
    EXPECT_FALSE(g_Self::kTrialHandler->hasRedPoint());
}

TEST(Trials, TheMirrorImageFollowsTheLineUp) {
    CampaignGame game;
    send(GS_Trial_FightPreview_Req{ETrialType::ImageFight});
    ASSERT_TRUE(game.reaches("tzTrialDetailWnd"));
    game.press("btnFight");
    ASSERT_TRUE(game.reaches("tzEmbattleWnd"));
    game.run(1);
    const int alone = game.heroOn("slot2");
    ASSERT_GT(alone, 0);
    const std::string power = game.text("enemyPower");
    // Leaves the hero alone in the second place and the first one empty. The image must take over
    // both the places and the loss of the others, which changes its power.
    game.lineUp({0, alone});
    game.run(0.5);
    EXPECT_EQ(std::pair(game.heroOn("enemy1"), game.heroOn("enemy2")), std::pair(0, alone));
    EXPECT_NE(game.text("enemyPower"), power);
}

TEST(TrialBosses, ALayerIsBeatenAndSweptUntilTheRunesAreTooMany) {
    CampaignGame game;
    while (weekday() != 0) game.clock.advance(Day);  // until the first boss's day
    // The jump in time gets a moment to take effect, and windows that it may have opened are
    // closed before the taps begin.
    game.run(3);
    game.closeWindows();
    enterBosses(game);
    game.press("boss2");
    game.press("btnFight");
    EXPECT_EQ(game.notice(), qnTrialBossTable[2].getOpenDays());
    game.press("boss1");
    game.press("btnFight");
    EXPECT_EQ(game.text("layer"), "Stage 5");
    // This layer has not been beaten yet, so it can be fought but not swept.
    EXPECT_FALSE(dynamic_cast<Button&>(game.part("sweep")).enabled());
    game.press("btnFight");
    ASSERT_TRUE(game.fightUntil("tzBalanceWinWnd"));
    EXPECT_EQ(g_Self::kTrialBossHandler->getTrialBossLevel(1), 5);
    game.closeWindows();

    auto runes = g_GameData::MowenList->size();
    enterBosses(game);
    game.press("btnFight");
    game.press("lower");
    game.press("sweepMany");
    EXPECT_EQ(g_GameData::MowenList->size(), runes + 5);
    game.closeWindows();

    // Fills the bag on the server, one rune at a time, with copies of a rune that the player owns.
    // The list can't be empty here, since the sweeps have just added five.
    while (game.player().read(g_GameData::MowenList).size() < MaxBagRunes)
        game.player().give(EResourceType::Mowen, g_GameData::MowenList->front()->TemplateId, 1);
    enterBosses(game);
    game.press("btnFight");
    EXPECT_EQ(game.top(), "tzMessageBoxWnd");
    // The server refuses by itself, even if a request gets past the client's message box.
    EXPECT_EQ(refusal(game.player(), GS_TrialBoss_SaoDang_Req{1, 1, 1}), EErrorCode::BagMowenLimit);
}

TEST(TrialBosses, TheTimeLeftCoversDaysInARow) {
    TestClock clock;
    TestPlayer player(Rich);
    clock.advance(double(thisWeek().end + 5 * Day - serverTime()));  // Saturday: the third boss is there until Monday
    passTime(player);
    // The week's end is worked out again after the jump, so this is the end of the week that the
    // clock has moved into, not the one used for the jump.
    EXPECT_EQ(player.read(g_GameData::TrialBossInfo).BossList.at(2).EndTm, thisWeek().end);
}

TEST(TrialBosses, ALayerOpensWithTheLevelThatItNeeds) {
    MainScreenGame game;
    // The reference stays bound to the client's data, so the assignment further down changes the
    // level while the window is open. The window has to pick it up without being opened again, and
    // the level asked for is itself enough: 37 is refused, 38 is not.
    int& level = g_GameData::RoleBaseInfo.edit().Level;
    level = 37;
    showTrialBossLevelWnd(2, 8);
    game.run(0.5);
    game.press("btnFight");
    EXPECT_EQ(game.notice(), "Needs Lv.38");
    level = 38;
    game.run(1);
    EXPECT_FALSE(game.part("btnFight").grey);
}

TEST(Expedition, AClueNamesTheDoorAndItsBoxLeadsOn) {
    CampaignGame game;
    enter(game, ExpeditionBuilding, "tzBgzWnd");
    game.press("btnTask");
    game.press("btnBribery");
    game.press("close");
    g_GameData::BgzInfo.edit().ClueCount = 100;  // the day's last
    game.press("btnTask");
    EXPECT_TRUE(game.part("btnBribery").grey);
    game.press("close");
    int road = expedition().clue();
    ASSERT_GT(road, 0);
    // Picks a door other than the one in the clue, with the last road wrapping around to door 1.
    // The tap must not start a fight.
    game.press(format("door%d", road % BgzRoads + 1), "btnDoor");
    EXPECT_EQ(game.top(), "tzBgzWnd");
    game.press(format("door%d", road), "btnDoor");
    ASSERT_TRUE(game.fightUntil("tzShowBgzPassWnd"));
    ASSERT_TRUE(game.reaches("tzBgzWnd"));
    game.run(1);
    // Taken after the fight, so that the increase comes from the box.
    auto merit = getResourceMoneyByType(EMoneyType::Bgz);
    game.press("box");
    game.run(4);
    EXPECT_GT(getResourceMoneyByType(EMoneyType::Bgz), merit);
    EXPECT_EQ(expedition().MapStep, 1);
    EXPECT_EQ(game.part("tzBgzWnd.figure").position, (Point{0, 0})) << "the figure is back in the middle";
}

TEST(Expedition, ADoorWithoutAttemptsOffersMore) {
    CampaignGame game;
    auto& map = game.player()[g_GameData::BgzInfo];
    // All of the day's attempts are used before the window is opened.
    map.CombatCount = map.DailyCount;
    enter(game, ExpeditionBuilding, "tzBgzWnd");
    game.press("door1", "btnDoor");
    EXPECT_EQ(game.top(), "tzItemBatchWnd");
}

TEST(Expedition, APlayerLeavesByTheDoorWonBeforeTheLogin) {
    constexpr int LeftRoad = 1;
    CampaignGame game;
    // The first step's road is already found and its box waits, as after a fight won in an earlier
    // session. The window has not seen that fight, so the figure must take its direction from the
    // stored road.
    game.player()[g_GameData::BgzInfo].MapClue[0] = LeftRoad;
    game.player()[g_GameData::BgzInfo].MapBox = ECommonState::YES;
    enter(game, ExpeditionBuilding, "tzBgzWnd");
    game.press("box");
    EXPECT_TRUE(game.until([&] { return game.part("tzBgzWnd.figure").position.x < -300; }, 3));
}

TEST(Expedition, WrongRoadsCloseAndTheEighthBoxBeginsTheNextMap) {
    TestPlayer player(Rich);
    // Returns a copy, so each call shows the player's state at that moment.
    auto map = [&] { return player.read(g_GameData::BgzInfo); };
    // Enough attempts to try every road at every step, so the limit can't get in the way.
    player[g_GameData::BgzInfo].DailyCount = BgzSteps * BgzRoads;
    int level = map().Level;
    AwardList found;
    for (int step = 0; step < BgzSteps; ++step) {
        EXPECT_EQ(refusal(player, GS_Bgz_PassAward_Req{}), EErrorCode::NotCleared);
        // The test doesn't know the right road, so it wins fight after fight until a box waits; a
        // step without a right road would fail the assertion. Each road tried is refused a second
        // time, whether it was wrong or has just led to the box.
        for (int road = 1; !map().boxWaits(); ++road) {
            ASSERT_LE(road, BgzRoads);
            auto start = ask<GS_Bgz_FightStart_Ack>(player, GS_Bgz_FightStart_Req{road});
            ask<GS_Bgz_FightResult_Ack>(player, GS_Bgz_FightResult_Req{.BattleResult = resultOf(start.BattleInfo, 3)});
            EXPECT_NE(refusal(player, GS_Bgz_FightStart_Req{road}), 0);
        }
        // Overwritten at each step, so after the loop it holds the award of the last box.
        found = ask<GS_Bgz_PassAward_Ack>(player, GS_Bgz_PassAward_Req{}).AwardList.value_or(AwardList{});
    }
    EXPECT_EQ(found.at(0).Count, 3) << "the big box";
    EXPECT_EQ(map().Level, level + 1);
    EXPECT_EQ(map().MapClue, std::vector<int>(BgzSteps, 0));
}
