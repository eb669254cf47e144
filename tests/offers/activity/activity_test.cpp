// The permanent activities, played from their hub.
#include "game/common/awards/held_change.h"
#include "game/common/window/message_box.h"
#include "game/common/window/money.h"
#include "game/common/window/news.h"
#include "game/common/window/reel.h"
#include "game/offers/activity/activity_handler.h"
#include "server/common/calendar.h"
#include "server/tables/offer_calendar.h"
#include "tests/offers/events/journey.h"
#include "tests/server/ask.h"

using ActivityTest = EventJourney;
using Type = EOperateType;
using State = ECommonState;

// Reads the client's copy afresh on each call. The server's record of the same player is reached
// through game.player() instead, so a test can set or compare the two separately.
static const ActivityInfo& activities() { return *g_GameData::ActivityInfo; }

// Signing in pays 20 diamonds and brings the count to 11, past the target of 10. Claiming that
// target leaves the count alone and moves the goal on, so "11/10" becomes "11/20".
TEST_F(ActivityTest, APlayerSignsInAndClaimsATarget) {
    open(Type::DailySign);
    std::int64_t before = diamonds();
    // The tap lands 45% of the width right of the centre, 5% inside the edge: 90 from the centre
    // of a sheet 200 wide. The widths are compared first because an award as wide as the sheet
    // would catch the tap itself.
    const Rect sheet = game.in("day11").part("sheet").screenRect();
    EXPECT_GT(sheet.width, game.in("day11").part("award").screenRect().width);
    game.tap(sheet.center() + Point{sheet.width * 0.45f, 0});  // next to its award
    game.run(1);
    EXPECT_EQ(diamonds(), before + 20);
    game.backTo("tzActivityWnd_Sign");
    EXPECT_FALSE(game.in("day11").part<Button>("sign").enabled());
    EXPECT_EQ(game.text("count"), "11/10");
    game.press("get", "button");
    game.backTo("tzActivityWnd_Sign");
    EXPECT_EQ(game.text("count"), "11/20");
    EXPECT_FALSE(g_Self::kActivityHandler->hasSignNotify());
}

TEST_F(ActivityTest, AtMidnightTheOpenCalendarOffersTheNextDay) {
    open(Type::DailySign);
    game.press("day11", "award");
    game.backTo("tzActivityWnd_Sign");
    // Goes exactly to the end of the day, whatever the hour at which the test starts. The window
    // isn't opened again, so it has to turn to day 12 by itself.
    game.clock.advance(double(today().end - serverTime()));
    game.run(5);
    game.backTo("tzActivityWnd_Sign");
    EXPECT_TRUE(game.in("day12").part<Button>("sign").enabled());
}

TEST_F(ActivityTest, DishesAreFetchedAndTheNextOneComesWhileOneLooks) {
    auto stamina = [] { return getResourceMoneyByType(EMoneyType::Tili); };
    // Makes the fifth dish ready in 30 seconds, while four wait already. The steps before the last
    // run must take less than that, or "0/8" would read "1/8".
    game.player()[g_GameData::ActivityInfo].TiliBank->TiliList.at(4).TiliTm = serverTime() + 30;
    open(Type::DailyTili);
    EXPECT_EQ(game.text("count"), "4/8");
    std::int64_t before = stamina();
    game.press("pack1", "take");
    game.backTo("tzActivityWnd_Tili");
    game.press("getAll");
    game.backTo("tzActivityWnd_Tili");
    EXPECT_EQ(stamina(), before + 4 * 30);
    game.press("pack1", "take");
    EXPECT_EQ(game.text("count"), "0/8");
    game.run(30);
    EXPECT_EQ(game.text("count"), "1/8");
}

TEST_F(ActivityTest, TheElfSellsHerOfferOnce) {
    ASSERT_TRUE(game.until([] { return activities().BubbleGift->GoodsItem.has_value(); }));
    // A copy, because buying empties GoodsItem while its price and id are still needed.
    const BubbleGoods offer = *activities().BubbleGift->GoodsItem;
    std::int64_t before = diamonds();
    showActivityBubbleGiftWnd();
    game.run(1);
    game.press("buy");
    EXPECT_EQ(diamonds(), before - offer.Price);
    EXPECT_FALSE(activities().BubbleGift->GoodsItem);
    EXPECT_EQ(refusal(game.player(), GS_Activity_BubbleGiftBuy_Req{offer.Id}), EErrorCode::SoldOut);
}

// Jumps from the end of one wait to the end of the next and notes when each offer was last seen.
// The 20 rounds must also bring up every row of the table once, so a table that grows towards 20
// rows needs more rounds.
TEST(Elf, AnOfferIsNotBackWithinADay) {
    TestClock clock;
    TestPlayer player;
    std::map<int, std::int64_t> seen;
    for (int n = 0; n < 20; ++n) {  // by someone who is always there
        clock.advance(double(player.read(g_GameData::ActivityInfo).BubbleGift->WaitEnd - serverTime()));
        const int id =
            ask<GS_Activity_BubbleGiftRand_Ack>(player, GS_Activity_BubbleGiftRand_Req{}).BubbleGift->GoodsItem->Id;
        // An id met for the first time gets 0 from the map, which lets the check pass.
        EXPECT_GE(serverTime() - seen[id], Day) << id;
        seen[id] = serverTime();
    }
    EXPECT_EQ(seen.size(), qnElfOfferTable.size());
}

// Collects 1500 and its 35%, 525, then begins a new deposit of 400, which promises 140, and fills
// it up by 1600. Of the 2025 collected, 25 remain.
TEST_F(ActivityTest, ADepositIsCollectedBegunAndFilledUp) {
    open(Type::Deposit);
    std::int64_t before = diamonds(), spent = g_GameData::OperateInfo->ConsumSumList.at(0).Count;
    game.press("main");
    EXPECT_EQ(diamonds(), before + 1500 + 525);
    game.backTo("tzActivityWnd_Deposit");
    EXPECT_EQ(activities().DepositInfo->Level, 3);
    game.press("main");
    EXPECT_EQ(game.text("rate") + " " + game.text("revenue"), "35% 140");
    game.press("invest");
    game.tap("yellow");
    game.run(2);
    ASSERT_EQ(game.top(), "tzActivityWnd_Deposit");
    EXPECT_FALSE(Windows::top()->part<Button>("main").enabled());
    game.press("add");
    game.press("max");
    EXPECT_EQ(game.text("number"), "1600");
    const double promised = tonumber(game.text("revenue")), saved = activities().DepositInfo->Revenue;
    game.press("invest");
    EXPECT_EQ(activities().DepositInfo->Revenue, saved + promised);
    EXPECT_FALSE(game.shown("add"));
    EXPECT_EQ(diamonds(), before + 2025 - 2000);
    EXPECT_EQ(refusal(game.player(), GS_Activity_DepositGain_Req{}), EErrorCode::TargetNotReached);
    // Money put into a deposit isn't counted as spent by the event that sums up spending.
    EXPECT_EQ(game.player().read(g_GameData::OperateInfo).ConsumSumList.at(0).Count, spent);
    game.press("redbag");
    game.backTo("tzActivityWnd_Deposit");
    game.press("redbag");
    EXPECT_EQ(game.notice(), getStringTable(11960));
}

TEST_F(ActivityTest, WhoeverIsToldToTryAgainInATunnelDepositsOneAmountNotBoth) {
    game.player()[g_GameData::ActivityInfo].DepositInfo = DepositInfo{};
    game.server().away(20);
    send(GS_Activity_DepositAdd_Req{300});
    // After 16 the server is still away, and the 10 that follow outlast its 20. An Invest of 700
    // would mean that both requests counted, 300 that the first one won.
    game.run(16);
    send(GS_Activity_DepositAdd_Req{400});
    game.run(10);
    EXPECT_EQ(game.player().read(g_GameData::ActivityInfo).DepositInfo->Invest, 400);
}

TEST_F(ActivityTest, TheReelsTellTheWinBeforeTheMoneyBarDoes) {
    open(Type::LuckyDiamond);
    // The balance after the price but before the win: 1000 diamonds give 901, and if the balance
    // then reads 1021, the win is 120.
    const std::int64_t paid = diamonds() - 99;
    game.press("get");
    const std::int64_t won = diamonds() - paid;
    EXPECT_GT(won, 99);
    EXPECT_EQ(getShownMoney(EMoneyType::Diamond), paid);
    news([] { showMessageBoxWnd("An offer"); });
    game.back();
    game.press("close");
    ASSERT_EQ(game.top(), "tzActivityWnd_LuckyDiamond");
    EXPECT_EQ(game.text("most"), "200") << "still the tier that was paid for";
    game.shot("reels");
    ASSERT_TRUE(game.until([] { return getShownMoney(EMoneyType::Diamond) == diamonds(); }, 5));
    game.backTo("tzActivityWnd_LuckyDiamond");
    // Puts the digits together in the order of the places: 1, 2 and 0 give 1, then 12, then 120.
    int shown = 0;
    for (Node* place : game.part("reels").children()) shown = 10 * shown + Panel(*place).part<Reel>("reel").digit();
    EXPECT_EQ(shown, won);
    EXPECT_EQ(game.text("most"), "500");
}

TEST_F(ActivityTest, TheSeventhLoginGiftBringsTheSecondLook) {
    open(Type::LoginAward);
    EXPECT_TRUE(game.in("day4").part("marker").visible);
    game.press("get");
    game.backTo("tzLoginAwardWnd");
    EXPECT_FALSE(Windows::top()->part<Button>("get").enabled());

    // This is the server's record. The new-day rules have to run on it, and the client has to
    // fetch it, before the window can show the tenth day.
    NoviceLoginInfo& login = *game.player()[g_GameData::ActivityInfo].NoviceLogin;
    login.StartTm -= 7 * Day;  // makes this the tenth day
    runRoleRules(Moment::NewDay, game.player());
    game.player().sync<GS_Activity_Data_Req>();
    game.run(2);
    EXPECT_EQ(game.text("title"), "Seven days");
    game.press("get");
    game.backTo("tzLoginAwardWnd");
    EXPECT_EQ(game.text("title"), "Thirty days");
    // In this look a cell's name is its place, not its day: "day2" comes after the tenth day and
    // holds day 11. The marker is on the day after today, as it was on "day4".
    EXPECT_EQ(game.in("day2").part<Label>("day").text(), "Day 11");
    EXPECT_TRUE(game.in("day2").part("marker").visible);
    game.shot("thirty_days");
}

TEST_F(ActivityTest, TheMainLoginDayIsRuledByTheSeventh) {
    struct Case {
        std::vector<int> waiting;
        int seventh, main;
    };
    // Until the seventh gift is END, the last waiting day is the main one, but at most 7: days 3
    // and 9 give 7, day 5 gives 5. Afterwards it is at least 7: day 3 gives 7, days 9 and 11 give
    // 11. With nothing waiting it is 30.
    for (auto& [waiting, seventh, main] : std::vector<Case>{{{3, 9}, State::NO, 7},
                                                            {{9, 11}, State::END, 11},
                                                            {{5}, State::NO, 5},
                                                            {{3}, State::END, 7},
                                                            {{}, State::END, 30}}) {
        // The assignment returns the list itself, so the days pushed next land in the client's
        // record, behind day 7.
        auto& days = g_GameData::ActivityInfo.edit().NoviceLogin->DayList = {{7, seventh}};
        for (int day : waiting) days.push_back({day, State::YES});
        EXPECT_EQ(g_Self::kActivityHandler->getNoviceLoginMainDay(), main);
    }
}

TEST_F(ActivityTest, TheRebateIsClaimedOnceAndItsEntryGoes) {
    game.closeWindows();
    std::int64_t before = diamonds();
    game.press("rebate");
    game.press("get");
    game.press("confirm");
    EXPECT_EQ(diamonds(), before + 2560 + 700);
    game.backTo("tzRebateWnd");
    EXPECT_FALSE(game.shown("recharge") || game.shown("login"));
    game.press("close");
    game.run(1);
    EXPECT_FALSE(game.shown("rebate"));
}

TEST(ActivityRules, ANewRoleHasThemAllAndLosesNoDayOfTheSignIn) {
    TestClock clock;
    TestPlayer player;
    const ActivityInfo& own = player.read(g_GameData::ActivityInfo);
    ASSERT_TRUE(own.DailySign && own.TiliBank && own.LuckyDiamond && own.NoviceLogin && own.BubbleGift &&
                own.DepositInfo && own.SuperCard && own.RebateAward);
    EXPECT_EQ(refusal(player, GS_Activity_TiliBankAwardAll_Req{}), EErrorCode::TargetNotReached);
    EXPECT_EQ(refusal(player, GS_Activity_DepositAdd_Req{200}), EErrorCode::LevelTooLow);
    EXPECT_EQ(refusal(player, GS_Activity_Sign_Req{}), 0);
    EXPECT_EQ(refusal(player, GS_Activity_Sign_Req{}), EErrorCode::AwardTaken);
    // The two absences add up to 43 days, enough to cross the end of a month, and the next day to
    // sign is still the second.
    for (int away : {3, 40}) {
        clock.advance(double(away * Day));
        passTime(player);
        EXPECT_EQ(own.DailySign->SignDay, 2);
    }
    auto fetched = ask<GS_Activity_TiliBankAwardAll_Ack>(player, GS_Activity_TiliBankAwardAll_Req{});
    EXPECT_EQ(fetched.AwardList->at(0).Count, 8 * 30) << "a full table gets no more";
}
