// The campaign by taps: from the globe through a level and back, sweeps and targets.
#include "engine/base/random.h"
#include "engine/scene/stage.h"
#include "game/battle/line_up/battle_modes.h"
#include "game/battle/rules/battle.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/player_tables.h"
#include "game/common/window/link.h"
#include "game/heroes/bag/boxes.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/modes/campaign/force_level_wnd.h"
#include "game/modes/campaign/force_wnd.h"
#include "protocol/entry_of.h"
#include "tests/entry/tutorial/pupil.h"
#include "tests/modes/campaign_game.h"
#include "tests/replaced.h"
#include "tests/sent.h"

static int passed() { return g_GameData::ForceInfo->LevelId; }
static std::int64_t tili() { return getResourceMoneyByType(EMoneyType::Tili); }
// Needs the campaign window to exist, as its pointer isn't checked.
static int selected() { return findWnd<tzForceWnd>()->selectedChapter(); }

// Returns nothing because ASSERT_TRUE can only be used in a function returning void.
static void enterAsNewPlayer(CampaignGame& game) {
    enterUntaught(game);
    game.run(1);
    execLink("force");
    ASSERT_TRUE(game.reaches("tzForceWnd"));
}

TEST(Campaign, ANewPlayerFightsFromTheGlobeOnToTheFirstBoss) {
    CampaignGame game({.start = Start::Login});
    enterAsNewPlayer(game);
    game.shot("campaign_first_globe");
    EXPECT_EQ(game.text("chapterName"), "Chapter 1");
    EXPECT_FALSE(game.shown("btnElite") || game.shown("marker3"));
    game.press("btnChapter");
    EXPECT_EQ(game.text("level"), "1-1");
    EXPECT_TRUE(game.part("dot2").grey && !game.part("dot3").grey);
    auto before = tili();
    game.press("btnFight");
    game.shot("campaign_sword");
    // The blocking window is on top straight after the tap; fightUntil then waits for the line-up
    // to come up.
    EXPECT_EQ(game.top(), "tzModelWnd");
    ASSERT_TRUE(game.fightUntil("tzBalanceWinWnd"));
    game.run(2);
    game.shot("campaign_first_win");
    EXPECT_EQ(passed(), 1001);
    EXPECT_EQ(tili(), before - ForceTili);
    EXPECT_EQ(game.text("btnNext"), "Next");

    game.press("btnNext");
    // The second win brings a hero and a new level. Their windows come one after the other before
    // the result, so each has to be tapped away in this order.
    ASSERT_TRUE(game.fightUntil("tzBarGetHeroCardWnd"));
    ASSERT_TRUE(getHeroByTemplateId(1192));
    game.run(1);
    game.press("next");
    ASSERT_TRUE(game.reaches("tzShowLevelUpWnd"));
    game.run(1);
    game.press("next");
    ASSERT_TRUE(game.reaches("tzBalanceWinWnd"));
    game.press("btnNext");
    ASSERT_TRUE(game.reaches("tzLevelWnd"));
    EXPECT_EQ(game.text("title"), "1-3");
    EXPECT_FALSE(game.shown("sweep"));
    // The hero won a moment ago, 1192, joins for the boss.
    game.lineUp({0, 1092, 0, 0, 1192});
    game.press("btnFight");
    ASSERT_TRUE(game.reaches("tzEmbattleWnd"));
    game.run(1);
    game.shot("campaign_boss_line_up");
    game.press("btnFight");
    ASSERT_TRUE(game.until([&] { return game.shown("qnCombatWnd.bossComing"); }));
    auto& battle = g_CombatSystem->battle();
    // Waits until the first round runs with nothing above the battle, otherwise the boss's health
    // bar would be looked for under another window.
    ASSERT_TRUE(game.watchUntil([&] { return battle.rounds.getCurRound() > 0 && game.top() == "qnCombatWnd"; }));
    EXPECT_TRUE(game.shown("bossHp"));
    game.shot("campaign_boss");
    // The guards' flight is a passing state within the battle, so it has to be awaited before the
    // result window.
    ASSERT_TRUE(game.watchUntil([&] { return battle.subState() == FightSubState_GuardsFlee; }));
    ASSERT_TRUE(game.watchUntil([&] { return game.top() == "tzBalanceWinWnd"; }));
    game.run(2);
    EXPECT_GT(g_Self::kForceHandler->getStarsByLevelId(1003), 0);
    game.press("btnNext");
    // After 1-2 the button led to the level's own window first; here it goes straight to the
    // line-up, for 1004.
    ASSERT_TRUE(game.reaches("tzEmbattleWnd"));
    EXPECT_EQ(lastFight().param1, 1004);
}

TEST(Campaign, WhoLosesTriesAgainOrGoesToGrow) {
    CampaignGame game({.start = Start::Login});
    enterAsNewPlayer(game);
    // Leaves 2009 as the next level, which a beginner's team can't win.
    game.startAfter(2008);
    auto before = tili();
    showForceLevelWnd(2);
    game.run(0.5);
    game.press("btnFight");
    ASSERT_TRUE(game.reaches("tzLevelWnd"));
    game.press("btnFight");
    ASSERT_TRUE(game.fightUntil("tzBalanceLoseWnd"));
    game.run(2);
    game.press("retry");
    ASSERT_TRUE(game.fightUntil("tzBalanceLoseWnd"));
    EXPECT_EQ(passed(), 2008);
    // Two defeats cost no stamina. It may even have grown, as some recovers with time, hence no
    // exact comparison.
    EXPECT_GE(tili(), before);
    game.run(2);
    game.press("toHeroes");
    ASSERT_TRUE(game.reaches("tzHeroWnd"));
    // Leaving by this button has to end the battle too, not just cover it with another window.
    EXPECT_FALSE(g_CombatSystem->isFighting());
}

TEST(Campaign, ThreeWavesRunInOneAfterAnotherAndArePaidOnce) {
    CampaignGame game;
    constexpr int Last = 36009;
    game.startAfter(Last - 1);
    auto team = g_Self::kFormation->slots;  // with beginners in it, some waves last until fatigue sets in
    // Overwrites three slots from index 3 on and keeps the first three as they are.
    std::ranges::copy(std::array{1291, 1292, 1293}, team.begin() + 3);
    game.lineUp({team.begin(), team.end()});
    auto before = tili(), experience = getResourceMoneyByType(EMoneyType::HeroExp);
    // Has to exist before the fight, since it collects the requests sent while it lives.
    Sent<GS_Force_FightResult_Req> results;
    ASSERT_TRUE(game.toLineUp());
    game.run(1);
    game.press("btnFight");
    auto& battle = g_CombatSystem->battle();
    int fatigueNotices = 0;
    // Wraps a condition so that polling it also counts message boxes. Only the change from hidden
    // to shown counts, so a box that stays up over several polls is one notice. Each wrapper
    // starts with wasShown false.
    auto watching = [&](auto is) {
        return [&, is, wasShown = false]() mutable {
            bool shown = game.top() == "tzMessageBoxWnd";
            fatigueNotices += shown && !wasShown;
            wasShown = shown;
            return is();
        };
    };
    for (int wave = 1; wave <= 3; ++wave) {
        SCOPED_TRACE(wave);
        // The section alone isn't enough: the wave's first round must have begun, or the label
        // might still show the previous wave's round.
        ASSERT_TRUE(game.watchUntil(
            watching([&] { return battle.right.curSection == wave && battle.rounds.getCurRound() == 1; })));
        game.run(0.1);
        EXPECT_EQ(game.text("qnCombatWnd.round"), "1/20");
    }
    ASSERT_TRUE(game.watchUntil(watching([&] { return game.top() == "tzBalanceWinWnd"; })));
    EXPECT_EQ(fatigueNotices, 1);

    // Three waves make one fight, so a single result goes to the server. Sending it again below
    // must not pay a second time, and the experience is compared exactly for that reason.
    ASSERT_EQ(results.size(), 1u);
    send(results.front());
    game.run(2);
    EXPECT_EQ(getResourceMoneyByType(EMoneyType::HeroExp),
              experience + entryOf(qnForceLevelTable[Last].awardList, &DropInfo::Id, EMoneyType::HeroExp)->Count);
    EXPECT_NEAR(tili(), before - ForceTili, 1);               // some has recovered meanwhile
    EXPECT_EQ(game.text("tzBalanceWinWnd.btnNext"), "Done");  // the end of the campaign
}

TEST(Campaign, AFinishedChapterIsShownOnceAndTheFigureWalksOn) {
    constexpr auto Show = "tzShowNewForceChapterWnd";
    CampaignGame game;
    // Leaves the last level of chapter 20 to be won, so that this fight finishes the chapter.
    game.startAfter(20008);
    Sent<GS_Force_FightResult_Req> results;
    ASSERT_TRUE(game.toLineUp());
    ASSERT_TRUE(game.fightUntil("tzBalanceWinWnd"));
    send(results.front());  // as if the first answer was slow
    game.run(2);
    game.tap("btnNext");
    ASSERT_TRUE(game.until([&] { return game.top() == Show; }, 3)) << game.top();
    game.run(0.8);
    game.shot("campaign_new_chapter");
    ASSERT_TRUE(game.until([&] { return game.top() != Show; }, 3));
    game.run(0.9);
    // The walk begins when the announcement closes: after 0.9 seconds the old chapter is still
    // selected, and by 1.4 the figure has arrived.
    EXPECT_EQ(selected(), 20);
    game.run(0.5);
    EXPECT_EQ(selected(), 21);

    // Opened on another device, the window already shows that chapter and stays there.
    game.startAfter(21009);
    showForceWnd();
    EXPECT_EQ(game.top(), Show);
    game.run(4);
    EXPECT_EQ(selected(), 22);
    // The announcement was seen a moment ago, so opening the window again goes straight to the
    // globe.
    showForceWnd();
    EXPECT_EQ(game.top(), "tzForceWnd");
}

TEST(Campaign, WhatAChapterOpensIsAnnouncedOnce) {
    CampaignGame game;
    int opened = qnForceTable[5].desc_funId;
    game.startAfter(5008);
    // Taken out of the server's list and the client's own copy. If either still held it, the
    // function would count as claimed and nothing would be announced.
    std::erase(game.player()[g_GameData::FuncAwardInfo].FuncList, opened);
    std::erase(g_GameData::FuncAwardInfo.edit().FuncList, opened);
    ASSERT_TRUE(game.toLineUp());
    ASSERT_TRUE(game.fightUntil("tzBalanceWinWnd"));
    game.run(2);
    EXPECT_EQ(game.top(), "tzBalanceWinWnd") << "the victory isn't covered";
    game.press("btnNext");
    ASSERT_TRUE(game.reaches("tzNewFuncWnd"));
    game.run(3);
    game.press("get");
    EXPECT_TRUE(g_Self::isFuncAwardGetted(opened));
    game.run(5);
    EXPECT_EQ(game.top(), "tzForceWnd");
    EXPECT_EQ(selected(), 6);
}

TEST(Campaign, TheGlobeSpringsBackAndItsWalksAreTimedByDistance) {
    CampaignGame game;
    game.press("force");
    Globe& globe = game.globe();
    // The drag is measured against this angle: 500 to the right turn the globe by 20, and it has
    // to be back within 0.2 seconds of letting go.
    float rest = globe.angle();
    stage().touchDown(0, {100, 950});
    stage().touchMove(0, {600, 950});
    game.run(0.1);
    EXPECT_NEAR(globe.angle(), rest + 20, 0.01);
    stage().touchUp(0, {600, 950});
    game.run(0.2);
    EXPECT_NEAR(globe.angle(), rest, 0.01);

    game.press("marker5", "go");
    EXPECT_EQ(game.notice(), "Clear the earlier stages first.");
    // Each walk is checked just before and after its end. For 2 seconds the globe must still be
    // moving at 1.25 and the chapter be selected at 1.75.
    for (auto [marker, chapter, seconds] : {std::tuple{"marker2", 14, 2.}, {"marker5", 15, 1.}, {"marker1", 12, 1.}}) {
        game.press(marker, "go");
        game.run(seconds - 0.75);
        game.shot(format("campaign_walk_%d", chapter));
        EXPECT_TRUE(globe.isMoving());
        game.run(0.5);
        EXPECT_EQ(selected(), chapter);
        EXPECT_EQ(game.top(), "tzForceWnd");
    }

    findWnd<tzForceWnd>()->setTopBossScene(2);
    game.run(1);
    game.shot("campaign_chase");
    EXPECT_NEAR(globe.angle(), -15 * 11 - 18, 1);
    EXPECT_FALSE(game.shown("btnChapter"));
    findWnd<tzForceWnd>()->setTopScene(tzForceWnd::Scene::Campaign);

    // Closing it during a walk must not leave a blocker behind.
    findWnd<tzForceWnd>()->gotoNextForce(10);
    findWnd<tzForceWnd>()->onBackspace();
    game.run(0.5);
    EXPECT_FALSE(Windows::find("tzModelWnd")->isShow());
}

// Gives just the experience for one more level and lets the game run before looking again. The
// loop reads the client's level, which only changes once the server's news has arrived. Does
// nothing if the level is already reached.
static void reachLevel(CampaignGame& game, int level) {
    while (g_Self::getLevel() < level) {
        game.player().give({{EResourceType::Money, EMoneyType::RoleExp, getExpNeed(g_Self::getLevel())}}, false);
        game.run(1.5);
    }
}

TEST(Campaign, AChapterAboveTheRolesLevelStaysShut) {
    CampaignGame game({.start = Start::Login});
    enterAsNewPlayer(game);
    game.startAfter(2009);
    // Marks chapter 3 as announced already, so that this test is about the role's level alone.
    g_Self::kForceHandler->setChapterShown(3);
    showForceWnd();
    game.closeWindows("tzForceWnd");
    game.run(0.5);
    // Chapter 2 is finished, yet the figure waits there because the role is below level 3.
    EXPECT_EQ(selected(), 2);
    EXPECT_TRUE(game.text("hint").starts_with("Reach level 3 to open chapter 3\n"));
    game.shot("closed_chapter");
    EXPECT_EQ(game.textIn("marker5", "number"), "Lv.3");
    game.press("chapter3", "card");
    EXPECT_EQ(game.notice(), "Reach level 3 first.");
    for (int chapter : {1, 2}) {  // a look back changes nothing about where the player wants to go
        game.press(format("chapter%d", chapter), "card");
        ASSERT_TRUE(game.until([&] { return selected() == chapter; }));
    }
    game.press("btnChapter");
    ASSERT_TRUE(game.reaches("tzForceLevelWnd"));
    EXPECT_TRUE(game.text("hint").starts_with("Reach level 3 to open chapter 3\n"));
    game.shot("closed_chapter_map");

    reachLevel(game, 3);
    // The map stays open while the role grows, so the hint has to vanish without the window being
    // opened anew.
    EXPECT_EQ(game.text("tzForceLevelWnd.hint"), "");
    game.backTo("tzForceWnd");
    EXPECT_TRUE(game.until([] { return selected() == 3; })) << "the figure walks on as soon as it may";
}

TEST(Campaign, WhoPassesAChapterBeforeTheNextOneOpensWalksOnLater) {
    CampaignGame game({.start = Start::Login});
    enterAsNewPlayer(game);
    // The window is first opened with one level of chapter 2 left. The last level is passed only
    // afterwards, so the window learns of it while it is already there.
    game.startAfter(2008);
    g_Self::kForceHandler->setChapterShown(3);
    showForceWnd();
    game.closeWindows("tzForceWnd");
    game.startAfter(2009);
    // Returns to the globe twice. At level 2 chapter 3 is still shut, and that visit must not use
    // up the walk which is due at level 3.
    for (int level : {2, 3}) {
        game.press("btnChapter");
        reachLevel(game, level);
        game.backTo("tzForceWnd");
    }
    EXPECT_TRUE(game.until([] { return selected() == 3; }));
}

TEST(Campaign, ThreeStarsOpenSweepsWhichShowRoundByRound) {
    // Static, so that the lambda can write to it without a capture.
    static std::int64_t wanted;
    Replaced way(showGetWayWnd, [](int, int, std::int64_t need) { wanted = need; });
    CampaignGame game;
    game.press("force");
    game.press("marker3", "go");
    ASSERT_TRUE(game.reaches("tzForceWnd"));
    game.press("btnChapter");
    game.press("stage8", "go");
    EXPECT_EQ(game.text("level"), "15-9");
    game.press("btnFight");
    ASSERT_TRUE(game.reaches("tzLevelWnd"));
    EXPECT_FALSE(game.shown("sweepMany"));
    game.press("btnFight");
    ASSERT_TRUE(game.fightUntil("tzBalanceWinWnd"));
    game.run(2);
    EXPECT_EQ(game.text("btnNext"), "Done");
    game.press("btnNext");
    EXPECT_EQ(game.text("stars"), "9/9");

    game.press("btnFight");
    ASSERT_TRUE(game.reaches("tzLevelWnd"));
    // Ten rounds at 5 each take 50 and leave 49, one short of another ten. So the second tap on
    // many asks where to get 50, and a single round then leaves 44.
    game.setTili(50 + 49);
    game.press("sweepMany");
    ASSERT_EQ(game.top(), "tzForceSweepWnd");
    auto rows = game.part("rows").children();
    // The rows are all there from the start and appear one by one: the first is visible at once,
    // the tenth still transparent. Until the last has appeared there is no button to close or
    // repeat.
    EXPECT_TRUE(rows[0]->opacity == 1 && rows[9]->opacity == 0);
    EXPECT_FALSE(game.shown("close") || game.shown("once"));
    ASSERT_TRUE(game.until([&] { return game.shown("once"); }, 4));
    game.run(0.2);
    game.shot("campaign_swept");
    auto& rounds = dynamic_cast<ScrollView&>(game.part("rounds"));
    // The list has followed the rows down to its end.
    EXPECT_NEAR(rounds.scrolled().y, rounds.end().y, 1);
    EXPECT_EQ(Panel(*rows[9]).part<Label>("round").text(), "Round 10");
    EXPECT_EQ(game.text("manyTili"), "50/49");
    game.press("many");
    EXPECT_EQ(wanted, 50);
    game.press("once");
    // A single round isn't numbered.
    EXPECT_EQ(game.text("round"), "Rewards");
    EXPECT_EQ(tili(), 44);
}

TEST(Campaign, ASweepFromWhereToGetShowsTheUsualAwards) {
    CampaignGame game;
    send(GS_Force_SaoDang_Req{.LevelId = 14009, .Count = 1, .fromGetWay = true});
    game.run(1);
    EXPECT_NE(game.top(), "tzMainWnd");
    // The request carries fromGetWay, so its answer must open the general award window in place of
    // the campaign's own sweep window.
    EXPECT_FALSE(Windows::find("tzForceSweepWnd"));
}

TEST(Campaign, ATargetIsClaimedAndTheOthersAreReadOnTheLadder) {
    CampaignGame game;
    game.press("force");
    // The target is just reached. Once it is claimed, the same 11 perfect chapters are measured
    // against the next target, 13.
    EXPECT_EQ(game.text("targetCount"), "11/11");
    EXPECT_TRUE(game.shown("pointer"));
    game.press("btnAward");
    EXPECT_TRUE(g_Self::kBoxHandler->targetAwardSun);
    game.closeWindows("tzForceWnd");
    game.run(0.5);
    EXPECT_EQ(game.text("targetCount"), "11/13");
    game.press("btnAward");
    ASSERT_EQ(game.top(), "tzForceTargetWnd");
    // The ladder opens scrolled to the current target, at -485, not at its start.
    EXPECT_NEAR(dynamic_cast<ScrollView&>(game.part("ladder")).getContentOffset().y, -120 * 4 - 5, 1);
    game.press("get");
    EXPECT_EQ(game.notice(), "Finish more chapters with all stars to claim this.");
}

TEST(Campaign, TheLaddersLineFillsInHalves) {
    Game game({.start = Start::Empty});
    struct Case {
        int target, count;
        double lower, upper;
    };
    // The line between two rungs is split in the middle. From 3 to 6 that is 4.5, so at 4 the
    // upper half of rung 3 is filled by 1 / 1.5, or two thirds, and at 5 the lower half of rung 6
    // by 0.5 / 1.5, or one third. Above the last rung, 35, nothing fills.
    for (auto is : {Case{3, 4, 1, 2. / 3},
                    {6, 4, 0, 0},
                    {3, 5, 1, 1},
                    {6, 5, 1. / 3, 0},
                    {6, 6, 1, 0},
                    {9, 6, 0, 0},
                    {33, 36, 1, 1},
                    {35, 36, 1, 0}}) {
        SCOPED_TRACE(format("rung %d at %d", is.target, is.count));
        EXPECT_NEAR(linesOfRung(is.target, is.count).lower, is.lower, 1e-6);
        EXPECT_NEAR(linesOfRung(is.target, is.count).upper, is.upper, 1e-6);
    }
}

TEST(Campaign, ProgressIsReadFromTheLastLevelPassed) {
    Game game({.start = Start::InGame});
    auto& campaign = g_Self::kForceHandler;
    ForceInfo& info = g_GameData::ForceInfo.edit();
    using Access = qnForceHandler::Access;
    // Two levels with stars on record, one perfect and one not, and 1006 as the last level passed.
    info = {.LevelId = 1006, .ForceList = {{1, {{1003, 3}, {1006, 2}}}}};
    // The flags drop away one by one: three stars give all of them, two stars lose the last, the
    // next level in order keeps only the first, and the one after it has none.
    for (auto [level, access] : {std::pair{1003, Access{true, true, true}},
                                 {1006, {true, true, false}},
                                 {1007, {true, false, false}},
                                 {1008, {}}})
        EXPECT_EQ(campaign->getForceCanFightSweep(level), access) << level;
    EXPECT_EQ(campaign->getPassLevelsByForceId(1), 6);
    // Passed levels are counted, not read off the id: 36009 gives 8. A last level beyond the
    // client's table must leave chapter 36 passed with the same count.
    for (int last : {36009, 37001}) {  // the second one is new on the server
        info.LevelId = last;
        EXPECT_TRUE(campaign->isForcePass(36)) << last;
        EXPECT_EQ(campaign->getPassLevelsByForceId(36), 8) << last;
    }

    // Taken target and perfect chapters, then the expected next target, its cell and whether an
    // award waits. With 1 taken and 4 perfect the next is 3, which is reached; with 3 taken it is
    // 6, which isn't. After the last, 35, the target is 0 and nothing waits.
    for (auto [taken, perfect, target, cell, waits] :
         {std::array{0, 4, 1, 1, 1}, {1, 4, 3, 2, 1}, {3, 4, 6, 3, 0}, {35, 36, 0, 18, 0}}) {
        info.ForceTarget = {taken, perfect};
        EXPECT_EQ(campaign->getCurForceTargetAndCell(), (qnForceHandler::Target{target, cell}));
        EXPECT_EQ(campaign->hasRedPoint(), bool(waits));
    }

    // Has to be announced first, because each warning is judged as it is logged. The answer lacks
    // ForceInfo, so the client must keep what it had, 37001 from the loop above.
    expectWarning("invalid ForceInfo");
    handleAnswer(msgId<GS_Force_Data_Ack>(), fromJson<Json>("{}"));
    EXPECT_EQ(passed(), 37001);
}
