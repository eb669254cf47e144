// The arena: its ladder on the server, and an evening there as a player sees it.
#include "engine/scene/stage.h"
#include "game/common/tables/contest_tables.h"
#include "game/common/window/link.h"
#include "game/social/arena/arena_handler.h"
#include "protocol/force.h"
#include "protocol/mail.h"
#include "server/common/calendar.h"
#include "server/common/mail.h"
#include "server/common/population.h"
#include "server/social/arena_ladder.h"
#include "tests/sent.h"
#include "tests/server/ask.h"
#include "tests/server/battle_result.h"
#include "tests/social/contest_game.h"

TEST(ArenaLadder, OffersFiveOthersAndOneOfThemLowerWhereThereIsOne) {
    constexpr int Last = 5002;
    // Both ends of the ladder, places near them and some in between. At rank 1 there is nobody
    // better to offer, at the last rank nobody lower.
    for (int own : {1, 2, 5, 6, 19, 700, 5001, Last}) {
        auto ranks = pickArenaRanks(own, Last);
        EXPECT_EQ(ranks.size(), 5u) << own;
        // The set is sorted, so its first and last elements bound the rest.
        EXPECT_TRUE(!ranks.contains(own) && *ranks.begin() >= 1 && *ranks.rbegin() <= Last) << own;
        // The largest number is the lowest opponent. It must lie below the player at any rank but
        // the last, where all five are better.
        EXPECT_EQ(*ranks.rbegin() > own, own < Last) << own;
    }
}

static GS_Arena_FightResult_Ack fight(Player& player, int rank, int stars) {
    // A fight names both the opponent and the rank, and the server refuses if they no longer
    // belong together. The holder is therefore looked up right before the start.
    auto id = arenaHolder(player.world(), rank)->id();
    auto start = ask<GS_Arena_FightStart_Ack>(player, GS_Arena_FightStart_Req{id, rank});
    return ask<GS_Arena_FightResult_Ack>(player, GS_Arena_FightResult_Req{id, rank, resultOf(start.BattleInfo, stars)});
}

TEST(ArenaLadder, OnlyAWinAgainstABetterRankSwapsAndPaysDiamonds) {
    TestPlayer player(Rich);
    auto diamonds = [&] { return player.count(EResourceType::Money, EMoneyType::Diamond); };
    const auto before = diamonds();
    // The rich player stands at 1200. Neither a defeat against 1100 nor a win against the worse
    // 1300 moves the rank or pays anything.
    EXPECT_EQ(fight(player, 1100, EBattleResult::Fail).ArenaInfo->Rank, 1200);
    EXPECT_EQ(fight(player, 1300, EBattleResult::Win1).ArenaInfo->Rank, 1200);
    EXPECT_EQ(diamonds(), before);

    // Fetched before the fight, because afterwards the player holds rank 1100 and the rival has
    // taken over 1200.
    Player* rival = arenaHolder(player.world(), 1100);
    EXPECT_EQ(fight(player, 1100, EBattleResult::Win1).ArenaInfo->BestRank, 1100);
    EXPECT_EQ(diamonds(), before + 40);  // a hundred ranks at 0.4 diamonds
    EXPECT_EQ(arenaHolder(player.world(), 1200), rival);
    EXPECT_EQ(rival->read(g_GameData::ArenaInfo).Rank, 1200);
    // The rival is at 1200 now, so a request that places them at 1000 is out of date.
    EXPECT_EQ(refusal(player, GS_Arena_FightStart_Req{rival->id(), 1000}), EErrorCode::DataChanged);
}

TEST(ArenaLadder, TheBestRivalOfANewcomerIsABeginner) {
    TestPlayer player;
    player[g_GameData::ForceInfo].LevelId = 3001;
    // Asked five times, as the opponents may differ from list to list.
    for (int refreshes = 0; refreshes < 5; ++refreshes) {
        auto rivals = *ask<GS_Arena_CombatList_Ack>(player, GS_Arena_CombatList_Req{}).PlayerList;
        ASSERT_EQ(rivals.size(), 5u);
        // The first in the list has the best rank. Even when that is well above the end of the
        // ladder, the level must be that of the very last place.
        EXPECT_LT(rivals.front().Rank, 4000);
        EXPECT_EQ(rivals.front().RoleBaseInfo.Level, levelAtPlace(InventedPlayers));
    }
}

TEST(ArenaLadder, ANewDayBringsAttemptsAndMailAndKeepsTheRank) {
    TestClock clock;
    TestPlayer player(Rich);
    passTime(player);
    // Uses up the attempts of the day, so that the next sweep is refused and the one after the new
    // day proves that they came back.
    for (int left = kArenaBaseTable->dailyCombatNum; left > 0; --left)
        EXPECT_EQ(refusal(player, GS_Arena_SaoDang_Req{}), 0);
    EXPECT_EQ(refusal(player, GS_Arena_SaoDang_Req{}), EErrorCode::NoAttempts);
    EXPECT_EQ(refusal(player, GS_Arena_BuyCombat_Req{1000}), EErrorCode::LimitReached);

    // Two days pass at once, and the reward mail of each is expected.
    clock.advance(2 * Day);
    enterGame(player);
    passTime(player);
    // Recognises the reward by the rank in its body, written as the quoted text "1200".
    auto isArenaAward = [&](const MailInfo& mail) {
        return toJson(mailBody(player, mail.MailId)).find("\"1200\"") != std::string::npos;
    };
    EXPECT_EQ(std::ranges::count_if(player.read(g_GameData::MailList), isArenaAward), 2);
    EXPECT_EQ(player.read(g_GameData::ArenaInfo).Rank, 1200);
    EXPECT_EQ(refusal(player, GS_Arena_SaoDang_Req{}), 0);
}

namespace {
// Takes the player through an arena fight in the real windows. Call fallTo before enter, so that
// the list of opponents is loaded for the new rank. A failed ASSERT in these helpers only leaves
// the helper, and the test goes on.
class ArenaTest : public testing::Test {
protected:
    void enter() {
        constexpr int Colosseum = 12;
        game.enterBuilding(Colosseum);
        ASSERT_TRUE(game.reaches("tzArenaWnd"));
    }
    // Far down the ladder, where the player wins. `best` is the player's best rank so far.
    void fallTo(int rank, int best) {
        game.change([&](Player& player) {
            // Swaps with the present holder instead of just setting a rank, so that no rank has
            // two holders.
            swapArenaRanks(player, *arenaHolder(player.world(), rank));
            player[g_GameData::ArenaInfo].BestRank = best;
        });
    }
    // Needs the arena window on top. It ends with the tap that leaves the victory window, so what
    // the test finds next is whatever the win has brought up.
    void winAgainstTheFirst() {
        game.press("rival1", "btnFightSweep");
        game.press("btnFight");
        game.fightOut();
        ASSERT_TRUE(game.reaches("tzBalanceWinWnd"));
        game.tap("btnNext");
    }
    ContestGame game;
};
}

TEST_F(ArenaTest, ANewBestRankIsCelebrated) {
    fallTo(500, 500);
    enter();
    // Remembered now, because the list is replaced once the rank has changed.
    const int aim = g_Self::kArenaHandler->PlayerList.front().Rank;
    winAgainstTheFirst();
    ASSERT_EQ(game.top(), "tzArenaHistoryBestWnd");
    EXPECT_EQ(game.text("oldRank"), "500");
    EXPECT_EQ(game.text("newRank"), std::to_string(aim));
    EXPECT_FALSE(game.shown("daily")) << "up to rank 201 the daily reward is the same";
    game.tap(Point{360, 100});
    EXPECT_EQ(game.top(), "tzArenaHistoryBestWnd") << "not before it has all appeared";
    game.run(1.5);
    game.tap(Point{360, 100});
    ASSERT_EQ(game.top(), "tzArenaWnd");
    EXPECT_EQ(game.text("ownRank"), std::to_string(aim));
    EXPECT_EQ(game.text("attempts"), "Attempts left: 4/5");
    EXPECT_LT(g_Self::kArenaHandler->PlayerList.front().Rank, aim) << "the opponents are those of the new rank";
}

TEST_F(ArenaTest, ARankWonBackIsCountedDownAndStandsInTheRecords) {
    // With a best rank of 10, a win from 4000 is no new record, and the smaller window for a
    // regained rank comes instead.
    fallTo(4000, 10);
    enter();
    const int aim = g_Self::kArenaHandler->PlayerList.front().Rank;
    winAgainstTheFirst();
    ASSERT_EQ(game.top(), "tzArenaRankUpWnd");
    EXPECT_EQ(game.text("rank"), "4000");
    // The label runs from 4000 to the new rank, so the test waits for the final number instead of
    // reading it once.
    EXPECT_TRUE(game.until([&] { return game.text("rank") == std::to_string(aim); }, 3));
    ASSERT_TRUE(game.reaches("tzArenaWnd", 2));

    EXPECT_TRUE(g_Self::kArenaHandler->recordNotify) << "somebody has attacked the player";
    game.press("btnRecord");
    EXPECT_FALSE(g_Self::kArenaHandler->recordNotify);
    auto& list = *Windows::top()->root().findAs<ListView>("records");
    // The newest record comes first: the attack just won, then the earlier defence.
    for (auto [index, outcome] : {std::pair(0, "Attack won"), std::pair(1, "Defence won")}) {
        Panel row(*list.cell(index));
        EXPECT_EQ(row.part<Label>("outcome").text(), outcome);
        row.part<Button>("replay").tap();
        ASSERT_TRUE(game.reaches("tzComBalanceDataWnd"));
        // The report opens on top of the battle data, so two steps back are needed to return to
        // the records for the next row.
        game.press("report");
        EXPECT_EQ(game.top(), "tzCombatReportWnd");
        game.back();
        game.back();
    }
    game.back();
    game.player().sync<GS_Arena_RecordList_Req>();
    game.run(1.5);
    EXPECT_TRUE(g_Self::kArenaHandler->recordNotify) << "the next attack is news again";
}

TEST_F(ArenaTest, AnOpponentWhoseRankHasChangedLeavesTheList) {
    enter();
    // A copy, since the refusal changes the list that it comes from.
    const ArenaPlayerInfo rival = g_Self::kArenaHandler->PlayerList.front();
    game.change([&](Player& player) {
        // Moves the rival on the server only, so the client still shows the old rank and sends it
        // with the sweep.
        swapArenaRanks(*arenaHolder(player.world(), rival.Rank), *arenaHolder(player.world(), 1));
    });
    game.press("rival1", "btnFightSweep");
    EXPECT_EQ(game.notice(), getErrorCodeMap(EErrorCode::DataChanged));
    for (auto& other : g_Self::kArenaHandler->PlayerList)
        EXPECT_NE(other.RoleBaseInfo.RoleId, rival.RoleBaseInfo.RoleId);
}

TEST_F(ArenaTest, AnAttackersNewsTakesNoTapAway) {
    game.press("friend");
    // The finger goes down before the news arrives and comes up after it, on the same spot; the
    // button must still take this as one tap.
    stage().touchDown(0, game.middle("find"));
    game.player().sync<GS_Arena_RecordList_Req>();
    game.run(1.5);
    stage().touchUp(0, game.middle("find"));
    game.run(0.1);
    EXPECT_TRUE(game.shown("foundList"));
}

TEST_F(ArenaTest, SweepsUntilAttemptsMustBeBought) {
    enter();
    const auto honour = getResourceMoneyByType(EMoneyType::Arena), diamonds = game.diamonds();
    // The sweep from the card uses the first of five attempts and the loop uses the other four.
    // The 100 arena money checked afterwards is thus 20 for each.
    game.press("rival5", "head");  // the player's card also offers a sweep
    game.press("arenaSweep");
    for (int left = 4; left > 0; --left) {
        ASSERT_TRUE(game.reaches("tzArenaWnd"));
        game.press("rival5", "btnFightSweep");
    }
    ASSERT_TRUE(game.reaches("tzArenaWnd"));
    EXPECT_EQ(getResourceMoneyByType(EMoneyType::Arena), honour + 100);
    // No attempt is left, so this press leads to an offer to buy one. Confirming pays the diamonds
    // and raises the count to one left of six, without using it.
    game.press("rival1", "btnFightSweep");
    game.press("confirm");
    EXPECT_EQ(game.text("attempts"), "Attempts left: 1/6");
    EXPECT_EQ(game.diamonds(), diamonds - kArenaBaseTable->buyDiamond);

    game.press("rival1", "head");
    game.press("arenaFight");
    EXPECT_EQ(game.top(), "tzEmbattleWnd");
}

TEST_F(ArenaTest, OtherOpponentsComeEveryFiveSeconds) {
    enter();
    // Created after entering, so that the request for the first list isn't counted.
    Sent<GS_Arena_CombatList_Req> asked;
    game.press("btnChangeAll");
    game.press("btnChangeAll");
    EXPECT_EQ(asked.size(), 1u);
    // Half a second more than the wait, after which the button asks the server again; the second
    // press above sent nothing.
    game.run(5.5);
    game.press("btnChangeAll");
    EXPECT_EQ(asked.size(), 2u);
}

TEST_F(ArenaTest, ExplainsItselfOnTheFirstVisit) {
    // Without any fights so far, the player counts as a first visitor and the guide starts.
    game.change([](Player& player) { player[g_GameData::ArenaInfo].FightCount = 0; });
    execLink("arena");
    ASSERT_TRUE(game.until([] { return g_Guide->isGuiding(); }));
    ASSERT_TRUE(game.followUntil([] { return !g_Guide->isGuiding(); }, 30));
    // The guide has to end in a fight, not just in an explained window.
    EXPECT_TRUE(game.hasRead(20034) && game.until(g_isFighting, 2));
}
