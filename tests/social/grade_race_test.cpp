// The grade race: its points and seasons on the server, and a promotion by taps.
#include "game/battle/rules/battle.h"
#include "game/common/tables/contest_tables.h"
#include "game/common/window/link.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/social/grade_race/grade_handler.h"
#include "game/social/grade_race/grade_windows.h"
#include "server/common/calendar.h"
#include "server/social/grade_season.h"
#include "tests/server/ask.h"
#include "tests/server/battle_result.h"
#include "tests/social/contest_game.h"

using State = EGradeRaceState;
// Plays the grade race on two levels. The GradeRules tests send a bare player's requests to the
// server and check its record, raceOf; the GradeRaceTest ones prepare that record, open the window
// and tap, reading the client's copy through race(). Points lead up to the limit of a grade, a
// series of fights decides the promotion, and the end of a month closes the season. These two
// short names are the entries in the record of a series.
constexpr int Won = EUpgradeRaceState::Win, Lost = EUpgradeRaceState::Fail;

// Sets the number of cards instead of adding to it, so 0 also takes away any the player has. A
// card is spent in place of points when a fight is lost.
static void keepCards(Player& player, int count) {
    player.stack(EResourceType::Money, EMoneyType::GradeRaceScore).Count = count;
}

// A win brings 10 points and the third in a row 20, so 410 becomes 420 or 430; after three the
// streak starts again at 1. Points stop at the limit of the grade: 445 becomes 450, not 455, and
// the series opens. A loss costs 2 points and the streak, so 410 becomes 408, unless a card is
// spent. From 400 it leads to 398, which is below the grade.
TEST(GradeRules, AFightMovesPointsStreakAndState) {
    struct Case {  // grade 9 is from 400 to 450 points
        const char* what;
        int score, streak, cards, stars;
        int newScore, newStreak, state;
    };
    for (auto& c :
         {Case{"a win", 410, 0, 0, 1, 420, 1, State::Grade},
          Case{"the third in a row", 410, 2, 0, 1, 430, 3, State::Grade},
          Case{"the fourth begins anew", 410, 3, 0, 1, 420, 1, State::Grade},
          Case{"up to the next grade", 445, 0, 0, 1, 450, 1, State::Upgrading},
          Case{"a loss", 410, 2, 0, 0, 408, 0, State::Grade}, Case{"with a card", 400, 2, 1, 0, 400, 2, State::Grade},
          Case{"below the grade", 400, 0, 0, 0, 398, 0, State::UpgradFail}}) {
        // Each case has a player of its own, so that no points, cards or open fights carry over.
        TestPlayer player(Rich);
        raceOf(player).AchieveInfo.Score = c.score;
        raceOf(player).FightInfo->VictoryCount = c.streak;
        keepCards(player, c.cards);
        // The opponent comes from the server's own offer, and the same id goes into the start and
        // the result.
        auto rivals = ask<GS_GradeRace_SelectCombatList_Ack>(player, GS_GradeRace_SelectCombatList_Req{}).CombatList;
        auto id = rivals.at(3).RoleBaseInfo.RoleId;
        auto start = ask<GS_GradeRace_SelectFightStart_Ack>(player, GS_GradeRace_SelectFightStart_Req{id});
        auto ack = ask<GS_GradeRace_SelectFightResult_Ack>(
            player, GS_GradeRace_SelectFightResult_Req{{id, resultOf(start.BattleInfo, c.stars)}});
        auto& race = raceOf(player);
        EXPECT_EQ(ack.GradeRaceInfo->AchieveInfo.FightCount, race.AchieveInfo.FightCount) << c.what;
        EXPECT_EQ(std::tuple(race.AchieveInfo.Score, race.FightInfo->VictoryCount, race.FightInfo->RaceState),
                  std::tuple(c.newScore, c.newStreak, c.state))
            << c.what;
        // Holds for all cases: the one card is spent by the loss, and the other players had none.
        EXPECT_EQ(player.count(EResourceType::Money, EMoneyType::GradeRaceScore), 0) << c.what;

        // After the confirmation a relegated player has grade 8. The one with 450 points still has
        // 9, because the series has yet to be won.
        auto confirmed = ask<GS_GradeRace_UpgradeConfirm_Ack>(player, GS_GradeRace_UpgradeConfirm_Req{});
        EXPECT_EQ(confirmed.GradeRaceInfo->AchieveInfo.GradeId, c.state == State::UpgradFail ? 8 : 9) << c.what;
    }
}

TEST(GradeRules, OpponentsAreAsStrongAsTheirGradeWhateverThePlayersLevel) {
    // Each row holds the player's grade and the lowest and highest level its opponents may have.
    for (auto [own, weakest, strongest] : {std::array{1, 23, 28}, {15, 46, 63}, {31, 85, 100}}) {
        TestPlayer player(Rich);
        // Only the grade differs between the rounds. The player is made alike each time, so
        // differing levels can't come from the player's own.
        raceOf(player).AchieveInfo.GradeId = own;
        auto rivals = ask<GS_GradeRace_SelectCombatList_Ack>(player, GS_GradeRace_SelectCombatList_Req{}).CombatList;
        for (auto& rival : rivals) {
            // Opponents come from the player's grade or up to four below. For grade 1 the lower
            // bound is -3, so only the upper one matters.
            EXPECT_THAT(rival.AchieveInfo.GradeId, testing::AllOf(testing::Ge(own - 4), testing::Le(own)));
            EXPECT_THAT(rival.RoleBaseInfo.Level, testing::AllOf(testing::Ge(weakest), testing::Le(strongest))) << own;
        }
    }
}

TEST(GradeRules, ARepeatedRequestGetsTheSameMatchForOneTry) {
    TestPlayer player(Rich);
    auto match = [&] { return ask<GS_GradeRace_RandomFightStart_Ack>(player, GS_GradeRace_RandomFightStart_Req{}); };
    auto first = match();
    // Comparing the JSON covers the battle as a whole, not just its opponent.
    for (int again = 0; again < 15; ++again) ASSERT_EQ(toJson(match().BattleInfo), toJson(first.BattleInfo));
    auto rivals = ask<GS_GradeRace_SelectCombatList_Ack>(player, GS_GradeRace_SelectCombatList_Req{}).CombatList;
    // Starts a fight of the other kind in between, which must not serve as a way to draw a new
    // seed.
    ask<GS_GradeRace_SelectFightStart_Ack>(player, GS_GradeRace_SelectFightStart_Req{rivals[0].RoleBaseInfo.RoleId});
    EXPECT_EQ(match().BattleInfo.RandomSeed, first.BattleInfo.RandomSeed) << "another fight between brings no new luck";
    // The team changes on the server while the match is open. The next answer brings the new team,
    // so first is replaced before a result is made from it.
    player[g_GameData::BattleLayout].Layout = {0, 1001};
    first = match();
    EXPECT_EQ(first.BattleInfo.Self.front().HeroList.size(), 1u) << "the game was left, and the team changed";
    auto result = resultOf(first.BattleInfo, EBattleResult::Win1);
    // A result sent for the wrong kind of fight is refused without using up the match: the next
    // line sends the same result and is accepted.
    EXPECT_EQ(refusal(player, GS_GradeRace_UpgradeFightResult_Req{{0, result}}), EErrorCode::FightRefused);
    EXPECT_EQ(refusal(player, GS_GradeRace_RandomFightResult_Req{{0, result}}), 0);
    // The accepted result makes way for a new match, which shows by its new id.
    EXPECT_NE(match().BattleInfo.UUID, first.BattleInfo.UUID);
}

// Goes through the end of a month twice. In the first season a fight is counted, so its grade 9 is
// paid; in the second none is, and the claim is refused. The grade falls both times, from 9 to 4
// and from 4 to 1.
TEST(GradeRules, ANewSeasonPaysTheGradeOfThoseWhoFoughtAndLowersIt) {
    TestClock clock;
    TestPlayer player(Rich);
    // Claims what the player starts with, so that the award checked below belongs to the season
    // that is now beginning.
    EXPECT_EQ(refusal(player, GS_GradeRace_SeasonInit_Req{}), 0);
    countFight(player, true);
    // Goes an hour past the end of the month. No request comes before the two checks, so the new
    // season has to show in raceOf itself.
    clock.advance(double(thisMonth().end - serverTime() + Hour));
    EXPECT_EQ(raceOf(player).SelfInfo.SeasonAward.GradeId, 9);
    EXPECT_EQ(raceOf(player).AchieveInfo.GradeId, 4);
    EXPECT_EQ(refusal(player, GS_GradeRace_SeasonInit_Req{}), 0);
    clock.advance(double(thisMonth().end - serverTime() + Hour));
    EXPECT_EQ(refusal(player, GS_GradeRace_SeasonInit_Req{}), EErrorCode::AwardTaken);
    EXPECT_EQ(raceOf(player).AchieveInfo.GradeId, 1);
}

TEST(GradeRules, ASeriesEndsWithItsSeasonButItsLastFightIsStillAnswered) {
    TestClock clock;
    TestPlayer player(Rich);
    raceOf(player).FightInfo->RaceState = State::Upgrading;
    auto start = ask<GS_GradeRace_UpgradeFightStart_Ack>(player, GS_GradeRace_UpgradeFightStart_Req{});
    // The season ends between the start of the fight and its result. The result is still accepted,
    // but the race is back in its plain state and the record of the series is empty.
    clock.advance(double(thisMonth().end - serverTime() + Minute));
    auto result = resultOf(start.BattleInfo, EBattleResult::Win1);
    auto ack = ask<GS_GradeRace_UpgradeFightResult_Ack>(player, GS_GradeRace_UpgradeFightResult_Req{{0, result}});
    EXPECT_EQ(ack.GradeRaceInfo->FightInfo->RaceState, State::Grade);
    EXPECT_TRUE(ack.GradeRaceInfo->FightInfo->UpgradeRecord.empty());
}

namespace {
// Gives each test a fresh game and the shared ways into the race. The tests choose the state of
// the race first and only then see its window.
class GradeRaceTest : public testing::Test {
protected:
    // Changes the race on the server, then opens its window by a link. The season's award is
    // cleared first, since a waiting one brings up a window of its own. The wait asks whether the
    // race window exists, not whether it is on top, because a popup may already cover it.
    void enter(const std::function<void(GradeRaceInfo&)>& prepare) {
        game.change([&](Player& player) {
            raceOf(player).SelfInfo.SeasonAward = {};
            prepare(raceOf(player));
        });
        execLink("grade");
        ASSERT_TRUE(game.until([] { return Windows::find("tzGradeWnd"); }));
        game.run(0.5);
    }
    // Puts the player at 450 points, the limit of grade 9, with a series in the given state.
    // FightInfo is replaced as a whole, so the streak and the buff fall back to their defaults.
    void enterSeries(int state, std::vector<int> record) {
        enter([&](GradeRaceInfo& race) {
            race.AchieveInfo.Score = 450;
            race.FightInfo = {.RaceState = state, .UpgradeRecord = record};
        });
    }
    // Needs a team that wins. A failed assertion leaves only this helper, not the test that called
    // it.
    void fightAndWin() {
        game.fightOut();
        ASSERT_TRUE(game.reaches("tzGradeWinWnd"));
    }
    static const GradeRaceInfo& race() { return *g_GameData::GradeRaceInfo; }
    ContestGame game;
};
}

// Goes in through the building and not through enter, which would clear the award that this test
// is about.
TEST_F(GradeRaceTest, LastSeasonsAwardLeadsIntoTheNewOneAndItsTargets) {
    const auto diamonds = game.diamonds();
    constexpr int RaceGrounds = 17;
    game.enterBuilding(RaceGrounds);
    ASSERT_TRUE(game.reaches("tzGradeSubjectWnd"));
    EXPECT_EQ(game.text("ended"), "You ended last season as Gold I");
    game.press("claim");
    ASSERT_TRUE(game.reaches("tzGradeWnd"));
    EXPECT_EQ(game.diamonds(), diamonds + 200);

    forgetLastTap();
    game.tap(game.part("targets").children().at(8)->find("award")->screenRect().center());
    ASSERT_TRUE(game.until([] { return !g_Self::kGradeHandler->hasGradeAwardNotify(); }, 2));
    ASSERT_TRUE(game.reaches("tzGradeWnd"));
    game.press("btnHistory");
    game.press("get");
    // Both amounts count from the start: 200 for the season, and 1000 more for what has been taken
    // since.
    EXPECT_EQ(game.diamonds(), diamonds + 1200);
}

TEST_F(GradeRaceTest, FromAChosenFightThroughTheSeriesToTheNextGrade) {
    // A win is worth 10 points, but only 5 are left up to 450, hence the +5 below.
    enter([](GradeRaceInfo& race) { race.AchieveInfo.Score = 445; });
    game.press("btnSelect");
    ASSERT_TRUE(game.until([&] { return game.shown("list"); }));
    game.back();
    game.run(0.5);
    game.press("rival2", "fight");
    game.confirm();
    fightAndWin();
    EXPECT_EQ(game.text("gain"), "+5");
    game.press("return");
    game.shot("grade_series");

    game.press("btnPromotion");
    game.press("again");
    ASSERT_TRUE(game.reaches("tzGradeBuffWnd"));
    const int buff = race().FightInfo->UpgradeBuffId;
    // The last digit of the id counts the buffs from 1, while the children start at 0: an id
    // ending in 3 marks child 2.
    EXPECT_TRUE(game.part("buffs").children().at(buff % 10 - 1)->find("marker")->visible);
    for (auto told : {"Wins until promotion: 2", "Wins until promotion: 1", "Promoted!"}) {
        // The first round begins in the buff window. The later ones begin in the grade window,
        // from which the series has to be opened again.
        if (game.top() == "tzGradeWnd") game.press("btnPromotion");
        game.press("accept");
        game.run(0.5);
        game.shot("grade_versus");
        fightAndWin();
        // The buff drawn before the series has to go into each of its fights.
        EXPECT_EQ(g_CombatSystem->battle().info.Self[0].BuffList.at(0).Id, buff);
        EXPECT_EQ(game.text("seriesText"), told);
        game.press("return");
    }

    ASSERT_EQ(game.top(), "tzGradeChangeWnd");
    // Three seconds aren't enough and four are: the first tap has to be ignored, and the second
    // leads on.
    game.run(3);
    game.press("anywhere");
    EXPECT_EQ(game.top(), "tzGradeChangeWnd") << "grade 10 is a big one, and takes its time";
    game.run(1);
    game.press("anywhere");
    ASSERT_EQ(game.top(), "tzGradeChangeBigWnd");
    EXPECT_TRUE(game.shown("tzGradeWnd.seriesView"));
    game.back();
    EXPECT_EQ(game.textIn("current", "gradeName"), "Silver V");
    game.run(0.5);
    game.press("btnRecord");
    EXPECT_EQ(game.text("rate"), "73.81%");  // 62 of 84
    game.press("outcome");
    EXPECT_EQ(game.top(), "tzComBalanceDataWnd");
}

TEST_F(GradeRaceTest, TheBackKeyOnTheFirstPopupShowsTheNewGradeToo) {
    // Three wins against one loss decide the series. The 450 points end as 470, so the success
    // pays 20.
    enterSeries(State::UpgradSucess, {Won, Lost, Won, Won});
    ASSERT_TRUE(game.reaches("tzGradeChangeWnd"));
    game.run(5);
    game.back();
    ASSERT_EQ(game.top(), "tzGradeWnd");
    EXPECT_TRUE(game.shown("btnSelect"));
    EXPECT_EQ(game.text("score"), "Points: 470");
}

TEST_F(GradeRaceTest, ALostSeriesCostsPointsAndKeepsTheGrade) {
    // Three losses decide it the other way. 450 - 20 = 430 is still within grade 9, which begins
    // at 400.
    enterSeries(State::UpgradFail, {Won, Lost, Lost, Lost});
    ASSERT_TRUE(game.reaches("tzGradeLoseWnd"));
    EXPECT_EQ(game.text("gain"), " -20");
    EXPECT_EQ(game.text("keptGrade"), "Silver IV");
    EXPECT_FALSE(game.shown("return"));
    game.back();
    EXPECT_EQ(game.text("score"), "Points: 430");
}

TEST_F(GradeRaceTest, ALossAtTheFootOfAGradeRelegatesOverTheLoseWindow) {
    enter([](GradeRaceInfo& race) { race.AchieveInfo.Score = 400; });
    // A card would absorb the loss and keep the 400 points, and there would be no relegation.
    game.change([](Player& player) { keepCards(player, 0); });
    auto power = [](auto& hero) { return hero->HeroBaseInfo.FV; };
    // The hero with the least power fights alone, because the rest of the test depends on a
    // defeat.
    game.lineUp({std::ranges::min(*g_GameData::HeroList, {}, power)->HeroBaseInfo.TemplateId});
    Windows::hideAll(Windows::find("tzGradeWnd"));
    game.press("btnSelect");
    ASSERT_TRUE(game.until([&] { return game.shown("list"); }));
    game.run(0.5);
    game.press("rival1", "fight");
    game.confirm();
    game.fightOut();
    ASSERT_TRUE(game.reaches("tzGradeLoseWnd"));
    EXPECT_FALSE(isGradeChangeShown()) << "not before the loss has been seen";
    // Leaving the result brings up the relegation. Closing that uncovers the same result window,
    // which has to be left once more.
    game.press("return");
    ASSERT_EQ(game.top(), "tzGradeChangeWnd");
    EXPECT_EQ(game.text("title"), "Relegated");
    game.run(2);
    game.shot("grade_relegated");
    game.back();
    ASSERT_EQ(game.top(), "tzGradeLoseWnd");
    game.press("return");
    ASSERT_EQ(game.top(), "tzGradeWnd");
    EXPECT_EQ(game.textIn("current", "gradeName"), "Silver III");
    EXPECT_FALSE(g_isFighting());
}

TEST_F(GradeRaceTest, TheFightButtonSellsAttemptsWhenNoneIsLeft) {
    // As many fights are used as are allowed, so the button leads to a purchase instead of the
    // list.
    enter([](GradeRaceInfo& race) { race.SelfInfo.SelectNum = race.SelfInfo.SelectMax; });
    const auto diamonds = game.diamonds();
    EXPECT_TRUE(game.text("attempts").starts_with("Can buy: "));
    game.press("btnSelect");
    game.press("confirm");
    EXPECT_EQ(game.text("attempts"), "Attempts left: 1");
    EXPECT_EQ(game.diamonds(), diamonds - race().SelfInfo.SelectCost);
}

TEST_F(GradeRaceTest, ARandomMatchIsFoughtForPoints) {
    enter([](GradeRaceInfo& race) { race.AchieveInfo.Score = 410; });
    // Two wins bring 10 points each, from 410 to 430, which stays below the 450 that open a
    // series. A third in a row would bring 20.
    for (int fights = 0; fights < 2; ++fights) {  // the second over the first one's result
        showGradeMatchWnd(EGradeFightType::Random);
        ASSERT_TRUE(game.reaches("qnCombatWnd"));
        fightAndWin();
        EXPECT_EQ(game.text("gain"), "+10");
    }
}

TEST_F(GradeRaceTest, TheMatchingRepeatsItsRequestAndNeverTraps) {
    enter([](GradeRaceInfo&) {});
    // The first request gets no answer, so the list can only come from a repetition.
    game.server().faults.next("GS_GradeRace_SelectCombatList", Fault::Never);
    game.press("btnSelect");
    game.run(2);
    EXPECT_TRUE(game.shown("matching"));
    ASSERT_TRUE(game.until([&] { return game.shown("tzGradeMatchWnd.list"); }, 4));

    // Withdraws the attempts on the server once the list is shown, so that it refuses a fight
    // which the window still offers.
    game.change([](Player& player) { raceOf(player).SelfInfo.SelectMax = 0; });
    game.run(0.5);
    game.press("rival1", "fight");
    game.confirm();
    EXPECT_TRUE(game.reaches("tzGradeWnd", 3)) << "after a refusal";

    showGradeMatchWnd(EGradeFightType::Select);
    // Imitates an answer without opponents: the list is emptied by hand, and the event is sent as
    // if it had just arrived.
    g_Self::kGradeHandler->combatList.clear();
    Event_SelectCombatList_Ack.send();
    EXPECT_EQ(game.top(), "tzGradeWnd") << "after an empty list";
}

TEST_F(GradeRaceTest, TheFirstVisitPresentsTheFirstGradeAndExplainsTheRest) {
    // Replaces the whole achievement and not just the grade, so that the points and fights are
    // back at their defaults, as for a newcomer.
    enter([](GradeRaceInfo& race) { race.AchieveInfo = {.GradeId = 1}; });
    ASSERT_EQ(game.top(), "tzGradeFirstWnd");
    game.run(4.5);
    ASSERT_TRUE(game.followUntil([] { return !g_Guide->isGuiding(); }, 40));
    EXPECT_TRUE(game.hasRead(20292) && game.hasRead(20295));
    EXPECT_EQ(game.top(), "tzGradeWnd");
}
