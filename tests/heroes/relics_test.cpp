// Artifacts and treasures.
#include "game/common/foundation/holdings.h"
#include "game/common/window/link.h"
#include "game/heroes/artifacts/artifact_handler.h"
#include "game/heroes/artifacts/artifact_windows.h"
#include "game/heroes/bag/bag_entry.h"
#include "game/heroes/treasure/treasure_handler.h"
#include "game/heroes/treasure/treasure_windows.h"
#include "protocol/hero_growth.h"
#include "tests/opened.h"
#include "tests/patient_game.h"
#include "tests/sent.h"
#include "tests/server/ask.h"

// Checks artifacts and treasures from both sides: through the windows, by pressing named parts and
// reading their labels, and by putting requests straight to a server player. For those requests a
// refusal of 0 means that the server accepted. Each test works on one game or one player
// throughout, so waking, raising and spending prepare the steps after them and their order
// matters.
TEST(Artifacts, ThreeWakeTheirFateAndAFullGaugeIsAStar) {
    MainScreenGame game;
    auto before = g_GameData::RoleBaseInfo->FV;
    showArtifactFateWnd();
    game.run(0.5);
    game.press("fate2", "go");
    game.press("starTab");
    EXPECT_FALSE(game.shown("starOne"));
    // The order ends on slot1, which therefore stays selected and is the one raised to level 2
    // after the loop. The first press on a sleeping artifact wakes it at level 1.
    for (auto slot : {"slot3", "slot2", "slot1"}) {
        game.press(slot, "artifact");
        game.press("up");
    }
    game.press("up");
    EXPECT_EQ(game.text("levelNow"), "Lv.2");
    game.press("starTab");
    // Each item fills a tenth of the gauge, so seven give 70%. The button for many then completes
    // the star.
    for (int item = 0; item < 7; ++item) game.press("starOne");
    EXPECT_EQ(game.text("filled"), "70%");
    game.shot("artifact_stars");
    game.press("starMany");
    EXPECT_EQ(game.text("factorNow"), "+10%");
    EXPECT_EQ(getResourceByType(EResourceType::Item, ArtifactStarItem), 40);
    game.press("next");  // to one that is asleep
    // A sleeping artifact has no stars to raise, so the level button is back although the star tab
    // was open.
    EXPECT_TRUE(game.shown("up"));

    game.press("close");
    // With all three awake the fate offers its own raising in place of the way to its artifacts.
    game.press("fate2", "up");
    game.press("up");
    EXPECT_EQ(game.text("levelNow"), "Lv.1");
    EXPECT_GT(g_GameData::RoleBaseInfo->FV, before);
}

TEST(Artifacts, AStarTellsTheLevelThatItNeedsAndTheLastItsFactorTwice) {
    MainScreenGame game;
    // Only the client's copy is changed, which is enough because this test reads the window and
    // sends nothing.
    g_GameData::ArtifactInfo.edit().ArtifactList[0].Star = getArtifactMaxStar();
    showArtifactUpWnd(1, 2);
    game.run(0.5);
    game.press("starTab");
    EXPECT_EQ(game.text("starNeeds"), "Needs Lv.10");
    game.shot("artifact_needs");
    game.press("slot1", "artifact");
    EXPECT_FALSE(game.shown("starNeeds"));
    // There is no star after the last, so the next factor repeats the present one and both buttons
    // are grey.
    EXPECT_EQ(game.text("factorNext"), "+80%");
    EXPECT_EQ(game.text("filled"), getStringTable(11709));
    EXPECT_TRUE(game.part("starOne").grey && game.part("starMany").grey);
}

TEST(Artifacts, WhoHasNoStarItemsLearnsWhereToGetSome) {
    // Records the arguments of each opening. Being declared before the game, it is also destroyed
    // after it.
    Opened<int, int, std::int64_t> ways{showGetWayWnd};
    MainScreenGame game;
    // The stock is emptied before the window opens, and the wait lets the client learn of it.
    game.player().stack(EResourceType::Item, ArtifactStarItem).Count = 0;
    showArtifactUpWnd(1, 2);
    game.run(1.5);
    game.press("starTab");
    EXPECT_EQ(game.textIn("starMany", "title"), "Use 0");
    game.press("starMany");
    ASSERT_EQ(ways.size(), 1u);
    EXPECT_EQ(std::get<1>(ways[0]), ArtifactStarItem);
}

TEST(Artifacts, OneWokenInTheBagIsRaisedNext) {
    MainScreenGame game;
    const int id = qnArtifactTable[4].propsId;
    showBagItemDetailWnd(
        {.type = EResourceType::Props, .stack = {.Id = id, .Count = getResourceByType(EResourceType::Props, id)}});
    game.run(0.5);
    game.press("btnOpen");
    game.backTo("tzBagItemDetailWnd");
    // The same button first wakes the artifact and afterwards leads to raising it, so the window
    // below must have noticed the change.
    EXPECT_EQ(game.text("btnOpen"), "Upgrade");
}

TEST(Artifacts, TheServerKeepsTheRulesThatTheClientDoesNotCheck) {
    TestPlayer player(Rich);
    // Zero items is refused, so a request cannot pass without paying anything.
    EXPECT_NE(refusal(player, GS_Artifact_StarUpgrade_Req{1, 0}), 0);
    EXPECT_EQ(refusal(player, GS_Artifact_StarUpgrade_Req{2, 1}), EErrorCode::ArtifactLevelTooLow);
    EXPECT_EQ(refusal(player, GS_Artifact_FateActive_Req{2}), EErrorCode::NotOwned);
    EXPECT_EQ(refusal(player, GS_Artifact_FateUpgrade_Req{1}), 0);
    // The first raise used up what the artifacts' levels allow, so the same request is now
    // refused.
    EXPECT_EQ(refusal(player, GS_Artifact_FateUpgrade_Req{1}), EErrorCode::ArtifactLevelTooLow);
    EXPECT_EQ(refusal(player, GS_Bag_ArtifactActive_Req{qnArtifactTable[4].propsId}), 0);
    // The artifact was woken by the id of its item and is asked for here by its own id. Both mean
    // the same one, hence the refusal as already owned.
    EXPECT_EQ(refusal(player, GS_Bag_ArtifactActive_Req{4}), EErrorCode::OwnedAlready);
}

TEST(Treasures, AllWakeAndRiseAndASurplusIsSmelted) {
    MainScreenGame game;
    auto& treasures = g_Self::kTreasureHandler;
    auto before = g_GameData::RoleBaseInfo->FV;
    execLink("treasure");
    game.run(0.5);
    // Raising all is offered only once nothing is left to wake.
    EXPECT_FALSE(game.shown("levelAll"));
    game.press("activateAll");
    EXPECT_EQ(treasures->updateTreasureList.size(), 39);
    EXPECT_EQ(game.text("before"), "Lv.0");
    // Created after the waking, so it counts just the requests from here on. Closing the
    // celebration must fetch the heroes once, however many treasures woke.
    Sent<GS_Hero_Data_Req> renewals;
    game.back();
    game.run(0.5);
    EXPECT_EQ(renewals.size(), 1);

    game.press("treasure37", "treasure");
    game.press("up");
    EXPECT_EQ(game.text("before"), "Lv.2");
    game.press("close");
    game.press("levelAll");
    game.press("close");
    EXPECT_FALSE(treasures->isHaveCanUpTreasure());
    EXPECT_GT(g_GameData::RoleBaseInfo->FV, before);

    // Read after the raising and before the smelting, so the difference comes from the smelting
    // alone. The first press on smelt opens the furnace window, the second one melts the chosen
    // copies.
    auto steel = getResourceMoneyByType(EMoneyType::Darksteel);
    game.press("smelt");
    game.press("treasure1", "treasure");
    game.shot("treasure_smelt");
    game.press("smelt");
    EXPECT_EQ(getResourceMoneyByType(EMoneyType::Darksteel), steel + 50 * 10);
    EXPECT_EQ(countCopies(qnTreasureTable[1]), 0);
}

TEST(Treasures, ACopyOutOfAChestIsCountedWhereItWasMissing) {
    constexpr int Crown = 40;
    MainScreenGame game;
    // Hands the change directly to the client, as if the server had sent it, so no chest has to be
    // opened.
    auto own = [](std::int64_t copies) {
        DataChange change{.Item = Delta<StackInfo>{.Update = {{qnTreasureTable[Crown].itemId, copies}}}};
        applyChange({.DataChange = change});
    };
    own(0);
    execLink("treasure");
    game.run(0.5);
    showTreasureUpWnd(Crown);
    game.run(0.5);
    EXPECT_EQ(game.text("count"), "0/1");
    own(3);
    // Nothing is reopened in between: the open window and the list beneath it must both follow the
    // change.
    EXPECT_EQ(game.text("count"), "3/1");
    game.press("close");
    EXPECT_EQ(game.textIn(format("treasure%d", Crown), "count"), "3/1");
}

TEST(Treasures, NothingRisesOrMeltsOutOfTurn) {
    TestPlayer player(Rich);
    EXPECT_EQ(refusal(player, GS_Treasure_LevelUpgrade_Req{1}), EErrorCode::MaxLevel);
    // Has to come before treasure 40 is woken at the end, since it relies on it being asleep.
    EXPECT_EQ(refusal(player, GS_Treasure_LevelUpgrade_Req{40}), EErrorCode::NotOwned);
    // Treasure 2 can still rise, so its copies are not surplus and may not be melted.
    EXPECT_EQ(refusal(player, GS_Smelt_TreasureMelt_Req{{{qnTreasureTable[2].itemId, 1}}}), EErrorCode::LevelTooLow);
    // From here the role's level is what stops the raising, while waking still works at level 1.
    player.role().Level = 1;
    EXPECT_EQ(refusal(player, GS_Treasure_LevelUpgrade_Req{2}), EErrorCode::LevelTooLow);
    EXPECT_EQ(refusal(player, GS_Treasure_Activate_Req{40}), 0);
}
