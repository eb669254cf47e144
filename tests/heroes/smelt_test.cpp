// The furnaces, and what can be composed from ingredients, seals and fragments.
#include "engine/scene/stage.h"
#include "game/common/window/link.h"
#include "game/heroes/equipment/frag_compose_wnd.h"
#include "tests/heroes/equipment_game.h"

// Walks through the furnaces and the composing windows and compares what they promise with what
// the player holds afterwards. Each furnace test opens a furnace by link, fills it by picking
// cells or by the automatic choice, reads the estimate or preview, smelts and checks the stock.
// The composing tests set the stock first and then open their windows directly. celebrate brings
// the game back to the named window after a reward, so that the next press lands there.
static void enterFurnace(ForgeGame& game, const char* way) {
    execLink("smelt");
    game.run(0.6);
    game.press(way);
}

TEST(Smelting, HeroFragmentsGiveTheSoulsThatWereEstimated) {
    ForgeGame game;
    auto smelt = [&](bool asks) {
        // The estimate has to be read before pressing, because smelting sets it back to 0.
        auto expected = getResourceMoneyByType(EMoneyType::HeroSoul) + std::stoi(game.text("souls"));
        game.press("smelt");
        // The question comes in the first round, where a hero in the line-up gives fragments, and
        // not in the second.
        if (asks) game.press("confirm");
        EXPECT_EQ(getResourceMoneyByType(EMoneyType::HeroSoul), expected);
        game.celebrate("tzDecompose_hero");
        EXPECT_EQ(game.text("souls"), "0");
    };
    enterFurnace(game, "heroes");
    game.press("smelt");
    EXPECT_TRUE(game.says(10731));
    game.press("material3");
    game.press("ssr");
    game.pressCell("cells", 0, "thing");  // a hero in the line-up
    // The chooser starts with all 40 fragments. One less is 39, and at 10 souls each the estimate
    // is 390.
    game.press("dec");
    game.press("confirm");
    EXPECT_EQ(game.cell("cells", 0).part<Label>("count").text(), "39/40");
    game.press("confirm");
    EXPECT_EQ(game.text("souls"), "390");
    smelt(true);

    game.press("autoAdd");
    game.press("confirm");
    EXPECT_EQ(game.text("souls"), "400");
    // Pressing a filled place empties it, which takes its 80 souls off the 400. Pressing it again
    // opens the choice for it.
    game.press("material2");
    EXPECT_EQ(game.text("souls"), "320");
    game.shot("smelt_heroes");
    game.press("material2");
    game.press("sr");
    game.pressCell("cells", 0, "thing");
    game.press("confirm");
    game.pressCell("cells", 1, "thing");
    // One place takes one kind of fragment, so a second cell is turned down. Closing without
    // confirming leaves the estimate at 320.
    EXPECT_TRUE(game.says(10730));
    game.press("close");
    EXPECT_EQ(game.text("souls"), "320");
    smelt(false);
}

TEST(Smelting, ThePreviewIsWhatArrives) {
    ForgeGame game;
    enterFurnace(game, "equipment");
    game.press("smelt");
    EXPECT_TRUE(game.says(10696));
    game.press("quick");
    game.press("confirm");  // all 17 green pieces, worth five fragments each
    // The pieces make 17 * 5 = 85. The fragments picked here add the 15 that bring the preview to
    // 100.
    game.press("fragments");
    game.pressCell("cells", 15, "thing");
    game.press("max");
    game.press("confirm");
    game.shot("smelt_equipment");
    game.press("smelt");
    // Arrives between the request and its real answer. The window must not show these 999, or the
    // player would confirm a wrong preview.
    Event_Smelt_EquipMeltCalc_Ack.send(0, {{EResourceType::Money, EMoneyType::EquipSoul, 999}});  // an earlier answer
    EXPECT_EQ(dynamic_cast<tzItem&>(*game.part("returns").children()[0]).lbNum->text(), "100");
    EXPECT_FALSE(game.part("nothing").visible);
    auto pieces = g_GameData::EquipList->size();
    game.press("confirm");
    EXPECT_EQ(getResourceMoneyByType(EMoneyType::EquipSoul), 1'000'100);
    // Only whole pieces leave this list. The fragments are not counted in it.
    EXPECT_EQ(g_GameData::EquipList->size(), pieces - 17);
    game.celebrate("tzDecompose_equip");
    // The furnace is empty again after smelting, so it refuses just as it did at the start.
    game.press("smelt");
    EXPECT_TRUE(game.says(10696));
}

TEST(Smelting, ThePreviewSaysWhenAPieceGivesNothing) {
    constexpr int WhiteHelmet = 210101;
    ForgeGame game;
    game.player().give(EResourceType::Equip, WhiteHelmet, 1);
    game.run(1.2);
    enterFurnace(game, "equipment");
    // The helmet just given is expected in the first cell.
    game.pressCell("cells", 0, "thing");
    game.press("smelt");
    EXPECT_TRUE(game.part("nothing").visible);
}

TEST(Smelting, AHeldCellIsExplainedAndNotChosen) {
    ForgeGame game;
    enterFurnace(game, "equipment");
    // Holding is recognised somewhere between 1.2 and 1.7 seconds, and a shorter touch still
    // chooses. The long one goes first, so a wrong choice would show as chosen at once.
    for (auto [seconds, chosen] : {std::pair{1.7, false}, {1.2, true}}) {
        Panel cell = game.cell("cells", 0);
        forgetLastTap();
        stage().touchDown(0, cell.root().screenRect().center());
        game.run(seconds);
        stage().touchUp(0, cell.root().screenRect().center());
        game.celebrate("tzDecompose_equip");
        EXPECT_EQ(game.cell("cells", 0).part("chosen").visible, chosen);
    }
}

TEST(Composing, AnItemIsMadeDownItsChain) {
    constexpr int Sparkling = 30451, Strong = 30441, Clear = 30431;
    ForgeGame game;
    // With no strong one in stock, the sparkling one cannot be made until the link below it in the
    // chain has been.
    game.hold(EResourceType::Item, Strong, 0);
    game.hold(EResourceType::Item, Clear, 5);
    showComposeWnd(Sparkling, 1);
    game.run(0.6);
    game.press("compose");
    EXPECT_TRUE(game.says(10726));
    showComposeWnd(Strong, 5);
    game.run(0.6);
    // The clear ones in stock cover two of the five wanted, so composing asks before it goes on.
    EXPECT_EQ(game.text("made"), "2/5");
    game.press("compose");
    game.press("confirm");
    game.celebrate("tzComposeWnd");
    // Goes back to the sparkling one, where the search began. The strong ones made meanwhile now
    // pay for it.
    game.press("visited");
    EXPECT_FALSE(game.shown("chain"));
    game.press("compose");
    EXPECT_EQ(getResourceByType(EResourceType::Item, Sparkling), 51);
    EXPECT_EQ(getResourceByType(EResourceType::Item, Clear), 0);
}

TEST(Composing, SealsOpenBoxesAndFragmentsMakeAPiece) {
    constexpr int Seal = 3001002, BlueSword = 130001;
    ForgeGame game;
    auto pieces = g_GameData::EquipList->size();
    showFragComposeWnd({BlueSword, 15}, EEquipSlotType::Bag);
    game.run(0.6);
    // 15 fragments are enough for the sword, and the window closes by itself once it is made.
    game.press("compose");
    EXPECT_EQ(g_GameData::EquipList->size(), pieces + 1);
    EXPECT_FALSE(Windows::find("tzFragComposeWnd")->isShow());

    showFragComposeWnd({BlueSword, 10}, EEquipSlotType::Bag);
    // The warning has to be announced before the call that causes it.
    expectWarning("nothing is made of the fragments 7");
    showFragComposeWnd({7, 10}, EEquipSlotType::Bag);
    // The window was opened for the sword just before, so unknown fragments must also take it
    // away.
    EXPECT_FALSE(Windows::find("tzFragComposeWnd")->isShow());

    game.celebrate("tzMainWnd");
    game.hold(EResourceType::Box, Seal, 130);
    showComposeBoxWnd({Seal, 130});
    game.run(0.6);
    game.press("max");
    game.press("open");
    // Max takes 120 of the 130 seals, and the rest stays.
    EXPECT_EQ(getResourceByType(EResourceType::Box, Seal), 10);
}
