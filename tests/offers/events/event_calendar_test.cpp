// The server's events: when they run, what they count and what they refuse.
#include "protocol/bar.h"
#include "protocol/event_messages.h"
#include "server/common/goods.h"
#include "server/modes/campaign.h"
#include "server/offers/events/events.h"
#include "tests/server/ask.h"

using State = ECommonState;

namespace {
// A rich player whose events follow a clock set by hand. The reference events stays bound to the
// player's record, so it shows each change without being read again.
class EventCalendarTest : public testing::Test {
protected:
    // Takes the week that lies four weeks ahead and goes to its fifth day, one hour in. The tests
    // thus start at the same point of a week, whatever day they are run on.
    EventCalendarTest() { passTo(weekAt(serverTime() + 4 * Week).start + 4 * Day + Hour); }  // a Friday with new rounds
    void passTo(std::int64_t time) {
        clock.advance(double(time - serverTime()));
        passTime(player);
    }
    void recharge(int dollars) {
        // The amount picks the row: 5 dollars are row 10005. The events count the payment once
        // passTime has run.
        deliver(player, qnVipShopTable[10000 + dollars]);
        passTime(player);
    }
    // One digit for each target, in order, so "0110" says that the second and third are reached.
    static std::string statesOf(const TargetEvent& event) {
        std::string states;
        for (auto& target : event.TargetList) states += std::to_string(target.State);
        return states;
    }
    TestClock clock;
    TestPlayer player{Rich};
    const OperateInfo& events = player.read(g_GameData::OperateInfo);
};
}

TEST_F(EventCalendarTest, EveryKindRunsOnEveryDay) {
    // Counts the list fields of the record itself. A list added there but left out of
    // forEachEventList makes the two numbers differ.
    const auto kinds = std::ranges::count(recordType<OperateInfo>().fields, Codec::List,
                                          [](auto& field) { return field.codec->kind; });
    for (int day = 0; day < 30; ++day) {
        passTo(serverTime() + Day);
        int place = 0;
        forEachEventList([&]<class Kind>(EventList<Kind> list) {
            constexpr bool IsSuperCard =
                std::is_same_v<Kind, OperateEvent>;  // it costs money, and is really away at times
            EXPECT_TRUE((IsSuperCard || !(events.*list).empty()) && std::ranges::all_of(events.*list, isRunning))
                << day << ": " << place;
            ++place;
        });
        EXPECT_EQ(place, kinds) << "forEachEventList lacks one";
        EXPECT_TRUE(isRunning(*events.FusionInfo));
    }
}

TEST_F(EventCalendarTest, WhatACountdownSaysIsTrue) {
    // Cuts off the part after the last underscore, so two rounds of one event compare as equal:
    // "sale_7" and "sale_8" are both "sale".
    auto nameOf = [](const OperateEvent& event) {
        return event.BaseInfo.UUID.substr(0, event.BaseInfo.UUID.rfind('_'));
    };
    for (int day = 0; day < 30; ++day) {
        auto isTodays = [](const OperateEvent& event) {
            EXPECT_EQ(event.BaseInfo.EndTm, today().end) << event.BaseInfo.UUID;
        };
        for (auto* daily : {&events.RechargeDailySingleList, &events.RechargeDailySumList, &events.ConsumDailySumList})
            std::ranges::for_each(*daily, isTodays);
        isTodays(events.RechargeGiftList.at(0));  // the day's packs stay above the week's
        // A copy, since events refers to the live record and will show the next day after passTo.
        const OperateInfo before = events;
        passTo(serverTime() + Day);
        // What has run out must not be followed at once by an event of the same name, or its
        // countdown would have announced an end that wasn't one.
        auto isGone = [&](auto list) {
            for (auto& old : before.*list)
                for (auto& now : events.*list) EXPECT_TRUE(isRunning(old) || nameOf(old) != nameOf(now)) << nameOf(old);
        };
        isGone(&OperateInfo::SuperCardList);
        isGone(&OperateInfo::LimitTimeShopList);
        isGone(&OperateInfo::LimitTimeHeroList);
        EXPECT_EQ(events.ConsumDailySumList.at(0).BaseInfo.UUID, before.ConsumDailySumList.at(0).BaseInfo.UUID)
            << "players would see it marked as new each day";
    }
}

TEST_F(EventCalendarTest, RechargesCountAsEachKindSays) {
    recharge(5);
    recharge(10);
    EXPECT_EQ(statesOf(events.RechargeDailyList.at(0)), "1000000") << "one day, however often";
    // A single payment has to match its target: 5 and 10 light the second and third but not the
    // first, which takes the 1 of the next day. The sum of 15 lights the first two of its own
    // targets.
    EXPECT_EQ(statesOf(events.RechargeDailySingleList.at(0)), "0110");
    EXPECT_EQ(statesOf(events.RechargeDailySumList.at(0)), "1100");
    passTo(serverTime() + Day);
    recharge(1);
    EXPECT_EQ(statesOf(events.RechargeDailyList.at(0)), "1100000");
    EXPECT_EQ(statesOf(events.RechargeDailySingleList.at(0)), "1000");
    EXPECT_EQ(statesOf(events.RechargeSingleList.at(0)), "11000");
    EXPECT_EQ(events.RechargeDailySumList.at(0).Count, 1);
    // 5 + 10 + 1 over both days, while the daily sum above has begun again and holds 1.
    EXPECT_EQ(events.RechargeSumList.at(0).Count, 16);
    EXPECT_EQ(events.LoginSumList.at(0).Count, 2);
}

TEST_F(EventCalendarTest, DrawsCountForTheirPoolAndOnlyATargetWakesTheClient) {
    // Relies on an event for the pool being there, as the result of the search is used unchecked.
    auto countOf = [&](int pool) { return std::ranges::find(events.BarDrawList, pool, &BarDrawEvent::BarType)->Count; };
    auto isToldAfter = [&](int diamonds) {
        player.forgetPushes();
        player.pay(EMoneyType::Diamond, diamonds);
        // Clears what the payment itself has changed, so a push found afterwards comes from
        // updateEvents. The 99 reach no target, and 1 more makes 100, which does.
        player.forgetChange();
        updateEvents(player);
        return !player.takePushes().empty();
    };
    EXPECT_FALSE(isToldAfter(99));
    EXPECT_TRUE(isToldAfter(1));
    ask<GS_Bar_Draw_Ack>(player, GS_Bar_Draw_Req{EBarType::Normal, 10});
    passTime(player);
    EXPECT_EQ(countOf(EBarType::Normal), 10);
    EXPECT_EQ(countOf(EBarType::Special), 0);
}

TEST_F(EventCalendarTest, RefusesWhatIsNotDue) {
    // Copies of the ids, because the shop's is used again a week later, when its round is over.
    const GivenId logins = events.LoginSumList.at(0).BaseInfo.UUID, shop = events.LimitTimeShopList.at(0).BaseInfo.UUID;
    EXPECT_EQ(refusal(player, GS_Operate_LoginSum_Req{logins, 2}), EErrorCode::TargetNotReached);
    EXPECT_EQ(refusal(player, GS_Operate_LoginSum_Req{logins, 1}), 0);
    EXPECT_EQ(refusal(player, GS_Operate_LoginSum_Req{logins, 1}), EErrorCode::AwardTaken);
    EXPECT_EQ(refusal(player, GS_Operate_LimitTimeShop_Req{shop, 1, 6}), EErrorCode::LimitReached);
    // A negative number would slip through a check against the upper limit, so it needs a refusal
    // of its own.
    EXPECT_EQ(refusal(player, GS_Operate_LimitTimeShop_Req{shop, 1, -1}), EErrorCode::ParamError);
    EXPECT_EQ(refusal(player, GS_Operate_LimitTimeShop_Req{shop, 4, 999'999}), EErrorCode::DiamondNotEnough);
    passTo(serverTime() + Week);
    EXPECT_EQ(refusal(player, GS_Operate_LimitTimeShop_Req{shop, 1, 1}), EErrorCode::NotInOpenTime);
}

TEST_F(EventCalendarTest, PropsDropAtTheRatesThatTheRulesPrint) {
    constexpr int Rounds = 4000, Lantern = 40001, LetterF = 40002;  // 30 of 100 letters are an F
    for (auto [function, chance] : {std::pair{EFuncType::Force, 0.25}, {EFuncType::ForceElite, 1.0}}) {
        // Gathers the average number of each prop per round. Over 4000 rounds a chance of 0.25
        // strays by about 0.007, so the 0.03 allowed is over four times that. The letter is
        // expected at 0.25 * 0.3 = 0.075, and at 0.3 for the elite.
        std::map<int, double> found;
        for (auto& round : takeLoot(player, {.function = function}, Rounds))
            for (auto& props : round) found[props.Id] += double(props.Count) / Rounds;
        EXPECT_NEAR(found[Lantern], chance, 0.03);
        EXPECT_NEAR(found[LetterF], chance * 0.3, 0.03);
    }
}
