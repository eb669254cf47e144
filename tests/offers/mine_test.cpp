// The endless mine: its tools' reach, its rules, and digging by touch.
#include "engine/scene/stage.h"
#include "game/common/foundation/holdings.h"
#include "game/offers/events/event_kinds.h"
#include "game/offers/mine/dig_map.h"
#include "game/offers/mine/endless_mine_handler.h"
#include "protocol/activity.h"
#include "server/common/other_server.h"
#include "server/common/records.h"
#include "tests/modes/campaign_game.h"
#include "tests/server/ask.h"

using Plot = EEndlessMinePlotType;
// The client's side of the mine, shared by the tests.
static auto& mine = g_Self::kEndlessMineHandler;
// The server's record of the shaft, found by its key, so that the fixture can lay out the rows
// itself.
static const Kept<std::vector<MineRowInfo>> shaftOf{"MineShaft"};

TEST(Mine, EachToolHasItsReach) {
    struct Case {
        int tool;
        MinePlace aim;
        const char* marked;  // rows -7 to 1, at depth 0
    };
    // The pickaxe takes its own cell. The drill takes its column down to row 0 and one cell beside
    // it in row -1. The bomb reaches two steps, counted across and down together, and is cut off
    // at the side walls. Its last picture ends at row 0, although row 1 would be two steps away.
    const Case cases[] = {
        {MinePickaxe, {-6, 2}, "...... ..x... ...... ...... ...... ...... ...... ...... ......"},
        {MineDrill, {-4, 0}, "x..... x..... x..... x..... x..... x..... xx.... x..... ......"},
        {MineBomb, {-5, 5}, ".....x ....xx ...xxx ....xx .....x ...... ...... ...... ......"},
        {MineBomb, {-1, 2}, "...... ...... ...... ...... ..x... .xxx.. xxxxx. .xxx.. ......"},
    };
    for (auto& [tool, aim, marked] : cases) {
        std::string drawn;
        // The space is added when the row moves on, and not after the last one, so the text
        // matches the pictures above.
        for (int row = -7; row <= 1; ++row, drawn += row <= 1 ? " " : "")
            for (int column = 0; column < MineColumns; ++column)
                drawn += isInReach(tool, aim, {row, column}, 0) ? 'x' : '.';
        EXPECT_EQ(drawn, marked);
    }
}

TEST(Mine, ANewPlayerCanAlwaysDigDeeper) {
    TestPlayer player;
    // One pickaxe for each of the 400 strokes, so the digging can't fail for want of tools.
    player.give(EResourceType::Props, MinePickaxe, 400);
    auto info = ask<GS_EndlessMine_Data_Ack>(player, GS_EndlessMine_Data_Req{}).EndlessMineInfo;
    EXPECT_EQ(info.EndlessMineMap.front().Row, -7);
    EXPECT_NE(refusal(player, GS_EndlessMine_Dig_Req{{info.EndlessMineMap[3].CellList[0].Index}}), 0) << "covered";
    EXPECT_NE(refusal(player, GS_EndlessMine_Bomb_Req{{1}}), 0) << "no room";
    // Each stroke takes the last cell in the list that lies above the open depth and yields to a
    // pickaxe. If there is none, the player is stuck and the test ends.
    for (int stroke = 0; stroke < 400; ++stroke) {
        int deepest = 0;
        for (auto& row : info.EndlessMineMap)
            for (auto& cell : row.CellList)
                if (row.Row < info.EndlessMineBaseInfo.Depth && cell.takes(MinePickaxe)) deepest = cell.Index;
        ASSERT_GT(deepest, 0);
        info = ask<GS_EndlessMine_Dig_Ack>(player, GS_EndlessMine_Dig_Req{{deepest}}).EndlessMineInfo;
    }
    EXPECT_GT(info.EndlessMineBaseInfo.Depth, 100);
    // The answer carries a window of at most 21 rows, however deep the shaft has become.
    EXPECT_LE(info.EndlessMineMap.size(), 21u);
    // The mine lists the tools itself, and these counts have to agree with the player's
    // belongings.
    for (auto& props : info.EndlessMineBaseInfo.PropsList)
        EXPECT_EQ(props.Count, player.count(EResourceType::Props, props.PropsId));
    // The same depth award is granted once and refused the second time.
    EXPECT_EQ(refusal(player, GS_EndlessMine_TargetAward_Req{1}), 0);
    EXPECT_EQ(refusal(player, GS_EndlessMine_TargetAward_Req{1}), EErrorCode::AwardTaken);
}

namespace {
// Starts with a known top row, so that the number of strokes and the finds don't depend on chance.
// The rows are changed before the mine is opened.
struct MineGame : CampaignGame {
    MineGame() {  // clods, except for a stone and a gold nugget at the surface
        for (auto& row : player()[shaftOf])
            for (auto& cell : row.CellList) cell.Plot = Plot::Clod;
        player()[shaftOf][0].CellList[1].Plot = Plot::Stone;
        player()[shaftOf][0].CellList[4].Plot = Plot::Gold;
        run(0.5);
        press("operate");
        enterFromHub();
    }
    void enterFromHub() {
        reaches("tzOperateWnd");
        auto tabs = eventTabs(false);
        auto tab = std::ranges::find(tabs, EOperateType::EndlessMine, &EventTab::type);
        // The tab may lie outside the visible part of the list, so it is scrolled into view before
        // it is pressed.
        Windows::top()->list("tabs").scrollTo(int(tab - tabs.begin()));
        run(0.1);
        press(format("tab%d", EOperateType::EndlessMine), "open");
        reaches("tzEndlessMineWnd");
    }
    Point at(MinePlace place) { return dynamic_cast<tzEndlessMineMap&>(part("shaft")).screenPointOf(place); }
    // Waits until the stroke has ended, so the next call finds the mine at rest.
    void strike(MinePlace place) {
        tap(at(place));
        run(2);
    }
    // Entry 0 is row -7, as long as the shaft hasn't moved down.
    const MineCellInfo& surface(int column) { return mine->EndlessMineInfo->EndlessMineMap[0].CellList[column]; }
};
}

TEST(Mine, ABombClearsWhatLiesAroundAnEmptyField) {
    MineGame game;
    // The stone in column 1 needs two blows. The bomb then has an empty field to lie on.
    for (int blows = 0; blows < 2; ++blows) game.strike({-7, 1});
    const int bombs = mine->getPropsInfoById(MineBomb).Count;
    game.press("tool10005", "choose");
    game.strike({-7, 1});
    EXPECT_EQ(mine->getPropsInfoById(MineBomb).Count, bombs - 1);
    EXPECT_TRUE(game.surface(2).isEmpty());
}

TEST(Mine, APlayerCracksAStoneDrillsDownAndClaimsADepth) {
    MineGame game;
    game.strike({-7, 1});
    // The first blow leaves a crack, the second clears the stone.
    EXPECT_EQ(game.surface(1).Prog, 1);
    game.strike({-7, 1});
    EXPECT_TRUE(game.surface(1).isEmpty());
    // Three rows below the surface and still covered, so the tap is answered with a notice.
    game.tap(game.at({-4, 4}));
    EXPECT_EQ(game.notice(), "Clear the way to this cell first.");

    for (int drill = 0; drill < 5; ++drill) {
        // The drills may run out before the fifth, and one more is bought then.
        if (mine->getPropsInfoById(MineDrill).Count == 0) {
            game.press("tool10004", "buy");
            game.back();
            game.run(0.5);
        }
        game.press("tool10004", "choose");
        // The places are counted from the current depth, as each drill moves the shaft. The finger
        // goes down in one place and is lifted in another, where the drill is used.
        stage().touchDown(0, game.at({mine->base().Depth - 5, 4}));
        stage().touchMove(0, game.at({mine->base().Depth - 7, 1}));
        game.run(0.1);
        game.shot("mine_aim");
        stage().touchUp(0, game.at({mine->base().Depth - 7, 1}));
        game.run(2);
        // Finds can open windows of their own, which are closed one by one until the mine is on
        // top.
        while (game.top() != "tzEndlessMineWnd") {
            game.back();
            game.run(0.5);
        }
    }
    ASSERT_GE(mine->base().Depth, 10);
    EXPECT_EQ(game.text("depth"), format("%dm", mine->base().Depth));
    EXPECT_TRUE(mine->hasEndlessTargetAward());
    game.press("target");
    game.press("button");
    // The first award is claimed, and the next one waits at 25.
    EXPECT_EQ(mine->getNextTargetDepth(), 25);
}

TEST(Mine, ToolsWonMeanwhileAreThereOnTheWayBack) {
    MineGame game;
    g_otherServer = {};  // others send the whole data after a gift, and the mine is asked for anew
    const int drills = mine->getPropsInfoById(MineDrill).Count;
    showGetWayWnd(EResourceType::Props, MineDrill, 0);
    game.run(0.5);
    game.press("go");
    ASSERT_EQ(game.top(), "tzPataWnd");
    // Given on the server while the mine lies underneath, so the mine has to learn of it on the
    // way back.
    game.player().give(EResourceType::Props, MineDrill, 2);
    game.run(1.5);
    game.backTo("tzEndlessMineWnd");
    EXPECT_EQ(game.textIn("tool10004", "held"), std::to_string(drills + 2));
}

TEST(Mine, AFingerThatIsDownWhileTheLastStrokeEndsStillDigs) {
    MineGame game;
    game.tap(game.at({-7, 0}));
    // Much shorter than a whole stroke, so the finger comes down while the first one is still
    // running. It is lifted after the end and has to count as a new stroke.
    game.run(0.3);
    stage().touchDown(0, game.at({-7, 2}));
    game.run(1);
    stage().touchUp(0, game.at({-7, 2}));
    game.run(1);
    EXPECT_TRUE(game.surface(2).isEmpty());
}

TEST(Mine, AFindCountsEvenIfThePlayerLeavesBeforeItShowsAndBuysSomething) {
    MineGame game;
    auto ore = getResourceByType(EResourceType::Props, MineOre);
    game.tap(game.at({-7, 4}));
    // Leaves at once, before the gold has been shown. Its 12 ore are due all the same.
    game.back();
    game.run(1);
    EXPECT_EQ(getResourceByType(EResourceType::Props, MineOre), ore + 12);

    game.enterFromHub();
    game.press("exchange");
    dynamic_cast<ListView&>(game.part("rows")).scrollTo(5, 0);
    game.run(0.2);
    // The cell is fetched after the scrolling, when the sixth row has one on the screen.
    game.tap(dynamic_cast<ListView&>(game.part("rows")).cell(5)->find("trade")->screenRect().center());
    game.run(0.5);
    game.press("confirm");
    // The offer costs 5 ore and is taken as often as the ore allows. Starting from none, 12 would
    // pay for two and leave 2.
    EXPECT_EQ(getResourceByType(EResourceType::Props, MineOre), (ore + 12) % 5);
}
