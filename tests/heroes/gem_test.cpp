// Composing, recasting and breaking down gems.
#include "game/heroes/equipment/gem_actions.h"
#include "game/heroes/equipment/gem_handler.h"
#include "tests/heroes/equipment_game.h"

// These tests compose, recast and break down gems, opening the windows by function calls instead
// of walking there from the main screen. The player's stock is set or known beforehand, the
// window's buttons are pressed, and the numbers of gems and of GemDust are compared afterwards.
// Recasting has two steps, the paid recast and the decision to keep or give up its result, and one
// test ends the game between them.
constexpr int Emerald1 = 150000, Emerald2 = 250000, Emerald3 = 350000, Emerald4 = 450000, TopEmerald = 652005;
constexpr int GemDust = 4220401;

// Needs an open compose window, since it looks for the widgets material1 to material4 there; a
// visible gem inside means that the slot is filled.
static bool isFilled(ForgeGame& game, int slot) { return game.part(format("material%d", slot)).find("gem")->visible; }

TEST(Gems, AMissingMaterialIsMadeFromLowerGems) {
    ForgeGame game;
    game.hold(EResourceType::Gem, Emerald3, 4);
    game.hold(EResourceType::Gem, Emerald2, 4);
    showGemComposeWnd(Emerald3);
    game.run(0.6);
    game.press("material4");
    game.pressCell("gems", 0, "gem");
    game.press("autoIn");  // takes the three free ones, none of them twice
    EXPECT_TRUE(isFilled(game, 3) && !isFilled(game, 4));
    game.shot("gem_compose");
    // With the fourth slot empty this press must change nothing, so all four Emerald3 are still
    // there.
    game.press("compose");
    EXPECT_EQ(game.gems(Emerald3), 4);

    game.press("material4");
    ASSERT_EQ(game.top(), "tzGemPreviewWnd");
    // Four Emerald2 don't suffice for the missing Emerald3, so Emerald1 are used up as well to
    // make the rest.
    game.press("confirm");
    EXPECT_EQ(game.gems(Emerald2), 0);
    EXPECT_EQ(game.gems(Emerald1), 4);
    // Making a material must not look like the main result: fused stays hidden, and afterwards the
    // slots are filled, the fourth included.
    EXPECT_FALSE(game.shown("tzGemComposeWnd.fused"));
    game.celebrate("tzGemComposeWnd");
    EXPECT_TRUE(isFilled(game, 1) && isFilled(game, 4));

    game.press("compose");
    // The four held and the one just made are five, and composing uses up all of them for one
    // Emerald4.
    EXPECT_EQ(game.gems(Emerald3), 0);
    EXPECT_EQ(game.gems(Emerald4), 10);
    game.celebrate("tzGemComposeWnd");
    EXPECT_EQ(game.text("gemName"), qnGemTable[Emerald4].name());
    EXPECT_FALSE(isFilled(game, 1));
}

TEST(Gems, ASetGemRisesInItsHole) {
    ForgeGame game;
    game.edit(game.worn(EEquipType::Helmet), [](EquipInfo& piece) { piece.GemList[0].GemTid = 550000; });
    // Names no gem but a piece and its hole 1, which is GemList[0]; the result then goes into that
    // hole and not into the bag.
    showGemComposeWnd(0, game.worn(EEquipType::Helmet).EquipId, 1);
    game.run(0.6);
    game.press("autoIn");
    game.press("compose");
    EXPECT_EQ(qnGemTable[game.worn(EEquipType::Helmet).GemList[0].GemTid].type, EGemType::MaxNum);
    EXPECT_EQ(game.gems(550000), 5);
    game.celebrate("tzGemComposeWnd");
    // The gem is now of the highest type, so another attempt only brings a message.
    game.press("compose");
    EXPECT_TRUE(game.says(10298));
}

TEST(Gems, ARecastIsKeptOrGivenUp) {
    ForgeGame game;
    // An empty GemCastInfo means a gem from the bag; otherwise it names a slot of a hero's
    // equipment and a hole counted from 1.
    auto recast = [&](const GemCastInfo& where, const char* decision) {
        recastGem(TopEmerald, where);
        game.run(0.5);
        game.press("confirm");
        game.run(0.5);
        game.press(decision);
        game.celebrate("tzMainWnd");
    };
    recast({}, "giveUp");
    // Giving up leaves all 9, while keeping the new gem costs the old one and leaves 8.
    EXPECT_EQ(game.gems(TopEmerald), 9);
    recast({}, "keep");
    EXPECT_EQ(game.gems(TopEmerald), 8);
    EquipInfo helmet = game.worn(EEquipType::Helmet);
    game.edit(helmet, [](EquipInfo& piece) { piece.GemList[0].GemTid = TopEmerald; });
    recast({true, slotOf(game.Wearer, helmet.EquipId), 1}, "keep");
    EXPECT_NE(game.worn(EEquipType::Helmet).GemList[0].GemTid, TopEmerald);
    EXPECT_EQ(getResourceByType(EResourceType::Item, GemDust), 47);

    decomposeGem(TopEmerald);
    game.run(0.5);
    game.press("confirm");
    EXPECT_EQ(game.gems(TopEmerald), 7);
    // Breaking one gem down gives one GemDust, from 47 to 48.
    EXPECT_EQ(getResourceByType(EResourceType::Item, GemDust), 48);
    toggleGemCollect(TopEmerald);
    game.run(0.5);
    recastGem(TopEmerald);
    // A gem marked by toggleGemCollect can't be recast; the message comes at once, without a
    // question to confirm.
    EXPECT_TRUE(game.says(11447));
}

TEST(Gems, ARecastThatWasPaidForIsOfferedAgainAfterTheGameWasKilled) {
    {
        // The end of this scope closes the game while the offer is still unanswered.
        ForgeGame game;
        recastGem(TopEmerald);
        game.run(0.5);
        game.press("confirm");
        ASSERT_TRUE(game.reaches("tzGemCastAckWnd"));
    }
    {
        // Starts again on the same device, where the offer must come up without a new recast.
        // Keeping it leaves 8, just as an answer without the break would.
        PatientGame game({.start = Start::InGame, .sameDevice = true});
        game.run(1);
        game.backTo("tzGemCastAckWnd");
        game.press("keep");
        game.run(1);
        EXPECT_EQ(getResourceByType(EResourceType::Gem, TopEmerald), 8);
    }
    PatientGame game({.start = Start::InGame, .sameDevice = true});
    game.run(1);
    game.backTo("tzMainWnd");
    EXPECT_FALSE(Windows::find("tzGemCastAckWnd")) << "the player has answered";
}

TEST(Gems, AShareIsShownInItsShortestForm) {
    GemRow gem;
    // In double arithmetic 0.07 * 100 gives 7.000000000000001, yet the text must read 7.
    gem.attr = {{EAttrType::HP, EAttrAdditionType::Percent, 0.07}};
    EXPECT_EQ(getGemValueStr(gem), "+7%");
}
