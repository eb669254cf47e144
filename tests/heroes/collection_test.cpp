// A player browsing heroes: the list, the handbook, the encyclopedia and the reset.
#include "game/city/map/city_map.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/window/item.h"
#include "game/heroes/collection/hero_card.h"
#include "game/heroes/collection/hero_messages.h"
#include "game/heroes/collection/hero_wnd.h"
#include "game/heroes/collection/intro_handler.h"
#include "game/heroes/collection/introduce.h"
#include "game/heroes/collection/skill_slot.h"
#include "game/heroes/growth/skill_list.h"
#include "tests/patient_game.h"

namespace {

// Plays through the hero windows by pressing parts by id and running game time, then compares what
// is shown with the rule tables, the client's data or the server's player. Each test begins with
// the fixture's constructor, which leaves no start window in the way. Some tests change the player
// on the server and let time pass until the client has been told; others write g_GameData or call
// g_Self directly. Numbers such as 3/30 belong to the starting account, so a change of that
// account changes them.
constexpr int Caesar = 1001, Scipio = 1003, Rare = 1011, Ready = 2301, Lacking = 2101;

class Collection : public testing::Test {
protected:
    // Time has to pass before closeWindows, so that the windows that open at the start are there
    // to be closed. The second run lets the closing end before a test presses anything.
    Collection() {
        game.run(1);
        game.closeWindows();
        game.run(0.5);
    }
    // The first call is made for its effect on the list and its result is dropped. Only the
    // second, 0.2 seconds later, gives the answer.
    bool listed(int hero) {
        findHeroCard(hero);
        game.run(0.2);
        return findHeroCard(hero);
    }
    // Opens the page directly, without the hero list, and leaves half a second for the window and
    // for answers that aren't held up.
    void encyclopedia(int hero, EIntroduceTab tab = EIntroduceTab::Info) {
        showHeroIntroduceTab(hero, tab);
        game.run(0.5);
    }
    // The text of the popup; empty if there is none.
    std::string power() {
        // Searched in the window layer because the popup doesn't count as the top window:
        // game.top() still says tzMainWnd while it is up.
        Node* popup = Windows::layer()->find("tzFightPowerUpWnd");
        return popup ? popup->findAs<Label>("power")->text() : "";
    }
    PatientGame game{{.start = Start::InGame}};
};

}

TEST_F(Collection, TheListIsFilteredAndShowsFragments) {
    game.press("hero");
    ASSERT_EQ(game.top(), "tzHeroWnd");
    game.shot("heroes");
    EXPECT_TRUE(game.in("hero1001").part("worker").shown());
    EXPECT_GT(game.in("hero1001").root().screenRect().height, 200);
    game.press("frag");
    // Only the 40 belongs to the account; the needed number comes from the rules and follows a
    // change of the table.
    EXPECT_EQ(game.textIn("hero1001", "count"), format("40/%d", getHeroStarNeed(5, 0).frag));
    game.shot("heroes_fragments");

    game.press("filter");
    game.press("rarities3");
    // Closing drops the choice, so the same press of rarities3 further down chooses that rarity
    // again instead of taking it back.
    game.press("close");
    EXPECT_TRUE(listed(Rare));
    auto& cards = game.in("cards").part<ListView>("");
    game.press("filter");
    game.press("rarities3");
    // Scrolled down first, as otherwise a position of 0 after confirming would prove nothing.
    cards.scrollTo({0, 500}, 0);
    game.press("confirm");
    EXPECT_EQ(cards.scrolled().y, 0) << "the best of those that are left come first";
    EXPECT_FALSE(listed(Rare));
    EXPECT_TRUE(listed(Scipio) && listed(Lacking));
    game.press("filter");
    // This choice is added to the rarity confirmed before. Ready passes both, while Lacking passed
    // the first and now falls out.
    game.press("others1");
    game.press("confirm");
    EXPECT_TRUE(listed(Ready) && !listed(Lacking));

    // A window opened anew has to list Caesar and show his name, whatever filters and fragment
    // view were left on before.
    game.back();
    game.run(0.5);
    game.press("hero");
    ASSERT_TRUE(listed(Caesar));
    EXPECT_TRUE(game.in("hero1001").part("name").shown());
}

TEST_F(Collection, AnUnknownHeroIsLeftOut) {
    expectWarning("error hero template id: 77");
    // The entry goes straight into the client's list without the server. The window meets it when
    // it opens, so the expected warning has to be announced before that.
    g_GameData::HeroList.edit().push_back(makeRef(HeroInfo{.HeroBaseInfo = {.TemplateId = 77}}));
    game.press("hero");
    EXPECT_FALSE(listed(77));
}

TEST_F(Collection, TheShortcutLeadsToASummon) {
    game.press("hero");
    game.press("compose");
    game.shot("heroes_missing");
    ASSERT_TRUE(game.in(heroCardId(Ready)).part("ready").shown());
    game.press(heroCardId(Ready));
    ASSERT_EQ(game.top(), "tzFragComposeWnd");
    // The same id now means the button of tzFragComposeWnd, which is on top; before, it was the
    // shortcut in the hero window.
    game.press("compose");
    EXPECT_EQ(game.top(), "tzBarGetHeroCardWnd");
    game.backTo("tzHeroWnd");
    // With Ready summoned the shortcut has no hero left to lead to.
    EXPECT_FALSE(game.shown("compose"));
    ASSERT_TRUE(listed(Ready));
    EXPECT_EQ(game.textIn(heroCardId(Ready), "level"), "Lv.1");
    EXPECT_EQ(getResourceByType(EResourceType::HeroFrag, Ready), 0);
}

TEST_F(Collection, ASkillOpensAndIsChosenForASlot) {
    game.press("hero");
    game.press("skills");
    // Taken from the list's own order, so the test holds when skills are added or renumbered. It
    // needs at least two skills.
    int id = getAllSkillLines({})[1].skillId;
    std::string first = format("skill%d", id);
    game.press(first);
    EXPECT_TRUE(game.in(first).part("getWay").shown());
    // The button for using a skill belongs to the choice for a slot, which comes further down;
    // browsing doesn't show it.
    EXPECT_FALSE(game.in(first).part("use").shown());
    game.shot("skills");
    game.press("filter");
    game.press("tags3");
    game.press("confirm");
    showHeroWndSkill(id);  // despite the filter, which hides it
    game.run(0.6);
    EXPECT_TRUE(game.in(first).part("getWay").shown());

    showHeroSkillSelectWnd(getHeroByTemplateId(Caesar), 5);
    game.run(0.5);
    game.shot("skill_choice");
    game.press("use");
    EXPECT_EQ(game.top(), "tzHeroWnd");
    // Slots count from 1 and SkillList from 0, so slot 5 is entry 4.
    EXPECT_EQ(getHeroByTemplateId(Caesar)->SkillList.at(4).State, ESkillState::ActiveSet);
}

TEST_F(Collection, ASlotTellsWhatOpensItOrLetsThePlayerChoose) {
    showHeroIntroduceTab(Caesar, EIntroduceTab::Info);  // its slots serve for any hero here
    Panel slot(*game.part("slots").children().front());
    auto tapSlot = [&](int hero, int index) {
        // The same slot is filled anew for each hero and index, so one panel serves all the cases.
        showSkillSlot(slot, getHeroByTemplateId(hero), index);
        slot.part<Button>("").tap();
    };
    tapSlot(1102, 5);
    EXPECT_TRUE(slot.part("lock").visible);
    EXPECT_EQ(game.notice(), "Opens when the hero reaches gold quality.");
    // Slot 6 must not open the choice. It is tried before slot 5, which does open it and would
    // leave another window on top.
    tapSlot(Caesar, 6);
    EXPECT_EQ(game.top(), "tzHeroIntroduceWnd");
    tapSlot(Caesar, 5);
    EXPECT_EQ(game.top(), "tzHeroSkillSelectWnd");
}

TEST_F(Collection, AnEntryReachesTheHandbooksTarget) {
    constexpr int Waiting = 1101;
    game.press("menu");
    game.press("handbook");
    ASSERT_EQ(game.top(), "tzHandbookWnd");
    game.shot("handbook");
    // The target counts the entries of all rarities, a heading only its own. There are 4 in all, 3
    // of them in this rarity; one more makes 5/5 and 4/30.
    EXPECT_EQ(game.text("target"), "1 more to go");
    EXPECT_EQ(game.textIn("rarity3", "heading"), "3/30");
    game.press(heroCardId(Waiting));
    game.backTo("tzHandbookWnd");
    EXPECT_EQ(game.textIn("rarity3", "heading"), "4/30");
    EXPECT_EQ(game.text("progress"), "5/5");
    auto diamonds = getResourceMoneyByType(EMoneyType::Diamond);
    game.press("claim");
    game.backTo("tzHandbookWnd");
    // Key 5 is the target just reached. After the claim the next target is 8 while the count stays
    // at 5, hence 5/8.
    EXPECT_EQ(getResourceMoneyByType(EMoneyType::Diamond) - diamonds, tzHandbookTable[5].awardList.at(0).Count);
    EXPECT_EQ(game.text("progress"), "5/8");
    // The hero has been entered by now, so the same card opens the encyclopedia instead of adding
    // an entry.
    game.press(heroCardId(Waiting));
    EXPECT_EQ(game.top(), "tzHeroIntroduceWnd");
}

TEST_F(Collection, AHeroIsRatedOnceADay) {
    encyclopedia(Lacking);
    game.press("rate");
    EXPECT_EQ(game.notice(), "Only players who own this hero can rate it.");
    encyclopedia(Caesar);
    // Read before rating, to be compared with one more afterwards. The value is optional and is
    // filled by the server's answer, which the half second in encyclopedia() leaves time for.
    int raters = g_Self::kIntroHandler->of(Caesar).IntroHeroStar->HeroIntroStar.StarNum;
    game.press("rate");
    // The first tap gives four stars; the second, on the same star, takes it back and leaves the
    // three expected below.
    for (int taps = 0; taps < 2; ++taps) game.press("star4");
    game.press("confirm");
    EXPECT_EQ(game.top(), "tzHeroIntroduceWnd");
    EXPECT_EQ(game.text("raters"), format("%d ratings", raters + 1));
    EXPECT_EQ(g_Self::kIntroHandler->of(Caesar).IntroHeroStar->SelfIntroStar.Star, 3);
    game.press("rate");
    game.press("confirm");
    // The wait starts at 24 hours. Leaving out the last digit accepts 23:59:50 to 23:59:59, so the
    // test has some seconds to get here.
    EXPECT_TRUE(game.notice().starts_with("You can do this again in 23:59:5")) << game.notice();
    // A refused rating leaves its window open, whereas the accepted one above closed it.
    EXPECT_EQ(game.top(), "tzHeroIntroduceScoreWnd");
}

TEST_F(Collection, ALateAnswerBelongsToItsOwnHero) {
    // Has to be set before the first page opens, since opening it sends the request whose answer
    // is to be late.
    game.server().faults.next("GS_Intro_HeroStar", Fault::Late, 2);
    encyclopedia(Caesar);
    encyclopedia(Scipio);
    auto scipio = [] { return g_Self::kIntroHandler->of(Scipio).IntroHeroStar; };
    // Whichever answer has come by now, the rating may be shown only if Scipio's own is there;
    // Caesar's alone must not fill his page.
    EXPECT_EQ(game.shown("rating"), scipio().has_value());
    // Waits for both answers, so that Caesar's has had its chance to overwrite the page.
    ASSERT_TRUE(game.until([&] { return scipio() && g_Self::kIntroHandler->of(Caesar).IntroHeroStar; }));
    EXPECT_EQ(game.text("raters"), format("%d ratings", scipio()->HeroIntroStar.StarNum));
}

TEST_F(Collection, PagesAskAtMostEveryTenSeconds) {
    // Declared before the listeners, so it outlives the callback that refers to it.
    int answers = 0;
    Listeners listeners;
    listeners.on(Event_Update_IntroHero, [&] { ++answers; });
    encyclopedia(Caesar);
    game.shot("encyclopedia");
    game.press("skills");
    auto& used = g_Self::kIntroHandler->of(Caesar).SkillList.at(0);
    // Count is in tenths of a percent, and %g drops a needless zero: 253 is shown as 25.3% and 250
    // as 25%.
    EXPECT_EQ(game.textIn(format("skill%d", used.SkillId), "count"), format("%g%%", used.Count / 10.));
    game.shot("encyclopedia_skills");
    game.press("squads");
    EXPECT_EQ(game.text("player"), g_Self::kIntroHandler->of(Caesar).TeamList.at(0).PlayerName);
    game.shot("encyclopedia_squads");
    game.press("skills");
    // Four pages have been opened, skills twice, yet only two updates came, as what is less than
    // ten seconds old isn't asked for again.
    EXPECT_EQ(answers, 2);
    game.run(10);
    game.press("squads");
    EXPECT_EQ(answers, 3);
}

TEST_F(Collection, AVoteLeavesWhatIsBeingTyped) {
    encyclopedia(Caesar, EIntroduceTab::Comment);
    // The reference follows the handler's data through the votes, while the two numbers keep the
    // counts from before them.
    auto& comments = g_Self::kIntroHandler->of(Caesar).CommentList;
    int likes = comments.at(0).Like, dislikes = comments.at(0).Dislike;
    EXPECT_TRUE(game.in("comment1").part("hot").shown());
    EXPECT_FALSE(game.in("comment2").part("hot").shown());
    game.type("input", " Veni vidi vici! ");
    game.press("comment1", "like");
    EXPECT_EQ(game.in("comment1").panel("like").part<Label>("votes").text(), std::to_string(likes + 1));
    game.shot("encyclopedia_comments");
    // A vote for the other side replaces the first: the like is withdrawn and a dislike counted.
    // The same vote again withdraws that too, which brings back the starting numbers.
    game.press("comment1", "dislike");
    EXPECT_EQ(std::pair(comments[0].Like, comments[0].Dislike), std::pair(likes, dislikes + 1));
    game.press("comment1", "dislike");
    EXPECT_EQ(comments[0].Dislike, dislikes);

    // This text is refused and stays in the field. The next one lacks only the exclamation mark;
    // it is accepted, stored without the outer spaces, and the field is emptied.
    game.press("send");
    EXPECT_EQ(game.notice(), getStringTable(10764));
    EXPECT_EQ(game.text("input"), " Veni vidi vici! ");
    game.type("input", " Veni vidi vici ");
    game.press("send");
    EXPECT_EQ(game.text("input"), "");
    EXPECT_EQ(comments.back().Comment, "Veni vidi vici");
    // The field is empty now, yet the notice is about waiting, so the waiting time is checked
    // before the text.
    game.press("send");
    EXPECT_TRUE(game.notice().starts_with("You can do this again"));
}

TEST_F(Collection, AHeroOfFiveStarsMayBeCommentedAtOnce) {
    // Changes the server's copy and waits until the client has been told.
    auto reach = [&](int star) {
        game.player().hero(Scipio)->HeroBaseInfo.Star = star;
        game.run(3);
    };
    reach(4);
    encyclopedia(Scipio, EIntroduceTab::Comment);
    EXPECT_TRUE(game.part("send").grey);
    // The page stays open meanwhile, so the button has to be refreshed by the update itself and
    // not by opening the page.
    reach(5);
    EXPECT_FALSE(game.part("send").grey);
}

TEST_F(Collection, AStoryIsUnlockedForItsAward) {
    encyclopedia(Caesar);
    game.press("story");
    game.press("chapter4");
    EXPECT_EQ(game.notice(), "Opens when the hero has 6 stars.");
    auto diamonds = getResourceMoneyByType(EMoneyType::Diamond);
    game.press("chapter2");
    // The award may have opened windows of its own, which are left before the story is looked at.
    game.backTo("tzHeroDescWnd");
    EXPECT_GT(getResourceMoneyByType(EMoneyType::Diamond), diamonds);
    // Chapter 2 was the last one he could unlock; chapter 4 still lacks stars and must not keep
    // the red point alive.
    EXPECT_FALSE(g_Self::kIntroHandler->hasHeroDescribeNotify(Caesar));
    EXPECT_TRUE(game.in("chapter2").part("words").shown());
    game.shot("story");
    // Only one chapter is unfolded at a time, so opening the first folds the second.
    game.press("chapter1", "header");
    EXPECT_TRUE(game.in("chapter1").part("words").shown());
    EXPECT_FALSE(game.in("chapter2").part("words").shown());
}

TEST_F(Collection, AStoryNamesItsHeroByTheKey) {
    constexpr int Semiramis = 2401;
    game.player().give(EResourceType::Hero, Semiramis, 1);
    // Chapter 4 asks for six stars; with eight, all six chapters open. The hero has to be given
    // first, or there is none to edit.
    game.player().hero(Semiramis)->HeroBaseInfo.Star = 8;
    game.run(3);
    encyclopedia(Semiramis);
    game.press("story");
    for (auto chapter : {"chapter1", "chapter2", "chapter3", "chapter4", "chapter5", "chapter6"}) {
        game.press(chapter);
        game.backTo("tzHeroDescWnd");
    }
    EXPECT_TRUE(game.textIn("chapter6", "words").starts_with("When her son wanted the throne, Semiramis gave"));
}

TEST_F(Collection, AResetGivesWhatThePreviewShowed) {
    constexpr int Smeltery = 1;
    auto& city = dynamic_cast<CityMap&>(game.part("city"));
    // The tap below uses the building's place on the screen, so the map has to move there and come
    // to rest first.
    city.gotoPointPos(Smeltery);
    game.run(1);
    game.tap(city.mapNodeMgr.nodelist.at(Smeltery)->spriteBg->screenRect().center());
    ASSERT_TRUE(game.until([&] { return game.top() == "tzDecomposeListWnd"; }, 2));
    game.run(0.5);
    game.press("reset");
    ASSERT_EQ(game.top(), "tzHeroResetWnd");
    // Without a hero the button only gives a notice; the window stays and the choice can follow.
    game.press("reset");
    EXPECT_EQ(game.notice(), "Choose a hero first.");
    game.press("slot");
    game.press("hero1001");
    ASSERT_EQ(game.top(), "tzHeroResetWnd");
    EXPECT_EQ(game.text("cost"), "1");
    game.run(1);
    game.shot("reset");
    auto exp = getResourceMoneyByType(EMoneyType::HeroExp);
    // The first refund is the hero experience. Its label holds a formatted amount, so the real
    // gain is formatted in the same way before comparing.
    auto* first = dynamic_cast<tzItem*>(game.part("refund").children().front());
    std::string shownExp = first->lbNum->text();

    game.press("reset");
    game.shot("reset_running");
    game.back();  // has to wait, like any touch
    game.run(1);
    game.backTo("tzHeroResetWnd");
    EXPECT_EQ(getHeroByTemplateId(Caesar)->HeroBaseInfo.Level, 1);
    EXPECT_EQ(formatMoney(getResourceMoneyByType(EMoneyType::HeroExp) - exp), shownExp);
    EXPECT_EQ(game.text("tip"), "Choose a hero to reset.");
    EXPECT_EQ(power(), "");  // not shown for a loss of power
}

TEST_F(Collection, ARiseOfPowerCountsUpFromWhatWasSeenLast) {
    // Hands the client a copy of its own role with more power, in the way an update would; the
    // server isn't involved.
    auto rise = [&](int by) {
        RoleBaseInfo role = *g_GameData::RoleBaseInfo;
        role.FV += by;
        g_Self::updateBaseInfo(role);
    };
    auto start = g_Self::getFightValue();
    rise(1000);
    // The role already has the new value, but the popup starts from the old one.
    EXPECT_EQ(power(), std::to_string(start));
    EXPECT_EQ(game.top(), "tzMainWnd");
    game.run(0.7);
    game.shot("power");
    std::string midway = power();
    // The rise of 1000 is counted in steps of 40, 25 in all, so a value on the way differs from
    // the start by a multiple of 40.
    EXPECT_EQ((std::stoll(midway) - start) % 40, 0);
    // A rise during the count neither restarts nor jumps: the popup stays at the value reached and
    // goes on to the new sum, 1000 + 500 above the start.
    rise(500);
    EXPECT_EQ(power(), midway);
    game.run(1.5);
    EXPECT_EQ(power(), std::to_string(start + 1500));
    game.run(0.6);
    // Once the popup has gone, an update without a change of power must not bring it back.
    rise(0);
    EXPECT_EQ(power(), "");
}
