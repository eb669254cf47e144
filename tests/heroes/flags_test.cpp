// Using flags, raising their stars and changing their look.
#include "game/common/foundation/self_role.h"
#include "game/common/window/link.h"
#include "game/heroes/collection/hero_wnd.h"
#include "game/heroes/flags/flag_handler.h"
#include "game/heroes/flags/flag_parts.h"
#include "protocol/flag.h"
#include "protocol/force.h"
#include "protocol/sync.h"
#include "tests/modes/campaign_game.h"
#include "tests/server/ask.h"

// These tests use flags, raise their stars and change their look. Most of them press a game's
// windows by widget id and compare the result with g_Self and g_GameData, letting game time run
// where a window or new data has to arrive. The last two need no window: one sends requests
// straight to a test player and looks at the refusals, the other asks a single table row whether a
// flag fits.
TEST(Flags, OneIsUsedAndWearsALookUntilThatIsTakenOff) {
    MainScreenGame game;
    // Index 1 is the flag the window calls flag2, because widget ids count from 1.
    auto other = g_Self::kFlagHandler->getFlagList()[1];
    execLink("flag");
    game.run(0.5);
    EXPECT_FALSE(game.shown("use"));
    game.press("flag2", "flag");
    game.press("use");
    EXPECT_FALSE(game.shown("use"));
    EXPECT_EQ(g_Self::getFlagTid(), other->TemplateId);

    game.press("looks");
    game.press("use");
    game.press("confirm");
    // While the look is worn the shown flag has a change; taking it off brings back the id of the
    // chosen flag itself.
    EXPECT_TRUE(g_Self::kFlagHandler->getShownFlag()->change);
    EXPECT_TRUE(game.shown("tzFlagDetailWnd.look"));
    game.press("cancel");
    game.press("confirm");
    EXPECT_EQ(g_Self::kFlagHandler->getShownFlag()->id, other->TemplateId);
}

TEST(Flags, TheFlagAndTheLegendOfTheLineUpGoIntoTheBattle) {
    CampaignGame game;
    auto flag = g_Self::kFlagHandler->getFlagList()[1];
    // If the layout began with FirstFormation, the last check would pass even when choosing the
    // legend did nothing.
    ASSERT_NE(g_GameData::BattleLayout->FormationId, FirstFormation);
    game.startAfter(2008);
    ASSERT_TRUE(game.toLineUp());
    game.run(1);
    game.press("ownFlag");
    game.press("flag2", "flag");
    for (auto id : {"use", "close", "spriteLegendIcon"}) game.press(id);
    game.press("legend1", "card");
    for (auto id : {"change", "close", "btnFight"}) game.press(id);

    ASSERT_TRUE(game.until([] { return g_CombatSystem->isFighting(); }));
    auto& team = g_CombatSystem->fightReadyAckData<GS_Force_FightStart_Ack>()->BattleInfo.Self.at(0);
    EXPECT_EQ(team.Flag.TemplateId, flag->TemplateId);
    EXPECT_EQ(team.Formation.FormationId, FirstFormation);
}

TEST(Flags, TheTeamsPageTellsThePowerUnderTheNewFlag) {
    MainScreenGame game;
    showHeroWndTab(EHeroWndTab::Formation);
    game.run(0.5);
    // Only a difference is expected, so the new flag may raise or lower the power.
    auto before = game.text("ownPower");
    game.press("ownFlag");
    game.press("flag2", "flag");
    game.press("use");
    game.press("close");
    EXPECT_NE(game.text("ownPower"), before);
}

TEST(Flags, AStarTakesOthersWhereItCostsSome) {
    MainScreenGame game;
    auto flag = g_GameData::FlagList->back();
    auto owned = g_GameData::FlagList->size();
    // Looks the flag up anew by its id, because flag remains the object from before the raise and
    // flag->Star therefore keeps the old number.
    auto star = [&] { return g_Self::kFlagHandler->getFlagByFlagId(flag->FlagId)->Star; };
    showFlagDetailWndOf(flag->FlagId);
    game.run(0.5);
    game.press("starUp");
    game.press("starUp");
    EXPECT_EQ(star(), flag->Star + 1) << "without a question, since it costs nothing";

    // The first row that costs one flag gives the star to start from. The table must have such a
    // row, since the result of find is used unchecked.
    const int last = std::ranges::find(flagStarRecords, 1, &FlagStarRow::costNum)->star;
    // Every flag gets the same star on the player's side, so that the others can serve as the
    // price; the sync and the three seconds bring this to the windows.
    for (auto& each : game.player()[g_GameData::FlagList]) game.player().flag(each->FlagId)->Star = last;
    game.player().sync<GS_Game_Data_Req>();
    game.run(3);
    game.press("starUp");
    EXPECT_EQ(game.notice(), getStringTable(10697));
    game.press("flag2", "flag");
    // Asks for the whole data again while flag2 is chosen, so the lists are refreshed under an
    // open choice.
    send(GS_Game_Data_Req{});
    game.run(0.5);
    game.press("flag3", "flag");  // one too many
    EXPECT_TRUE(game.in("flag2").part("tick").visible) << "new data leaves the choice";
    game.shot("flag_star");
    game.press("starUp");
    game.press("confirm");
    EXPECT_EQ(star(), last + 1);
    // The flag given as the price is gone, hence one fewer than at the start.
    EXPECT_EQ(g_GameData::FlagList->size(), owned - 1);
    game.back();
    EXPECT_EQ(game.top(), "tzFlagDetailWnd");
}

TEST(Flags, TheServerTakesOnlyFittingFlagsForAStar) {
    constexpr int Star = 12, Look = 200001;
    TestPlayer player(Rich);
    // Relies on give putting the new flag at the end of the list: its star is set there and its id
    // is read from there.
    auto add = [&](int templateId, int star) {
        player.give(EResourceType::Flag, templateId, 1);
        player[g_GameData::FlagList].back()->Star = star;
        return player.read(g_GameData::FlagList).back()->FlagId;
    };
    auto target = add(6, Star), good = add(7, Star), used = add(6, Star);
    ask<GS_Flag_Set_Ack>(player, GS_Flag_Set_Req{used});
    // The target itself, the flag in use, one with star 13 instead of 12 and a look are each
    // refused. A refusal of 0 means that the request was accepted.
    for (auto& bad : {target, used, add(6, Star + 1), add(Look, Star)})
        EXPECT_NE(refusal(player, GS_Flag_StarUpgrade_Req{target, {bad}}), 0) << bad;
    EXPECT_NE(refusal(player, GS_Flag_StarUpgrade_Req{target, {}}), 0);
    EXPECT_NE(refusal(player, GS_Flag_StarUpgrade_Req{target, {good, add(7, Star)}}), 0);
    // The fitting request comes last, because once accepted it changes the target on which the
    // refusals above depend.
    EXPECT_EQ(refusal(player, GS_Flag_StarUpgrade_Req{target, {good}}), 0);
}

TEST(Flags, AStepMayWantFlagsOfTheSameKind) {
    // With costType 1 the template must match as well: 6 for 6 is taken, 7 for 6 is not, though
    // both flags have star 7.
    const FlagStarRow step{.costNum = 1, .costType = 1};
    const FlagInfo target{.FlagId = "1", .TemplateId = 6, .Star = 7};
    EXPECT_TRUE(step.takes(target, {.FlagId = "2", .TemplateId = 6, .Star = 7}));
    EXPECT_FALSE(step.takes(target, {.FlagId = "2", .TemplateId = 7, .Star = 7}));
}
