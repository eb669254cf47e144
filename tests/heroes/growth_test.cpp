// A player raises a hero in every way that the hero's screen offers.
#include "engine/scene/layout/check.h"
#include "game/common/window/link.h"
#include "game/common/window/stars.h"
#include "game/heroes/collection/hero_card.h"
#include "game/heroes/collection/hero_wnd.h"
#include "game/heroes/growth/openers.h"
#include "protocol/force.h"
#include "server/common/battles.h"
#include "tests/heroes/growth_game.h"

// These tests raise heroes in level, quality, star, training, fate and skill through the hero's
// window. Each prepares the player with own and edit, presses the buttons of a tab and compares
// the hero's data with the texts, notices and celebrations shown. Where something is missing, the
// recorders of the opened windows tell what the player was sent to look for. The last test walks
// through the tabs in another language and only looks at the layout.
TEST_F(Growth, LevelsAreSeenAtOnceAndFeltInBattle) {
    edit(Caesar, [](HeroInfo& hero) { hero.HeroBaseInfo.Level = 20; });
    // Writes the player's battle team as text, so that a change in any of its written values shows
    // up in one comparison.
    auto fighter = [&] { return toJson(teamOf(game.player())); };
    std::string before = fighter();
    showHeroWndTab(EHeroWndTab::Heroes);
    game.run(0.5);
    game.press(heroCardId(Caesar));
    ASSERT_EQ(game.top(), "tzHeroDetailWnd");
    EXPECT_TRUE(hasDot("levelTab"));

    // Taken before the press, since both the shown difference and the new worth are measured
    // against them.
    std::int64_t strength = value(Caesar, EAttrType::STR), worth = base(Caesar).FV;
    game.press("levelOne");
    EXPECT_EQ(game.text("heroLevel"), "Lv.21");
    EXPECT_TRUE(game.shown("flash"));
    EXPECT_EQ(game.text("change3"), format("Strength +%d", value(Caesar, EAttrType::STR) - strength));
    EXPECT_GT(std::stoll(game.text("fightValue")), worth);
    game.run(0.2);
    game.shot("growth_level");
    game.press("levelTen");
    EXPECT_EQ(base(Caesar).Level, 31);
    EXPECT_NE(fighter(), before);

    // Levels are only offered as long as some experience is left over.
    own(EResourceType::Money, EMoneyType::HeroExp, levelCost(heroLevelCost, 31, 4, 80));
    // The experience is exactly the cost of four levels from 31. Using it all would leave nothing
    // over, so three are offered and the hero ends at 34.
    EXPECT_EQ(game.textIn("levelTen", "title"), "Level up x3");
    game.press("levelTen");
    EXPECT_EQ(base(Caesar).Level, 34);
    own(EResourceType::Money, EMoneyType::HeroExp, 1);
    game.press("levelOne");
    // With a single point of experience no level can be paid for, and the press leads to the ways
    // of getting more.
    EXPECT_EQ(ways, (decltype(ways)::Calls{{EResourceType::Money, EMoneyType::HeroExp, 0}}));

    game.press(heroCardId(Crixus));
    // The gains shown for Caesar must not stay on the screen when another hero is chosen.
    EXPECT_FALSE(game.shown("changes"));
    for (auto button : {"levelOne", "levelTen"}) {  // at the player's own level
        EXPECT_EQ(game.textIn(button, "title"), "Level up x1");
        game.press(button);
        EXPECT_EQ(game.notice(), getStringTable(10315));
    }
}

TEST_F(Growth, OnlyAQuickSwipeLeadsAlongTheStrip) {
    auto team = g_Self::kHeroHandler->getWorkHeros();
    // The strip follows the order of the line-up, so a place in the team is also a place in the
    // strip.
    auto id = [&](int place) { return team[place]->HeroBaseInfo.TemplateId; };
    open(id(1), EHeroDetailTab::Level);
    struct Case {
        float way;
        double seconds;
        int place;
    };
    // Starts at place 1. Swiping right leads to 0, and at the first hero it stays there. Moving 40
    // is too short and half a second is too slow, so both leave the hero alone; three quick swipes
    // to the left then lead to 1, 2 and 3.
    for (auto [way, seconds, place] : {Case{120, 0.1, 0},
                                       {120, 0.1, 0},
                                       {-40, 0.03, 0},
                                       {-120, 0.5, 0},
                                       {-120, 0.1, 1},
                                       {-120, 0.1, 2},
                                       {-120, 0.1, 3}}) {
        swipe(way, seconds);
        EXPECT_EQ(wnd().heroTid(), id(place)) << way << " in " << seconds;
    }
    // The strip has scrolled along, so the card of the chosen hero stands in its middle.
    EXPECT_NEAR(game.middle(heroCardId(id(3))).x, game.middle("strip").x, 2);
}

TEST_F(Growth, TabsFollowLocksAndLinksAndOutlastClosing) {
    execLink("hero_xiulian");
    game.run(0.5);
    EXPECT_TRUE(game.shown("trainingTab_page"));
    // What a card shows depends on the open tab: training here, power on the level tab.
    EXPECT_TRUE(shown(heroCardId(wnd().heroTid()), "training"));
    game.press("close");
    // The tab is remembered through closing and forty seconds of play, and for another hero too.
    game.run(40);
    showHeroDetailWnd(Leonidas);
    game.run(0.6);
    EXPECT_TRUE(game.shown("trainingTab_page"));
    game.press("levelTab");
    EXPECT_TRUE(shown(heroCardId(Leonidas), "power"));

    // Role level and campaign progress both go back to the start, which locks the runes and the
    // training.
    game.player().role().Level = 1;
    game.player()[g_GameData::ForceInfo].LevelId = 1001;
    game.run(1.2);
    execLink("hero_equip");
    wnd().choose(EHeroDetailTab::Mowen);
    game.run(0.5);
    // Choosing the locked rune tab has no effect, and the tab opened by the link stays.
    EXPECT_EQ(wnd().currTab(), EHeroDetailTab::Equip);
    game.press("growTab");
    for (auto locked : {"runeTab", "trainingTab"}) EXPECT_FALSE(game.shown(locked)) << locked;
}

TEST_F(Growth, AHeroWhomTheTablesLackIsLeftOut) {
    constexpr int Stranger = 7;
    // Goes only into the client's list, to act as a hero that the tables don't know.
    g_GameData::HeroList.edit().push_back(makeRef(HeroInfo{.HeroBaseInfo = {.TemplateId = Stranger}}));
    // Announced before the call that logs it, and again below, because opening Caesar's window
    // goes through the same list.
    expectWarning("error hero template id: 7");
    showHeroDetailWnd(Stranger);
    EXPECT_FALSE(findWnd<tzHeroDetailWnd>());
    expectWarning("error hero template id: 7");
    open(Caesar, EHeroDetailTab::Level);
    // The strip has a card for each hero except the unknown one.
    EXPECT_EQ(wnd().list("strip").view.count(), g_Self::kHeroHandler->getHeroCount() - 1);
}

TEST_F(Growth, OnlyANewColourIsCelebrated) {
    // Finds a level that does not begin a colour but is followed by one that does. If colours
    // begin at 2 and 5, the search passes 2 and 3 and stops at 4.
    int lastOfColour = 2;
    while (!changeColor(lastOfColour + 1) || changeColor(lastOfColour)) ++lastOfColour;
    // One level below that, so the first promotion stays within the colour and the second one
    // changes it: 3 to 4, then 4 to 5.
    edit(Leonidas, [&](HeroInfo& hero) { hero.HeroBaseInfo.QualityLevel = lastOfColour - 1; });
    open(Leonidas, EGrowTab::Quality);
    // At the old level there is no button at all; it appears once the hero's level suffices.
    EXPECT_FALSE(game.shown("promote"));
    edit(Leonidas, [](HeroInfo& hero) { hero.HeroBaseInfo.Level = 60; });
    game.press("promote");
    game.run(0.5);
    game.shot("growth_quality");
    EXPECT_FALSE(celebrated(game, "tzShowHeroJinjieWnd"));

    game.tap("promote");
    // Waits for the data and not for the window, so that the model window can be caught before the
    // celebration is over.
    ASSERT_TRUE(game.until([&] { return base(Leonidas).QualityLevel > lastOfColour; }));
    EXPECT_EQ(game.top(), "tzModelWnd");
    game.run(0.5);
    const std::string name = game.textIn("tzShowHeroJinjieWnd.after", "name");
    // Only the beginning is compared, as the shown name may have something added to the hero's
    // name.
    EXPECT_TRUE(name.starts_with(std::string(qnHeroTable[Leonidas].name))) << name;
    EXPECT_TRUE(celebrated(game, "tzShowHeroJinjieWnd"));
    EXPECT_EQ(game.top(), "tzHeroDetailWnd");

    // The hero now stands at lastOfColour + 1, so the next promotion is priced in the row after
    // that.
    AwardInfo cost = qnHeroQualityTable(qnHeroTable[Leonidas].qualityId, lastOfColour + 2).costList.back();
    own(cost.Type, cost.Id, 0);
    game.press("promote");
    EXPECT_EQ(ways, (decltype(ways)::Calls{{cost.Type, cost.Id, cost.Count}}));
}

TEST_F(Growth, StarLevelsLightUpInTurnAndLeadToAStar) {
    own(EResourceType::HeroFrag, Leonidas, 500);
    open(Leonidas, EGrowTab::Star);
    int attr = qnHeroStarUpgradeTable(base(Leonidas).Star, 1).attr[0];
    // The gain promised on the first node is read before the press, as the press changes what the
    // page offers.
    std::int64_t before = value(Leonidas, attr), promised = std::stoi(game.textIn("node1", "bonus"));
    game.press("starUp");
    // Allows a quarter of the promise and one more: with 40 promised, a gain from 29 to 51 passes.
    EXPECT_NEAR(value(Leonidas, attr) - before, promised, 1 + promised / 4);  // the team's shares raise it further

    game.tap("starFast");
    ASSERT_TRUE(game.until([&] { return base(Leonidas).StarLevel == MaxStarLevel; }));
    // Caught in the middle of the animation: the third node is already lit and the sixth is not
    // yet.
    game.run(0.4);
    EXPECT_TRUE(wnd().panel("node3").part("halo").shown());
    EXPECT_FALSE(wnd().panel("node6").part("halo").shown());
    EXPECT_EQ(game.top(), "tzModelWnd");
    game.shot("growth_lighting");
    Event_Update_Data.send();  // a redraw cuts the animation short
    EXPECT_EQ(game.top(), "tzHeroDetailWnd");
    EXPECT_TRUE(game.shown("wholeStar"));

    // After a question, universal fragments replace missing ones.
    own(EResourceType::HeroFrag, Leonidas, 1);
    game.shot("growth_star");
    int star = base(Leonidas).Star;
    // This press only opens the question, so the star must not have changed; the next press agrees
    // to it.
    game.press("starUp");
    EXPECT_EQ(base(Leonidas).Star, star);
    game.press("yellow");
    game.run(0.5);
    ASSERT_TRUE(game.until([&] { return game.top() == "tzShowHeroStarWnd"; }));
    game.run(3);
    EXPECT_EQ(Windows::top()->part<Stars>("stars").lit(), star + 1);
    EXPECT_TRUE(celebrated(game, "tzShowHeroStarWnd"));
    // After the new star the button for several levels at once is gone.
    EXPECT_FALSE(game.shown("starFast"));

    // Declared only here, to record the hero whose fragments are sought.
    Opened<int> sought{showHeroGetWay};
    own(EResourceType::HeroFrag, Gladiator, 0);
    open(Gladiator, EGrowTab::Star);
    game.press("starUp");
    EXPECT_EQ(sought, decltype(sought)::Calls{{Gladiator}});
}

TEST_F(Growth, TrainingTakesItemsThenDiamondsAndEndsInABreakthrough) {
    own(EResourceType::Item, itemOf(EItemType::HeroXiulian), 4);
    open(Leonidas, EGrowTab::Xiulian);
    // The numbers below are counted from here. With 50 missing, four items leave 46, ten diamonds
    // leave 36, and the last step pays 36 of 1000 diamonds and leaves 964.
    std::int64_t missing = getXiulianMissing(hero(Leonidas));
    game.press("trainOne");
    EXPECT_EQ(game.textIn("trainAll", "num"), format("3/%d", missing - 1));
    game.press("trainAll");
    EXPECT_EQ(getXiulianMissing(hero(Leonidas)), missing - 4);

    own(EResourceType::Money, EMoneyType::Diamond, 10);
    game.press("trainAll");
    // The question names what is missing and what the player can pay, so ten diamonds are offered
    // even though they don't finish the training.
    EXPECT_EQ(game.text("text"), getStringTable(10324, missing - 4, 10));
    game.press("confirm");
    EXPECT_EQ(getXiulianMissing(hero(Leonidas)), missing - 14);
    game.shot("growth_training");
    own(EResourceType::Money, EMoneyType::Diamond, 1000);
    game.press("trainAll");
    game.press("confirm");
    // A diamond stands for one missing point, and no more are taken than are needed.
    EXPECT_EQ(getResourceMoneyByType(EMoneyType::Diamond), 1000 - (missing - 14));

    // The training is full, but the breakthrough waits for the hero's level: the limit is shown
    // instead of the button.
    EXPECT_EQ(game.text("trainingLimit"), "Needs hero Lv.12");
    EXPECT_FALSE(game.shown("breakThrough"));
    edit(Leonidas, [](HeroInfo& hero) { hero.HeroBaseInfo.Level = 12; });
    game.press("breakThrough");
    EXPECT_EQ(game.text("trainingLevel"), "Lv.2");
    // After the breakthrough the next level of training begins from the start.
    EXPECT_TRUE(game.shown("trainAll"));
}

TEST_F(Growth, AFateRisesToTheLesserStarAndLeadsToThePartner) {
    open(Caesar, EGrowTab::Fate);
    // Index 1 is the fate that the page calls fate2.
    auto& fate = *getHeroFateRecord(Caesar)[1];
    ASSERT_EQ(fate.tid, Hannibal);
    EXPECT_EQ(game.textIn("fate2", "bonus"), "Star 3:Intelligence+10%");
    std::int64_t before = value(Caesar, fate.attrType);
    game.press("fate2", "raise");
    EXPECT_TRUE(celebrated(game, "tzShowHeroFateWnd"));
    // The promised 10% must arrive in the attribute: 500 becomes 550, give or take 2 for rounding.
    EXPECT_NEAR(value(Caesar, fate.attrType), before * 1.1, 2);
    game.shot("growth_fates");

    game.press("fate2", "raise");
    // The second press can't raise the fate at once and opens a window with the condition; its
    // button answers with the star 4 that is needed.
    ASSERT_EQ(game.top(), "tzHeroFateupWnd");
    game.press("raise");
    EXPECT_EQ(game.notice(), getStringTable(10321, 4));
    game.press("close");
    game.press("fate2", "link");
    // The link leads to the partner of the fate, straight to the tab where that hero's star can be
    // raised.
    EXPECT_EQ(wnd().heroTid(), Hannibal);
    EXPECT_TRUE(game.shown("starTab_page"));
    EXPECT_TRUE(game.shown(heroCardId(Hannibal)));
    // Goes through the whole table, so a released hero without exactly three fates is named in the
    // failure.
    for (auto& row : qnHeroTable)
        if (row.released()) {
            EXPECT_EQ(getHeroFateRecord(row.id).size(), 3u) << row.id;
        }
}

TEST_F(Growth, ASkillIsInheritedSetAndTakenOver) {
    // Looks for a skill that the player's own hero can pass on, that both Hannibal and Hamilcar
    // can wear and that nobody wears yet. The later steps need all of these.
    auto offer = std::ranges::find_if(heroSkillInherits, [](auto& row) {
        auto& skill = qnHeroSkillTable[row.skillId];
        return getHeroByTemplateId(row.id) && isCanHeroWear(skill, hero(Hannibal)) &&
               isCanHeroWear(skill, hero(Hamilcar)) && getSkillWearers(*g_GameData::HeroList, skill.id).empty();
    });
    ASSERT_NE(offer, heroSkillInherits.end());
    // With no books left, the skill used below can only come from the inheritance.
    game.player()[g_GameData::SkillBookList].clear();
    for (int id : {Hannibal, Hamilcar}) edit(id, [](HeroInfo& hero) { hero.HeroBaseInfo.QualityLevel = 40; });
    // One star short of the condition: the button is grey and explains itself, and one star later
    // it teaches the skill.
    edit(offer->id, [&](HeroInfo& hero) { hero.HeroBaseInfo.Star = offer->star - 1; });
    open(offer->id, EHeroDetailTab::Level);
    game.press("inherit");
    EXPECT_TRUE(game.part("learn").grey);
    game.press("learn");
    EXPECT_EQ(game.notice(), getStringTable(11828));
    edit(offer->id, [&](HeroInfo& hero) { hero.HeroBaseInfo.Star = offer->star; });
    game.press("learn");
    EXPECT_TRUE(celebrated(game, "tzShowNewSkillWnd"));

    open(Hannibal, EGrowTab::Skill);
    game.shot("growth_skills");
    game.press("skillSlot5");
    game.press("use");
    EXPECT_TRUE(hasSkill(hero(Hannibal), offer->skillId));
    EXPECT_EQ(game.textIn("skillSlot5", "name"), std::string(qnHeroSkillTable[offer->skillId].name));
    open(Hamilcar, EGrowTab::Skill);
    game.press("skillSlot5");
    game.press("use");
    // Hannibal wears the skill, so a question comes first; after it the skill has moved to
    // Hamilcar and is not worn by both.
    game.press("confirm");
    EXPECT_TRUE(hasSkill(hero(Hamilcar), offer->skillId));
    EXPECT_FALSE(hasSkill(hero(Hannibal), offer->skillId));
}

// The window's sample only shows one tab.
TEST(GrowthPages, EveryPageHasRoomForLongWords) {
    // Russian words tend to be longer than the English ones, so texts that hardly fit show up
    // here.
    MainScreenGame game({.start = Start::InGame, .language = "ru"});
    // One hero who has been raised and one who has not, as their pages have different contents.
    for (int hero : {Caesar, Leonidas}) {
        showHeroDetailWnd(hero);
        game.run(5);  // until the hero has finished speaking
        for (std::string tab : {"level", "equip", "rune", "grow", "quality", "star", "fate", "skill", "training"}) {
            game.press(tab + "Tab");
            game.shot(format("page_%d_%s", hero, tab));
            // Compared with an empty list instead of asking for its size, so that a failure prints
            // the problems themselves.
            EXPECT_EQ(layoutProblems(Windows::top()->root()), std::vector<std::string>{}) << hero << " " << tab;
        }
    }
}
