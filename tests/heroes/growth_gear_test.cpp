// A player dresses a hero: equipment with its stars and gems, and runes.
#include "game/common/tables/equip_rules.h"
#include "game/heroes/growth/openers.h"
#include "tests/heroes/growth_game.h"

// These tests dress a hero through the windows for equipment, stars, gems and runes. They prepare
// the player with own and edit from the fixture, open a tab, press its buttons and then check the
// hero's data together with the marks and texts on the widgets. Caesar and Crixus come dressed,
// while Leonidas starts without equipment and stands for the empty case.
TEST_F(Growth, ASetIsWornRaisedAndTakenOff) {
    open(Leonidas, EHeroDetailTab::Equip);
    EXPECT_TRUE(shown("equip1", "plus"));
    EXPECT_FALSE(shown("equip1", "dot"));  // not for a hero outside the line-up
    EXPECT_FALSE(game.shown("suit"));
    for (auto button : {"takeOff", "upgradeAll"}) {
        // A grey button still takes the press and answers with the reason.
        EXPECT_TRUE(game.part(button).grey);
        game.press(button);
        EXPECT_EQ(game.notice(), "This hero isn't wearing any equipment yet.");
    }

    std::int64_t worth = base(Leonidas).FV;
    game.tap("takeOn");
    // Waits only until the suit appears, so that the short-lived takenOn mark can still be seen on
    // the sixth slot.
    ASSERT_TRUE(game.until([&] { return game.shown("suit"); }));
    EXPECT_TRUE(game.shown("suitEffect"));
    EXPECT_TRUE(shown("equip6", "takenOn"));
    EXPECT_GT(base(Leonidas).FV, worth);
    game.run(2);
    game.tap("upgradeAll");
    ASSERT_TRUE(game.until([&] { return shown("equip1", "raised"); }));
    EXPECT_NE(game.textIn("equip1", "level"), "1");
    game.run(0.5);
    game.shot("growth_equipment");
    game.press("takeOff");
    EXPECT_TRUE(hero(Leonidas).EquipList.empty());
}

TEST_F(Growth, EachWindowOfAHeroOffersTheOthersAtItsFoot) {
    // All three openers take just a hero's id, so one loop can check that each window lists more
    // than one entry in its strip.
    for (auto& open : {showHeroDetailWnd, showHeroGemWnd, showHeroEquipStarWnd}) {
        open(Caesar);
        game.run(0.5);
        EXPECT_GT(Panel(Windows::top()->root()).list("strip").view.count(), 1) << game.top();
    }
}

TEST_F(Growth, APieceIsTakenFromAnotherHeroAfterAQuestion) {
    // The highest quality puts these boots first in the list of Leonidas, where they are piece1.
    edit(Crixus, [](HeroInfo& hero) { getWornEquip(hero, EEquipType::Boots)->Quality = EQuality::Max; });
    // The id is copied because the piece changes its owner; at the end it is used to find the hero
    // who now wears it.
    std::string boots = getWornEquip(hero(Crixus), EEquipType::Boots)->EquipId;
    open(Leonidas, EHeroDetailTab::Equip);
    game.press("equip6");
    EXPECT_TRUE(shown("piece1", "wearer"));
    game.press("piece1", "thing");
    // Closing the question takes nothing and leaves the list open for a second try.
    game.press("close");
    EXPECT_EQ(game.top(), "tzHeroEquipSelectWnd");
    game.press("piece1", "thing");
    EXPECT_EQ(game.text("text"), getStringTable(11258, "Crixus"));
    game.press("confirm");
    EXPECT_EQ(game.top(), "tzHeroDetailWnd");
    EXPECT_EQ(g_Self::kHeroHandler->getHeroBaseByEquipId(boots)->TemplateId, Leonidas);
}

TEST_F(Growth, ASlotShowsItsMostUrgentMark) {
    open(Caesar, EHeroDetailTab::Equip);
    // Redraws the slot and joins the names of its visible marks. Comparing the whole string also
    // proves that no second mark is shown: "dot" would fail as "dotcompose".
    auto marks = [&] {
        wnd().refreshDetail(Caesar);
        std::string names;
        for (auto mark : {"dot", "compose", "levelUp"})
            if (shown("equip6", mark)) names += mark;
        return names;
    };
    // With 1000 of each fragment composing is possible from the start, yet the better piece in the
    // bag goes first. Each step below takes away the reason for the current mark, so the next one
    // in rank appears; the order of the steps is the order of urgency.
    for (auto& fragments : g_GameData::EquipFragList.edit()) fragments.Count = 1000;
    EXPECT_EQ(marks(), "dot");  // there is a better piece in the bag
    g_GameData::EquipList.edit().clear();
    EXPECT_EQ(marks(), "compose");
    g_GameData::EquipFragList.edit().clear();
    g_GameData::GemList.edit().clear();
    EXPECT_EQ(marks(), "levelUp");
    g_GameData::MoneyList.edit().clear();
    EXPECT_EQ(marks(), "");
}

TEST_F(Growth, RunesMakeSuitsAndTheSuitFilterDoesNotLast) {
    open(Caesar, EHeroDetailTab::Mowen);
    game.shot("growth_runes");
    auto listed = [&] { return wnd().list("runeList").view.count(); };
    // Joins the piece counts of the visible suit badges, so "x2x4" means one badge for two pieces
    // and one for four.
    auto badges = [&] {
        std::string counts;
        for (Node* badge : game.part("suitBadges").children())
            if (badge->visible) counts += Panel(*badge).part<Label>("pieces").text();
        return counts;
    };
    EXPECT_FALSE(game.shown("portrait"));
    EXPECT_EQ(badges(), "x2x4");

    game.press("kind4");
    // Scrolls to the end until the first cell is gone; otherwise its return after changing the
    // slot would prove nothing.
    wnd().list("runeList").scrollTo(listed() - 1);
    game.run(0.5);
    EXPECT_FALSE(wnd().list("runeList").view.cell(0));
    game.press("kind3");
    EXPECT_TRUE(wnd().list("runeList").view.cell(0)) << "another slot begins with its best";
    int all = listed();
    game.press("runeFilter");
    game.press("qualities2");
    game.press("confirm");
    int golden = listed();
    game.press("runeFilter");
    game.press("suits1");
    game.press("confirm");
    // Each filter must narrow the list but leave something in it, or the comparisons after
    // runesOff would say nothing.
    EXPECT_TRUE(0 < listed() && listed() < golden && golden < all);

    game.press("runesOff");
    EXPECT_EQ(badges(), "");
    EXPECT_FALSE(game.shown("sums"));
    EXPECT_TRUE(shown("rune1", "add"));
    // The suit filter is gone but the quality filter still holds. With 30 runes, 12 of them golden
    // and 5 of one suit, the list must show at least 12 and fewer than 30. It may be more than 12,
    // because the runes taken off return to the list.
    EXPECT_GE(listed(), golden);
    EXPECT_LT(listed(), all);
}

TEST_F(Growth, ARedPieceGainsStarsByChanceOrByLuck) {
    // The first row whose success is not certain. Its lvl is the star to be reached, so a piece
    // must stand at lvl - 1 to try it.
    auto& risky = *std::ranges::find_if(qnEquipStarUpgradeTable, [](auto& row) { return row.rate < 100; });
    edit(Caesar, [&](HeroInfo& hero) {
        for (int slot : {EEquipType::Weapon, EEquipType::Helmet, EEquipType::Armor, EEquipType::Gloves}) {
            EquipInfo& piece = *getWornEquip(hero, slot);
            piece.Quality = EQuality::Red;
            // Four red pieces make four cases: the weapon has full luck, the helmet depends on
            // chance, the armor has all its stars and the gloves are too low in level.
            piece.Star = slot == EEquipType::Armor ? MaxEquipStar : risky.lvl - 1;
            piece.Level = slot == EEquipType::Gloves ? 1 : MAX_ROLE_LEVEL;
        }
        getWornEquip(hero, EEquipType::Weapon)->SLucky = risky.luckyValue;
    });
    // Covers the cost of a single raise of the weapon.
    for (auto& cost : risky.costList(EEquipType::Weapon)) own(cost.Type, cost.Id, cost.Count);
    open(Caesar, EHeroDetailTab::Equip);
    game.press("equipStars");
    game.shot("growth_equip_stars");
    EXPECT_EQ(game.textIn("piece1", "rate"), "Chance of success: 100%");
    EXPECT_EQ(game.textIn("piece2", "rate"), format("Chance of success: %d%%", risky.rate));
    // The armor alone is on the shelf of finished pieces; the two pieces that weren't made red are
    // on the other one.
    for (auto [shelf, reason, pieces] : {std::tuple("complete", 11709, 1), std::tuple("plain", 11931, 2)}) {
        EXPECT_EQ(game.textIn(shelf, "limit"), getStringTable(reason));
        EXPECT_EQ(std::ranges::count_if(game.in(shelf).part("shelved").children(), &Node::visible), pieces);
    }
    game.press("piece4", "starUp");
    EXPECT_EQ(game.notice(), getStringTable(11913, risky.equipLvl));
    game.press("piece2", "luck");
    // The notice tells how many tries fill the luck: a luckyValue of 100 gives 100 / 10 + 1 = 11,
    // with the division rounded down.
    EXPECT_EQ(game.notice(), getStringTable(13130, risky.luckyValue / 10 + 1));

    game.press("piece1", "starUp");
    // Full luck makes this certain, so the test can expect the star without repeating the press.
    EXPECT_EQ(getWornEquip(hero(Caesar), EEquipType::Weapon)->Star, risky.lvl);
    EXPECT_TRUE(celebrated(game, "tzShowEquipStarWnd"));
}

TEST_F(Growth, AllGemsAreTakenOffAndSetAgain) {
    auto gems = [] {
        // Counts the holes whose GemTid is not 0, that is, the filled ones.
        return std::ranges::count_if(getWornEquip(hero(Caesar), EEquipType::Weapon)->GemList, &GemHole::GemTid);
    };
    open(Caesar, EHeroDetailTab::Equip);
    game.press("gems");
    game.press("removeAll");
    EXPECT_EQ(gems(), 0);
    std::int64_t bare = base(Caesar).FV;
    game.press("fill");
    game.shot("growth_gems");
    EXPECT_EQ(gems(), 2);
    EXPECT_GT(base(Caesar).FV, bare);
    showHeroGemWnd(Leonidas);
    game.run(0.5);
    // Leonidas wears nothing yet, so there is no piece to show and the button can only explain
    // itself.
    EXPECT_FALSE(game.shown("piece1"));
    EXPECT_TRUE(game.shown("closed"));
    game.press("fill");
    EXPECT_EQ(game.notice(), getStringTable(11932));  // "Only purple or better equipment has sockets."

    // Dresses him by a request, without leaving the gem window. The same button then gives another
    // reason, because there are pieces now but no open socket.
    send(GS_Hero_EquipTakeon_Req{Leonidas});
    game.run(0.5);
    game.press("fill");
    EXPECT_EQ(game.notice(), "Open a socket first.");
    // The first socket can be opened at this level; once it is open, filling is possible and the
    // button is no longer grey.
    edit(Leonidas, [](HeroInfo& hero) { hero.EquipList.front().Equip->Level = 35; });
    game.press("firstHole", "hole");
    game.press("confirm");
    EXPECT_FALSE(game.part("fill").grey);
}
