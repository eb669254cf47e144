// The six world events, each played up to its award.
#include "game/modes/world/event_wnd.h"
#include "protocol/entry_of.h"
#include "protocol/sync.h"
#include "server/common/calendar.h"
#include "tests/modes/world/world_game.h"
#include "tests/sent.h"
#include "tests/server/ask.h"

using Kind = EWorldEventType;

namespace {
// Meets the kinds of world events on the map and plays them through to their award or their end.
// meet opens the map, picks a node of the wanted kind, remembers it in node and taps its way to
// the event's window; kindNow looks up that node, so it makes sense after meet. events reads the
// client's copy, while refusal asks the server directly. The last test does without windows and
// moves the clock through one round of an event's life.
struct WorldEvents : testing::Test, WorldGame {
    void meet(int kind, std::string_view window) {
        openMap();
        node = sampleEventNode(kind);
        visit(node);
        reaches(window);
    }
    // A node without an event gives -1. A finished event leaves its site behind as Kind::Prepare,
    // which the tests use as the sign that it is over.
    int kindNow() const { return g_Self::kWorldHandler->getEventInfoByNodeId(node).value_or(SiteEvent{-1}).kind; }
    const WorldEventInfo& events() const { return g_GameData::WorldInfo->EventInfo; }
    int node = 0;
};
}

TEST_F(WorldEvents, DiceKeepTheirSixesAndCostAfterThreeThrows) {
    meet(Kind::Rolling, "tzWorldRollingWnd");
    auto before = diamonds();
    int sixes = 0;
    for (int turn = 0; turn < 4; ++turn) {
        press("btnThrow");
        run(0.5);
        int now = events().RollingList.front().luckyDice();
        // exchange hands back the former count while storing the new one, so each throw is
        // compared with the one before: sixes once thrown are kept.
        EXPECT_GE(now, std::exchange(sixes, now));
    }
    EXPECT_EQ(text("sixes"), format("Sixes: %d", sixes));
    press("btnTake");
    // Four throws, of which the first three are free, leave one throwCost to take off the award.
    EXPECT_EQ(diamonds() - before, kEventBaseTable->rolling[sixes][1].Count - kEventBaseTable->throwCost.Count);
    EXPECT_TRUE(reaches("tzWorldWnd"));
    EXPECT_EQ(kindNow(), Kind::Prepare);
}

TEST_F(WorldEvents, TheBoxOpensOnceHoweverOftenItIsTapped) {
    meet(Kind::Box, "tzWorldBoxWnd");
    Sent<GS_WorldEvent_Box_Req> sent;
    auto before = gold() + diamonds();
    tap("box");
    press("btnOpen");
    EXPECT_TRUE(reaches("tzWorldWnd"));
    EXPECT_EQ(sent.size(), 1u);
    EXPECT_GT(gold() + diamonds(), before);
}

TEST_F(WorldEvents, HandsArePlayedUntilOneWins) {
    meet(Kind::Finger, "tzWorldFingerWnd");
    // A draw leaves the hands on show for another round; they go once somebody wins. Thirty rounds
    // bound the loop.
    for (int round = 0; round < 30 && shown("paper"); ++round) {
        press("paper");
        run(1);
    }
    // Paper beats rock, so a rival with rock in the last round means a win. The loser is paid too,
    // but from fingerLose.
    bool won = events().FingerList.front().Rival == EFinger::Rock;
    auto before = gold();
    press("btnTake");
    auto& paid = won ? kEventBaseTable->fingerWin : kEventBaseTable->fingerLose;
    EXPECT_EQ(gold() - before, entryOf(paid, &AwardInfo::Id, EMoneyType::Gold)->Count);
    EXPECT_TRUE(shown("tzWorldFingerWnd.done"));
}

TEST_F(WorldEvents, TheRiderPaysWhenHeIsBeaten) {
    meet(Kind::Horse, "tzWorldHorseWnd");
    EXPECT_EQ(text("name"),
              player().world().find(events().HorseList.front().PlayerId)->read(g_GameData::RoleBaseInfo).RoleName);
    auto before = diamonds();
    press("btnFight");
    ASSERT_TRUE(watchUntil([&] { return top() == "tzBalanceWinWnd"; }));
    run(1);
    press("btnNext");
    EXPECT_TRUE(reaches("tzWorldWnd"));
    EXPECT_EQ(diamonds() - before, 40);
}

TEST_F(WorldEvents, TheRiderLeavesWhenThePlayerGivesUp) {
    meet(Kind::Horse, "tzWorldHorseWnd");
    press("btnGiveUp");
    press("yellow");
    EXPECT_TRUE(reaches("tzWorldWnd"));
    EXPECT_EQ(kindNow(), Kind::Prepare);
}

TEST_F(WorldEvents, ThePedlarSellsUpToTheLimitsAndLeavesInTime) {
    meet(Kind::Shop, "tzWorldShopWnd");
    auto before = diamonds();
    press("buy");
    press("buy");  // in the dialog
    EXPECT_EQ(before - diamonds(), qnEventShopTable[1].cost.Count);
    EXPECT_EQ(text("tzWorldShopWnd.limit"), "Left: 4/5");
    // One of five is bought, so four are left and a request for five is one too many.
    EXPECT_EQ(refusal(player(), GS_WorldEvent_ShopBuy_Req{{node}, 1, 5}), EErrorCode::SoldOut);
    clock.advance(kEventBaseTable->lasts);
    EXPECT_TRUE(reaches("tzWorldWnd"));
}

TEST_F(WorldEvents, ThePedlarBringsLegendScrollsOnceTheyCanBeRead) {
    // Lowered on the server and then synced, so that the client lays out its goods for level 49 as
    // well and hides one row.
    player().role().Level = 49;
    player().sync<GS_Game_Data_Req>();
    meet(Kind::Shop, "tzWorldShopWnd");
    EXPECT_EQ(std::ranges::count_if(part("goods").children(), &Node::visible), std::ssize(qnEventShopTable) - 1);
    const int scrolls = std::ranges::find(qnEventShopTable, EFuncType::FormationSkill, &EventShopRow::function)->index;
    EXPECT_EQ(refusal(player(), GS_WorldEvent_ShopBuy_Req{{node}, scrolls, 1}), EErrorCode::FunctionLocked);
}

TEST_F(WorldEvents, TheWheelStopsOnWhatThePlayerHasAlready) {
    meet(Kind::Turntable, "tzWorldTurntableWnd");
    press("btnSpin");
    auto& turn = g_Self::kWorldHandler->turnTableAckData;
    AwardInfo won = kEventBaseTable->turntable.at(turn.Index).award;
    // The award is already in the client's holdings while the wheel still turns; the animation
    // merely shows the result.
    EXPECT_EQ(getResourceByType(won.Type, won.Id), player().count(won.Type, won.Id));
    run(3.8);
    EXPECT_EQ(top(), "tzWorldTurntableWnd");
    auto spokes = part("wheel").children();
    // The first child is left out of the search, so an Index of 3 stands for spokes[4]. y grows
    // upwards, so the highest spoke has the greatest y.
    Node* highest = *std::ranges::max_element(spokes.begin() + 1, spokes.end(), {}, [](Node* spoke) {
        return spoke->children().front()->screenRect().center().y;
    });
    EXPECT_EQ(highest, spokes[1 + turn.Index]);
    EXPECT_TRUE(until([&] { return top() == "tzAwardWnd"; }, 2)) << top();
}

TEST(WorldEventSites, AreEndedPreparedAndFilledAgain) {
    TestClock clock;
    TestPlayer player(Rich);
    auto events = [&] { return ask<GS_WorldEvent_Data_Ack>(player, GS_WorldEvent_Data_Req{}).EventInfo; };
    forEachKind(player.read(g_GameData::WorldInfo).EventInfo, [](auto& list, int) { EXPECT_EQ(list.size(), 1u); });
    int box = events().BoxList.front().NodeId;
    clock.advance(kEventBaseTable->lasts);
    // Sent before the events are asked for again, so the server has to notice the expiry on the
    // request itself.
    EXPECT_EQ(refusal(player, GS_WorldEvent_Box_Req{{box}}), EErrorCode::Expired);
    // Each of the six kinds leaves one site in preparation; once prepares has passed too, the
    // sites hold events again.
    EXPECT_EQ(events().PrepareList.size(), 6u);
    clock.advance(kEventBaseTable->prepares);
    EXPECT_TRUE(events().PrepareList.empty());
    EXPECT_EQ(events().BoxList.size(), 1u);
}
