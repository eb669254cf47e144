// Orders and what the store says about them, without a client.
#include "protocol/pay.h"
#include "engine/base/clock.h"
#include "engine/phone/channel.h"
#include "engine/phone/desktop.h"
#include "game/common/tables/vip_tables.h"
#include "protocol/channel.h"
#include "tests/server/ask.h"

namespace {
struct PayServerTest : testing::Test {
    PayServerTest() { playChannel("googleplay"); }
    ~PayServerTest() {
        playChannel("");
        g_askPlayer = asks;
    }

    template <class Ack>
    Ack ask(const auto& request) {
        return ::ask<Ack>(player, request);
    }
    std::string order(int goods) {
        return ask<PS_Pay_CreateOrder_Ack>(PS_Pay_CreateOrder_Req{.GoodsId = goods, .ChannelId = Channel}).OrderId;
    }
    std::string buy(const std::string& order, int goods) {  // returns the receipt
        payOrderInfoSend("1", order + ";4.99;" + getIapIdBygoodsId(Channel, goods) + ";");
        auto parts = split(getPayOrderInfo(), "|");
        return parts[1] + ";" + parts[2] + ";" + parts[0];
    }
    int verify(const std::string& order, const std::string& receipt) {
        return ask<PS_Pay_VerifyOrder_Ack>(
                   PS_Pay_VerifyOrder_Req{.ChannelId = Channel, .OrderId = order, .Data = receipt})
            .Ret;
    }
    static constexpr int Channel = EChannelType::googleplay, Goods = 210005, Dearer = 210010;
    decltype(g_askPlayer) asks = std::exchange(g_askPlayer, nullptr);  // the player buys whatever the store offers
    TestClock clock;
    Player player;
};
}

TEST_F(PayServerTest, GivesOnceWhatTheStoreHasSold) {
    std::string cheap = order(Goods), dear = order(Dearer), receipt = buy(cheap, Goods);
    for (auto& forged : {std::string(), std::string(";;"), receipt.substr(0, receipt.size() / 2),
                         getIapIdBygoodsId(Channel, Goods) + ";1234;5"})
        EXPECT_NE(verify(cheap, forged), 0) << forged;
    EXPECT_NE(verify(dear, receipt), 0) << "the receipt of other goods";
    EXPECT_NE(verify(order(Goods), receipt), 0) << "the receipt of another order";
    EXPECT_EQ(verify(cheap, receipt), 0);
    EXPECT_EQ(verify(cheap, receipt), 0) << "asked again after a lost answer";

    auto given = ask<GS_Pay_SuccessOrder_Ack>(GS_Pay_SuccessOrder_Req{});
    ASSERT_TRUE(given.AwardList);
    EXPECT_EQ(given.AwardList->size(), qnVipShopTable[Goods].awardList.size());
    EXPECT_EQ(player[g_GameData::VipExpInfo].VipExp, qnVipShopTable[Goods].vipExp);
    EXPECT_FALSE(ask<GS_Pay_SuccessOrder_Ack>(GS_Pay_SuccessOrder_Req{}).AwardList) << "once only";
}

TEST_F(PayServerTest, SellsOnlyWhatIsOnOffer) {
    constexpr int PriceTag = 10005, Gift = 310001;
    auto refused = [&](int goods) { return refusal(player, PS_Pay_CreateOrder_Req{goods, Channel}) != 0; };
    EXPECT_TRUE(refused(PriceTag));
    EXPECT_TRUE(refused(Gift));
    player[g_GameData::VipShopInfo].GiftShop = {{.GoodsId = Gift, .ExpireTm = std::int64_t(os_timenow()) + 60}};
    EXPECT_FALSE(refused(Gift));
    clock.advance(60);
    EXPECT_TRUE(refused(Gift));
}
