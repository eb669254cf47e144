// The hub of the events and the windows behind its tabs, by taps.
#include "engine/scene/stage.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/window/item.h"
#include "game/common/window/pager.h"
#include "protocol/bar.h"
#include "protocol/error_code.h"
#include "protocol/sync.h"
#include "protocol/task_lists.h"
#include "server/common/calendar.h"
#include "server/common/goods.h"
#include "tests/offers/events/journey.h"

using EventHubTest = EventJourney;
using Type = EOperateType;
using State = ECommonState;

// Drives the hub of the events and the windows behind its tabs by touch, then checks labels,
// marks, notices and holdings. Two copies of the data are in play: events() reads the client's,
// while game.player() is the account on the server, and a change there reaches the client with a
// later sync. Tests get to an event through open() or tab(), act, return with backTo() and let
// time run before they compare. Diamonds are noted before an action and compared as differences,
// so the starting amount doesn't matter.
static const OperateInfo& events() { return *g_GameData::OperateInfo; }

namespace {
// Runs the same account with a store channel, so that a price button leads to a purchase which
// confirmInStore() can answer.
struct EventPurchaseTest : EventJourney {
    EventPurchaseTest() : EventJourney("googleplay") {}
    void confirmInStore() {
        ASSERT_TRUE(game.until([&] { return game.top() == "tzPlayedChannelWnd"; })) << game.top();
        game.run(0.5);
        game.press(*game.part("answers").children().front());
        game.run(3);
    }
};
}

TEST_F(EventHubTest, NewGivesWayToARedPointWhichGoesWithTheClaim) {
    openHub();
    EXPECT_TRUE(isMarked(tab(Type::RechargeSum), "ui/new", "face"));
    EXPECT_FALSE(isMarked(tab(Type::RechargeSum), "ui/dot", "face"));
    game.press(tab(Type::RechargeSum).part("open"));
    EXPECT_EQ(game.text("count"), "Topped up: $10");
    EXPECT_EQ(game.text("heading"), game.textIn("target3", "desc")) << "the next one";
    EXPECT_FALSE(game.in("target1").part("get").visible);
    game.press("target3", "get");
    EXPECT_EQ(game.notice(), getStringTable(11692));
    game.press("close");
    // Once opened, the tab loses its new mark, and the red point can show for target2, which is
    // still unclaimed.
    EXPECT_FALSE(isMarked(tab(Type::RechargeSum), "ui/new", "face"));
    EXPECT_TRUE(isMarked(tab(Type::RechargeSum), "ui/dot", "face"));

    game.press(tab(Type::RechargeSum).part("open"));
    std::int64_t before = diamonds();
    game.press("target2", "get");
    EXPECT_EQ(diamonds(), before + 200);
    game.backTo("tzOperateWnd");
    game.run(1);
    EXPECT_FALSE(isMarked(tab(Type::RechargeSum), "ui/dot", "face"));
}

TEST_F(EventHubTest, EveryKindWithTargetsClaimsFromItsOwnList) {
    for (int type : {Type::RechargeDaily, Type::RechargeDailySingle, Type::RechargeDailySum, Type::RechargeSingle,
                     Type::ConsumDailySum, Type::ConsumSum, Type::LoginSum, Type::BarDrawNormal, Type::BarDrawCountry,
                     Type::CollectHero}) {
        SCOPED_TRACE(type);
        open(type);
        game.shot(format("targets%d", type));
        game.press("target2", "get");
        game.backTo("tzOperateWnd_Targets");
        EXPECT_TRUE(game.in("target2").part("stamp").visible);
    }
    // Target3 isn't reached yet, so the same button leads to the bar, where the draws are made.
    open(Type::BarDrawNormal);
    game.press("target3", "get");
    EXPECT_EQ(game.top(), "tzBarWnd");
}

TEST_F(EventHubTest, TheBannerTurnsIsDraggedAndLeadsToItsOffer) {
    openHub();
    auto& pager = Windows::top()->part<Pager>("banners");
    // Six seconds are enough for one turn by itself, from page 0 to page 1.
    game.run(6);
    EXPECT_EQ(pager.page(), 1);
    // Dots count from 1 and pages from 0, so dot4 is page 3.
    game.press("dot4");
    EXPECT_EQ(pager.page(), 3);

    const Point middle = pager.screenRect().center();
    stage().touchDown(0, middle);
    // The finger moves in steps with a little time between them, so that the pager sees a drag.
    // Going right brings back the page before: 3 becomes 2.
    for (float aside : {40.f, 140.f, 280.f}) {
        stage().touchMove(0, middle + Point{aside, 0});
        game.run(0.05);
    }
    stage().touchUp(0, middle + Point{280, 0});
    game.run(1);
    EXPECT_EQ(pager.page(), 2);
    ASSERT_EQ(game.top(), "tzOperateWnd") << "a drag is no tap";
    game.press(pager);
    EXPECT_EQ(game.top(), "tzVipShopWnd");
    game.backTo("tzOperateWnd");
    forgetLastTap();
    game.tap(Point{pager.screenRect().right(), pager.screenRect().top()} - Point{85, 85});  // beside the cross
    game.run(1);
    EXPECT_EQ(game.top(), "tzMainWnd");
}

TEST_F(EventHubTest, ACountMovesBeforeATargetIsReached) {
    open(Type::BarDrawNormal);
    const auto drawn = std::stoi(game.in("target3").part<Label>("reached").text());
    game.press("target3", "get");
    send(GS_Bar_Draw_Req{EBarType::Normal, 1});
    game.run(3);
    game.backTo("tzOperateWnd_Targets");
    game.run(1);
    EXPECT_EQ(game.in("target3").part<Label>("reached").text(), std::to_string(drawn + 1));
}

TEST_F(EventHubTest, MidnightCountsALoginInTheOpenWindow) {
    // The event must outlast midnight, or its window would have nothing left to count.
    game.player()[g_GameData::OperateInfo].LoginSumList.at(0).BaseInfo.EndTm += Week;
    open(Type::LoginSum);
    const std::int64_t days = events().LoginSumList.at(0).Count;
    // The clock jumps by what is left of the server's day, one hour at 23:00, and the five seconds
    // after it let the new day arrive.
    game.clock.advance(double(today().end - serverTime()));
    game.run(5);
    game.backTo("tzOperateWnd_Targets");
    EXPECT_EQ(game.text("count"), getStringTable(10026, days + 1));
}

TEST_F(EventHubTest, AnArrowLeadsToAPointOutOfSightAndOpensNothing) {
    openHub();
    game.run(1);
    // The arrow is found by its place, not by a name: it is the last child of the overlay's last
    // child.
    ListView& tabs = Windows::top()->list("tabs").view;
    game.press(*tabs.overlay().children().back()->children().back());
    EXPECT_EQ(game.top(), "tzOperateWnd");
    EXPECT_TRUE(isMarked(game.in(format("tab%d", Type::LoginAward)), "ui/dot", "face")) << "the first that isn't new";
    game.shot("activities");
}

TEST_F(EventHubTest, AnEventThatEndsGivesItsTabToTheNextRound) {
    // Ten seconds leave time to open the hub while the event runs; the 11 seconds below then carry
    // it past its end.
    game.player()[g_GameData::OperateInfo].JiZiList.at(0).BaseInfo.EndTm = serverTime() + 10;
    openHub();
    openHub();
    Panel words = tab(Type::JiZi);
    game.run(11);
    EXPECT_EQ(words.part<Label>("time").text(), getStringTable(10240));
    EXPECT_FALSE(isMarked(words, "ui/dot", "face") || isMarked(words, "ui/new", "face"));
    game.press(words.part("open"));
    EXPECT_EQ(game.top(), "tzOperateWnd");
    EXPECT_EQ(game.notice(), getStringTable(10454));
    game.player().sync<GS_Operate_Data_Req>();
    game.run(1.5);
    EXPECT_NE(tab(Type::JiZi).part<Label>("time").text(), getStringTable(10240));
}

TEST_F(EventHubTest, PropsAreExchangedTheirBoxOpensAndAReminderIsKept) {
    open(Type::PropsExchange);
    const int props = events().PropsExchangeList.at(0).PropsId;
    EXPECT_FALSE(game.in("row1").part<Button>("exchange").enabled()) << "it costs more than the player has";
    // The press switches the reminder off, which takes the point away although the row can still
    // be exchanged.
    game.press("row4", "remind");
    EXPECT_FALSE(isMarked(game.in("row4"), "ui/dot", "exchange"));
    game.press("row4", "exchange");
    game.press("max");
    EXPECT_EQ(game.text("number"), "2/2") << "8 each, of 20";
    game.shot("exchange_count");
    game.press("confirm");
    game.backTo("tzOperateWnd_Exchange");
    // Two exchanges at 8 use up 16 of the 20 props, which leaves 4, and the 10 exchanges allowed
    // fall to 8. Row5 still shows its point with those 4.
    EXPECT_EQ(getResourceByType(EResourceType::Props, props), 4);
    EXPECT_EQ(game.in("row4").part<Label>("left").text(), "Left: 8/10");
    EXPECT_TRUE(isMarked(game.in("row5"), "ui/dot", "exchange"));
    game.press(Panel(*game.part("targets").children()[1]).part("box"));
    EXPECT_EQ(events().PropsExchangeList.at(0).TargetList.at(1).State, State::END);
    game.backTo("tzOperateWnd_Exchange");
    game.press("rule");
    EXPECT_EQ(game.text("campaign") + game.text("elite"), "25.00%100.00%");
}

TEST_F(EventHubTest, AWordRowKeepsItsPointWithoutReminderAndEndsAtItsLimit) {
    open(Type::JiZi);
    game.press("row1", "remind");
    // Unlike row4 of the props, this row keeps its point after its reminder is pressed.
    EXPECT_TRUE(isMarked(game.in("row1"), "ui/dot", "exchange"));
    game.press("row1", "exchange");
    game.press("max");
    game.press("confirm");
    game.backTo("tzOperateWnd_JiZi");
    EXPECT_EQ(game.in("row1").part<Button>("exchange").title(), getStringTable(10076));
    EXPECT_EQ(getResourceByType(EResourceType::Props, events().JiZiList.at(0).Props.at(0)[0]), 18);
}

TEST_F(EventHubTest, WhatComesInMeanwhileCanBeExchanged) {
    open(Type::ResourceExchange);
    // A copy, because the lists behind events() can be replaced while time runs.
    const ResourceExchangeItem offer = events().ResourceExchangeList.at(0).ExchangeList.at(0);
    auto canExchange = [&] { return game.in(format("row%d", offer.Index)).part<Button>("exchange").enabled(); };
    for (const AwardInfo& cost : offer.SrcList) game.player().stack(cost.Type, cost.Id).Count = 0;
    game.run(2);
    EXPECT_FALSE(canExchange());
    // Exactly one price is handed out after all the costs were set to zero, so the row can be paid
    // again.
    game.player().give(offer.SrcList, false);
    game.run(2);
    EXPECT_TRUE(canExchange());
}

TEST_F(EventHubTest, WhatTheShopSellsCountsAsSpent) {
    std::int64_t spent = events().ConsumSumList.at(0).Count, before = diamonds();
    open(Type::LimitTimeShop);
    game.press("goods3", "buy");
    game.press("max");
    game.press("confirm");
    game.backTo("tzOperateWnd_TimeShop");
    EXPECT_EQ(diamonds(), before - 420);
    EXPECT_FALSE(game.in("goods3").part<Button>("buy").enabled());
    game.run(2);
    EXPECT_EQ(events().ConsumSumList.at(0).Count, spent + 420)
        << "a daily target was reached, so the server has sent it";
}

TEST_F(EventHubTest, ThreeQuickTapsOnAPriceDontBuyYet) {
    open(Type::LimitTimeShop);
    const std::int64_t before = diamonds();
    const Point price = game.in("goods5").part("buy").screenRect().center();
    forgetLastTap();
    // The first tap opens a dialog whose own price lies under the finger. The next two follow at
    // once and must not buy; after a further second the same spot does.
    for (int taps = 0; taps < 3; ++taps) {
        game.tap(price);
        game.run(0.2);
    }
    EXPECT_EQ(diamonds(), before);
    game.run(1);
    game.tap(price);
    game.run(1);
    EXPECT_EQ(diamonds(), before - 40) << "the dialog's own price lies there";
}

TEST_F(EventHubTest, TheShopRefusesWhatThePlayerCannotPay) {
    open(Type::LimitTimeShop);
    // Changing the server's account isn't enough: the sync tells the client, whose dialog must
    // know of the empty purse.
    game.player().stack(EResourceType::Money, EMoneyType::Diamond).Count = 0;
    game.player().sync<GS_Game_Data_Req>();
    game.run(2);
    game.press("goods3", "buy");
    game.press("max");
    // The number stays at 1 even when the player can afford 0, so confirm has something to refuse.
    EXPECT_EQ(game.text("number"), "1/0");
    game.press("confirm");
    EXPECT_EQ(game.notice(), getErrorCodeMap(EErrorCode::DiamondNotEnough));
    EXPECT_EQ(game.top(), "tzOperateWnd_TimeShop");
}

TEST_F(EventHubTest, TheAwardOfABusyDayComesAtAHundredPoints) {
    // Sets the points on the server, asks for a sync and lets it arrive, so that an open window
    // follows too.
    auto setActive = [this](int points) {
        game.player()[g_GameData::DailyTaskInfo].TaskTarget.Active = points;
        game.player().sync<GS_DailyTask_Data_Req>();
        game.run(2);
    };
    setActive(99);
    open(Type::DailyActive);
    EXPECT_EQ(game.text("get"), "Go");
    setActive(100);
    std::int64_t before = diamonds();
    game.press("get");
    EXPECT_EQ(diamonds(), before + 60);
    game.backTo("tzOperate_DailyActive");
    game.press("get");
    EXPECT_EQ(game.notice(), getStringTable(10265));
}

TEST_F(EventPurchaseTest, TheSuperCardIsOnOfferUntilItsEventEnds) {
    open(Type::SuperCard);
    // Here the client's own copy is edited, so the update event must be sent by hand to make the
    // windows look at the new end.
    g_GameData::OperateInfo.edit().SuperCardList.front().BaseInfo.EndTm = std::int64_t(serverNow()) + 3;
    Event_Update_Operate.send();
    game.run(5);
    EXPECT_EQ(game.top(), "tzOperateWnd");
}

TEST_F(EventPurchaseTest, TheSuperCardCountsAsARechargeAndPaysOnceForEachVipLevel) {
    open(Type::SuperCard);
    EXPECT_EQ(game.text("act"), "$9.99");
    const VipShopRow& goods = qnVipShopTable[g_GameData::ActivityInfo->SuperCard->GoodsId];
    const std::int64_t recharged = events().RechargeSumList.at(0).Count;
    game.press("act");
    confirmInStore();
    EXPECT_FALSE(isOnOffer(game.player(), goods));
    EXPECT_EQ(events().RechargeSumList.at(0).Count, recharged + 10);
    game.backTo("tzOperate_SuperCard");
    // Read after the purchase, which may itself have raised the level.
    const int vip = g_Self::getVipLevel();
    std::int64_t before = diamonds();
    game.press("act");
    EXPECT_EQ(diamonds(), before + 300 * vip);
    game.backTo("tzOperate_SuperCard");
    game.press("act");
    EXPECT_EQ(game.notice(), getStringTable(13125));

    // Gives exactly the points missing to the threshold two levels up; from level 5 that would be
    // level 7. The card then pays for the two new levels and not again for the old ones.
    game.player().give(EResourceType::Money, EMoneyType::VipExp,
                       qnVipTable[vip + 2].exp - g_GameData::VipExpInfo->VipExp);
    game.run(3);
    game.backTo("tzOperate_SuperCard");
    before = diamonds();
    game.press("act");
    EXPECT_EQ(diamonds(), before + 2 * SuperCardStep);
}
