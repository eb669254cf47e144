/*
 * Plays the bar's draws and their reveal. The first test draws against the local server and
 * follows tickets, fragments and the pool's count; the second hands a made-up result to the window
 * and steps through it; the third marks awards directly in the client's data. The first depends on
 * its order, since every draw adds to the count that the last checks read.
 */
#include "protocol/bar.h"
#include "game/common/foundation/holdings.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/heroes/draw/bar_handler.h"
#include "game/heroes/draw/bar_wnd.h"
#include "game/heroes/draw/draw_result.h"
#include "tests/game.h"

constexpr int Scipio = 1003, Crixus = 1011, Ninja = 1891;  // the best, a fine one, and whom the first draw brings

TEST(Bar, DrawsFromTheServer) {
    Game game({.start = Start::InGame});
    showBarWnd();
    game.run(0.5);
    auto tickets = getResourceMoneyByType(EMoneyType::BarSoldier),
         pieces = getResourceByType(EResourceType::HeroFrag, Ninja);
    game.tap("one");  // free, once a day
    ASSERT_TRUE(game.until([&] { return Windows::find("tzBarGetItemWnd") && game.shown("tzBarGetItemWnd.btnSure"); }));
    EXPECT_EQ(getResourceMoneyByType(EMoneyType::BarSoldier), tickets);
    // The player has the Ninja already, so the draw brings as many fragments as summoning him
    // takes.
    EXPECT_EQ(getResourceByType(EResourceType::HeroFrag, Ninja), pieces + getHeroComposeNeed(Ninja).frag);
    EXPECT_EQ(game.text("tzBarGetItemWnd.name"), "Ninja");
    game.run(1);
    game.tap("tzBarGetItemWnd.btnAgain");
    ASSERT_TRUE(game.until([&] { return g_GameData::BarInfo->Normal->TotalCount == 2; }));
    // The free draw is spent, so the second one costs a ticket.
    EXPECT_EQ(getResourceMoneyByType(EMoneyType::BarSoldier), tickets - 1);

    Windows::top()->hide();
    game.run(3);
    for (int ten = 0; ten < 2; ++ten) {
        EXPECT_TRUE(g_Self::kBarHandler->draw(EBarType::Normal, ManyDraws));
        // No frame has run since the first call, so its answer is still due and a second request
        // must be turned down.
        EXPECT_FALSE(g_Self::kBarHandler->draw(EBarType::Normal, ManyDraws));  // a finger that taps twice
        game.run(2);
    }
    auto& pool = *g_GameData::BarInfo->Normal;
    // Two single draws and two times ten.
    EXPECT_EQ(pool.TotalCount, 22);
    EXPECT_TRUE(pool.TargetAward->reached());
    EXPECT_FALSE(g_Self::kBarHandler->isXinShouBar());
}

TEST(Bar, RareHeroesHoldTheRevealUntilTheyWereSeen) {
    Game game({.start = Start::InGame});
    int again = 0;
    // The last field says whether the player had the hero. The second Crixus has it set and gets
    // no card, while Scipio has it set, too, and is still shown.
    showDrawResultWnd({.awards = {{EResourceType::Hero, Crixus, 1, false},
                                  {EResourceType::Hero, Crixus, 1, true},
                                  {EResourceType::Hero, Scipio, 1, true},
                                  {EResourceType::Money, EMoneyType::Gold, 100}},
                       .ticket = EMoneyType::BarSoldier,
                       .count = 10,
                       .again = [&] { return ++again > 1; }});
    for (auto name : {"Crixus", "Scipio"}) {  // a second Crixus is nothing new
        ASSERT_TRUE(game.until([&] { return game.top() == "tzBarGetHeroCardWnd"; }));
        EXPECT_EQ(game.text("name"), name);
        EXPECT_FALSE(game.shown("tzBarGetTenWnd.btnSure"));
        game.run(3);
        game.tap("next");
    }
    // The button was held back as long as a hero's card was waiting; it comes once both have been
    // passed.
    ASSERT_TRUE(game.until([&] { return game.shown("tzBarGetTenWnd.btnSure"); }));
    EXPECT_EQ(game.top(), "tzAwardWnd");  // the gold
    game.run(4);
    game.tap("btnAgain");
    EXPECT_EQ(game.top(), "tzBarGetTenWnd");  // refused
    game.tap("btnAgain");
    EXPECT_NE(game.top(), "tzBarGetTenWnd");
}

TEST(Bar, TellsNewHeroesFromThoseThatThePlayerHas) {
    g_GameData::HeroList.edit() = {makeRef(HeroInfo{.HeroBaseInfo = {.TemplateId = Scipio}})};
    // The first Crixus is new and makes the second one owned. The money bears Scipio's number but
    // is no hero, so it stays unmarked, while Scipio himself is in the list.
    AwardList awards{{EResourceType::Hero, Crixus, 1},
                     {EResourceType::Money, Scipio, 1},
                     {EResourceType::Hero, Crixus, 1},
                     {EResourceType::Hero, Scipio, 1}};
    markOwnedHeroes(awards);
    std::vector<bool> had;
    for (auto& award : awards) had.push_back(award.bHave);
    EXPECT_EQ(had, (std::vector<bool>{false, false, true, true}));
    g_GameData::own.clear();
}
