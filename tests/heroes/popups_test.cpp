// Celebrations: when they appear, what the player can do meanwhile, and what follows.
#include "game/battle/screen/combat_wnd.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/tables/player_tables.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/window/stars.h"
#include "game/heroes/tips/tips.h"
#include "game/modes/campaign/force_wnd.h"
#include "game/modes/campaign/new_function.h"
#include "protocol/vip.h"
#include "server/common/player.h"
#include "tests/modes/campaign_game.h"

// Drives a running game and checks which celebration window is on top, what it says and what a tap
// or the back key does to it. The cause is either a real gain, where experience goes to the player
// and time runs until the client reacts, or a direct call that opens the window. Steps within a
// test build on each other, because windows wait for one another and taps count differently as
// time passes. What a test replaces for the whole program, such as the guide check or the time
// scale, it puts back itself.
static void give(Game& game, int money, std::int64_t count) {
    game.player().give({{EResourceType::Money, money, count}}, false);
    game.run(1.5);
}

TEST(Popups, LevelsWaitForACalmMomentAndAreCelebratedOnce) {
    MainScreenGame game;
    int level = g_Self::getLevel();
    auto guiding = std::exchange(Windows::isGuiding, [] { return true; });
    // Each pass pays for exactly one level, so from level 7 the gifts cover 7 to 8 and 8 to 9. The
    // single window must then say 9.
    for (int i = 0; i < 2; ++i) give(game, EMoneyType::RoleExp, getExpNeed(level + i));
    EXPECT_EQ(game.top(), "tzMainWnd");
    Windows::isGuiding = guiding;
    game.run(0.2);
    ASSERT_EQ(game.top(), "tzShowLevelUpWnd");
    EXPECT_EQ(game.text("level"), std::to_string(level + 2));
    game.tap(Point{360, 200});  // too early
    game.run(1);
    game.tap("next");
    game.run(0.35);
    EXPECT_LT(game.part("level").scale.x, 0.1f);  // it disappears together with its medal
    game.run(1);
    // A second window for the other level would be on top here.
    EXPECT_EQ(game.top(), "tzMainWnd");
}

TEST(Popups, OnlyWhatTheNewLevelOpensIsCalledUnlocked) {
    PatientGame game;
    game.enter();
    game.closeWindows();
    // The same function is the last one opened in both rounds. At level 5 it is new, at level 6 it
    // is shown with the level that opened it.
    for (auto [level, since] : {std::pair{5, "Unlocked"}, {6, "Lv.5"}}) {
        int need = 0;
        // Experience is needed per level, so the costs of all levels in between are added up. The
        // second round adds only the step from 5 to 6.
        for (int passed = g_Self::getLevel(); passed < level; ++passed) need += getExpNeed(passed);
        give(game, EMoneyType::RoleExp, need);
        ASSERT_TRUE(game.reaches("tzShowLevelUpWnd"));
        EXPECT_EQ(game.textIn("last", "lastName"), "Friends");
        EXPECT_EQ(game.textIn("last", "since"), since);
        game.backTo("tzMainWnd");
    }
}

TEST(Popups, ALevelWaitsForTheNoticeOfANewFunction) {
    MainScreenGame game;
    std::erase(g_GameData::FuncAwardInfo.edit().FuncList, EFuncType::World);
    showNewFuncWnd(qnFunctionUnlockTable[EFuncType::World], true);
    // The notice is already open when the experience arrives, so the level has to queue behind it.
    // It must still be waiting after 2.5 seconds.
    give(game, EMoneyType::RoleExp, getExpNeed(g_Self::getLevel()));
    game.run(1);
    EXPECT_EQ(game.top(), "tzNewFuncWnd");
    game.back();
    game.run(0.2);
    EXPECT_EQ(game.top(), "tzShowLevelUpWnd");
}

TEST(Popups, ALevelWonInBattleIsCelebratedOverTheVictory) {
    CampaignGame game;
    int level = g_Self::getLevel();
    // Leaves the role one point short of the next level: with 100 needed and 30 held, 69 are
    // given. Any experience from the fight then completes the level.
    give(game, EMoneyType::RoleExp, getExpNeed(level) - g_GameData::RoleCommonInfo->RoleExp - 1);
    for (auto button : {"force", "btnElite"}) game.press(button);
    ASSERT_TRUE(game.reaches("tzForceEliteWnd"));
    game.press("btnBigFight");
    ASSERT_TRUE(game.fightUntil("tzShowLevelUpWnd"));
    // The victory window stays open underneath, which is why closing the celebration leads back to
    // it and not to the campaign.
    EXPECT_TRUE(Windows::find("tzBalanceWinWnd")->isShow());
    EXPECT_EQ(game.text("level"), std::to_string(level + 1));
    game.run(2);
    game.shot("level_up_over_victory");
    game.press("next");
    ASSERT_TRUE(game.reaches("tzBalanceWinWnd"));
    game.back();
    game.run(3);
    EXPECT_EQ(game.top(), "tzForceEliteWnd");
}

TEST(Popups, ANewVipLevelBlocksUntilItIsRevealed) {
    MainScreenGame game;
    int next = g_Self::getVipLevel() + 1;
    // VIP experience is compared as a running total, so the gift is the difference to the next
    // row. With 300 in the row and 120 held, 180 are given and the level is reached exactly.
    game.player().give(
        {{EResourceType::Money, EMoneyType::VipExp, qnVipTable[next].exp - g_GameData::VipExpInfo->VipExp}}, false);
    ASSERT_TRUE(game.until([&] { return game.top() == "tzModelWnd"; }));
    // The back key must not cancel the celebration, which still follows about two seconds later.
    game.back();
    game.run(2.2);
    ASSERT_EQ(game.top(), "tzShowVipLevelUpWnd");
    EXPECT_EQ(game.text("level"), format("VIP%d", next));
    EXPECT_EQ(game.textIn("diamonds", "num"), std::to_string(qnVipLevelPackTable[next].salePrice));
    game.press("confirm");
    EXPECT_EQ(game.text("shownLevel"), getStringTable(10612, next)) << "the page that sells this pack";
    game.back();
    EXPECT_EQ(game.top(), "tzMainWnd");
}

TEST(Popups, TheFirstTapSkipsAndTheSecondCloses) {
    MainScreenGame game;
    // Level 1 is the waking itself, hence the title and a level before of 0.
    showHeroSoulLevelUpWnd({1001, 1}, EHeroType::STR);
    game.run(0.2);
    EXPECT_FALSE(game.shown("headline1"));
    // The values are still fading in at 0.2 seconds. This press only jumps to the finished
    // picture, and the next one closes the window.
    game.press("confirm");
    EXPECT_EQ(game.text("title"), "Activated!");
    EXPECT_EQ(game.text("before"), "0");
    EXPECT_EQ(game.part("values").opacity, 1);
    game.press("confirm");
    EXPECT_EQ(game.top(), "tzMainWnd");
}

TEST(Popups, AHerosNewStarLightsLast) {
    MainScreenGame game;
    showHeroStarWnd({.TemplateId = 1001, .Star = 4});
    game.run(1.9);
    Stars& stars = Windows::find("tzShowHeroStarWnd")->part<Stars>("stars");
    // The fourth star lights between 1.9 and 2.1 seconds, so both counts depend on the timing of
    // the animation.
    EXPECT_EQ(stars.lit(), 3);
    game.run(0.2);
    EXPECT_EQ(stars.lit(), 4);
    EXPECT_EQ(game.top(), "tzShowHeroStarWnd");
}

TEST(Popups, ABossComesAtPlainSpeedAndGivesTheOldOneBack) {
    MainScreenGame game;
    for (int boss : {1001, 999}) {  // an unknown boss doesn't hold anything up
        int resumed = 0;
        g_GameStateMachine->setTimeScale(2);
        showNewBossWnd(boss, [&] { ++resumed; });
        game.run(4.5);
        // The known boss is still being introduced after 4.5 seconds. At the doubled speed set
        // above, an introduction that ends within 5.5 seconds would already be over. The unknown
        // one must have called back by now.
        EXPECT_EQ(resumed, boss == 999);
        game.run(1);
        EXPECT_EQ(resumed, 1);
        EXPECT_EQ(g_GameStateMachine->getTimeScale(), 2);
    }
    // The time scale belongs to the global state machine and would carry over into later tests.
    g_GameStateMachine->setTimeScale(1);
}

TEST(Popups, ATapMeantForTheBattleDoesNotEndTheBossesIntroduction) {
    MainScreenGame game;
    showNewBossWnd(1001, {});
    game.run(0.9);
    // Both presses hit the same part. The early one is swallowed, the next one ends the
    // introduction.
    game.press("name");
    EXPECT_EQ(game.top(), "tzShowNewBossWnd");
    game.press("name");
    EXPECT_EQ(game.top(), "tzMainWnd");
}

TEST(Popups, ChaptersPassByThemselvesAndOneBringsAnOfferOnce) {
    MainScreenGame game;
    g_GameData::VipShopInfo.edit().VipShopBaseInfo = {};
    int leftEarly = 0;
    showNewForceChapterWnd(14, [&] { ++leftEarly; });
    game.run(0.5);
    // Leaving early must still call back, and exactly once.
    game.back();
    game.run(2);
    EXPECT_EQ(leftEarly, 1);
    EXPECT_EQ(game.top(), "tzMainWnd") << "the back key declines the offer";
    // Each row holds the chapter, the expected number of calls and whether the offer appears.
    // Chapter 1 does not call back within the two seconds. Chapter 14 offers in its first round
    // here, so the early exit above did not use the offer up, and its second round no longer does.
    for (auto [chapter, goesOn, offered] : {std::array{1, 0, 0}, {2, 1, 0}, {14, 1, 1}, {14, 1, 0}}) {
        int wentOn = 0;
        showNewForceChapterWnd(chapter, [&] { ++wentOn; });
        game.run(2);
        EXPECT_EQ(wentOn, goesOn) << chapter;
        EXPECT_EQ(game.top() == "tzNoviceRechargeWnd", offered) << chapter;
        game.closeWindows();
    }
}
