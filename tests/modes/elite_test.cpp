// The elite campaign by taps.
#include "game/battle/line_up/battle_modes.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/window/link.h"
#include "game/modes/campaign/force_elite_wnd.h"
#include "game/modes/campaign/sweep_wnd.h"
#include "protocol/operate.h"
#include "tests/modes/campaign_game.h"

// Taps through the elite campaign: fighting on until a chapter is locked, walking back to an
// earlier level to sweep it, and marking drops during an event. The first two tests follow the
// selected level, which the helper reads from the open window, so that window must exist whenever
// it is called. The last test opens the sweep windows directly with made-up rounds.
static int selected() { return findWnd<tzForceEliteWnd>()->selectedIndex(); }

TEST(Elite, FightsGoOnUntilAChapterIsLocked) {
    CampaignGame game;
    game.press("force");
    game.press("btnElite");
    game.run(0.6);
    game.shot("elite_clouds");
    ASSERT_TRUE(game.reaches("tzForceEliteWnd"));
    EXPECT_EQ(selected(), 24);
    game.press("level25", "go");
    EXPECT_EQ(game.notice(), "Clear the earlier stages first.");
    game.press("btnBigFight");
    ASSERT_TRUE(game.fightUntil("tzBalanceWinWnd"));
    game.run(2);
    // Next starts the following fight at once, without another tap on the map. After that one the
    // next chapter is still locked, so the same button only gives the reason.
    game.press("btnNext");
    EXPECT_EQ(lastFight().param1, 5005);
    ASSERT_TRUE(game.fightUntil("tzBalanceWinWnd"));
    game.run(2);
    game.press("btnNext");
    EXPECT_EQ(game.notice(), "Clear campaign chapter 16 first.");
    game.shot("elite_locked");
    EXPECT_EQ(game.text("lockText"), "Clear campaign chapter 16 first.");
    game.press("goto");
    EXPECT_EQ(game.top(), "tzForceWnd");
    EXPECT_TRUE(game.shown("btnChapter"));
}

TEST(Elite, APlayerWalksHalfAStepBackAndSweepsFiveTimes) {
    CampaignGame game;
    // Five sweeps at 20 each leave 160 - 100 = 60, the amount that both labels show at the end.
    game.setTili(160);
    execLink("forceelite");
    game.run(0.5);
    ASSERT_EQ(game.top(), "tzForceEliteWnd");
    game.press("level23", "go");
    // The selection changes at once, while the way there still takes time; hence the wait below
    // before sweeping.
    game.run(0.1);
    EXPECT_EQ(selected(), 23);
    ASSERT_TRUE(game.reaches("tzForceEliteWnd"));
    game.shot("elite_passed");
    game.press("sweepMany");
    ASSERT_EQ(game.top(), "tzForceEliteSweepWnd");
    ASSERT_TRUE(game.until([&] { return game.shown("once"); }));
    EXPECT_EQ(game.part("rows").children().size(), 5u);
    EXPECT_EQ(game.text("onceTili"), "20/60");
    EXPECT_EQ(game.text("manyTili"), "100/60");
}

TEST(Elite, OnlyAModesOwnEventTagsItsDrops) {
    CampaignGame game;
    auto now = std::int64_t(g_Self::kTimeHandler->getServerTime());
    const SweepRounds rounds{
        {{EResourceType::Money, EMoneyType::Gold, 1}, {EResourceType::Money, EMoneyType::RoleExp, 1}}};
    auto isTagged = [&](int drop) { return game.part("drops").children()[drop]->find("double")->visible; };
    for (int function : {EFuncType::Force, EFuncType::ForceElite}) {
        // An event that runs now, for one mode at a time. Each sweep window must mark the gold
        // only in its own mode's round, the elite window never the experience, and a window opened
        // with SweepAgain must not mark the gold in either round.
        g_GameData::OperateInfo.edit().DoubleDropList = {{{{.StartTm = now, .EndTm = now + 60}}, function}};
        showLevelSweepWnd(rounds, 1003);
        EXPECT_EQ(isTagged(0), function == EFuncType::Force);
        showEliteSweepWnd(rounds, 1001);
        EXPECT_EQ(isTagged(0), function == EFuncType::ForceElite);
        EXPECT_FALSE(isTagged(1));
        showEliteSweepWnd(rounds, SweepAgain{.tili = 12});
        EXPECT_FALSE(isTagged(0));
    }
}
