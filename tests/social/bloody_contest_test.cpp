// The bloody contest: what a purchase would do, the economy of a run on the server, and a run by taps.
#include "game/common/tables/contest_tables.h"
#include "game/common/window/link.h"
#include "game/common/window/set_handler.h"
#include "game/social/bloody_contest/bloody_handler.h"
#include "game/social/bloody_contest/bloody_purchase.h"
#include "protocol/mail.h"
#include "server/common/calendar.h"
#include "server/social/bloody_run.h"
#include "tests/server/ask.h"
#include "tests/server/battle_result.h"
#include "tests/social/contest_game.h"

// Checks the contest at three depths: the purchase preview as plain functions, the server's rules
// by direct requests, and a run by taps on the client's windows. The server's state is reached
// through contestOf for the contest and runOf for shop, team and enemy, and tests write into both
// to reach a situation quickly. BloodyRules makes up its fight results, while BloodyContestTest
// plays battles out between unequal teams. There, enter prepares the state before the first tap.
constexpr int Caesar = 1001, Other = 1805, Ability = 101;

TEST(BloodyPurchase, TheStarPreviewTellsGatheredFromAddedCopies) {
    using enum Pip;
    // StarLevel counts the copies gathered towards the next star, and a hero of star 3 needs four.
    // With 2 gathered, three more copies fill the bar with two and leave one over, so the preview
    // shows star 4 with the first of its five pips added. At star 8 there is nothing left to fill.
    const BloodyHero hero{.Star = 3, .StarLevel = 2};
    EXPECT_EQ(getStarProgress(hero).pips, (std::vector{Gathered, Gathered, Missing, Missing}));
    EXPECT_EQ(getStarProgress(hero, 1).pips, (std::vector{Gathered, Gathered, Added, Missing}));
    EXPECT_EQ(getStarProgress(hero, 3).stars, 4);
    EXPECT_EQ(getStarProgress(hero, 3).pips, (std::vector{Added, Missing, Missing, Missing, Missing}));
    EXPECT_TRUE(getStarProgress({.Star = 8}).pips.empty());
}

TEST(BloodyPurchase, AnOfferMarksThePlacesThatCanTakeIt) {
    using enum PurchaseMark;
    constexpr int Hero = EBloodyShopSlotType::Hero, Skill = EBloodyShopSlotType::Ability, Food = 50;
    // Place 3 is empty, so only a new hero fits there. The hero in place 2 takes no further copy,
    // but can still be given an ability.
    const BloodyTeamInfo team{{{.Index = 1, .TemplateId = Caesar, .AbilityId = Ability}, {2, Other, Other, 8}}};
    struct Case {
        int type, id, price;
        std::array<PurchaseMark, 3> marks;
    };
    // Food is 50, so an ability at 50 is marked and one at 51 is not, while the new hero at 99
    // keeps its mark although the food falls short. Place 1 gets no mark for the ability it
    // already has, and Exchange for another.
    for (auto& c :
         {Case{Hero, 1092, 99, {None, None, Add}}, Case{Hero, Caesar, 10, {AddStar, None, None}},
          Case{Hero, Other, 10, {None, None, None}}, Case{Skill, Ability, 50, {None, Add, None}},
          Case{Skill, Ability + 1, 50, {Exchange, Add, None}}, Case{Skill, Ability + 1, 51, {None, None, None}}})
        for (int place : {1, 2, 3})
            EXPECT_EQ(getPurchaseMark(team, place, {.Type = c.type, .Tid = c.id, .Food = c.price}, Food),
                      c.marks[place - 1])
                << c.id << " on " << place;
}

static void startLevel(Player& player, int level) {
    // Leaves the contest with the levels below passed, no award pending and no run open, so level
    // 1 means PassLevelId 0. beginRun comes last, to start from this state.
    BloodyBaseInfo& contest = contestOf(player);
    contest.AttackLevelId = contest.ResetFood = 0;
    contest.PassLevelId = level - 1;
    contest.PassAward.clear();
    beginRun(player);
}

namespace {
class BloodyRules : public testing::Test {
protected:
    // Buys slot 1 onto place 2, so each test begins with one hero in the team and that slot sold
    // out.
    BloodyRules() {
        startLevel(player, 1);
        EXPECT_EQ(refusal(player, GS_Bloody_ShopHeroBuy_Req{1, 2}), 0);
    }
    BloodyInfo fight(int stars, int keepFood = 0) {
        auto start = ask<GS_Bloody_FightStart_Ack>(player, GS_Bloody_FightStart_Req{keepFood});
        // The result is made up for the battle the server has just handed out. What is returned is
        // the state in the server's answer, which can differ from what contestOf gives afterwards.
        GS_Bloody_FightResult_Req result{start.PlayerId, resultOf(start.BattleInfo, stars)};
        return *ask<GS_Bloody_FightResult_Ack>(player, result).BloodyInfo;
    }
    TestClock clock;
    TestPlayer player{Rich};
};
}

TEST_F(BloodyRules, FoodSpoilsUnlessItIsKeptAndLocksOutlastAFight) {
    const int left = contestOf(player).Food;
    // Keeping the food adds the fight's 100 to what was left; the second fight keeps nothing, so
    // just its 100 remain.
    EXPECT_EQ(fight(EBattleResult::Win1, 1).BloodyBaseInfo.Food, left + 100);
    const BloodyShopSlot opened = runOf(player).shop[1];
    ASSERT_TRUE(opened.Active && opened.Tid) << "the first win opens the second slot";
    EXPECT_EQ(refusal(player, GS_Bloody_ShopItemLock_Req{2}), 0);
    const BloodyInfo after = fight(EBattleResult::Win1);
    EXPECT_EQ(after.BloodyBaseInfo.Food, 100);
    EXPECT_EQ(after.BloodyShopInfo.SlotList[1].Tid, opened.Tid);

    // Two fights have taken 2 of 30 attacks. contestOf brings the state up to the clock before it
    // returns it, so one hour gives one attack back.
    EXPECT_EQ(after.BloodyBaseInfo.AttackNum, 28);
    clock.advance(Hour);
    EXPECT_EQ(contestOf(player).AttackNum, 29);
}

TEST_F(BloodyRules, RefusesWhatTheTeamCannotTake) {
    const int own = runOf(player).team.HeroList[0].TemplateId, stranger = own == Caesar ? Other : Caesar;
    EXPECT_EQ(refusal(player, GS_Bloody_ShopHeroBuy_Req{1, 3}), EErrorCode::SoldOut);
    runOf(player).shop[0].Tid = stranger;
    EXPECT_NE(refusal(player, GS_Bloody_ShopHeroBuy_Req{1, 2}), 0) << "onto another hero";
    EXPECT_NE(refusal(player, GS_Bloody_ShopHeroBuy_Req{1, 7}), 0);
    EXPECT_NE(refusal(player, GS_Bloody_SetLayout_Req{{own, stranger}}), 0);
    EXPECT_NE(refusal(player, GS_Bloody_SetLayout_Req{{0, 0, 0, 0, 0, 0, own}}), 0);
    // A refresh costs 10 food, so 9 is one short.
    contestOf(player).Food = 9;
    EXPECT_EQ(refusal(player, GS_Bloody_ShopRefresh_Req{}), EErrorCode::MoneyNotEnough);
}

TEST_F(BloodyRules, ARunEndsAfterTheAnswerToItsLastFight) {
    // Nine wins stay one short of the ten that pass the level. The first defeat then leaves 5
    // shields and the second none, which ends the run.
    for (int win = 1; win < 10; ++win) fight(EBattleResult::Win1);
    EXPECT_EQ(fight(EBattleResult::Fail).BloodyBaseInfo.Shiel, 5);
    const BloodyBaseInfo lost = fight(EBattleResult::Fail).BloodyBaseInfo;
    // The answer still names level 1 as the run that was lost; only the next look at the contest
    // finds it closed.
    EXPECT_EQ(std::tuple(lost.Shiel, lost.WinCount, lost.AttackLevelId), std::tuple(0, 9, 1));
    EXPECT_EQ(contestOf(player).AttackLevelId, 0);
    EXPECT_EQ(refusal(player, GS_Bloody_LevelStart_Req{}), 0);
    // Level 1 alone gives 300 food; the other 90 are carried over from the run of nine wins.
    EXPECT_EQ(contestOf(player).Food, 300 + 90);
}

TEST_F(BloodyRules, TheTopLevelIsRankedPaidOnceAndBegunAnew) {
    contestOf(player).AttackLevelId = BloodyTopLevel;
    contestOf(player).WinCount = 40;
    EXPECT_EQ(fight(EBattleResult::Win1).BloodyBaseInfo.PassLevelId, BloodyTopLevel);
    EXPECT_EQ(ask<GS_Bloody_Data_Ack>(player, GS_Bloody_Data_Req{}).SelfRank->Rank, 1);

    const auto mails = player.read(g_GameData::MailList).size();
    clock.advance(double(contestOf(player).SettleTm - serverTime() + 1));
    // Called for its effect: it brings the contest up to the clock, one second after SettleTm.
    // Later calls do so again, yet the mails must not be sent a second time.
    contestOf(player);
    EXPECT_EQ(refusal(player, GS_Bloody_FightStart_Req{}), EErrorCode::NotInOpenTime);
    clock.advance(Day);
    EXPECT_EQ(contestOf(player).PassLevelId, 0);
    EXPECT_EQ(player.read(g_GameData::MailList).size(), mails + 2) << "the rank's, and the unclaimed levels'";
}

TEST(BloodySeason, IsToldBeforeTheContestOpensSoThatItsButtonNeedsNoNewLogin) {
    TestPlayer player;
    enterGame(player);
    EXPECT_EQ(refusal(player, GS_Bloody_Data_Req{}), EErrorCode::FunctionLocked);
    EXPECT_GT(player.read(g_GameData::BloodyBaseInfo).EndTm, serverTime());
}

namespace {
class BloodyContestTest : public testing::Test {
protected:
    void enter(const std::function<void(Player&)>& prepare) {
        // Marks the rules as already seen, otherwise their window would open by itself once a
        // level is entered.
        g_Self::kSetHandler->setBloodyFirstInState();
        game.change(prepare);
        game.press("bloody");
        ASSERT_TRUE(game.reaches("tzBloodyEnterWnd"));
    }
    // On level 1, with a team that is certain to win or lose.
    void fightWith(bool stronger, int wins, int shields) {
        enter([=](Player& player) {
            startLevel(player, 1);
            contestOf(player).WinCount = wins;
            contestOf(player).Shiel = shields;
            BloodyRun& run = runOf(player);
            run.team = inventContestTeam(BloodyTopLevel, 40);
            run.enemy = {{{.Index = 2, .TemplateId = Other}}};
            // A strong invented team meets a single hero in place 2; exchanging the two turns a
            // certain win into a certain defeat.
            if (!stronger) std::swap(run.team, run.enemy);
        });
        game.press("level1", "continue");
        game.press("fight");
        // No food has been spent, so the game asks what to do with it before the fight starts.
        game.press("waste");
        game.fightOut();
    }
    static const BloodyTeamInfo& team() { return g_Self::kBloodyHandler->BloodyTeamInfo; }
    ContestGame game;
};
}

TEST_F(BloodyContestTest, ATeamIsBoughtGrownMovedAndSold) {
    enter([](Player& player) {
        startLevel(player, 1);
        auto& shop = runOf(player).shop;
        shop[0].Tid = Caesar;
        shop[0].Food = 50;
        shop[1] = {.Index = 2, .Tid = Caesar, .Food = 50, .Active = 1};
        shop[5] = {.Index = 6, .Type = EBloodyShopSlotType::Ability, .Tid = Ability, .Food = 40, .Active = 1};
    });
    game.press("level1", "continue");
    auto shownIn = [&](auto piece, auto id) { return game.part(piece).find(id)->shown(); };
    EXPECT_TRUE(shownIn("offer3", "closed") && !shownIn("offer4", "touch"));
    game.press("fight");
    EXPECT_EQ(game.notice(), getStringTable(10198));

    game.press("offer1");
    game.shot("bloody_offer");
    game.press("own2");
    // A second copy may go only to the hero it belongs to, so place 2 is marked and the empty
    // place 1 is not.
    game.press("offer2");
    EXPECT_TRUE(shownIn("own2", "addStar") && !shownIn("own1", "marker"));
    game.shot("bloody_copy");
    game.drag("own2", "own5");
    EXPECT_TRUE(team().at(2)) << "nobody is dragged while an offer is selected";
    // The lock lets offer 2 outlast the refresh below, after which it is bought.
    game.press("lock");
    EXPECT_TRUE(shownIn("offer2", "locked") && shownIn("offer2", "selected"));
    game.press("offer6");
    game.shot("bloody_ability");
    game.press("own2");
    game.confirm();
    game.press("refresh");
    game.press("offer2");
    game.press("own2");
    EXPECT_EQ(std::pair(team().at(2)->StarLevel, team().at(2)->AbilityId), std::pair(1, Ability));

    game.drag("own2", "own4");
    ASSERT_TRUE(team().at(4) && !team().at(2));
    game.press("offer3");
    game.confirm();
    EXPECT_TRUE(shownIn("offer4", "closed"));
    game.press("enemy2");
    EXPECT_FALSE(game.shown("sale"));
    game.press("info");
    EXPECT_EQ(game.top(), "tzTipHeroWnd");
    game.back();
    game.press("own4");
    game.shot("bloody_hero");
    game.press("sale");
    game.confirm();
    EXPECT_TRUE(team().HeroList.empty());
    // In order: the hero, the ability, the refresh and the second copy are paid, then the sale
    // brings 50 back, which leaves 200.
    EXPECT_EQ(bloodyContest().Food, 300 - 50 - 40 - 10 - 50 + 50);
}

TEST_F(BloodyContestTest, AWinCountsUpAndLeadsBackToTheShop) {
    fightWith(true, 3, 10);
    ASSERT_TRUE(game.reaches("tzBloodyEffectWnd"));
    EXPECT_EQ(game.text("newCount"), "4/10");
    game.run(1.1);
    game.shot("bloody_streak");
    ASSERT_TRUE(game.reaches("tzBloodyWinWnd", 1));
    game.press("return");
    EXPECT_EQ(game.text("wins"), "4/10");
    EXPECT_FALSE(g_isFighting());
}

TEST_F(BloodyContestTest, TheTenthWinPassesTheLevelAndItsAwardIsClaimed) {
    fightWith(true, 9, 10);
    ASSERT_TRUE(game.reaches("tzBloodyBalanceWnd"));
    // The window ignores taps for its first moments, so this one must not close it; the same tap
    // two seconds in does.
    game.tap(Point{360, 60});
    game.run(0.5);
    EXPECT_TRUE(game.top() == "tzBloodyBalanceWnd" && game.shown("stamp")) << "it is still locked";
    game.run(1.5);
    game.shot("bloody_passed");
    game.tap(Point{360, 60});
    ASSERT_TRUE(game.reaches("tzBloodyEnterWnd"));
    const auto diamonds = game.diamonds();
    game.press("level1", "claim");
    EXPECT_EQ(game.diamonds(), diamonds + 100);
    ASSERT_TRUE(game.reaches("tzBloodyEnterWnd"));
    game.press("level2", "start");
    EXPECT_EQ(game.text("wins"), "0/10");
}

TEST_F(BloodyContestTest, LossesBreakTheShieldsUntilTheRunIsOver) {
    fightWith(false, 9, 6);
    ASSERT_TRUE(game.reaches("tzBloodyLoseWnd"));
    game.press("return");
    // A defeat takes 5 of the 6 shields. The next one finds only 1 left and ends the run.
    EXPECT_EQ(game.text("shields"), "1");
    game.press("fight");
    game.press("keep");
    game.fightOut();
    ASSERT_TRUE(game.reaches("tzBloodyBalanceWnd"));
    game.run(0.5);
    EXPECT_TRUE(game.shown("initFood"));
    game.press("return");
    EXPECT_TRUE(game.part("level1").find("start")->shown());
}

TEST_F(BloodyContestTest, TheTopLevelShowsRanksAndTeamsAndCanBeRestarted) {
    enter([](Player&) {});
    game.press("level5", "rank");
    game.press("rank1", "formation");
    ASSERT_EQ(game.top(), "tzBloodyInfoWnd");
    EXPECT_TRUE(game.part("heroes").children().at(5)->shown());
    game.back();
    game.back();
    game.run(0.5);
    game.press("level5", "restart");
    game.confirm();
    game.run(2);
    game.tap(Point{360, 60});
    ASSERT_TRUE(game.reaches("tzBloodyMainWnd"));
    EXPECT_EQ(bloodyContest().Food, 50 + 60);
}

TEST_F(BloodyContestTest, ARestartIsLeftOnceTheSeasonHasEnded) {
    enter([](Player&) {});
    game.press("level5", "restart");
    game.confirm();
    game.run(2);
    // The season ends while the result of the restart is still open, so the tap has to lead out
    // instead of into a run that can no longer begin.
    game.clock.advance(double(bloodyContest().SettleTm - serverTime()) + 5);
    game.run(1);
    ASSERT_EQ(game.top(), "tzBloodyBalanceWnd");
    game.tap(Point{360, 60});
    game.run(1);
    EXPECT_NE(game.top(), "tzBloodyBalanceWnd");
    execLink("bloody");
    ASSERT_TRUE(game.reaches("tzBloodyEnterWnd"));
    EXPECT_TRUE(game.in("level5").part("start").grey);
}

TEST_F(BloodyContestTest, AttacksAreBoughtAndComeBackOverTime) {
    enter([](Player& player) { contestOf(player).AttackNum = 0; });
    const auto diamonds = game.diamonds();
    game.press("level5", "continue");
    game.press("fight");
    game.press("confirm");
    EXPECT_EQ(game.text("attacks"), "1/30");
    EXPECT_EQ(game.diamonds(), diamonds - kBloodyBaseTable->attack.buyCost);

    // Moving the start of the recovery back by two hours lifts 1 attack to 3. A week is 168 hours,
    // far more than the 30 attacks that fit, so the purchase is closed.
    g_GameData::BloodyBaseInfo.edit().AttackRecover -= 2 * Hour;
    game.run(1.5);
    EXPECT_EQ(game.text("attacks"), "3/30");
    EXPECT_FALSE(game.part("buyAttacks").grey);
    g_GameData::BloodyBaseInfo.edit().AttackRecover -= Week;
    game.run(1);
    EXPECT_TRUE(game.part("buyAttacks").grey);
    game.press("buyAttacks");
    EXPECT_EQ(game.notice(), "Your attempts are full.");
}

TEST_F(BloodyContestTest, TheRulesComeByThemselvesOnce) {
    // Goes in by the link and not by enter, which would mark the rules as seen.
    execLink("bloody");
    ASSERT_TRUE(game.reaches("tzBloodyEnterWnd"));
    game.press("level5", "continue");
    ASSERT_TRUE(game.reaches("tzBloodyRuleWnd", 1));
    game.press("left");
    EXPECT_TRUE(game.shown("allRules"));
    game.back();
    game.press("close");
    game.press("level5", "continue");
    EXPECT_EQ(game.top(), "tzBloodyMainWnd");
}
