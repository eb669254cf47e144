// Levels, stars and holes, as players use them.
#include "game/common/foundation/self_role.h"
#include "game/common/tables/common_tables.h"
#include "tests/heroes/equipment_game.h"
#include "tests/sent.h"

// Plays the forge through its windows and checks that what a page promises is what happens to the
// piece, the gold and the gems. Tests set up a piece or a stock on the server, open the forge,
// press, and read the client's data again. Where chance decides, they repeat within a limit and
// count the requests sent. Two tests go without the server's answers: one makes an answer itself,
// and the last asks the handler about pieces that exist only in the test.
constexpr int GreenSword = 120001, RedSword = 160001, HelmetCrest = 31202;

static std::string firstAttr(ForgeGame& game, const char* id) {
    return Panel(*game.part("attrs").children()[0]).part<Label>(id).text();
}

TEST(Forge, ThePreviewedValuesComeTrue) {
    ForgeGame game;
    game.edit(game.worn(EEquipType::Helmet), [](EquipInfo& piece) { piece.Level = 20; });  // has stars and a link, too
    game.forge(EEquipType::Weapon, "level");
    // Switches from the weapon to the helmet inside the open window, so the page has to show the
    // new piece's values.
    game.press("slot2", "slot");
    EXPECT_EQ(game.text("levelNow"), "Lv.20");
    // Has to be read before the press, after which this label shows the level beyond.
    std::string promised = firstAttr(game, "next");
    game.press("upOne");
    EXPECT_EQ(firstAttr(game, "value"), promised);
    game.press("upTen");
    // 20, one level from upOne and ten from upTen.
    EXPECT_EQ(game.worn(EEquipType::Helmet).Level, 31);
    game.press("raiseAll");
    EXPECT_GT(game.worn(EEquipType::Helmet).Level, 50);
}

TEST(Forge, TheTenLevelButtonBuysWhatItShows) {
    ForgeGame game;
    // A level costs 10 here, so 35 pays for three: the button says 3, the sword goes from level 1
    // to 4, and 5 gold are left.
    game.hold(EResourceType::Money, EMoneyType::Gold, 35);
    showEquipDetailWnd(0, game.inBag(GreenSword));
    game.run(0.6);
    EXPECT_EQ(game.textIn("upTen", "title"), getStringTable(13099, 3));
    game.press("upTen");
    EXPECT_EQ(game.inBag(GreenSword).Level, 4);
    EXPECT_EQ(getResourceMoneyByType(EMoneyType::Gold), 5);

    game.edit(game.inBag(GreenSword), [](EquipInfo& piece) { piece.Level = 80; });
    game.press("upOne");
    EXPECT_TRUE(game.says(10745));
    // The piece vanishes while its window is open, which then has to close by itself.
    game.player().remove(EResourceType::Equip, game.inBag(GreenSword).EquipId);
    game.run(1.5);
    EXPECT_EQ(game.top(), "tzMainWnd");
}

TEST(Forge, TabsAreChosenRefusedAndLeftByThePiece) {
    ForgeGame game;
    showEquipDetailWnd(0, game.inBag(GreenSword));
    game.run(0.6);
    game.press("star");
    EXPECT_TRUE(game.says(11931));
    game.press("gems");
    EXPECT_TRUE(game.says(11932));
    showEquipDetailWnd(0, game.inBag(RedSword));
    game.run(0.6);
    game.press("star");
    EXPECT_EQ(game.notice(), getStringTable(11913, 70));
    // A refused tab leaves the page as it was. Stars wait for level 70 and are grey, while the
    // gems of the same sword can be used.
    EXPECT_TRUE(game.shown("level_page") && game.part("star").grey && !game.part("gems").grey);

    game.hold(EResourceType::Money, EMoneyType::Gold, 0);  // so that a star is the next thing to do
    showEquipDetailWnd(game.Wearer, game.worn(EEquipType::Armor));
    game.run(0.6);
    EXPECT_TRUE(game.shown("star_page"));
    game.press("slot1", "slot");  // a golden weapon has no stars
    EXPECT_TRUE(game.shown("level_page"));

    // A tab the role's own level doesn't allow is hidden, not grey: at 50 the stars are gone, at
    // 20 the levels and gems as well.
    game.player().role().Level = 50;
    game.run(1.2);
    game.press("slot3", "slot");
    EXPECT_TRUE(!game.shown("star") && game.shown("gems"));
    game.player().role().Level = 20;
    game.run(1.2);
    game.press("slot1", "slot");
    EXPECT_FALSE(game.shown("level") || game.shown("gems"));
}

TEST(Forge, AFailedTryBringsTheStarNearer) {
    ForgeGame game;
    game.forge(EEquipType::Helmet, "star");
    game.shot("forge_star");
    std::string promised = firstAttr(game, "next");
    // Each failure lowers the number shown by one, and with one try left the rate is 100%. The
    // star may come earlier by luck; the check on tries keeps the loop from running on if it never
    // comes.
    for (int tries = 10; game.worn(EEquipType::Helmet).Star == 11; --tries) {
        ASSERT_GT(tries, 0);
        ASSERT_EQ(game.text("tries"), std::to_string(tries));
        EXPECT_EQ(game.text("rate").ends_with("100%"), tries == 1);
        game.press("starUp");
    }
    game.celebrate("tzEquipDetailWnd");
    EXPECT_EQ(firstAttr(game, "value"), promised);
}

TEST(Forge, TriesRepeatUntilAStarComesOrAMaterialRunsOut) {
    ForgeGame game;
    // Counts the requests from here on, so it has to exist before the first try.
    Sent<GS_Equip_StarUpgrade_Req> tries;
    game.forge(EEquipType::Helmet, "star");
    game.press("autoStar");
    game.press("starUp");
    ASSERT_TRUE(game.until([&] { return game.worn(EEquipType::Helmet).Star == 12; }));
    // Kept before the celebration, during whose seconds a repetition that didn't stop would send
    // more.
    std::size_t needed = tries.size();
    game.celebrate("tzEquipDetailWnd");
    EXPECT_EQ(tries.size(), needed);

    // Two crests don't pay for a single try, so the repetition ends with a notice before anything
    // is sent.
    game.hold(EResourceType::Item, HelmetCrest, 2);
    showEquipAutoStarWnd(game.Wearer, game.worn(EEquipType::Helmet).EquipId);
    EXPECT_TRUE(game.says(10485));
    game.run(2);
    EXPECT_EQ(tries.size(), needed);
}

TEST(Forge, AClosedHoleWaitsForTheLevelAndThenLeadsToWhereItIsOpened) {
    ForgeGame game;
    // The armour has three holes, so the fourth is next. At level 50 the fifth still waits for 55
    // and its press leads nowhere, while the fourth leads to the window that opens holes.
    game.edit(game.worn(EEquipType::Armor), [](EquipInfo& piece) { piece.Level = 50; });
    game.forge(EEquipType::Armor, "gems");
    EXPECT_EQ(game.textIn("hole5", "opensAt"), getStringTable(11913, 55));
    game.press("hole5", "closed");
    EXPECT_EQ(game.top(), "tzEquipDetailWnd");
    game.press("hole4", "closed");
    EXPECT_EQ(game.top(), "tzHeroGemWnd");
}

TEST(Forge, AGemIsSetAndChangedAndTheHolesAreReshaped) {
    ForgeGame game;
    auto firstGem = [&] { return game.worn(EEquipType::Armor).GemList[0].GemTid; };
    game.forge(EEquipType::Armor, "gems");
    game.press("hole1", "hole");
    game.pressCell("gems", 0, "gem");
    int first = firstGem();
    // One of nine gems has gone into the hole; it comes back to the stock when another takes its
    // place below.
    EXPECT_EQ(game.gems(first), 8);
    game.shot("forge_gems");
    game.press("hole1", "change");
    game.pressCell("gems", 1, "gem");
    EXPECT_NE(firstGem(), first);
    EXPECT_EQ(game.gems(first), 9);

    Sent<GS_Equip_HoleRefresh_Req> tries;
    game.press("reshape");
    game.press("goal5");
    game.press("start");  // three holes can't give five links
    // Leaves time for a request that must not come.
    game.run(2);
    EXPECT_TRUE(tries.empty());
    game.press("reshape");
    game.press("goal2");
    game.press("start");
    // Two links in three holes need all three of one shape. How many tries that takes is chance,
    // hence the long limit.
    ASSERT_TRUE(game.until([&] { return game.top() == "tzEquipDetailWnd"; }, 120));
    EXPECT_TRUE(game.says(11513));
    EXPECT_EQ(game.text("addition"), "+4%");
    // Each request costs 10, so the money spent has to match the number sent.
    EXPECT_EQ(getResourceMoneyByType(EMoneyType::EquipHole), 1'000'000 - 10 * std::ssize(tries));
}

TEST(Forge, FiveHolesOfOneShapeAreCelebrated) {
    ForgeGame game;
    // Makes the server's answer itself and passes it through JSON to the usual handler, so the
    // shapes aren't left to chance. The helmet is used because it has all five holes, each of
    // which gets a shape.
    auto reshaped = [&](std::vector<int> shapes) {
        EquipInfo piece = game.worn(EEquipType::Helmet);
        for (int i = 0; i < MaxHoles; ++i) piece.GemList[i].Shape = shapes[i];
        GS_Equip_HoleRefresh_Ack ack;
        ack.Equip = makeRef(piece);
        handleAnswer(msgId<GS_Equip_HoleRefresh_Ack>(), fromJson<Json>(toJson(ack)));
        game.run(0.6);
        return game.top();
    };
    // Four equal shapes open nothing. This comes first, as the window of the next case stays on
    // top.
    EXPECT_EQ(reshaped({2, 2, 2, 2, 3}), "tzMainWnd");
    EXPECT_EQ(reshaped({2, 2, 2, 2, 2}), "tzChatHole5InfoWnd");
}

TEST(Forge, HolesOpenInOrderAndByLevel) {
    ForgeGame game;
    game.forge(EEquipType::Armor, "allGems");
    game.shot("hero_gems");
    // Looks below piece3 first, so that it is the armour's hole that is pressed and not one of
    // another piece.
    auto touch = [&](int index) { game.press(*game.part("piece3").find(format("hole%d", index))->find("hole")); };
    // The fourth hole is still closed, so the order is what refuses the fifth. Once the fourth is
    // open, level 54 refuses it with another notice, being one short of 55.
    touch(5);
    EXPECT_TRUE(game.says(10744));
    touch(4);
    game.press("confirm");
    EXPECT_EQ(game.worn(EEquipType::Armor).GemList.size(), 4u);
    EXPECT_EQ(getResourceMoneyByType(EMoneyType::EquipHole), 1'000'000 - getHoleRow(4).cost);
    game.edit(game.worn(EEquipType::Armor), [](EquipInfo& piece) { piece.Level = 54; });
    touch(5);
    EXPECT_TRUE(game.says(10743));
}

TEST(Forge, TheBagListsWhatIsWornFirst) {
    ForgeGame game;
    auto worn = [](auto& entry) { return entry.equip && g_Self::kEquipHandler->isEquipOnHero(*entry.equip); };
    auto weapons = g_Self::kEquipHandler->getBagEquipList(EEquipTab::Weapons);
    // The first check is needed as well, since a list without any worn weapon would count as
    // partitioned.
    EXPECT_TRUE(worn(weapons.front()) && std::ranges::is_partitioned(weapons, worn));
    // No piece may be missing from both tabs or listed in both, or the sizes would not add up.
    EXPECT_EQ(weapons.size() + g_Self::kEquipHandler->getBagEquipList(EEquipTab::Armour).size(),
              g_Self::kEquipHandler->getBagEquipList(EEquipTab::All).size());
    EXPECT_EQ(g_Self::kEquipHandler->getBagEquipList(EEquipTab::Fragments).size(), g_GameData::EquipFragList->size());
}

TEST(Forge, EachRedPointKeepsItsGates) {
    constexpr int Emerald1 = 150000, Emerald2 = 250000, Emerald = 5;  // the last is their shape
    ForgeGame game;
    // Replaces the client's whole stock of gems, since the points below depend on these exact
    // counts.
    g_GameData::GemList.edit() = {{Emerald2, 3}, {Emerald1, 5}};
    EquipInfo ready = game.worn(EEquipType::Armor);
    ready.GemList = {{.Index = 1, .Shape = Emerald, .GemTid = Emerald1}};
    int worthFrom = gameCommonTable->equip.levelLimit;
    struct Case {
        const char* what;
        std::function<void(EquipInfo&)> change;
        std::string points;  // Level, Star, a better Gem, Compose
    };
    // Each case changes one thing in a piece that has all four points, so a missing letter shows
    // which gate closed.
    const Case cases[] = {
        {"as it is", [](auto&) {}, "LSGC"},
        {"at the role's level", [](auto& piece) { piece.Level = g_Self::getLevel(); }, "SGC"},
        {"too low for the next star", [](auto& piece) { piece.Star = 10; }, "LGC"},
        {"with all stars", [](auto& piece) { piece.Star = MaxEquipStar; }, "LGC"},
        {"purple", [](auto& piece) { piece.Quality = EQuality::Purple; }, "LGC"},
        {"blue", [](auto& piece) { piece.Quality = EQuality::Blue; }, "L"},
        {"not worth it yet", [=](auto& piece) { piece.Level = worthFrom - 1; }, "L"},
        {"an empty hole", [](auto& piece) { piece.GemList[0].GemTid = 0; }, "LSG"},
        {"a hole that no owned gem fits", [](auto& piece) { piece.GemList = {{.Index = 1, .Shape = 1}}; }, "LS"},
        {"five lower gems are the fourth", [=](auto& piece) { piece.GemList[0].GemTid = Emerald2; }, "LSC"},
        {"unknown", [](auto& piece) { piece.TemplateId = 7; }, ""},
    };
    auto& equips = g_Self::kEquipHandler;
    for (auto& is : cases) {
        // A fresh copy for each case, so that changes don't add up.
        EquipInfo piece = ready;
        is.change(piece);
        // Letters are added in the order used in the table, as the strings are compared whole.
        std::string points;
        if (equips->getEquipCanUpgrade(piece)) points += 'L';
        if (equips->getEquipCanStarUp(piece)) points += 'S';
        if (equips->getEquipCanEnchant(piece)) points += 'G';
        if (equips->getGemCanUp(piece)) points += 'C';
        EXPECT_EQ(points, is.points) << is.what;
    }

    // With four Emerald1 no further Emerald2 can be made: the set one and three in stock are only
    // four of the five needed.
    g_GameData::GemList.edit() = {{Emerald2, 3}, {Emerald1, 4}};
    ready.GemList[0].GemTid = Emerald2;
    EXPECT_FALSE(equips->getGemCanUp(ready));
}
