// The windows of the homeland, by taps: building, work, heroes, research, tower, handbook and invasion.
#include "engine/scene/progress.h"
#include "game/battle/system/combat_system.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/window/link.h"
#include "game/homeland/building/attributes.h"
#include "game/homeland/research/tech_tree.h"
#include "game/homeland/state/home_openers.h"
#include "game/homeland/windows.h"
#include "server/homeland/land.h"
#include "tests/patient_game.h"
#include "tests/sent.h"

namespace {
// Plays the homeland's windows from the player's side: a test opens a window by function or link,
// taps nodes found by id, lets game time run until the answers are in, and then checks texts, node
// counts and state. What the server holds is edited directly through game.player()[keptLand];
// fetch() then brings it to the client, whose copy is read through home and homeland(). The
// fixture's land isn't rich, so prices, shortfalls and missing research show up. The two tests
// without the fixture start no game and check the research tree's layout and the number texts.
constexpr int Hut = 2, Mill = 3, House = 4;  // the ids of a new land's buildings

// A beginner's land, but the player has everything else.
class HomeWindows : public testing::Test {
protected:
    // The game member is already running when this body is entered, so clearing the flag on the
    // server's player isn't enough: the fetch makes the client's copy follow.
    HomeWindows() {
        game.player()[keptLand].rich = false;
        fetch();
    }
    void fetch() {
        // Sending merely starts the exchange. The half second after it lets the answer arrive, so
        // that callers can read home at once.
        send(GS_Homeland_Data_Req{.instead = [] {}});
        game.run(0.5);
    }
    // Marks a research as done on the server by adding an entry with its id and no end time, then
    // fetches, since the windows judge by the client's copy.
    void know(int techId) {
        game.player()[keptLand].info.TechInfo.TechList.push_back({techId});
        fetch();
    }
    // Sets the server's stack without a request. The wait gives the change time to reach the
    // client.
    void own(int money, std::int64_t count) {
        game.player().stack(EResourceType::Money, money).Count = count;
        game.run(1.5);
    }
    void open(const std::function<void()>& window) {
        window();
        game.run(0.5);
    }
    // Counts direct children, hidden ones included, and at() throws past the end. For nodes deeper
    // down, or for shown ones alone, use cells().
    Node& nth(std::string_view id, std::size_t index) { return *game.part(id).children().at(index); }
    // Touches the middle of the node's place on the screen rather than calling the node, so it
    // must lie there uncovered. Half a second follows for windows and answers.
    void tap(Node& node) {
        game.tap(node.screenRect().center());
        game.run(0.5);
    }
    void tap(std::string_view id) { tap(game.part(id)); }
    static std::string textIn(Node& node, std::string_view id) { return Panel(node).part<Label>(id).text(); }
    static std::int64_t diamonds() { return getResourceMoneyByType(EMoneyType::Diamond); }

    // A list's nodes with that id, in screen order.
    std::vector<Node*> cells(std::string_view list, std::string_view id) {
        std::vector<Node*> found;
        std::function<void(Node&)> walk = [&](Node& node) {
            if (node.id == id && node.shown()) found.push_back(&node);
            for (Node* child : node.children()) walk(*child);
        };
        walk(game.part(list));
        // The y axis points up, so y is negated to put the top row first; x then orders a row from
        // left to right. Nodes at (10, 300), (200, 300) and (10, 100) come out in just that order.
        std::ranges::sort(found, {}, [](Node* node) { return std::pair(-node->screenRect().y, node->screenRect().x); });
        return found;
    }

    // Needs a window with a "fight" button on top. A failed ASSERT leaves this helper alone, and
    // the calling test goes on with its next line.
    void fight() {
        tap("fight");
        tap("btnFight");
        ASSERT_TRUE(game.until([] { return g_CombatSystem->isFighting(); }));
        g_CombatSystem->setAutoCombat(true);
        ASSERT_TRUE(game.until([] { return g_CombatSystem->combatData.balanceAckData.has_value(); }, 200));
        game.closeWindows();
        game.run(0.5);
    }

    Game game{{.start = Start::InGame}};
};
}

TEST_F(HomeWindows, AfterALongBreakTheLandIsAsTheServerHasIt) {
    game.server().away(1);
    game.run(0.5);
    game.clock.advance(900);
    auto hut = [](HomelandInfo& land) { return entryOf(land.MapInfo.BuildList, &HomeBuild::BuildId, Hut); };
    // The level is raised in the server's record and no fetch() follows, so the client has to find
    // out by asking again on its own.
    const int level = ++hut(game.player()[keptLand].info)->Level;  // such as by the player, on another device
    EXPECT_TRUE(game.until([&] { return hut(home->HomelandInfo)->Level == level; }, 10));
}

// With 99 of 100 wood a single piece is lacking, and the window offers it for 10 diamonds.
TEST_F(HomeWindows, AShortfallIsBoughtWithDiamondsBehindAReminderThatCanBeSwitchedOff) {
    own(EMoneyType::HomeWood, 99);
    open([] { showHomeLandBuildCreateWnd(EHomeBuildType::MagicHut, {160, 52}); });
    EXPECT_EQ(game.text("num"), "99/100");
    EXPECT_EQ(game.text("price"), "10");
    std::int64_t before = diamonds();
    tap("diamonds");
    tap("never");
    game.back();  // leaves the question unanswered, but the tick stays
    game.run(0.5);
    EXPECT_EQ(diamonds(), before);
    // The reminder is switched off now, so this tap buys and builds at once: the checks below pass
    // without a "confirm".
    tap("diamonds");
    EXPECT_EQ(home->getBuildCount(EHomeBuildType::MagicHut), 2);
    EXPECT_EQ(diamonds(), before - 10);
}

TEST_F(HomeWindows, ABusyBuilderLeadsToASecondOneAndItemsEndTheWork) {
    know(20202);
    know(20402);
    open([] { showHomeLandBuildUpgradeWnd(Hut); });
    tap("begin");
    open([] { showHomeLandBuildUpgradeWnd(Mill); });
    // The one builder is at work on the hut, so instead of starting the mill this leads to the
    // offer of a second queue.
    tap("begin");
    ASSERT_EQ(game.top(), "tzHomeLandBuyQueueWnd");
    tap("buy");
    tap("confirm");
    // Buying the queue doesn't start the mill's work; it has to be begun again.
    tap("begin");
    EXPECT_EQ(home->busyBuilds(), 2);

    open([] { showHomeLandBuildUpgradeWnd(Hut); });
    tap("speedUp");
    EXPECT_FALSE(Panel(game.part("use")).part<Button>("").enabled());
    tap(nth("items", 2));  // saves ten minutes of twenty
    tap("use");
    EXPECT_EQ(game.text("saved"), "10m");
    tap("add");
    EXPECT_EQ(game.text("saved"), "10m");  // another one would be wasted
    game.run(1);
    EXPECT_EQ(Panel(game.part("count")).part<Gauge>("bar").value(), 0.99F);
    // The work takes 1200 seconds and the first item took off 600, hence one half. The tolerance
    // of 0.02 is 24 seconds, room for the time that the taps have used.
    EXPECT_NEAR(Panel(game.part("elapsed")).part<Gauge>("").value(), 0.5, 0.02);
    // Less than ten minutes are left, so this second item ends the work, closes the window and
    // brings level 2.
    tap("use");
    EXPECT_NE(game.top(), "tzHomeLandBuildSpeedWnd");
    EXPECT_EQ(home->getBuild(Hut)->Level, 2);
}

TEST_F(HomeWindows, WhatSpeedsUpWorkCanBeUsedAsSoonAsItHasCome) {
    // Hides the fixture's own(): this one hands the change straight to the client, without the
    // server and without waiting, so the window must have followed by the very next line.
    auto own = [](std::int64_t count) {
        DataChange change{.Item = Delta<StackInfo>()};
        for (auto& item : homeSpeedItemRecords) change.Item->Update.push_back({item.id, count});
        applyChange({.DataChange = change});
    };
    own(0);
    know(20202);
    send(GS_Homeland_BuildUpgrade_Req{Hut});
    game.run(0.5);
    open([] { showHomeLandBuildSpeedWnd(HomeWork::Build, Hut); });
    // Looks the node up anew at each call, so it holds even if the list has been rebuilt in
    // between.
    auto isLacking = [&] { return Panel(nth("items", 0)).part("item").grey; };
    EXPECT_TRUE(isLacking());
    own(3);
    EXPECT_FALSE(isLacking());
}

TEST_F(HomeWindows, WorkThatEndsClosesItsWindowAndBringsTheNewLevel) {
    know(20202);
    send(GS_Homeland_BuildUpgrade_Req{Hut});
    game.run(0.5);
    // Of the work's 1200 seconds about five are left, which costs no diamonds and lets the end
    // fall while the window is open.
    game.clock.advance(1195);
    open([] { showHomeLandBuildUpgradeWnd(Hut); });
    EXPECT_EQ(game.text("price"), "0");
    EXPECT_TRUE(game.until([&] { return game.top() != "tzHomeLandBuildUpgradeWnd"; }, 7));
    EXPECT_EQ(game.notice(), getStringTable(13225));
    EXPECT_TRUE(game.until([] { return home->getBuild(Hut)->Level == 2; }, 3));
    // This is the window seen when the land is entered; fetching a new level mustn't bring it up.
    EXPECT_NE(game.top(), "tzHomeLandModelWnd");
}

TEST_F(HomeWindows, HeroesArePlacedSwappedAndRemovedAndAllWindowsAgree) {
    open([] { showHomeLandBuildWnd(House); });
    tap("fastRemove");
    EXPECT_EQ(game.notice(), getStringTable(13223));
    tap("fastSet");
    // Remembered because this hero is later moved from the house to the hut, where heroesOf(Hut)
    // must hold exactly him.
    int resident = home->heroesOf(House).at(0);
    tap("left");
    EXPECT_EQ(textIn(nth("slots", 0), "rate"), "");  // the next house is empty
    game.closeWindows();

    open([] { showHomeLandBuildWnd(Hut); });
    tap(nth("slots", 0));
    tap(*cells("heroes", "face").at(1));  // this hero has no house
    tap("confirm");
    // Placing a hero without a house raises a question first. The resident chosen further down
    // needs a single "confirm".
    ASSERT_EQ(game.top(), "tzHomeLandMessageBoxWnd");
    tap("confirm");
    EXPECT_EQ(textIn(game.part("figure"), "value"), "120/h");

    tap(nth("slots", 0));
    tap("hero");
    EXPECT_EQ(game.top(), "tzTipCommonWnd");
    game.back();
    game.run(0.5);
    tap("replace");
    EXPECT_EQ(cells("heroes", "recommended").size(), 1u);
    tap(*cells("heroes", "hero").at(0));  // here a tap on the face chooses
    tap("confirm");
    EXPECT_EQ(home->heroesOf(Hut), std::vector{resident});
    tap("figure");
    // The resident makes 132 instead of 120 an hour. The same figure must appear in the building's
    // shares and in both numbers of the output window.
    EXPECT_EQ(textIn(nth("shares", 0), "value"), "132/h");
    game.back();
    open([] { showHomeLandOutResWnd(EMoneyType::HomeLight); });
    EXPECT_EQ(game.text("total"), "132/h");
    EXPECT_EQ(game.text("amount"), "132/h");
    game.back();
    game.run(0.5);

    tap(nth("slots", 0));
    tap("remove");
    EXPECT_TRUE(home->heroesOf(Hut).empty());
    EXPECT_EQ(game.top(), "tzHomeLandBuildWnd");
}

TEST_F(HomeWindows, ResearchIsFoundInItsTreeAndLeadsToWhatItNeeds) {
    constexpr int Hunter = 41701, Airship = 42001;
    open([] { showHomeTechWnd(Airship); });
    EXPECT_FALSE(game.shown("tech20201"));
    tap("tech42001");
    tap(nth("needs", 1));
    EXPECT_EQ(game.text("title"), homeTechRecords[Hunter].name());
    tap("begin");
    EXPECT_TRUE(game.shown("speedUp"));
    game.back();
    game.run(0.5);
    EXPECT_TRUE(game.part("tech41701").find("timer")->visible);
    // The research takes about a minute; the few seconds left run while the tree is open, so its
    // timer must give way to the check by itself.
    game.clock.advance(55);
    EXPECT_TRUE(game.until([&] { return game.notice() == getStringTable(13224); }, 7));
    EXPECT_TRUE(game.until([&] { return game.part("tech41701").find("check")->visible; }, 3));
    EXPECT_EQ(home->getBuildLimit(17), 1);

    open([] { showHomeLandTechUpgradeWnd(Hunter); });
    game.run(2);
    EXPECT_TRUE(game.shown("done"));
}

TEST(HomeTechTree, EveryResearchHasAPlaceOfItsOwnBehindWhatLeadsToIt) {
    auto places = placeTechs();
    std::set<std::array<int, 3>> taken;
    for (auto& tech : homeTechRecords) {
        TechPlace place = places.at(tech.id);
        // insert() reports false in second when type, column and row are already taken, so two
        // researches may share a cell if their types differ.
        EXPECT_TRUE(taken.insert({tech.type, place.column, place.row}).second) << tech.id;
        EXPECT_LT(place.row, 7) << tech.id;  // more wouldn't fit the screen
        // A parent of 0 means that nothing leads there. Otherwise the parent must stand in an
        // earlier column, so that the tree reads in one direction.
        if (place.parent) {
            EXPECT_GT(place.column, places.at(place.parent).column) << tech.id;
        }
    }
}

TEST_F(HomeWindows, TheTowersTasksLeadToItsUpgrade) {
    open(showHomeLandMainTowerUpgradeWnd);
    tap(*nth("tasks", 1).find("button"));  // the hunter's hut, which must be researched first
    ASSERT_EQ(game.top(), "tzHomeLandTechUpgradeWnd");
    tap("diamonds");
    tap("confirm");
    // x is raised before use, so the three buildings go to columns 168, 176 and 184, eight cells
    // apart to keep their grounds from overlapping.
    for (int x = 160; int type : {17, 2, 4}) send(GS_Homeland_BuildCreate_Req{type, {x += 8, 52}});
    for (int house = House; house < House + 4; ++house) send(GS_Homeland_HouseHeroSetFast_Req{house});
    game.run(3);
    // The window is closed and reopened in each round, and the button of whatever task is then
    // first in the list is tapped.
    for (int task = 0; task < 5; ++task) {
        game.closeWindows();
        open(showHomeLandMainTowerUpgradeWnd);
        tap(*nth("tasks", 0).find("button"));
    }
    game.closeWindows();
    open(showHomeLandMainTowerUpgradeWnd);
    tap("begin");
    // With the tasks done, the upgrade still lacks a research, so "begin" leads there; it is
    // tapped again once diamonds have finished that.
    ASSERT_EQ(game.top(), "tzHomeLandTechUpgradeWnd");
    tap("diamonds");
    tap("confirm");
    tap("begin");
    game.run(2);
    EXPECT_EQ(game.text("price"), "295");
    tap("diamonds");
    tap("confirm");
    EXPECT_EQ(home->getMainLevel(), 2);
    EXPECT_EQ(homeland().MainTask.at(0).TaskId, 201);
}

TEST_F(HomeWindows, TheHandbookCollectsALevelAtATap) {
    open(showHomeLandHandbookWnd);
    EXPECT_EQ(cells("cards", "collect").size(), 4u);
    tap(*cells("cards", "collect").at(0));
    EXPECT_EQ(cells("cards", "collect").size(), 3u);
    EXPECT_EQ(game.text("progress"), "10/10");
    tap("awards");
    std::int64_t before = diamonds();
    tap(*cells("targets", "button").at(0));
    EXPECT_EQ(diamonds(), before + 50);
    // The 10 points reached stay, while the goal moves on from 10 to 50. The id names its window
    // because the awards have been opened over it.
    EXPECT_EQ(game.text("tzHomeLandHandbookWnd.progress"), "10/50");
}

TEST_F(HomeWindows, TheTowerIsLitAndTheInvadersAndTheirBossAreBeaten) {
    open([] { execLink("homeland_tower"); });
    tap("begin");
    EXPECT_EQ(cells("lamps", "lit").size(), 2u);
    game.closeWindows();

    // One invader is left, so the first fight clears the list and the second round meets the boss:
    // the loop's 0 and 1 are the bosses expected.
    game.player()[keptLand].info.ForceInfo.EnemyList.resize(1);
    fetch();
    for (std::size_t enemies : {0, 1}) {
        open([] { execLink("homeland_force"); });
        ASSERT_EQ(game.top(), "tzHomeLandForceWnd");
        // Opens the window that lists the enemies; fight() then taps the "fight" button in there.
        tap("fight");
        EXPECT_NE(game.text("light").find("20%"), std::string::npos);
        EXPECT_EQ(cells("enemies", "boss").size(), enemies);
        fight();
        EXPECT_TRUE(homeland().ForceInfo.EnemyList.empty());
    }
    execLink("homeland_force");
    EXPECT_EQ(game.notice(), getStringTable(13181));
}

TEST_F(HomeWindows, TheLightFadesAndNewsOfItWaitWhileABuildingIsMoved) {
    game.closeWindows();  // otherwise the first offers would open over the map
    send(GS_Homeland_MainTowerBuff_Req{});
    game.run(0.5);
    findCreatePoint(homeland().MapInfo.BuildList.back().Type);
    ASSERT_TRUE(game.until(isMovingBuild));
    game.clock.advance(1800);
    game.run(3);
    // The light's time is over, but the client must keep showing 2 while the building is being
    // moved. Going back ends the move, and the 0 comes through.
    EXPECT_EQ(homeland().MapInfo.MainTower.Light, 2);
    game.back();
    EXPECT_TRUE(game.until([] { return homeland().MapInfo.MainTower.Light == 0; }, 3));
}

TEST_F(HomeWindows, AnAnswerWithoutItsLandChangesNothing) {
    expectWarning("lacks its MapInfo");
    // The answer carries tasks but no map. It must be dropped with a warning, leaving the tower's
    // building in place.
    handleAnswer(msgId<GS_Homeland_MainTowerBuff_Ack>(), fromJson<Json>(R"({"MainTask": []})"));
    EXPECT_TRUE(home->getMainBuild());
}

TEST_F(HomeWindows, ResearchThatKeepsItsEndIsNoNews) {
    HomelandInfo land = homeland();
    // The end lies long past and is added to the client's copy alone. Asking for news whenever an
    // end has passed would repeat without stop, so twelve seconds may bring one request at most.
    land.TechInfo.TechList.push_back({.TechId = 1, .EndTm = 1000});
    home->updateHomelandInfo(land);
    Sent<GS_Homeland_Data_Req> asked;
    game.run(12);
    EXPECT_LE(asked.size(), 1u);
}

TEST(HomeTexts, DurationsKeepTheirHoursAndRatesTheirRoundNumbers) {
    EXPECT_EQ(homeDuration(230400), "64:00:00");
    EXPECT_EQ(homeDuration(-3), "");
    EXPECT_EQ(diamondsForTime(-120), 0);
    // Rates are rounded up, as 12 * 1.35 = 16.2 gives 17 below. But 100 * 1.1 comes out a hair
    // above 110 in floating point, and that must not become 111.
    EXPECT_EQ((HomeProduce{.Output = HomeOutput{61, 100}, .TotalRate = 1.1}.perHour()), 110);
    EXPECT_EQ((HomeProduce{.Output = HomeOutput{61, 12}, .TotalRate = 1.35}.perHour()), 17);
}
