// Tapping an icon explains it, and one tooltip opens the next.
#include "game/heroes/tips/tips.h"
#include "game/common/foundation/holdings.h"
#include "game/common/tables/common_tables.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/window/item.h"
#include "game/heroes/growth/detail_wnd.h"
#include "server/common/player.h"
#include "tests/patient_game.h"

using R = EResourceType;
constexpr int Caesar = 1001, Pearl = 30101;

// The row must already hold more than `index` children, counted from 0, so this is called only
// once the window has been filled.
static Node& place(Game& game, std::string_view row, int index) { return *game.part(row).children()[index]; }

TEST(Tips, EachKindOfThingShowsItsOwnParts) {
    MainScreenGame game;
    // Takes the gem with the highest buffId, because the gem case below expects the "buff" part to
    // be shown and not every row need have one.
    int gem = std::ranges::max_element(qnGemTable, {}, &GemRow::buffId)->id;
    struct Case {
        int type, id;
        std::set<std::string> parts;
    };
    // Each set is exact: what it names must be shown, and every other part in the list below must
    // be hidden. All cases run in one game, so their order matters, since a part that one case
    // leaves behind fails the next.
    for (auto& [type, id, parts] : {Case{R::Money, EMoneyType::Tili, {"kind", "owned", "cap", "text", "getWay"}},
                                    {R::Money, EMoneyType::RoleExp, {"kind", "text", "getWay"}},
                                    {R::Item, Pearl, {"kind", "owned", "text", "getWay"}},
                                    {R::Box, 1001001, {"kind", "owned", "text", "box"}},
                                    {R::Gem, gem, {"owned", "attrs", "buff", "text"}},
                                    {R::Hero, Caesar, {"marks", "text", "skills", "introduce", "getWay"}},
                                    {R::Item, 999, {}},  // unknown: nothing of the hero before it remains
                                    {R::HeroFrag, Caesar, {"owned", "text"}},
                                    {R::Flag, 1, {"text", "getWay"}}}) {
        showAwardTip(type, id);
        game.run(0.3);
        game.shot(format("tip_%d_%d", type, id));
        // Only the parts named here are checked. A part that a case newly expects has to be added
        // to this list too, or its absence goes unnoticed.
        for (auto part :
             {"kind", "owned", "cap", "marks", "attrs", "buff", "text", "skills", "box", "introduce", "getWay"})
            EXPECT_EQ(game.shown(part), parts.contains(part)) << part << " of " << type << ":" << id;
    }
}

TEST(Tips, RandomChestsTellTheirOdds) {
    constexpr int BagOfDiamonds = 1004001, HeroSeal = 3001002, HeroOfChoice = 2005002;
    MainScreenGame game;
    // An empty string stands for a chest whose entries show no odds.
    for (auto [box, odds] : {std::pair{BagOfDiamonds, "13.00%"}, {HeroSeal, "6.67%"}, {HeroOfChoice, ""}}) {
        showAwardTip(R::Box, box);
        game.run(0.3);
        Panel second(*Panel(game.part("inside")).part<ListView>("").cell(1));
        // Visibility is asked first, so text left over in a hidden label can't be mistaken for
        // odds.
        EXPECT_EQ(second.part("odds").visible ? second.part<Label>("odds").text() : "", odds) << box;
    }
}

TEST(Tips, AChangeOfMoneyRedrawsWhatIsShown) {
    MainScreenGame game;
    showAwardTip(R::Money, EMoneyType::Gold);
    // Read before the gift, so that the expected text is the old amount plus 5.
    auto gold = getResourceMoneyByType(EMoneyType::Gold);
    game.player().give({{R::Money, EMoneyType::Gold, 5}}, false);
    // The gift changes the server's player. The client's numbers and the open window follow only
    // while the game runs, hence the wait before the text is read.
    game.run(1.5);
    EXPECT_EQ(game.text("owned"), format("Owned: %d", gold + 5));

    showAwardTip(R::Item, Pearl);  // as when the where-to-get window opens a chest
    game.player().stack(R::Item, Pearl).Count = 77;
    game.run(1.5);
    EXPECT_EQ(game.text("owned"), "Owned: 77");

    // The money changes once more while a hero is shown. The redraw has to repeat the last thing
    // shown, not the gold or the item that the same window held before.
    showHeroTip(getHeroByTemplateId(Caesar)->HeroBaseInfo);
    game.player().give({{R::Money, EMoneyType::Gold, 5}}, false);
    game.run(1.5);
    EXPECT_TRUE(game.text("name").starts_with("Caesar"));
    game.back();  // doesn't close a window that was first opened for an award
    EXPECT_EQ(game.top(), "tzTipCommonWnd");
    game.press("close");
    EXPECT_EQ(game.top(), "tzMainWnd");
}

TEST(Tips, FromAHeroToHisSkillToItsState) {
    MainScreenGame game;
    // Finds the first hero whose second skill has a buff, since the last step taps that buff. The
    // result is used without a check, so the table must contain such a hero.
    auto hero =
        std::ranges::find_if(qnHeroTable, [](auto& row) { return !qnHeroSkillTable[row.skillId[1]].buffList.empty(); });
    const HeroSkillRow& skill = qnHeroSkillTable[hero->skillId[1]];
    showAwardTip(R::Hero, hero->id);
    game.run(0.5);
    game.press("country");
    EXPECT_EQ(game.text("text"), tzHeroCountryTable[hero->country].name());
    game.shot("text_tip");
    game.press("box");
    // The first icon of the row belongs to skillId[1], not to skillId[0].
    game.press(place(game, "skills", 0));
    EXPECT_EQ(game.text("name"), skill.name());
    EXPECT_FALSE(game.shown("actions"));
    game.press(place(game, "buffs", 0));
    EXPECT_EQ(game.text("name"), qnHeroBuffTable[skill.buffList[0]].name());
    // The tap in the corner and the step back may take away only what the state opened. The
    // skill's own window has to be left on top.
    game.tap(Point{10, 10});
    game.run(0.5);
    game.back();
    EXPECT_EQ(game.top(), "tzTipSkillWnd");
}

TEST(Tips, ALearntSkillIsChangedAndRemoved) {
    MainScreenGame game;
    auto& slots = game.player().hero(Caesar)->SkillList;
    // The 5 is the slot's Index, and the same number returns in "skillSlot5". The hero's list must
    // already have an entry with that index, because it is overwritten in place and not added.
    HeroSkillInfo learnt{5, getSkillList().front()->id, ESkillState::ActiveSet};
    *std::ranges::find(slots, learnt.Index, &HeroSkillInfo::Index) = learnt;
    game.run(1.5);
    showHeroGrowTab(Caesar, EGrowTab::Skill);
    game.run(0.6);
    game.press("skillSlot2");  // the hero's own skill
    EXPECT_FALSE(game.shown("actions"));
    game.press("close");

    game.press("skillSlot5");
    game.press("change");
    EXPECT_EQ(game.top(), "tzHeroSkillSelectWnd");
    game.back();
    // Choosing another skill was given up, so the slot is pressed afresh to get a tooltip with its
    // "remove" button.
    game.run(0.5);
    game.press("skillSlot5");
    game.press("remove");
    EXPECT_EQ(game.top(), "tzHeroDetailWnd");
    // Looks at the hero's data and not just at the window, so a button that merely closes the
    // tooltip would fail here.
    EXPECT_FALSE(hasSkill(*getHeroByTemplateId(Caesar), learnt.SkillId));
}

TEST(Tips, ASuitsCardClosesBeforeItsTooltip) {
    MainScreenGame game;
    for (auto& suit : mowenSuitRecords)  // some suits share a bonus
        for (auto [buff, count] : {std::pair(suit.buff2, "x2"), {suit.buff4, "x4"}}) {
            // The suit's id goes along with the buff: where two suits share a bonus, the buff
            // alone couldn't tell whose name to show.
            showTipMowenSuitWnd(buff, suit.id);
            EXPECT_EQ(game.text("name") + game.text("count"), suit.name() + count);
        }
    game.run(0.5);
    game.press(place(game, "buffs", 0));
    // The loops end with the four-piece bonus of the last suit, so the first icon must be the
    // first buff of that suit's buffList4.
    EXPECT_EQ(game.text("buffName"), qnHeroBuffTable[mowenSuitRecords.records().back().buffList4[0]].name());
    game.shot("suit_card");
    // The first tap closes the card alone and leaves the tooltip on top. The second closes the
    // tooltip too.
    for (auto top : {"tzTipMowenSuitWnd", "tzMainWnd"}) {
        game.tap(Point{10, 10});
        game.run(0.5);
        EXPECT_EQ(game.top(), top);
    }
}

TEST(Tips, ATextStaysOnTheScreen) {
    MainScreenGame game;
    Rect screen = Windows::layer()->screenRect();
    Node& anchor = Windows::layer()->add();
    // Tries a short and a long text near each of the four corners, eight in all, with the same
    // anchor moved about.
    for (Point at : {Point{5, 5}, {715, 5}, {5, 1470}, {715, 1470}})
        for (auto& text : {std::string(), getStringTable(13219) + getStringTable(13219)}) {
            anchor.position = at;
            showTextTip(text, &anchor);
            game.run(0.2);
            Rect box = game.part("box").screenRect();
            EXPECT_GE(game.part("box").size().height, 70);
            // Two opposite corners are enough: if both lie on the screen, so does the whole
            // rectangle between them.
            EXPECT_TRUE(screen.contains({box.x, box.y}) && screen.contains({box.right(), box.y + box.height}));
        }
}

TEST(Tips, AHeroOfABattleShowsWhatIsKnownOfHim) {
    MainScreenGame game;
    showOwnHeroTip(*getHeroByTemplateId(Caesar), true);
    for (auto id : {"equipment", "detail", "power"}) EXPECT_TRUE(game.shown(id)) << id;
    GivenId sameId = getHeroByTemplateId(Caesar)->HeroBaseInfo.HeroId;  // each player's heroes count from 1001
    // This hero has the same HeroId as the player's own Caesar but brings only one attribute.
    // Parts that show up here would have been looked up among the player's heroes by mistake.
    showTipHeroWnd({.HeroBaseInfo = {.HeroId = sameId, .TemplateId = Caesar},
                    .AttrList = {{EAttrType::AGI, EAttrAdditionType::Fixed, 101}}},
                   false, 2);
    for (auto id : {"equipment", "detail", "power", "arms", "skills"}) EXPECT_FALSE(game.shown(id)) << id;
    // The agility of 101 is divided by the 2 passed above, which gives 50.5 and is shown rounded
    // as 51.
    EXPECT_EQ(Panel(place(game, "base", 0)).part<Label>("value").text(), "51");
}

// Returns the first worn helmet with five entries in its GemList, together with its wearer. Heroes
// without a helmet are passed over. If nobody qualifies it throws, which fails the calling test
// with a clear message.
static EquipTip wornHelmet() {
    for (auto& hero : *g_GameData::HeroList)
        if (auto piece = getWornEquip(*hero, EEquipType::Helmet); piece && piece->GemList.size() == 5)
            return {*piece, hero->HeroBaseInfo.TemplateId, EEquipType::Helmet, true};
    throw std::runtime_error("nobody wears a helmet with five holes");
}

TEST(Tips, AWornPieceIsChangedUpgradedAndTakenOff) {
    MainScreenGame game;
    EquipTip tip = wornHelmet();
    for (auto [button, window] : {std::pair("change", "tzHeroEquipSelectWnd"), {"upgrade", "tzEquipDetailWnd"}}) {
        // Opened anew in each round, because pressing either button takes the tooltip away.
        showEquipTipsWnd(tip);
        game.run(0.5);
        game.press(button);
        EXPECT_EQ(game.top(), window);
        EXPECT_FALSE(Windows::find("tzTipEquipWnd")->isShow());
        Windows::top()->hide();
    }
    showEquipTipsWnd(tip);
    game.run(0.5);
    game.press("takeOff");
    EXPECT_FALSE(getWornEquip(*getHeroByTemplateId(tip.heroTid), EEquipType::Helmet));

    // Fragments are known by template alone. There is no piece with stars or gems to show and
    // nothing to act upon, only where to get them.
    showEquipFragTipsWnd(tip.equip.TemplateId);
    for (auto id : {"actions", "stars", "gems"}) EXPECT_FALSE(game.shown(id)) << id;
    EXPECT_TRUE(game.shown("getWay"));
}

TEST(Tips, ALockedGemIsNotRecast) {
    MainScreenGame game;
    EquipTip worn = wornHelmet();
    int gem = std::ranges::max_element(qnGemTable, {}, &GemRow::buffId)->id;
    // The price of a recast is given along with the gem, so that the later "cast" can't be turned
    // down for lack of means.
    game.player().give({{R::Gem, gem, 1}, gameCommonTable->gem.castCost}, false);
    game.run(1.5);
    worn.equip.GemList[0].GemTid = gem;
    // With the last flag set the gem is only for looking at. The same gem without it, further
    // down, has both buttons.
    showGemTipsWnd({worn.heroTid, worn.equip, 1, true});
    for (auto id : {"actions", "cast"}) EXPECT_FALSE(game.shown(id)) << id;

    showGemTipsWnd({worn.heroTid, worn.equip, 1});
    game.run(0.5);
    game.press("lock");
    EXPECT_TRUE(game.shown("locked"));
    game.press("cast");
    EXPECT_EQ(game.notice(), getStringTable(11447));
    // The same button locks and unlocks, so this second press lifts the lock.
    game.press("lock");
    game.press("cast");
    EXPECT_NE(game.top(), "tzTipGemWnd");  // asks for confirmation
}

TEST(Tips, ARuneIsLockedLevelledAndBrokenDown) {
    MainScreenGame game;
    // The list holds pointers to runes; the member pointer used as projection reads through them.
    auto found = std::ranges::find(*g_GameData::MowenList, 1, &MowenInfo::Level);
    ASSERT_NE(found, g_GameData::MowenList->end());
    // Copied, because the rune itself is gone by the end of the test and only its id can still be
    // searched for.
    std::string id = (*found)->MowenId;
    auto dust = getResourceMoneyByType(EMoneyType::Mochen);
    showMowenTipsWnd({.rune = *found, .isBag = true});
    game.run(0.5);
    game.press("lock");
    EXPECT_TRUE(game.shown("locked"));
    game.run(3);
    game.press("decompose");
    EXPECT_EQ(game.notice(), getStringTable(11813));

    game.press("levelUp");
    game.shot("rune_levelled");
    // The name shows one less than the level: level 1 has no number, level 2 ends with " +1", and
    // level 16 in the next test with " +15".
    EXPECT_TRUE(game.text("name").ends_with(" +1"));
    EXPECT_TRUE(game.part("main").find("up")->shown());
    EXPECT_LT(getResourceMoneyByType(EMoneyType::Mochen), dust);

    // Unlocks first, since a locked rune is only answered with a notice, as seen above.
    for (auto button : {"lock", "decompose", "confirm"}) game.press(button);
    EXPECT_EQ(std::ranges::count(*g_GameData::MowenList, id, &MowenInfo::MowenId), 0);
    EXPECT_FALSE(Windows::find("tzTipMowenWnd")->isShow());
}

TEST(Tips, ARuneMarksWhatHasRisenAndClosesWhenItIsGone) {
    MainScreenGame game;
    std::string id = g_GameData::MowenList->front()->MowenId;
    // Rewrites the rune on the server and then runs the game until the client has heard of it.
    // Each number in subLevels makes one attribute of that level, in the order of the rows. The
    // rune is fetched by id each time, so no reference is kept across the run.
    auto setRune = [&](int level, std::vector<int> subLevels) {
        MowenInfo& rune = *game.player().rune(id);
        rune.New = false;
        rune.Level = level;
        rune.SubAttrList.clear();
        for (int sub : subLevels)
            rune.SubAttrList.push_back({{EAttrType::HP, EAttrAdditionType::Fixed, 10}, false, sub});
        game.run(1.5);
    };
    setRune(1, {1, 1});
    showMowenTipsWnd({.rune = *std::ranges::find(*g_GameData::MowenList, id, &MowenInfo::MowenId)});
    EXPECT_TRUE(game.shown("decompose"));
    EXPECT_FALSE(game.shown("takeOff"));

    // Compared with the {1, 1} shown before, the first row stays at 1 and gets no mark, the second
    // rises from 1 to 2 and gets "up", and the third is new and gets "fresh". The tooltip must
    // therefore be open before this change.
    setRune(16, {1, 2, 1});
    game.shot("rune_risen");
    EXPECT_TRUE(game.text("name").ends_with(" +15"));
    EXPECT_FALSE(game.shown("levelUp"));
    auto mark = [&](int row, std::string_view name) { return place(game, "subs", row).find(name)->shown(); };
    EXPECT_FALSE(mark(0, "up"));
    EXPECT_TRUE(mark(1, "up"));
    EXPECT_TRUE(mark(2, "fresh"));

    game.player().remove(R::Mowen, id);
    game.run(1.5);
    EXPECT_EQ(game.top(), "tzMainWnd");
}
