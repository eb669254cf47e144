// After a battle: the win and lose windows, and the practice ground that leads to them without a server.
#include "engine/scene/layout/check.h"
#include "game/battle/line_up/battle_modes.h"
#include "game/battle/line_up/practice.h"
#include "game/battle/results/battle_figures.h"
#include "game/battle/system/combat_system.h"
#include "game/common/tables/hero_tables.h"
#include "game/common/window/link.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/social/bloody_contest/bloody_windows.h"
#include "protocol/exchange.h"
#include "protocol/replay.h"
#include "tests/battle/line_up_game.h"
#include "tests/sent.h"

constexpr int Caesar = 1001, FirstHero = 1092, SecondHero = 1192;
constexpr int Ladder = 992, Plain = 993;  // battle types of these tests

using Story = std::vector<std::string>;
// The callbacks and events of a battle's end, in the order they came. Tests take them out with
// std::exchange, so the next battle in the same test starts with an empty story.
static Story steps;
static bool ladderGoesOn = true;
// A step that comes while the battle is still going is written as "too early", so comparing a
// story also proves that the battle was finished first.
static void note(const char* step) { steps.push_back(g_CombatSystem->isFighting() ? "too early" : step); }
BATTLE_MODE(ladder, {Ladder},
            {.progress = [] { return WinProgress{"Rungs 5 to 5", true}; },
             .hasNext = [] { return ladderGoesOn; },
             .next = [] { note("next"); },
             .closed = [] { note("closed"); },
             .retry = [] { note("retry"); },
             .returned = [] { note("returned"); }})

namespace {
// The story and the ladder's switch are static and outlive a test, so the constructor resets them
// before it starts to listen.
class Results : public testing::Test {
protected:
    Results() {
        steps.clear();
        ladderGoesOn = true;
        listeners.on(Event_BalanceOver_Win, [] { note("won"); });
        listeners.on(Event_BalanceOver_Lose, [] { note("lost"); });
    }
    // The battle ends before anybody has struck a blow.
    void end(int combatType, int result, int awards = 0) {
        // Indices below FieldSlots are the own side and the rest the enemy's, so
        // heroes[FieldSlots] stands on the enemy's first slot.
        Practice teams;
        teams.heroes[0] = {FirstHero};
        teams.heroes[1] = {SecondHero};
        teams.heroes[FieldSlots] = {Caesar};
        BattleReady ready{.BattleInfo = teams.battle()};
        // Equal attributes on both sides make the two own heroes equals, which the test of the
        // best hero depends on.
        for (auto* team : {&ready.BattleInfo.Self[0], &ready.BattleInfo.Enemy[0]})
            for (auto& hero : team->HeroList)
                for (int type = 1; type <= EAttrType::MaxNum; ++type)
                    hero.AttrList.push_back({type, EAttrAdditionType::Fixed, 1e4});
        g_CombatSystem->startBattle(ready, combatType);
        // Paused at once, the battle can't decide anything itself, and the result passed in is the
        // one shown.
        g_CombatSystem->pause(this);
        g_CombatSystem->setBalanceAwards(ResultInfo{.UUID = "1:2:3"}, result,
                                         AwardList(awards, {EResourceType::Money, EMoneyType::Gold, 5}));
        showBalance();
        game.run(1);
    }
    LineUpGame game;
    Listeners listeners;
};
}

TEST_F(Results, EveryWayOutOfTheWinWindowFinishesTheBattleFirst) {
    // Six awards fit without the strip; with seven, further down, it appears.
    end(Ladder, EBattleResult::Win1, 6);
    EXPECT_EQ(game.text("btnNext"), "Next");
    EXPECT_EQ(game.text("progress"), "Rungs 5 to 5");
    EXPECT_FALSE(game.shown("awardStrip"));
    game.press("btnNext");
    // The mode's own callback runs before the general event, and neither was too early.
    EXPECT_EQ(std::exchange(steps, {}), (Story{"next", "won"}));
    EXPECT_EQ(game.top(), "tzMainWnd");

    end(Ladder, EBattleResult::Win3, 7);
    game.press("awardStrip");
    game.shot("win_many_awards");
    EXPECT_TRUE(steps.empty());
    // Closes what the strip opened but keeps the win window, whose banner is pressed next. The
    // story is still empty, since looking at awards doesn't leave the battle.
    Windows::hideAll(Windows::find("tzBalanceWinWnd"));
    // Leaving by the banner counts as closing, even though the ladder has a next rung.
    game.press("banner");
    EXPECT_EQ(std::exchange(steps, {}), (Story{"closed", "won"}));

    // Without a next battle the same button reads "Done" and takes the closing way.
    ladderGoesOn = false;
    end(Ladder, EBattleResult::Win2);
    EXPECT_EQ(game.text("btnNext"), "Done");
    EXPECT_FALSE(game.shown("awardArea"));
    game.press("btnNext");
    EXPECT_EQ(steps, (Story{"closed", "won"}));
}

TEST_F(Results, OfTwoEqualsThePanelHonoursTheLaterAndTheStatisticsTheEarlier) {
    end(Plain, EBattleResult::Win1);
    // Neither own hero has struck a blow and both have the same attributes, so the choice rests on
    // order alone: SecondHero for the panel, the front hero for the statistics.
    EXPECT_EQ(mvpAvatarId(ownFigures()), qnHeroTable[SecondHero].avatarId);
    EXPECT_TRUE(lastBattleFigures().sides->front().heroes.front().mvp);
    game.press("statistics");
    EXPECT_EQ(game.textIn("right", "name"), "BOSS");
}

TEST_F(Results, WhatIsBoughtMeanwhileIsShownAtOnceUnlessItWouldCoverTheResult) {
    auto buy = [] { send(GS_Exchange_Money_Req{.MoneyType = EMoneyType::Tili, .Count = 1, .showsAwards = true}); };
    auto isShown = [] { return bool(Windows::shown("tzAwardWnd")); };
    // The purchase has to wait while the win window is on top, and its awards appear within two
    // seconds of leaving it.
    end(Plain, EBattleResult::Win1, 1);
    buy();
    EXPECT_FALSE(game.until(isShown, 5));
    game.back();
    EXPECT_TRUE(game.until(isShown, 2));

    // Here the player went from the awards to a window that tells where to get things, so the
    // purchase is shown over it without waiting.
    end(Plain, EBattleResult::Win1, 1);
    game.press("awards");
    game.press("getWay");
    ASSERT_EQ(game.top(), "tzGetWayWnd");
    buy();
    EXPECT_TRUE(game.until(isShown, 2));
}

TEST_F(Results, TheNextBattleClosesTheLastOnesThoughAnotherHasBeenOpenSince) {
    end(Ladder, EBattleResult::Win1);
    // Another window has been opened and hidden since, so the battle's window isn't the last one
    // opened. It must still be found and closed.
    showBloodyRestartWnd();
    Windows::top()->hide();
    ASSERT_EQ(game.top(), "tzBalanceWinWnd");
    EXPECT_TRUE(leaveLastBattle());
    EXPECT_EQ(game.top(), "tzMainWnd");
}

TEST_F(Results, TheWinIsSharedWithTheWorldAfterAQuestion) {
    Sent<CS_Chat_BattleCollect_Req> sent;
    end(Plain, EBattleResult::Win1);
    game.press("share");
    // The first press only asks; the request goes out after the confirmation and carries the UUID
    // given in end().
    EXPECT_TRUE(sent.empty());
    game.press("confirm");
    EXPECT_EQ(game.notice(), "Shared!");
    ASSERT_EQ(sent.size(), 1);
    EXPECT_EQ(sent[0].UUID, "1:2:3");
}

TEST_F(Results, ALossOffersARetryAndWaysToGrow) {
    end(Ladder, EBattleResult::Fail);
    EXPECT_EQ(game.text("reason"), getStringTable(13070));
    EXPECT_TRUE(game.shown("finger"));
    EXPECT_EQ(layoutProblems(Windows::top()->root()), Story{});  // its sample, a practice battle, has no links
    game.shot("lose_links");
    game.press("retry");
    // A retry is no way out: neither "lost" nor "returned" may be noted.
    EXPECT_EQ(std::exchange(steps, {}), Story{"retry"});

    end(Ladder, EBattleResult::Fail);
    // The finger was shown at the first loss and doesn't come again at the second.
    EXPECT_FALSE(game.shown("finger"));
    game.back();
    EXPECT_EQ(std::exchange(steps, {}), (Story{"lost", "returned"}));

    end(Plain, EBattleResult::Fail);
    // Plain has no retry callback, so the button is missing. The way to the formation must still
    // finish the battle.
    EXPECT_FALSE(game.shown("retry"));
    game.press("toFormation");
    EXPECT_EQ(game.top(), "tzHeroWnd");
    EXPECT_TRUE(game.shown("slot1"));
    EXPECT_FALSE(g_CombatSystem->isFighting());
    EXPECT_TRUE(steps.empty());
}

static std::string cellOf(Game& game, std::string_view list, int index) {
    return dynamic_cast<ListView&>(game.part(list)).cell(index)->id;
}

TEST(PracticeGround, AFightIsStagedAndSeenToItsResult) {
    LineUpGame game({.start = Start::InGame, .channel = "googleplay"});
    execLink("train");
    game.run(0.5);
    EXPECT_FALSE(game.shown("abilityTab"));
    auto first = cellOf(game, "heroes", 0), second = cellOf(game, "heroes", 1);
    game.press(first);
    game.press("fight");
    EXPECT_EQ(game.notice(), getStringTable(10198));
    game.press(first);
    game.press("fight");
    EXPECT_EQ(game.notice(), getStringTable(11875));
    // A hero dropped on the other side becomes an enemy. The same one is looked for on enemy2
    // after the battle.
    game.drag("slot2", "enemy2");
    game.press(second);

    game.press("skillTab");
    game.press("slot1");  // doesn't remove the hero on this page
    game.press(cellOf(game, "skills", 0));
    game.shot("practice_skills");
    game.press("slot1", "skill1");
    game.press(cellOf(game, "skills", 0));
    game.press("slot1", "skill2");
    EXPECT_EQ(game.notice(), getStringTable(13093));

    // The enemy's level is brought down to 1 so that the battle can be expected to end in a win.
    game.tap(Panel(game.part("rightLevel")).part("bar").screenPoint({0, 5}));
    game.press("rightLevel", "less");
    EXPECT_EQ(game.textIn("rightLevel", "level"), "Lv.1");
    game.press("fight");
    // This battle is really fought, hence the long limit of 120.
    ASSERT_TRUE(game.until([&] { return game.top() == "tzBalanceWinWnd"; }, 120));
    game.run(1);
    game.shot("practice_won");
    // A battle from the practice ground can be neither shared nor collected.
    EXPECT_FALSE(game.shown("share"));
    game.press("statistics");
    EXPECT_FALSE(game.shown("collect"));
    EXPECT_EQ(game.textIn("left", "power"), "---");
    game.press("report");
    EXPECT_EQ(game.top(), "tzCombatReportWnd");
    // Three steps back leave the report, the statistics and the win window, and the practice
    // ground must still have its line-up.
    for (int windows = 0; windows < 3; ++windows) game.back();
    game.run(0.5);
    ASSERT_EQ(game.top(), "tzCombatTrainWnd");
    EXPECT_EQ(format("hero%d", game.heroOn("enemy2")), first);
}

TEST(PracticeGround, SkillsCloseRanksAndAbilitiesStayWithTheirSlots) {
    Game tables({.start = Start::Empty});
    Practice practice;
    // The same hero may stand on several slots; place() fails once none is free.
    for (int slot = 0; slot < Practice::Slots; ++slot) EXPECT_TRUE(practice.place(Caesar));
    EXPECT_FALSE(practice.place(Caesar));
    // Index 8 is the enemy's third slot, 8 - 6 = 2 counted from 0, so the hero is at(2) with Index
    // 3. His empty first skill is skipped, and 101 moves up to index 4.
    practice.heroes[8].skills = {0, 101};
    practice.abilities[8] = 7;
    auto hero = practice.battle().Enemy.at(0).HeroList.at(2);
    EXPECT_EQ(hero.Index, 3);
    EXPECT_EQ(std::pair(hero.SkillList.back().Index, hero.SkillList.back().SkillId), std::pair(4, 101));
    EXPECT_EQ(hero.Arms.AbilityList, std::vector{7});
}
