// A real battle and what surrounds it, by taps from the main screen.
#include "game/battle/line_up/battle_modes.h"
#include "game/common/foundation/holdings.h"
#include "tests/modes/campaign_game.h"

namespace {
// Each test begins at the line-up window of a campaign game, so its first press can already be on
// that window's controls.
class BattleJourney : public testing::Test {
protected:
    void SetUp() override {
        game.startAfter(2008);
        ASSERT_TRUE(game.toLineUp());
    }
    // Leaves the report with a single close, so the window that was open before is back for the
    // caller's next press.
    std::string firstLineOfTheReport() {
        game.press("report");
        game.press("round1");
        auto line = Panel(*dynamic_cast<ListView&>(game.part("lines")).cell(0)).part<Label>("words").text();
        game.press("close");
        return line;
    }
    CampaignGame game;
};
}

TEST_F(BattleJourney, APausedBattleIsFoughtAgainAndPaidOnce) {
    auto stamina = getResourceMoneyByType(EMoneyType::Tili);
    game.run(1);
    game.press("btnFight");
    ASSERT_TRUE(game.until([&] { return game.shown("qnCombatWnd.pause"); }, 20));
    game.run(0.3);
    game.press("pause");
    game.press("replay");
    game.run(1);
    ASSERT_TRUE(game.fightUntil("tzBalanceWinWnd"));
    EXPECT_EQ(g_GameData::ForceInfo->LevelId, lastFight().param1);
    // The fight was begun twice but its cost is subtracted once: charging the replay too would
    // take off a second ForceTili.
    EXPECT_NEAR(getResourceMoneyByType(EMoneyType::Tili), stamina - ForceTili, 1);  // some has recovered meanwhile
}

TEST_F(BattleJourney, AWinIsSavedAndReadAgainFromTheMenu) {
    ASSERT_TRUE(game.fightUntil("tzBalanceWinWnd"));
    game.run(2);
    game.press("statistics");
    game.shot("journey_statistics");
    auto line = firstLineOfTheReport();
    EXPECT_EQ(line.find("[]"), std::string::npos) << "its hero has a name";
    game.press("collect");
    game.press("return");

    // The loop stops after 20 steps so that a window that can't be left fails the assertion below
    // instead of hanging the test.
    for (int step = 0; step < 20 && game.top() != "tzMainWnd"; ++step) {
        game.back();
        game.run(2);
    }
    ASSERT_EQ(game.top(), "tzMainWnd");
    game.press("menu");
    game.press("reports");
    game.shot("journey_saved");
    EXPECT_EQ(game.textIn("battle1", "age"), "1m");
    game.press("battle1");
    game.shot("journey_stored");
    // The stored battle must tell its first round in the same words as the report read straight
    // after the fight.
    EXPECT_EQ(firstLineOfTheReport(), line);
}
