// Purchases on iOS that this device has to complete.
#include "engine/base/text.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/time_handler.h"
#include "game/entry/channel/pay.h"
#include "tests/game.h"

using namespace qnChannelUtil_IosPayInfo;

namespace {
// Follows the list of pending purchases between memory and the role's file. order adds an entry,
// getPayNilInfo gives a receipt to an order that has none, and askAgain reloads the file and
// returns the ids that the client would have the server verify. Requests are caught by g_gameRoad,
// so nothing is answered and entries go only by delPayInfo or by age.
struct PendingPurchases : testing::Test {
    Game game{{.start = Start::InGame, .channel = "iOS"}};
    std::string file = userPath(std::to_string(g_Self::getPlayerId()) + "_iospayorders.txt");
    std::vector<std::string> asked;  // orders that the server was asked about
    static constexpr int Goods = 210005;

    // The list is global and may hold entries from an earlier test.
    PendingPurchases() {
        orderList.clear();
        g_gameRoad = [this](Request request) {
            asked.push_back(fromJson<PS_Pay_VerifyOrder_Req>(request.text).OrderId);
        };
    }
    void order(GivenId id) {
        insertPayInfo({.OrderId = id,
                       .GoodsId = Goods,
                       .OrderTm = std::int64_t(g_Self::kTimeHandler->getServerTime()),
                       .Price = 4.99});
    }
    std::vector<std::string> askAgain() {
        asked.clear();
        loadLoadPayInfo();
        verifyPurchaseCache();
        return asked;
    }
    using Ids = std::vector<std::string>;
};
}

TEST_F(PendingPurchases, WhatWasPaidIsAskedForUntilTheServerHasIt) {
    for (auto id : {"unpaid", "first", "second", "third"}) order(id);
    // The receipts go to "third", "second" and "first" in turn, so "first" gets the same one as
    // "third".
    for (auto receipt : {"p;3;n", "p;2;n", "p;3;n"}) ASSERT_TRUE(getPayNilInfo(Goods, receipt));
    EXPECT_EQ(askAgain(), (Ids{"third", "second", "first"})) << "the newest order of these goods takes the receipt";
    delPayInfo("third");
    EXPECT_EQ(askAgain(), Ids{"second"}) << "the store has told of the third purchase twice";

    game.clock.advance(8 * 86400 - 60);
    // Ages are measured by the server's time, which is set by hand after each jump of the clock.
    g_Self::kTimeHandler->setServerTime(std::int64_t(os_timenow()));
    loadLoadPayInfo();
    EXPECT_EQ(orderList.size(), 2u);
    game.clock.advance(60);
    g_Self::kTimeHandler->setServerTime(std::int64_t(os_timenow()));
    EXPECT_EQ(askAgain(), Ids{"second"}) << "money was paid for it";
    EXPECT_EQ(orderList.size(), 1u) << "nobody ever paid for the first";

    delPayInfo("second");
    loadLoadPayInfo();
    EXPECT_TRUE(orderList.empty());
}

TEST_F(PendingPurchases, WhatWasPaidBelongsToTheNewestOrderOfAllRoles) {
    order("cancelled");
    const std::int64_t now = orderList[0].OrderTm;
    // At -5 the other role's order is five seconds newer and claims the receipt, so this role gets
    // null; at 5 it is older and this role's order takes it.
    for (int age : {-5, 5}) {
        writeFile(userPath("77_iospayorders.txt"),
                  toJson(std::vector{PendingPurchase{"theirs", Goods, 4.99, now - age}}));
        EXPECT_EQ(getPayNilInfo(Goods, "p;1;n") != nullptr, age > 0);
    }
}

TEST_F(PendingPurchases, AChangedPriceIsNeverSent) {
    order("a");
    getPayNilInfo(Goods, "p;1;n");
    // The order has its receipt, so only the altered price can keep it from being sent.
    writeFile(file, replaceAll(readFile(file).value(), "4.99", "0.99"));
    EXPECT_EQ(askAgain(), Ids{});
}
