// The homeland's map and the screen around it, by touch.
#include "engine/base/random.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/window/link.h"
#include "game/common/window/message_box.h"
#include "game/homeland/state/home_openers.h"
#include "tests/homeland/land.h"

namespace {
// Plays the land's map by touch, from the entry through the clouds to menus, placing and moving
// buildings, walkers, queues and a visit. lookAt() yields the screen point of a building or
// walker, which is then tapped, held or dragged, and the map's nodes are compared with the state
// in home. Tests that call beBeginner() do so before entering; the others meet a rich land with
// works, residents and invaders. Changes made on the server reach the map with another enter(),
// unless a test leaves the client unaware on purpose. The HomeStreets tests check the walkers'
// rules without a game.
constexpr int Library = 3;
using HomeMap = OnHomeLand;

// The texture's name tells the state of the ground: it holds "green" where the building may stand
// and "red" where it may not.
std::string footprintOf(Node& building) { return building.findAs<Sprite>("footprint")->texture()->name; }

TEST_F(HomeMap, IsEnteredThroughTheCloudsAndCelebratesItsTowerOnce) {
    beBeginner();
    game.closeWindows();
    game.tap("homeland");
    game.run(0.5);
    EXPECT_EQ(game.top(), "tzHomeLandModelWnd");
    // The clouds come first; the land's own window must not exist yet half a second after the tap.
    EXPECT_EQ(Windows::find("tzHomeLandWnd"), nullptr);
    ASSERT_TRUE(game.until([&] { return game.top() == "tzShowHomeLevelUpWnd"; }, 4));
    game.run(2);
    leaveWindows();
    game.shot("home_first");
    EXPECT_EQ(map().buildlist.size(), 6u);
    EXPECT_FLOAT_EQ(map().zoom(), 0.96f);
    EXPECT_FALSE(game.shown("wild"));
    EXPECT_TRUE(shows(building(House), "sleep"));

    Point before = map().scrolled();
    // The drag begins on a building. It must scroll the map without also counting as a tap, which
    // would open the hut's menu.
    drag(lookAt(building(Hut)), {100, 600}, 6);
    EXPECT_NE(map().scrolled(), before);
    EXPECT_FALSE(game.shown("menu"));

    tap("close");
    EXPECT_EQ(game.top(), "tzMainWnd");
    tap("homeland");
    game.run(0.5);
    // The window is still kept from the first entry, so the question is whether it is shown, not
    // whether it exists.
    EXPECT_FALSE(Windows::find("tzShowHomeLevelUpWnd")->isShow());
}

TEST_F(HomeMap, ItsOpeningNoticeCountsDownAndLeadsIn) {
    showOpeningNotice(serverSecond() + 3);
    game.run(1);
    EXPECT_EQ(game.top(), "tzHomeLandSubjectWnd");
    // No tap is made here: the notice has to lead into the land by itself when its three seconds
    // are over.
    EXPECT_TRUE(game.until([&] { return game.top() == "tzHomeLandModelWnd"; }, 4));
}

TEST_F(HomeMap, AMenuOpensWhenTheGlideHasArrivedWithTheOthersOfItsKind) {
    beBeginner();
    enter();
    game.tap(lookAt(building(House)));
    // The map is still gliding to the house after 0.2 seconds and has arrived after 0.8, so the
    // menu may appear between the two checks.
    game.run(0.2);
    EXPECT_FALSE(game.shown("menu"));
    game.run(0.6);
    game.shot("home_menu");
    EXPECT_TRUE(game.shown("menu"));
    EXPECT_FLOAT_EQ(map().zoom(), 1.2f);
    EXPECT_TRUE(game.shown("otherTray"));
    EXPECT_FALSE(shows(building(House), "sleep"));

    tap("close");  // closes only the strip
    EXPECT_EQ(game.top(), "tzHomeLandWnd");
    EXPECT_FALSE(game.shown("menu"));
    EXPECT_TRUE(game.shown("bottomBar"));
    EXPECT_FLOAT_EQ(map().zoom(), 0.8f);

    tap(lookAt(building(Mill)));
    // The house had others of its kind to offer in the tray; the mill has none.
    EXPECT_FALSE(game.shown("otherTray"));
    tap("destroy");
    tap("confirm");
    EXPECT_EQ(map().getBuild(Mill), nullptr);

    tap(lookAt(building(Tower)));
    // The main tower can be looked at but not torn down.
    EXPECT_FALSE(game.shown("destroy"));
    tap("info");
    EXPECT_EQ(game.top(), "tzHomeLandMainTowerWnd");
}

TEST_F(HomeMap, ANewBuildingIsPlacedOnFreeGroundAndRaisesTheScore) {
    beBeginner();
    enter();
    tap("build");
    game.shot("home_cards");
    tap(*allShown(game.part("typeCards"), "card").front());
    EXPECT_TRUE(game.shown("grid"));
    EXPECT_FALSE(game.shown("bottomBar"));
    auto& ghost = dynamic_cast<StandingBuild&>(game.part("ghost"));
    // The place that the map has proposed by itself, kept to show that the first tap leaves the
    // ghost there.
    HomeCell found = ghost.ground().at;
    game.shot("home_ghost");

    tapCell({110, 50});
    EXPECT_EQ(ghost.ground().at, found);  // the first tap changes nothing
    tapCell(building(Mill).ground().at);
    EXPECT_THAT(footprintOf(ghost), testing::HasSubstr("red"));
    game.shot("home_red");
    // On red ground the confirmation must not open the question whether to build, so the land's
    // window stays on top.
    tap("confirmMove");
    EXPECT_EQ(game.top(), "tzHomeLandWnd");

    tapCell({110, 50});
    EXPECT_THAT(footprintOf(ghost), testing::HasSubstr("green"));
    tap("confirmMove");
    // Leaving the question unanswered must not end the placing: the same "confirmMove" has to work
    // again afterwards.
    game.back();
    game.run(0.5);
    tap("confirmMove");
    tap("build");
    game.shot("home_built");
    EXPECT_EQ(game.top(), "tzHomeLandScoreUpWnd");
    EXPECT_EQ(map().buildlist.back()->ground().at, (HomeCell{110, 50}));
    EXPECT_TRUE(shows(map(), "dust"));
    EXPECT_FALSE(shows(map(), "ghost") || shows(map(), "grid"));
    game.run(40);  // the window is released, and mustn't show the same rise again
    showHomeLandScoreUpWnd();
    EXPECT_EQ(game.top(), "tzHomeLandWnd");
}

TEST_F(HomeMap, ALibraryIsHeldAndDraggedBesideAHutWhichThenMakesMore) {
    beBeginner();
    enter();
    // The library is added to the server's land, and the hut is filled with heroes there too. The
    // client sees both after the enter() below, and the hut's rate is read after that.
    int library = addBuild(game.player()[keptLand], Library, {144, 72}).BuildId;
    fillPlaces(game.player(), onServer(), Hut);
    enter();
    int before = home->getProduceInfo(Hut)->perHour();

    // One second isn't enough to start a move; the 1.6 seconds used further down are.
    hold(lookAt(building(library)), 1);  // released before the bar is full
    game.run(1);
    EXPECT_FALSE(map().moveMode.isOn());
    Point finger = lookAt(building(library));
    // The finger is put down through the stage itself so that it can stay down while the message
    // opens.
    stage().touchDown(0, finger);
    game.run(1);
    showMessageBoxWnd("News", {});  // any new window ends the hold
    game.run(1);
    EXPECT_FALSE(map().moveMode.isOn());
    stage().touchUp(0, finger);
    leaveWindows();
    hold(lookAt(building(library)), 1.6);
    ASSERT_TRUE(map().moveMode.isOn());
    EXPECT_TRUE(shows(building(library), "range"));
    EXPECT_FALSE(shows(building(Hut), "boostMarker"));

    Point grip = lookAt(building(library));
    // The middle of a ground of 7 by 7 cells at {144, 61}, eleven cells from where the library
    // stands, with a small offset as a finger would have.
    Point there = onScreen(middleOf({{144, 61}, 7}) + Point{0, 5});
    drag(grip, there, 1);  // a single step that is too large
    EXPECT_EQ(building(library).ground().at, (HomeCell{144, 72}));
    // The same way in eight steps is followed, and the library arrives in range of the hut, whose
    // marker lights up.
    drag(grip, there, 8);
    EXPECT_EQ(building(library).ground().at, (HomeCell{144, 61}));
    EXPECT_TRUE(shows(building(Hut), "boostMarker"));
    game.shot("home_move");

    tap("confirmMove");
    // The rate rises with the confirmed move. Until then the hut carries just the marker, which
    // "boosted" now replaces.
    EXPECT_GT(home->getProduceInfo(Hut)->perHour(), before);
    EXPECT_TRUE(shows(building(Hut), "boosted"));
    EXPECT_FALSE(shows(building(Hut), "boostMarker"));
}

TEST_F(HomeMap, ABuildingGoesBackWhenItsMoveIsCancelledOrRefused) {
    beBeginner();
    enter();
    HomeCell stood = building(Mill).ground().at;
    hold(lookAt(building(Mill)), 1.6);
    tapCell({110, 50});
    tap("cancelMove");
    EXPECT_EQ(building(Mill).ground().at, stood);

    hold(lookAt(building(Mill)), 1.6);
    tapCell({110, 50});
    addBuild(game.player()[keptLand], Library, {110, 50});  // as if built on another device
    // The client doesn't know of the new library and takes the ground for free. So the move is
    // sent, and the server's refusal must put the mill back.
    tap("confirmMove");
    EXPECT_EQ(building(Mill).ground().at, stood);
}

TEST_F(HomeMap, AWorkThatEndsDuringAMoveCountsAfterIt) {
    enter();
    int score = home->getHomeScore();
    hold(lookAt(building(House)), 1.6);
    // Waits for the latest end among the buildings, so that the works under way are over while the
    // house is still being moved.
    pass(double(std::ranges::max(homeland().MapInfo.BuildList, {}, &HomeBuild::EndTm).EndTm - serverSecond()));
    ASSERT_TRUE(map().moveMode.isOn());
    tap("confirmMove");
    // The score was read before the move. The finished works may count once the move has been
    // confirmed.
    EXPECT_GT(home->getHomeScore(), score);
}

TEST_F(HomeMap, HeroesWalkAroundTheBuildingsAndOneIsFollowed) {
    enter();
    game.shot("home_rich");
    auto walking = allShown(map(), "resident");
    ASSERT_EQ(walking.size(), 10u);
    std::set<int> heroes;
    // A set drops duplicates, so ten entries from ten walkers prove that no hero walks twice.
    for (Node* node : walking) heroes.insert(static_cast<tzHomeHero*>(node)->heroId);
    EXPECT_EQ(heroes.size(), 10u);

    for (Node* node : walking) {  // until a tap finds a hero who isn't hidden
        tap(lookAt(node->position + Point{0, 20}));
        leaveWindows();
        // With a menu open the tap has hit a building in front of the hero. Neither menu nor
        // bottom bar means that a hero is being followed; otherwise the menu is closed and the
        // next one tried.
        if (!game.shown("menu") && !game.shown("bottomBar")) break;
        map().closeMenu(true);
    }
    game.run(3);
    ASSERT_FALSE(game.shown("bottomBar"));
    Point middle = map().mapPoint(map().rect().center());
    // The view keeps the followed hero in its middle, so he is recognised by standing within 3
    // units of it.
    auto followed = std::ranges::find_if(walking, [&](Node* node) { return (node->position - middle).length() < 3; });
    ASSERT_NE(followed, walking.end());
    (*followed)->visible = false;
    tap(Point{100, 700});
    EXPECT_TRUE(game.shown("bottomBar"));
    EXPECT_FLOAT_EQ(map().zoom(), 0.8f);
}

TEST_F(HomeMap, InvadersAreChallengedBeforeTheirBossAndLeaveWithTheInvasion) {
    enter();
    auto invaders = allShown(map(), "invader");
    ASSERT_EQ(invaders.size(), homeland().ForceInfo.EnemyList.size());
    auto challenge = [&](Node& walker) {
        lookAt(walker.position);
        // Lifts the walker above the rest of the map, so that a building in front of him can't
        // take the tap.
        walker.setOrder(20'000);
        tap(*walker.find("challenge"));
    };
    // While other invaders remain, the boss answers with a notice; an ordinary one opens his
    // level.
    challenge(game.part("boss"));
    EXPECT_EQ(game.notice(), getStringTable(13199));
    challenge(*invaders.front());
    EXPECT_EQ(game.top(), "tzHomeLandLevelWnd");

    leaveWindows();
    // An hour outlasts the invasion. The walkers and the button that leads to it must then go
    // without the land being entered again.
    pass(3600);
    game.run(16);
    EXPECT_FALSE(shows(map(), "invader") || shows(map(), "boss") || game.shown("gotoForce"));
}

TEST_F(HomeMap, TheQueuesTellWhatIsBuiltAndFollowWhenAWorkEnds) {
    enter();
    auto timeOf = [&](const char* row) { return Panel(game.part(row)).part<Label>("time").text(); };
    tap("slide");
    game.shot("home_queues");
    // One of two builders is busy. The second row reads as free, and the third as a place that has
    // yet to be acquired: tapping it leads to the card.
    EXPECT_EQ(game.text("builderCount"), getStringTable(13160) + "(1/2)");
    EXPECT_EQ(timeOf("builder2"), getStringTable(13159));
    EXPECT_EQ(timeOf("builder3"), getStringTable(13168));
    tap("builder1");
    EXPECT_EQ(game.top(), "tzHomeLandBuildUpgradeWnd");
    leaveWindows();
    tap("builder3");
    tap("confirm");
    EXPECT_EQ(game.top(), "tzVipCardWnd");
    leaveWindows();
    tap("scholar2");
    EXPECT_EQ(game.top(), "tzHomeLandBuyQueueWnd");
    leaveWindows();

    // EndTm itself serves as the condition: anything but 0 means work under way. The entry is
    // copied, so its old level survives the update and can be compared below.
    auto busy = *std::ranges::find_if(homeland().MapInfo.BuildList, &HomeBuild::EndTm);
    EXPECT_TRUE(shows(building(busy.BuildId), "mask"));
    pass(double(busy.EndTm - serverSecond()));
    leaveWindows();
    EXPECT_EQ(timeOf("builder1"), getStringTable(13159));
    EXPECT_FALSE(shows(building(busy.BuildId), "mask"));
    EXPECT_EQ(building(busy.BuildId).build.Level, busy.Level + 1);

    tap("scout3");  // the place that the next level of the airship brings
    game.shot("home_airship");
    EXPECT_TRUE(game.shown("finger") && game.shown("menu"));
}

TEST_F(HomeMap, TheLightDrivesTheDarknessBack) {
    enter();
    EXPECT_FLOAT_EQ(game.part("darkness").scale.x, 4);
    execLink("homeland_tower");
    game.run(0.5);
    tap("begin");
    leaveWindows();
    game.run(1.5);
    game.shot("home_light");
    // The scale doubles from 4 to 8 with the tower's light; the extra 1.5 seconds let the change
    // play out.
    EXPECT_FLOAT_EQ(game.part("darkness").scale.x, 8);
    EXPECT_EQ(allShown(building(Tower), "lit").size(), 2u);
}

TEST_F(HomeMap, AStrangersLandIsVisitedAndLeft) {
    enter();
    tap("visit");
    // With the recommendations emptied, the players tapped below can't be left over from them.
    g_GameData::FriendsRecommendList.edit().clear();
    tap("anybody");
    tap(*allShown(game.part("players"), "go").front());
    game.run(2);
    ASSERT_EQ(game.top(), "tzHomeLandVisitWnd");
    EXPECT_EQ(game.text("owner"), home->playerHomeland.RoleBaseInfo.RoleName);
    auto& land = dynamic_cast<HomeMapView&>(game.part("land"));
    EXPECT_EQ(land.buildlist.size() + 1, home->playerHomeland.PlayerHomelandInfo.BuildList.size());
    tap(land.content().screenPoint(middleOf(MainTowerGround)));
    game.shot("home_visit");
    EXPECT_TRUE(game.shown("plate"));
    // A tap on a stranger's tower shows its plate, but none of the entries for acting on it.
    EXPECT_FALSE(game.shown("entries"));
    tap("close");
    EXPECT_TRUE(Windows::alone("tzHomeLandWnd"));
}

TEST(HomeStreets, AWalkerStopsAtEdgesAndCorners) {
    Footprint mill[] = {{{100, 10}, 7}};
    struct Case {
        HomeCell from;
        Heading heading;
        int cells;
    };
    // The mill covers 100 to 107 and 10 to 17. UpRight raises the first coordinate and DownRight
    // lowers the second. From {95, 13} it is 5 cells to the wall; from {100, 13} a step UpRight
    // would lead inside, so 0, while DownRight follows the wall for 3 cells to the corner at {100,
    // 10}. A way that meets nothing gives the limit of 20.
    for (auto [from, heading, cells] : std::initializer_list<Case>{{{100, 10}, Heading::UpRight, 7},
                                                                   {{100, 10}, Heading::DownLeft, 20},
                                                                   {{95, 10}, Heading::UpRight, 5},
                                                                   {{95, 13}, Heading::UpRight, 5},
                                                                   {{100, 13}, Heading::UpRight, 0},
                                                                   {{100, 13}, Heading::DownRight, 3},
                                                                   {{103, 17}, Heading::DownRight, 0},
                                                                   {{103, 20}, Heading::DownRight, 3},
                                                                   {{95, 18}, Heading::UpRight, 20}})
        EXPECT_EQ(freeCells(from, heading, 20, mill), cells) << from[0] << "," << from[1];
}

TEST(HomeStreets, NoWalkLeadsThroughABuildingOrOffTheLand) {
    // The second and third grounds touch the first, so the walks also meet walls without a gap
    // between them.
    Footprint town[] = {{{100, 10}, 7}, {{107, 12}, 5}, {{96, 17}, 9}, {{70, 5}, 7}};
    Street last{Heading::None, {100, 10}};
    for (int walks = 0; walks < 2000; ++walks) {
        auto next = chooseStreet(last.end, last.heading, random(1, 20), town);
        // When no street is found, the walk starts afresh from a corner of the first building.
        last = next.value_or(Street{Heading::None, {100, 10}});
        ASSERT_TRUE(isOnHomeLand(last.end));
        // Walls may be walked on, so the ground is shrunk to its inner points: the first
        // building's 100 to 107 becomes 101 to 106, and standing at 100 or 107 is no overlap.
        for (auto [at, length] : town)
            ASSERT_FALSE(getBuildOverlap({last.end, 1}, {{at[0] + 1, at[1] + 1}, length - 1}));
    }
    EXPECT_FALSE(chooseStreet({-1000, -1000}, Heading::None, 20, town));
}

}
