/*
 * Drives the main screen as a player would, with taps and pinches, and checks which window ends on
 * top. Each test builds its own Game, gets into the city by enrolling, by entering untaught or by
 * starting in the game, and closes greeting windows before it looks at the city. Waits between
 * steps give windows and replies time to arrive, so a step must not move ahead of its wait. Where
 * a test needs something not yet claimed, it edits the server's record and the client's copy
 * together.
 */
#include "engine/scene/stage.h"
#include "game/city/map/city_map.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/window/bubble.h"
#include "game/common/window/main_screen.h"
#include "tests/city/news_page.h"
#include "tests/entry/login/enroll.h"
#include "tests/entry/tutorial/pupil.h"

// Asks for both the state and the window, because the state alone would let the next tap come
// before there is a button to receive it.
static bool isAtLogin() {
    return g_GameStateMachine->getCurrStateId() == GameState_Login && Windows::find("qnLoginWnd");
}

// Expects the login window to be open already. A failed ASSERT here leaves only this helper, so
// the calling test carries on and fails at its own next check.
static void enterGame(Game& game) {
    game.run(0.5);
    game.tap("qnLoginWnd.enter");
    ASSERT_TRUE(game.until([] { return Windows::find("tzMainWnd") != nullptr; }));
    game.run(0.5);
}

TEST(MainScreen, FromTheFirstStartIntoTheCityAndBack) {
    // Declared before the game, so the news is already cut to one page when the game starts and is
    // restored after the game is gone.
    NewsPage news;
    Game game;
    game.server().gate.richRoles = true;
    enroll(game);
    enterGame(game);
    // Kept until the last line, to show that a language change and a logout both lead back to the
    // same role.
    auto role = g_Self::getPlayerId();
    EXPECT_EQ(game.top(), "tzSubjectWnd") << "news greet the player";
    game.shot("1_news");
    while (game.top() == "tzSubjectWnd") game.tap("know");
    game.closeWindows();  // offers follow the news
    game.run(0.5);
    ASSERT_EQ(game.top(), "tzMainWnd");
    game.shot("2_city");

    auto& city = dynamic_cast<CityMap&>(game.part("city"));
    // The fingers start 100 apart and end 220 apart, a ratio of 2.2. The check below asks for a
    // zoom above 1.4, which leaves plenty of room.
    stage().touchDown(0, {300, 700});
    stage().touchDown(1, {400, 700});
    stage().touchMove(1, {520, 700});
    game.run(0.1);
    EXPECT_GT(city.zoom(), 1.4f);
    // Each finger lifts where it last was, so lifting adds no further movement to the pinch.
    stage().touchUp(1, {520, 700});
    stage().touchUp(0, {300, 700});
    game.run(1);
    game.shot("3_zoomed");
    EXPECT_EQ(game.top(), "tzMainWnd") << "two fingers open nothing";

    city.refresh(false);
    // The city works out the point itself, because after the pinch a fixed screen position could
    // miss the building.
    game.tap(city.screenPoint(city.getObjectOffsetOfSv(*city.mapNodeMgr.nodelist[8])));
    game.run(0.5);
    EXPECT_EQ(game.top(), "tzBarWnd") << "heroes are drawn in the tavern";
    game.back();
    game.run(0.5);
    game.tap("noviceTask7");
    game.run(0.5);
    EXPECT_EQ(game.top(), "tzNoviceTask7Wnd");
    game.back();
    game.run(0.5);

    game.tap("menu");
    game.run(0.5);
    EXPECT_EQ(game.top(), "tzMenuWnd");
    // The menu is on top here, so the main window's part needs its full path. Once the menu is
    // closed, the short name is enough.
    EXPECT_FALSE(game.shown("tzMainWnd.left"));
    game.shot("4_menu");
    game.tap("close");
    game.run(0.5);
    EXPECT_EQ(game.top(), "tzMainWnd");
    EXPECT_TRUE(game.shown("left"));

    game.tap("menu");
    game.run(0.5);
    game.tap("settings");
    game.run(0.5);
    ASSERT_EQ(game.top(), "tzSetWnd");
    EXPECT_EQ(game.text("title"), "Settings");
    game.shot("5_settings");
    game.tap("ru");
    ASSERT_TRUE(game.until(isAtLogin)) << "a new language begins with the login";

    enterGame(game);
    while (game.top() == "tzSubjectWnd") game.tap("know");
    game.closeWindows();  // offers may follow
    game.run(0.5);
    // The caption is read from the rebuilt main screen, which proves that the new language reached
    // more than the settings window.
    EXPECT_EQ(game.part("chat").findAs<Label>("name")->text(), "Чат");
    game.shot("6_russian");
    game.tap("face");
    game.run(0.5);
    game.tap("logout");
    ASSERT_TRUE(game.until(isAtLogin));
    enterGame(game);
    EXPECT_EQ(g_Self::getPlayerId(), role);
}

TEST(MainScreen, ANewPlayerLearnsWhatOpensTheArena) {
    Game game;
    enterUntaught(game);
    game.run(0.5);
    ASSERT_EQ(game.top(), "tzMainWnd");
    EXPECT_FALSE(game.shown("left")) << "the sides fill later";
    game.tap("world");
    game.run(0.5);
    EXPECT_EQ(game.top(), "tzLockTipWnd");
    EXPECT_EQ(game.text("passed"), "chap:0/10");
    game.shot("7_locked");
}

TEST(MainScreen, ANewLevelOpensEntries) {
    Game game;
    enterUntaught(game);
    game.run(0.5);
    // Without this check, a voucher entry visible from the start would make the last line pass for
    // nothing.
    ASSERT_FALSE(game.shown("voucher"));
    for (int levels : {EMoneyType::RoleExp, EMoneyType::VipExp}) game.player().give(EResourceType::Money, levels, 5000);
    game.run(2);
    game.closeWindows();
    game.run(0.1);
    EXPECT_TRUE(game.shown("voucher"));
}

TEST(MainScreen, EachNewFunctionIsAwardedOnce) {
    NewsPage news;
    Game game({.start = Start::InGame});
    ASSERT_TRUE(game.until([&] { return game.top() == "tzSubjectWnd"; }));
    auto& player = game.player();
    // The first list belongs to the server's player, the second to the client. Both must forget
    // the award, or the two sides would disagree on whether it can still be claimed.
    for (auto* taken : {&player[g_GameData::FuncAwardInfo].FuncList, &g_GameData::FuncAwardInfo.edit().FuncList})
        std::erase(*taken, EFuncType::Pata);
    auto before = getResourceMoneyByType(EMoneyType::Diamond);
    game.closeWindows();
    game.run(0.5);
    game.tap("newFunction");
    game.run(0.5);
    ASSERT_EQ(game.top(), "tzNewFuncWnd");
    game.tap("get");  // ends the opening
    // The first tap must not claim anything, so the award seen below can only come from the
    // second.
    EXPECT_FALSE(g_Self::isFuncAwardGetted(EFuncType::Pata));
    game.tap("get");
    ASSERT_TRUE(game.until([] { return g_Self::isFuncAwardGetted(EFuncType::Pata); }, 3));
    EXPECT_EQ(getResourceMoneyByType(EMoneyType::Diamond), before + 100);
}

TEST(MainScreen, ControlsAndToastsLeaveTheNamesInSight) {
    Game game;
    game.server().gate.richRoles = true;
    enroll(game);
    enterGame(game);
    while (game.top() == "tzSubjectWnd") game.tap("know");
    game.closeWindows();  // offers may follow
    game.run(0.5);
    // Rectangles that merely share an edge do not count, since their common part has no width or
    // no height.
    auto overlap = [](Node& one, Node& other) {
        Rect both = one.screenRect().intersect(other.screenRect());
        return both.width > 0 && both.height > 0;
    };
    auto& city = dynamic_cast<CityMap&>(game.part("city"));
    for (auto& [id, building] : city.mapNodeMgr.nodelist)
        for (auto control : {"top", "activities", "features", "banners", "peerage", "chat"})
            EXPECT_FALSE(overlap(*building->spriteBg, game.part(control))) << "building " << id << ", " << control;

    for (float height : {0.5f, 0.82f}) {
        Point finger{125, height * Windows::layer()->screenRect().height};
        // The touch handler is called directly with a position, which tells the game where the
        // finger is. The toast must then appear more than 200 away from it vertically, for a
        // finger at mid-screen and for one lower down.
        stage().onAnyTouch({.position = finger});
        g_Bubble.bubbleInfo("Not yet");
        game.run(0.5);
        EXPECT_GT(std::abs(Windows::layer()->find("toast")->screenRect().center().y - finger.y), 200) << height;
    }
}

TEST(MainScreen, ANewBuildingOpensItsFeatureOnlyForWhoStaysInTheCity) {
    constexpr int Arena = 12;
    for (bool stays : {true, false}) {
        Game game({.start = Start::InGame});
        // Erasing the arena from both records makes it a new building again, whichever of them the
        // city consults.
        for (auto* built : {&game.player()[g_GameData::FuncAwardInfo], &g_GameData::FuncAwardInfo.edit()})
            std::erase_if(built->BuildingList, [](auto& entry) { return entry.BuildingId == Arena; });
        game.closeWindows();
        showMain();
        game.run(1);
        dynamic_cast<CityMap&>(game.part("city")).mapNodeMgr.nodelist[Arena]->doClickAction();
        game.run(0.5);
        // Leaves the city half a second after the click, before the arena has had time to open by
        // itself.
        if (!stays) game.tap("hero");
        // Long enough for the delayed opening in both runs, so a hero window still on top means
        // that the opening was dropped.
        game.run(4);
        EXPECT_EQ(game.top(), stays ? "tzArenaWnd" : "tzHeroWnd");
    }
}

TEST(MainScreen, ABubbleRemindsOfTheCampaignNowAndThen) {
    Game game({.start = Start::InGame});
    game.closeWindows();
    int shown = 0;
    for (int second = 0; second < 72; ++second) {
        game.run(1);
        // Adds one for each second in which the bubble is visible. Sampling once a second can
        // miscount at the edges of an appearance, hence the range of 8 to 12 below.
        shown += Panel(game.part("menuPanel")).part("bubble").shown();
    }
    EXPECT_NEAR(shown, 10, 2);
}
