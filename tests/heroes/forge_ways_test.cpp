// From the main screen to the forge, the gems and the furnaces, by taps alone.
#include "engine/scene/stage.h"
#include "game/city/map/city_map.h"
#include "game/heroes/collection/hero_card.h"
#include "tests/heroes/bag_game.h"
#include "tests/heroes/equipment_game.h"

using Type = EResourceType;
// Template ids of gems. Composing Emerald3 gives Emerald4, and composing Emerald5 gives a gem of
// type MaxNum, the highest.
constexpr int Emerald3 = 350000, Emerald4 = 450000, Emerald5 = 550000, TopEmerald = 652005;

// Has to start on the main screen, as the first tap is on its hero button. It ends in
// tzEquipDetailWnd, with the helmet of the game's Wearer open.
static void openHelmetsForge(ForgeGame& game) {
    game.press("hero");
    game.press(heroCardId(game.Wearer));
    game.press("equipTab");
    game.press("equip2");
    game.press("upgrade");
}

TEST(ForgeWays, AWornGemIsSetComposedRecastAndTakenOut) {
    ForgeGame game;
    // Reads the worn helmet afresh at each call, since each step below replaces the gem.
    // GemList[0] is the hole that the window calls hole1.
    auto firstGem = [&] { return game.worn(EEquipType::Helmet).GemList[0].GemTid; };
    game.edit(game.worn(EEquipType::Helmet), [](EquipInfo& piece) { piece.GemList[0].GemTid = Emerald5; });
    openHelmetsForge(game);
    ASSERT_EQ(game.top(), "tzEquipDetailWnd");
    game.press("gems");
    game.shot("ways_gem_page");
    game.press("hole1", "hole");
    game.press("compose");
    ASSERT_EQ(game.top(), "tzGemComposeWnd");
    game.press("autoIn");
    game.press("compose");
    // Kept for the recast below, which has to leave a different gem in the hole.
    int composed = firstGem();
    EXPECT_EQ(qnGemTable[composed].type, EGemType::MaxNum);
    game.celebrate("tzGemComposeWnd");
    game.press("close");

    game.press("hole1", "hole");
    game.press("cast");
    game.press("rule");
    EXPECT_THAT(game.text("text"), testing::HasSubstr("equally likely"));
    // Closes the rule, so that confirm answers the question about recasting beneath it.
    game.back();
    game.press("confirm");
    ASSERT_EQ(game.top(), "tzGemCastAckWnd");
    game.press("keep");
    EXPECT_NE(firstGem(), composed);
    ASSERT_EQ(game.top(), "tzEquipDetailWnd");
    // Compares the label with the gem now in the hole, so the forge must have redrawn itself after
    // the answer.
    EXPECT_EQ(game.textIn("hole1", "gemName"), qnGemTable[firstGem()].name());

    game.press("hole1", "hole");
    game.press("remove");
    // A GemTid of 0 stands for an empty hole.
    EXPECT_EQ(firstGem(), 0);
}

TEST(ForgeWays, ANewStarIsCelebratedAndLeadsBackToTheForge) {
    ForgeGame game;
    // Exactly one star more is expected, so the raise must not hang on chance; stored luck can
    // lift the chance to 100%, as the growth tests show for a red weapon.
    game.edit(game.worn(EEquipType::Helmet), [](EquipInfo& piece) { piece.SLucky = 1000; });
    openHelmetsForge(game);
    game.press("star");
    game.shot("ways_star_page");
    game.press("autoStar");
    game.press("starUp");
    game.run(4);
    game.shot("ways_new_star");
    EXPECT_EQ(game.worn(EEquipType::Helmet).Star, 12);
    // The celebration still covers the forge here; going back closes it and uncovers the same
    // window.
    EXPECT_NE(game.top(), "tzEquipDetailWnd");
    game.back();
    game.run(1);
    EXPECT_EQ(game.top(), "tzEquipDetailWnd");
}

TEST(ForgeWays, TheCitysSmelteryOpensTheFurnaces) {
    constexpr int Smeltery = 1;
    ForgeGame game;
    // The casts to a reference throw if the part is no CityMap, so a changed main screen fails
    // here instead of pressing the wrong thing.
    Node& building = *dynamic_cast<CityMap&>(game.part("city")).mapNodeMgr.nodelist.at(Smeltery)->spriteBg;
    Point middle = Windows::layer()->screenRect().center();
    stage().touchDown(0, middle);
    // Drags the map by the distance from the building to the middle of the screen. With the middle
    // at (400, 300) and the building at (700, 350) the finger goes to (100, 250), which moves the
    // map by (-300, -50) and brings the building to the middle.
    stage().touchMove(0, middle + middle - building.screenRect().center());
    game.run(0.5);
    stage().touchUp(0, middle + middle - building.screenRect().center());
    game.run(1);
    game.press(building);
    game.run(1);
    EXPECT_EQ(game.top(), "tzDecomposeListWnd");
}

TEST(ForgeWays, TheBagsGemsAreComposedRecastAndBrokenDown) {
    Bag game;
    // Picks one gem in the bag, presses the buttons in turn and returns by how much the number of
    // gems with the id in the parameter "of" has changed. That may be another gem than the one
    // picked, as with Emerald3, which is used up to make one Emerald4.
    auto change = [&](int gem, std::initializer_list<const char*> buttons, int of) {
        auto before = getResourceByType(Type::Gem, of);
        game.browse("gems");
        game.pick(Type::Gem, gem);
        for (auto button : buttons) game.press(button);
        game.run(2);
        return getResourceByType(Type::Gem, of) - before;
    };
    EXPECT_EQ(change(Emerald3, {"btnOpen", "autoIn", "compose"}, Emerald4), 1);
    // Giving up the recast gem leaves the old one, so the number stays the same; keeping it trades
    // the old one away, which makes it one fewer.
    EXPECT_EQ(change(TopEmerald, {"btnCast", "confirm", "giveUp"}, TopEmerald), 0);
    EXPECT_EQ(change(TopEmerald, {"btnCast", "confirm", "keep"}, TopEmerald), -1);
    EXPECT_EQ(change(TopEmerald, {"btnSmelt", "confirm"}, TopEmerald), -1);
}

TEST(ForgeWays, TheBagsFragmentsMakeAPieceAndItGoesToTheForge) {
    constexpr int BlueSword = 130001;
    Bag game;
    auto pieces = g_GameData::EquipList->size();
    game.browse("equip");
    game.press("fragments");
    // Fragments and the finished sword share the id 130001; only the resource type tells them
    // apart.
    game.pick(Type::EquipFrag, BlueSword);
    game.press("btnOpen");
    game.press("compose");
    EXPECT_EQ(g_GameData::EquipList->size(), pieces + 1);

    game.browse("weapons");
    game.pick(Type::Equip, BlueSword);
    game.press("btnOpen");
    game.press("upTen");
    // Ten levels lead to 11, so the new piece began at level 1.
    EXPECT_EQ(game.text("levelNow"), "Lv.11");
}

TEST(ForgeWays, AMissingIngredientIsComposedOnTheWay) {
    constexpr int Sparkling = 30451, Strong = 30441;
    Bag game;
    // Without any Strong the recipe for Sparkling lacks an ingredient, which is what makes the
    // detour necessary.
    game.own(Type::Item, Strong, 0);
    auto before = getResourceByType(Type::Item, Sparkling);
    game.browse("materials");
    game.pick(Type::Item, Sparkling);
    game.press("btnGetWay");
    game.press("compose");
    ASSERT_EQ(game.top(), "tzComposeWnd");
    // Tapping the ingredient opens its own recipe in a window of the same name, so the check of
    // the top window can't tell the two apart; the text "2/2" does.
    game.press("ingredients", "thing");
    game.press("compose");
    ASSERT_EQ(game.top(), "tzComposeWnd");
    EXPECT_EQ(game.text("made"), "2/2");
    game.press("compose");
    game.run(2);
    game.shot("ways_ingredient_made");
    EXPECT_EQ(getResourceByType(Type::Item, Strong), 2);
    // Leads back from the ingredient to the recipe visited before, which can now be composed with
    // the two Strong just made.
    game.press("visited");
    game.press("compose");
    EXPECT_EQ(getResourceByType(Type::Item, Sparkling), before + 1);
}
