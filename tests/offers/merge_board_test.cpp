// The merge board: its rules, what the server accepts, and a whole game.
#include "game/common/foundation/server_clock.h"
#include "game/common/window/link.h"
#include "game/offers/merge_board/fusion_board.h"
#include "game/offers/merge_board/fusion_handler.h"
#include "tests/offers/events/journey.h"
#include "tests/patient_game.h"
#include "tests/sent.h"
#include "tests/server/ask.h"

// A chequerboard of campfires, where only the given pieces can merge.
static FusionData boardWith(const FusionData& pieces) {
    // A saved piece is column, row, experience, level and color, with columns and rows from 1,
    // while the cells of the board count from 0.
    FusionData board;
    // Colors 1 and 2 alternate, so no two neighbours match and the filling adds no moves of its
    // own.
    for (auto [x, y] : allFusionCells()) board.push_back({x + 1, y + 1, 10, 1, 1 + (x + y) % 2});
    // The list runs column by column with five rows in each: column 3, row 1 is at (3 - 1) * 5 + 1
    // - 1 = 10.
    for (auto& piece : pieces) board[(piece.Column - 1) * FusionSize + piece.Row - 1] = piece;
    return board;
}

TEST(MergeBoard, AGroupBecomesOnePiece) {
    struct Case {
        const char* what;
        FusionData pieces;  // the tap goes to the one in the lower left corner
        int exp, level, color;
    };
    // Experience is added up and then gives the level. 10 + 10 + 10 makes 30 and level 3, and 30 +
    // 10 keeps its 40 without reaching level 4. Two of 550 would make 1100 but stop at 890, level
    // 10. Pieces that are great already may pass that mark: three of 890 make 2670 and level 12.
    for (auto& c : {
             Case{"a chain, but not across a corner",
                  {{1, 1, 10, 1, 3}, {2, 1, 10, 1, 3}, {2, 2, 10, 1, 3}, {3, 3, 10, 1, 3}},
                  30,
                  3,
                  3},
             Case{"what is left over stays", {{1, 1, 30, 3, 3}, {1, 2, 10, 1, 3}}, 40, 3, 3},
             Case{"no further than great", {{1, 1, 550, 9, 4}, {2, 1, 550, 9, 4}}, 890, 10, 5},
             Case{"great ones", {{1, 1, 890, 10, 5}, {2, 1, 890, 10, 5}, {3, 1, 890, 10, 5}}, 2670, 12, 6},
         }) {
        FusionBoard board;
        // The board has to be restored before it can be asked for a move, and restoring checks the
        // data.
        ASSERT_TRUE(board.restore(boardWith(c.pieces)) && board.canMerge({0, 0})) << c.what;
        board.merge({0, 0}, 0);
        auto piece = board.at({0, 0});
        EXPECT_EQ(std::tuple(piece.curExp, piece.curLevel, piece.curColor), std::tuple(c.exp, c.level, c.color))
            << c.what;
    }
    // Two equal neighbours of level 11 can't merge any more, and the filling has no pairs, so the
    // game is over.
    FusionBoard giants;
    ASSERT_TRUE(giants.restore(boardWith({{1, 1, 1780, 11, 6}, {2, 1, 1780, 11, 6}})));
    EXPECT_FALSE(giants.hasMove());
}

TEST(MergeBoard, TheMergedPieceFallsAndNewOnesAreDrawnForTheBoardBeforeTheMove) {
    // New pieces are drawn by chance, so the move is repeated to catch a rare wrong one.
    for (int round = 0; round < 30; ++round) {
        FusionBoard board;
        // The first column holds three equal pieces, one of color 4 above them and a campfire on
        // top.
        ASSERT_TRUE(board.restore(boardWith({{1, 1, 30, 3, 3}, {1, 2, 30, 3, 3}, {1, 3, 30, 3, 3}, {1, 4, 20, 2, 4}})));
        // The tap is on the third row. The three become one there, which falls to the bottom, the
        // two above follow it, and the two highest cells are drawn anew.
        const FusionMove move = board.merge({0, 2}, 0);
        ASSERT_EQ(move.merged, (FusionCell{0, 0}));
        EXPECT_EQ(std::pair(board.at({0, 0}).curLevel, board.at({0, 1}).curColor), std::pair(5, 4));
        ASSERT_EQ(move.fresh, (std::vector<FusionCell>{{0, 3}, {0, 4}}));
        // The merged piece has level 5 by now, but the draw goes by the board as it was, whose
        // highest level was 3.
        for (auto cell : move.fresh) EXPECT_TRUE(board.at(cell).curLevel <= 2 && board.at(cell).curColor <= 3);
    }
}

TEST(MergeBoard, EachThresholdEarnsOneCleanInAGame) {
    FusionBase counters;
    beginFusionGame(counters);
    // A game begins with two cleans, and 900 is below the first threshold. 60000 brings the count
    // to 4. Falling back to 40000 and rising again earns nothing, as the thresholds are already
    // used up.
    for (auto [score, cleans] : {std::pair(900, 2), {60000, 4}, {40000, 4}, {70000, 4}}) {
        countFusionScore(counters, score);
        EXPECT_EQ(counters.Clean, cleans) << score;
    }
    beginFusionGame(counters);
    // A new game starts its counters afresh, but the highest score so far is kept.
    EXPECT_EQ(counters.HistoryScore, 70000);
}

TEST(MergeBoard, TheServerKeepsOnlyWhatAGameCanLeadTo) {
    TestPlayer player(Rich);
    // 1240 is the score of exactly this board. The best score of 90000 is a mere claim by the
    // client, which the board doesn't bear out.
    const GS_Operate_FusionUpdate_Req sound{
        .BestScore = 90'000, .Score = 1240, .Clean = 3, .Data = boardWith({{1, 1, 130, 6, 3}})};
    using Spoil = void (*)(GS_Operate_FusionUpdate_Req&);
    // Each of these breaks a single rule: a piece is missing, a cell is given twice, a row lies
    // outside the five, a color or an experience doesn't fit level 1, the score doesn't fit the
    // board, or there are more cleans than can have been earned.
    for (int i = 0;
         Spoil spoil : std::initializer_list<Spoil>{
             [](auto& r) { r.Data.pop_back(); }, [](auto& r) { r.Data[3] = r.Data[4]; },
             [](auto& r) { r.Data[3].Row = 6; }, [](auto& r) { r.Data[3].Color = 5; },
             [](auto& r) { r.Data[3].Exp = 20; }, [](auto& r) { r.Score = 260; }, [](auto& r) { r.Clean = 4; }}) {
        // A fresh copy each time, so that the faults don't add up and each refusal has one cause.
        auto request = sound;
        spoil(request);
        EXPECT_EQ(refusal(player, request), EErrorCode::ParamError) << i++;
    }
    // An empty board is how a game is given up. It is accepted, and the score reached before
    // stays.
    for (auto& data : {sound.Data, FusionData{}}) {
        auto request = sound;
        request.Data = data;
        EXPECT_EQ(ask<GS_Operate_FusionUpdate_Ack>(player, request).FusionInfo->FusionBase.ActScore, 1240)
            << "the best score is one that a board has shown";
    }
    // The loop ended with an empty board, so the full one is saved again before it is read back.
    ask<GS_Operate_FusionUpdate_Ack>(player, sound);
    EXPECT_EQ(toJson(ask<GS_Operate_FusionData_Ack>(player, GS_Operate_FusionData_Req{}).Data), toJson(sound.Data));
}

namespace {
// Opens the front page of the event. From there a test lays out a board on the client, and asks
// the server what has been saved.
class MergeEventTest : public testing::Test {
protected:
    MergeEventTest() {
        execLink("fusion");
        game.run(0.5);
    }
    // Lays the board and the cleans into the client's own data and takes the way through the front
    // page, so the game is restored as a saved one. The server isn't told here.
    void continueWith(const FusionData& pieces, int cleans) {
        g_Self::kFusionHandler->fusionData = boardWith(pieces);
        editFusionCounters().Clean = cleans;
        showFusionEnterWnd();
        game.run(0.1);
        game.press("continue");
        game.run(0.3);
    }
    // Client and server get the same value, so that neither corrects the other at the next answer.
    // BestScore belongs to the running game, and becomes the event's ActScore if it is higher.
    void haveReached(int best) {
        editFusionCounters().BestScore = best;
        game.player()[g_GameData::OperateInfo].FusionInfo->FusionBase.BestScore = best;
    }
    // The connection is lost first, then the clock jumps without any frames in between, as on a
    // sleeping phone. The game notices when it runs again.
    void sleepForAnHour() {
        game.server().away(1);
        game.run(0.5);
        game.clock.advance(3600);
    }
    // The wait lets a save that is under way arrive. The board is then asked of the server, not
    // taken from the client.
    FusionData serversBoard() {
        game.run(0.5);
        return ask<GS_Operate_FusionData_Ack>(game.player(), GS_Operate_FusionData_Req{}).Data;
    }
    MainScreenGame game;
};
}

TEST_F(MergeEventTest, ABoardIsPlayedLeftByTheBackKeyAndContinued) {
    // Two pairs to merge in columns 1 and 5, and a great piece in column 3 that has no partner and
    // can only be cleaned away.
    continueWith({{1, 1, 130, 6, 3},
                  {2, 1, 130, 6, 3},
                  {5, 1, 10, 1, 4},
                  {5, 2, 10, 1, 4},
                  {3, 1, 890, 10, 5},
                  {4, 1, 10, 1, 3},
                  {4, 2, 10, 1, 3}},
                 1);
    EXPECT_EQ(game.text("cleans"), "2") << "the first thousand points have earned one";
    game.tap("cell11");
    game.tap("cell52");  // while the pieces of the first move are still falling
    game.run(1);
    // A piece without a matching neighbour isn't merged: the tap offers to clean it, which costs
    // one of the two cleans.
    game.press("cell31");
    game.press("confirm");
    game.run(0.5);
    const std::string score = game.text("score");
    EXPECT_GT(fusionEvent().FusionBase.ActScore, 10'000) << "the best board is saved before it loses its great piece";
    game.back();

    const FusionData saved = serversBoard();
    ASSERT_EQ(saved.size(), 25u);
    // Places 0, 10 and 20 are the bottoms of columns 1, 3 and 5: the two of 130 have become level
    // 7, a campfire has fallen into the gap of the great piece, and the second tap has made a
    // level 2.
    EXPECT_EQ(std::tuple(saved[0].Level, saved[10].Level, saved[20].Level), std::tuple(7, 1, 2));
    g_Self::kFusionHandler->fusionData.clear();  // as after a new login
    execLink("fusion");
    game.run(0.5);
    game.press("continue");
    game.run(0.3);
    EXPECT_EQ(game.text("score"), score);
    EXPECT_EQ(game.text("cleans"), "1");
}

TEST_F(MergeEventTest, ADoubleTapIsOneMove) {
    // After the first merge the piece of color 4 falls from row 3 to row 2, under the finger and
    // beside its match. A second tap that counted would merge them.
    continueWith({{1, 1, 10, 1, 3}, {1, 2, 10, 1, 3}, {1, 3, 10, 1, 4}, {2, 2, 10, 1, 4}}, 0);
    const Point cell = game.middle("cell12");
    for (int taps = 0; taps < 2; ++taps) game.tap(cell);
    game.back();
    // Place 1 is column 1, row 2. Level 1 shows that the piece has fallen there and was left
    // alone.
    const FusionSavedPiece fallen = serversBoard()[1];
    EXPECT_EQ(std::pair(fallen.Level, fallen.Color), std::pair(1, 4)) << "it could merge with the one beside it";
}

TEST_F(MergeEventTest, ANewGameIsSavedAtOnceAndEveryMinute) {
    // Has to exist before the game starts, so that it sees the first save.
    Sent<GS_Operate_FusionUpdate_Req> saves;
    game.press("start");
    game.run(58);
    EXPECT_EQ(saves.size(), 1u);
    // 61 seconds in all, just past the first minute.
    game.run(3);
    EXPECT_EQ(saves.size(), 2u);
}

TEST_F(MergeEventTest, AScoreReachedInTheLastMinuteCounts) {
    // With 30 seconds left, the save of the next minute would come too late, so the move itself
    // has to be sent.
    game.clock.advance(secondsUntil(double(fusionEvent().BaseInfo.EndTm)) - 30);
    continueWith({{1, 1, 130, 6, 3}, {2, 1, 130, 6, 3}}, 0);
    game.press("cell11");
    game.run(1);
    const int saved = game.player().read(g_GameData::OperateInfo).FusionInfo->FusionBase.ActScore;
    EXPECT_EQ(std::to_string(saved), game.text("score"));
}

TEST_F(MergeEventTest, FriendsAreComparedWithTheScoreOnTheBoard) {
    continueWith({{1, 1, 130, 6, 3}, {2, 1, 130, 6, 3}}, 0);
    game.press("cell11");
    game.run(1);
    const std::string best = game.text("best");
    // The list has to show the score of the move just made, not an older one.
    game.press("rank");
    EXPECT_EQ(game.textIn("own", "value"), best);
}

TEST_F(MergeEventTest, AFinishedGameIsGivenUpAndItsScoreClaimedAndRanked) {
    // The best is higher than the 1240 of the final board, so it can be seen which of the two is
    // used where.
    haveReached(2000);
    continueWith({{1, 1, 130, 6, 3}}, 0);
    ASSERT_EQ(game.text("text"), "No moves are left. Your score: 1240");
    game.press("red");
    ASSERT_EQ(game.top(), "tzFusionEnterWnd");
    // Giving up saves an empty board, which also brings back the start button.
    EXPECT_TRUE(serversBoard().empty() && game.shown("start"));

    const auto diamonds = getResourceMoneyByType(EMoneyType::Diamond);
    // The target is measured by the best score. After the claim the next target of 5000 takes its
    // place.
    EXPECT_EQ(game.text("reach"), "2000/1000");
    game.press("claim");
    EXPECT_GT(getResourceMoneyByType(EMoneyType::Diamond), diamonds);
    ASSERT_TRUE(game.until([&] { return game.top() == "tzFusionEnterWnd"; }));
    EXPECT_EQ(game.text("reach"), "2000/5000");
    game.press("rank");
    EXPECT_EQ(game.textIn("own", "value"), "2000");
}

TEST_F(MergeEventTest, ANewGameAfterTheEndKeepsTheOldScore) {
    haveReached(9000);
    // The bare chequerboard has no pair and no cleans are left, so the game is over at once.
    continueWith({}, 0);
    game.press("yellow");
    game.run(1);
    EXPECT_EQ(fusionEvent().FusionBase.ActScore, 9000);
    EXPECT_EQ(game.text("best"), "9000");
    // The new game counts its own best from a fresh board, while the event keeps 9000.
    EXPECT_LT(fusionEvent().FusionBase.BestScore, 2000);
}

TEST_F(MergeEventTest, WhatAnotherDeviceHasPlayedMeanwhileIsKept) {
    continueWith({{1, 1, 130, 6, 3}, {2, 1, 130, 6, 3}}, 1);
    game.run(60);
    // The move is made right before the break, so the server may not know of it when the game
    // wakes.
    game.press("cell11");
    const std::string score = game.text("score");
    sleepForAnHour();
    game.run(5);
    EXPECT_EQ(game.top(), "tzFusionWnd") << "nobody else has played";
    EXPECT_EQ(game.text("score"), score);

    sleepForAnHour();
    const GS_Operate_FusionUpdate_Req theirs{
        .BestScore = 1240, .Score = 1240, .Clean = 1, .Data = boardWith({{1, 1, 130, 6, 3}})};
    // Saved past the client, as another device would do it. When the game wakes, its own board is
    // no longer the latest.
    ask<GS_Operate_FusionUpdate_Ack>(game.player(), theirs);
    EXPECT_TRUE(game.reaches("tzFusionEnterWnd"));
    game.press("continue");
    // Waits past the save of the next minute, which would put the old board over theirs if the
    // client still held it.
    game.run(61);
    EXPECT_EQ(toJson(serversBoard()), toJson(theirs.Data));
}

TEST_F(MergeEventTest, AGameWhoseFirstSaveIsLostGoesOn) {
    g_Self::kFusionHandler->known.clear();  // as if a game of the last round had been loaded
    // The server never hears of the new game. On waking, its different answer must not be taken
    // for a game from another device.
    game.server().faults.next("GS_Operate_FusionUpdate", Fault::Drop);
    game.tap("start");
    sleepForAnHour();
    game.run(5);
    EXPECT_EQ(game.top(), "tzFusionWnd");
}

TEST_F(MergeEventTest, AGameBegunOnAnotherDeviceIsOfferedOnTheFrontPageLeftOpen) {
    ASSERT_TRUE(game.shown("start"));
    sleepForAnHour();
    ask<GS_Operate_FusionUpdate_Ack>(
        game.player(),
        GS_Operate_FusionUpdate_Req{.BestScore = 1240, .Score = 1240, .Data = boardWith({{1, 1, 130, 6, 3}})});
    // The page changes by itself, without being left and opened again.
    EXPECT_TRUE(game.until([&] { return game.shown("continue"); }));
}

TEST_F(MergeEventTest, AGameThatEndsInATunnelCountsAfterALongBreak) {
    haveReached(1000);
    continueWith({{1, 1, 130, 6, 3}}, 0);
    game.run(1);
    game.server().away(30);
    game.run(0.5);
    // The final board is given up while the server is out of reach, so the result has to wait for
    // the connection.
    game.press("red");
    game.clock.advance(3600);
    game.run(5);
    EXPECT_TRUE(serversBoard().empty() && game.shown("start"));
    EXPECT_EQ(fusionEvent().FusionBase.ActScore, 1240);
}

TEST_F(MergeEventTest, AnOldBoardCountsNothingInTheNewRound) {
    continueWith({{1, 1, 130, 6, 3}, {2, 1, 130, 6, 3}}, 0);
    // Just after the end, while the client still holds the old round with its board.
    game.clock.advance(secondsUntil(double(fusionEvent().BaseInfo.EndTm)) + 0.1);
    game.server().faults.next("GS_Game_Data", Fault::Late, 5);  // all else waits for it
    sendFusionBoard();                                          // the answer is the first to tell of the new round
    game.run(0.5);
    EXPECT_TRUE(game.shown("start"));
    game.back();
    // Long enough for the late data to arrive too, which mustn't bring back the old score either.
    game.run(10);
    EXPECT_EQ(fusionEvent().FusionBase.ActScore, 0);
}

TEST_F(MergeEventTest, AGameBegunRightAfterTheChangeGoesOn) {
    game.back();
    game.clock.advance(secondsUntil(double(fusionEvent().BaseInfo.EndTm)) + 0.1);
    game.server().faults.next("GS_Game_Data", Fault::Late, 5);  // all else waits for it
    execLink("fusion");
    game.run(0.5);
    game.press("start");
    // The new game is already running when the delayed data comes in, and has to outlast it.
    game.run(10);
    EXPECT_EQ(game.top(), "tzFusionWnd");
    EXPECT_FALSE(serversBoard().empty());
}

TEST_F(MergeEventTest, ANewRoundBeginsWithoutTheOldBoard) {
    continueWith({{1, 1, 890, 10, 5}}, 0);
    // A copy, as the event is replaced by the next round.
    const std::string old = fusionEvent().BaseInfo.UUID;
    // Stops a second before the end, so that the change happens while the board is open.
    game.clock.advance(secondsUntil(double(fusionEvent().BaseInfo.EndTm)) - 1);
    game.run(3);
    ASSERT_NE(fusionEvent().BaseInfo.UUID, old);
    EXPECT_EQ(game.top(), "tzFusionEnterWnd");
    EXPECT_TRUE(game.shown("start") && serversBoard().empty());
    EXPECT_EQ(fusionEvent().FusionBase.ActScore, 0);

    game.tap("start");
    game.run(1);
    ASSERT_EQ(game.top(), "tzFusionWnd");
    // Now the event disappears altogether, and the board has to close with a notice instead of
    // waiting for a new round.
    g_GameData::OperateInfo.edit().FusionInfo.reset();  // without another round
    Event_Update_Operate.send();
    game.run(0.5);
    EXPECT_EQ(game.notice(), getStringTable(10454));
    EXPECT_EQ(game.top(), "tzMainWnd");
}

using MergeEventTab = EventJourney;
// Goes by way of the event's tab, where the other tests use the link.
TEST_F(MergeEventTab, LeadsFromTheMainScreenToTheBoard) {
    open(EOperateType::Fusion);
    ASSERT_EQ(game.top(), "tzFusionEnterWnd");
    game.press("start");
    EXPECT_EQ(game.top(), "tzFusionWnd");
}
