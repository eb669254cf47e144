// Between the hero screens and the tooltips, popups and places of other features, with their real windows.
#include "game/heroes/collection/hero_card.h"
#include "game/heroes/collection/introduce.h"
#include "tests/heroes/growth_game.h"

namespace {

constexpr int Surena = 2301;  // not owned

// Every test presses buttons by name and judges the result by the name of the top window, so a
// renamed part or window breaks these tests even when the game still behaves.
class GrowthWays : public Growth {
protected:
    // The popup must appear by itself and show everything, and one tap must lead back to an unblocked screen.
    void celebrates(const std::string& popup, std::string_view button) {
        // A failed ASSERT leaves only this helper, and the calling test goes on with its next
        // press.
        ASSERT_TRUE(game.until([&] { return findShown(popup); }, 2)) << popup << " under " << game.top();
        game.run(3);
        EXPECT_EQ(game.top(), popup);
        game.shot("ways_" + popup);
        game.press(button);
        EXPECT_EQ(game.top(), "tzHeroDetailWnd");
    }
    // Gives one Surena straight to the player instead of pressing a summon button, then lets the
    // game run so that windows already open can take in the change.
    void summon() {
        game.player().give({{EResourceType::Hero, Surena, 1}}, false);
        game.run(1.2);
    }
    static bool findShown(const std::string& name) { return Windows::find(name) && Windows::find(name)->isShow(); }
    // Counts slots from one, as the names of the skill slots do: slot 4 is SkillList.at(3). at()
    // throws if the hero has fewer slots.
    static const HeroSkillInfo& slot(int id, int index) { return hero(id).SkillList.at(index - 1); }
};

}

TEST_F(GrowthWays, AColourAStarAndAFateEachHaveTheirPopup) {
    // Finds the first step from 2 up whose successor satisfies changeColor. If changeColor(3)
    // fails and changeColor(4) holds, step ends at 3, and the promotion to 4 is the one that must
    // bring the popup.
    int step = 2;
    while (!changeColor(step + 1)) ++step;
    own(EResourceType::HeroFrag, Leonidas, 500);
    edit(Leonidas, [&](HeroInfo& hero) {
        hero.HeroBaseInfo.Level = 60;
        hero.HeroBaseInfo.QualityLevel = step;
        // At the last star level the next "starUp" completes a whole star.
        hero.HeroBaseInfo.StarLevel = MaxStarLevel;
    });
    open(Leonidas, EGrowTab::Quality);
    game.tap("promote");
    celebrates("tzShowHeroJinjieWnd", "headline1");
    game.press("starTab");
    game.shot("ways_star");
    game.tap("starUp");
    celebrates("tzShowHeroStarWnd", "confirm");
    game.press("fateTab");
    game.press("fate1", "raise");
    celebrates("tzShowHeroFateWnd", "confirm");
}

TEST_F(GrowthWays, ASetSkillIsChangedAndRemovedInItsTooltip) {
    open(Caesar, EGrowTab::Skill);
    game.press("skillSlot2");
    EXPECT_FALSE(game.shown("change"));  // not for the hero's own skill
    game.tap(Point{10, 10});
    game.run(0.5);

    // Copied as a number, because slot() returns a reference into the hero's data and the change
    // is about to alter that.
    int before = slot(Caesar, 4).SkillId;
    game.press("skillSlot4");
    game.press("change");
    ASSERT_EQ(game.top(), "tzHeroSkillSelectWnd");
    game.press("use");
    ASSERT_EQ(game.top(), "tzHeroDetailWnd");
    EXPECT_NE(slot(Caesar, 4).SkillId, before);
    EXPECT_EQ(game.textIn("skillSlot4", "name"), qnHeroSkillTable[slot(Caesar, 4).SkillId].name());
    game.press("skillSlot4");
    game.press("remove");
    EXPECT_TRUE(shown("skillSlot4", "add"));
}

TEST_F(GrowthWays, ARuneIsTakenOffAndWornInItsTooltip) {
    // Looks the hero up anew at each call, so the same check serves before and after each change.
    auto worn = [] { return getWornMowen(hero(Caesar), EMowenType::Type3); };
    open(Caesar, EHeroDetailTab::Mowen);
    game.press("rune3");
    game.press("takeOff");
    EXPECT_FALSE(worn());
    game.press("choice1");
    game.press("wear");
    game.press("confirm");  // the first choices are worn by other heroes
    EXPECT_EQ(game.top(), "tzHeroDetailWnd");
    EXPECT_TRUE(worn());
    EXPECT_TRUE(shown("rune3", "icon"));
}

TEST_F(GrowthWays, ALearnedBookIsCountedInTheListAtOnce) {
    auto& offer = heroSkillInherits[Caesar];
    std::string line = format("skill%d", offer.skillId);
    // The list is emptied both in the player's record and in the game's own data, so that the
    // count at the end comes from the one book learned here.
    game.player()[g_GameData::SkillBookList].clear();
    g_GameData::SkillBookList.edit().clear();
    showHeroWndSkill(offer.skillId);
    game.run(0.6);
    game.press(line, "learn");
    game.press("learn");
    ASSERT_TRUE(game.until([&] { return game.top() == "tzShowNewSkillWnd" && game.shown("next"); }));
    game.run(3);
    game.press("next");
    ASSERT_EQ(game.top(), "tzHeroWnd");
    // The window isn't opened again after learning, so its line must have refreshed itself.
    EXPECT_EQ(game.textIn(line, "count"), "0/1");
}

TEST_F(GrowthWays, APartnerWhoHasJustComeJoinsTheStrip) {
    // Needs a fate whose partner is Surena and whose own hero the player already has, since that
    // hero's page is opened before the partner arrives.
    auto& fate = *std::ranges::find_if(qnFateHeroTable,
                                       [](auto& row) { return row.tid == Surena && getHeroByTemplateId(row.hid); });
    auto fates = getHeroFateRecord(fate.hid);
    open(fate.hid, EGrowTab::Fate);
    summon();
    // The fates are compared by address, and the buttons count from one: a fate at index 2 is
    // "fate3".
    game.press(format("fate%d", std::ranges::find(fates, &fate) - fates.begin() + 1), "link");
    EXPECT_TRUE(shown(heroCardId(Surena), "chosen"));
}

TEST_F(GrowthWays, TheEncyclopediaLeadsToPlayersAndFollowsASummon) {
    showHeroIntroduceTab(Surena, EIntroduceTab::Squad);
    game.run(0.6);
    game.press("look");
    EXPECT_EQ(game.top(), "tzTipPlayerWnd");
    // The tooltip is closed by hand, because "info" belongs to the page beneath it.
    Windows::top()->hide();
    game.press("info");
    EXPECT_TRUE(game.part("rate").grey);
    summon();
    // The page stays open through the summon, so the button must lose its grey without a reload.
    EXPECT_FALSE(game.part("rate").grey);
    game.press("getWay");
    EXPECT_EQ(game.top(), "tzGetWayNewHeroWnd");
}

TEST_F(GrowthWays, AnotherHerosPageBeginsAtItsTop) {
    showHeroIntroduceTab(Leonidas, EIntroduceTab::Squad);  // once known, its squads fill the page at once
    game.run(0.6);
    ListView& squads = Windows::top()->list("squadList").view;
    // The height of the first cell before any scrolling is the measure for the return to this
    // hero.
    float top = squads.cell(0)->screenRect().center().y;
    game.press(heroCardId(Caesar));
    squads.scrollTo(squads.count() - 1);
    game.run(0.5);
    game.press(heroCardId(Leonidas));
    // The first cell may be gone after a scroll to the end, so it must be there before its place
    // is read.
    ASSERT_TRUE(squads.cell(0));
    EXPECT_EQ(squads.cell(0)->screenRect().center().y, top);
}

TEST_F(GrowthWays, EveryButtonLeadsToItsWindowAndBack) {
    struct Case {
        const char *tab, *button, *window;
    };
    open(Caesar, EHeroDetailTab::Level);
    for (auto [tab, button, window] : {Case{"levelTab", "introduce", "tzHeroIntroduceWnd"},
                                       {"levelTab", "attrDetail", "tzHeroAttrDetailWnd"},
                                       {"levelTab", "lineUp", "tzHeroWnd"},
                                       {"levelTab", "smeltHero", "tzDecompose_hero"},
                                       {"levelTab", "smeltEquip", "tzDecompose_equip"},
                                       {"growTab", "qualityInfo", "tzHeroJinjieGrowWnd"},
                                       {"equipTab", "suit", "tzEquipSuitWnd"},
                                       {"runeTab", "choice1", "tzMowenCompareWnd"},
                                       {"runeTab", "decompose", "tzMowenDecomposeWnd"},
                                       {"runeTab", "runeSuits", "tzMowenSuitWnd"}}) {
        game.press(tab);
        game.press(button);
        EXPECT_EQ(game.top(), window);
        game.shot(format("ways_to_%s", button));
        game.back();
        game.run(0.6);
        // Stops at the first window that doesn't lead back, since the following cases press tabs
        // of the detail window.
        ASSERT_EQ(game.top(), "tzHeroDetailWnd") << button;
    }
}
