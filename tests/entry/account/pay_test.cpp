// Orders and what the store says about them, without a client.
#include "protocol/pay.h"
#include "engine/base/clock.h"
#include "engine/phone/channel.h"
#include "engine/phone/desktop.h"
#include "game/common/tables/season_tables.h"
#include "game/common/tables/vip_tables.h"
#include "protocol/activity.h"
#include "protocol/channel.h"
#include "protocol/operate.h"
#include "protocol/overlord.h"
#include "server/common/calendar.h"
#include "server/tables/offer_calendar.h"
#include "tests/server/ask.h"

namespace {
struct PayServerTest : testing::Test {
    PayServerTest() { playChannel("googleplay"); }
    // The channel and the handler are global, so both are put back for later tests.
    ~PayServerTest() {
        playChannel("");
        g_askPlayer = asks;
    }

    template <class Ack>
    Ack ask(const auto& request) {
        // The colons are needed: without them the name would find this member, which takes one
        // argument, instead of the function from ask.h.
        return ::ask<Ack>(player, request);
    }
    std::string order(int goods) {
        return ask<PS_Pay_CreateOrder_Ack>(PS_Pay_CreateOrder_Req{.GoodsId = goods, .ChannelId = Channel}).OrderId;
    }
    // The store leaves three parts joined by "|", and the receipt is made of them in another
    // order: "a|b|c" becomes "b;c;a". The price is 4.99 whatever the goods, as the receipt is tied
    // to them by the store's id for them.
    std::string buy(const std::string& order, int goods) {  // returns the receipt
        payOrderInfoSend("1", order + ";4.99;" + getIapIdBygoodsId(Channel, goods) + ";");
        auto parts = split(getPayOrderInfo(), "|");
        return parts[1] + ";" + parts[2] + ";" + parts[0];
    }
    // Returns 0 when the receipt is accepted. That gives nothing yet; the goods come with fetch.
    int verify(const std::string& order, const std::string& receipt) {
        return ask<PS_Pay_VerifyOrder_Ack>(
                   PS_Pay_VerifyOrder_Req{.ChannelId = Channel, .OrderId = GivenId(order), .Data = receipt})
            .Ret;
    }
    void fetch() { ask<GS_Pay_SuccessOrder_Ack>(GS_Pay_SuccessOrder_Req{}); }
    static constexpr int Channel = EChannelType::googleplay, Goods = 210005, Dearer = 210010;
    // Takes the old handler and leaves none in its place, all before the constructor's body runs.
    decltype(g_askPlayer) asks = std::exchange(g_askPlayer, nullptr);  // the player buys whatever the store offers
    TestClock clock;
    TestPlayer player{Rich};
};
}

TEST_F(PayServerTest, GivesOnceWhatTheStoreHasSold) {
    std::string cheap = order(Goods), dear = order(Dearer), receipt = buy(cheap, Goods);
    // Nothing at all, separators only, a receipt cut in half, and an invented one that names the
    // right goods.
    for (auto& forged : {std::string(), std::string(";;"), receipt.substr(0, receipt.size() / 2),
                         getIapIdBygoodsId(Channel, Goods) + ";1234;5"})
        EXPECT_NE(verify(cheap, forged), 0) << forged;
    EXPECT_NE(verify(dear, receipt), 0) << "the receipt of other goods";
    EXPECT_NE(verify(order(Goods), receipt), 0) << "the receipt of another order";
    EXPECT_EQ(verify(cheap, receipt), 0);
    EXPECT_EQ(verify(cheap, receipt), 0) << "asked again after a lost answer";

    // Noted before the goods are fetched, since fetching is what adds the experience.
    const auto exp = player.read(g_GameData::VipExpInfo).VipExp;
    auto given = ask<GS_Pay_SuccessOrder_Ack>(GS_Pay_SuccessOrder_Req{});
    ASSERT_TRUE(given.AwardList);
    EXPECT_EQ(given.AwardList->size(), qnVipShopTable[Goods].awardList.size());
    EXPECT_EQ(player[g_GameData::VipExpInfo].VipExp, exp + qnVipShopTable[Goods].vipExp);
    EXPECT_FALSE(ask<GS_Pay_SuccessOrder_Ack>(GS_Pay_SuccessOrder_Req{}).AwardList) << "once only";
}

TEST_F(PayServerTest, SellsOnlyWhatIsOnOffer) {
    constexpr int PriceTag = 10005, Gift = 310001;
    // Any code other than 0 counts as a refusal.
    auto refused = [&](int goods) { return refusal(player, PS_Pay_CreateOrder_Req{goods, Channel}) != 0; };
    player[g_GameData::VipShopInfo].GiftShop.clear();
    EXPECT_TRUE(refused(PriceTag));
    EXPECT_TRUE(refused(Gift));
    player[g_GameData::VipShopInfo].GiftShop = {{.GoodsId = Gift, .ExpireTm = std::int64_t(os_timenow()) + 60}};
    EXPECT_FALSE(refused(Gift));
    // ExpireTm was the current second plus 60, so this reaches the limit itself: a gift is no
    // longer sold in the second in which it expires.
    clock.advance(60);
    EXPECT_TRUE(refused(Gift));
}

// Two devices with one account can have the store's window open at the same time.
TEST_F(PayServerTest, WhatIsOfNoUseTwiceWaitsUntilTheFirstHasEnded) {
    // These are references, so the lambdas below see each change that fetching and passing time
    // make to the player.
    auto& track = player.read(g_GameData::OverlordInfo).BaseInfo;
    auto& card = player.read(g_GameData::ActivityInfo).SuperCard;
    struct Case {
        int goods;
        std::function<std::int64_t()> ends;  // 0: the player doesn't have it
    };
    for (auto& [goods, ends] : {Case{kActivityBase->superCard.goodsId, [&] { return card->EndTm; }},  // on sale today
                                Case{track.GoodsId, [&] { return track.Active ? track.EndTm : 0; }}}) {
        // Both orders are made before either is paid, because the server refuses a new one from
        // then on.
        const std::string orders[] = {order(goods), order(goods)};
        for (auto& one : orders) ASSERT_EQ(verify(one, buy(one, goods)), 0);
        // Paid but not fetched is told apart from owned: the same request gives SoldOut after the
        // fetch.
        EXPECT_EQ(refusal(player, PS_Pay_CreateOrder_Req{goods, Channel}), PaidAlready);
        fetch();
        // Two payments give two terms, one after the other. The clock goes to the end of the
        // first, where the second must have begun, and then to the end of that, where nothing is
        // left.
        for (int time = 0; time < 2; ++time) {
            ASSERT_GT(ends(), serverTime()) << goods << ", " << time;
            EXPECT_EQ(refusal(player, PS_Pay_CreateOrder_Req{goods, Channel}), EErrorCode::SoldOut);
            clock.advance(double(ends() - serverTime()));
            passTime(player);
            passTime(player);
        }
        EXPECT_EQ(ends(), 0) << goods;
    }
}

TEST_F(PayServerTest, WhatWasOrderedLastMonthIsStillForSaleInThisOne) {
    // Rows without goods can't be bought with money, so the first one that has some is taken.
    auto& goods = *std::ranges::find_if(qnSeasonShopTable, [](auto& row) { return row.goodsId != 0; });
    auto shop = [&]() -> SeasonShopInfo& { return player[g_GameData::SeasonInfo].SeasonShop; };
    for (bool nextMonth : {false, true}) {
        // Sets 0 for the chosen goods and 1 for the others, so only these are still to be had.
        for (auto& entry : shop().RecordList) entry.State = entry.Id != goods.id;
        const std::string made = order(goods.goodsId), receipt = buy(made, goods.goodsId);
        // Order and receipt are from the old month; only the check and the fetch fall into the new
        // one.
        if (nextMonth) clock.advance(double(thisMonth().end - serverTime()));
        enterGame(player);
        ASSERT_EQ(verify(made, receipt), 0);
        const auto held = player.count(EResourceType::Money, EMoneyType::SeasonHeroJade);
        fetch();
        EXPECT_GT(player.count(EResourceType::Money, EMoneyType::SeasonHeroJade), held);
        // The jade arrives in both rounds, but a purchase from last month must not use up this
        // month's offer.
        EXPECT_EQ(std::ranges::find(shop().RecordList, goods.id, &SeasonShopEntry::Id)->bought(), !nextMonth);
    }
}

TEST_F(PayServerTest, WhatIsPaidInTheLastSecondOfADayCountsForThatDay) {
    // Moves the clock and then lets the player's data catch up within a transaction.
    auto pass = [&](double seconds) {
        clock.advance(seconds);
        player.world().transact([&] { passTime(player); });
    };
    auto daysMet = [&] {
        int days = 0;
        for (auto& event : player.read(g_GameData::OperateInfo).RechargeDailyList)
            days += int(std::ranges::count(event.TargetList, ECommonState::YES, &OperateTarget::State));
        return days;
    };
    // One hour into a new day, so that the count starts on a day without payments.
    pass(double(today().end - serverTime()) + Hour);
    // Stops 0.4 seconds before midnight. os_timenow is needed here because serverTime counts whole
    // seconds.
    pass(double(today().end) - os_timenow() - 0.4);
    const int before = daysMet();
    const std::string late = order(Goods);
    ASSERT_EQ(verify(late, buy(late, Goods)), 0);
    fetch();
    // Now 0.6 seconds into the next day: the payment must still be credited to the day that has
    // ended.
    pass(1);
    EXPECT_EQ(daysMet(), before + 1);
}

TEST_F(PayServerTest, AFullBagHoldsNothingBackThatWasPaidFor) {
    constexpr int GiftWithAPiece = 310002, Piece = 140004;
    player[g_GameData::VipShopInfo].GiftShop = {{.GoodsId = GiftWithAPiece, .ExpireTm = serverTime() + 60}};
    // Fills the bag, so that the piece in the gift finds no room.
    player.give(EResourceType::Equip, Piece, 200);
    const std::string made = order(GiftWithAPiece);
    ASSERT_EQ(verify(made, buy(made, GiftWithAPiece)), 0);
    const auto pieces = player.read(g_GameData::EquipList).size();
    fetch();
    EXPECT_EQ(player.read(g_GameData::EquipList).size(), pieces + 1);
}
