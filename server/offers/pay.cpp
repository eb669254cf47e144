// Orders for what costs real money. The client is never trusted: the store is asked whether it has sold the goods.
#include "protocol/pay.h"
#include "engine/base/secret.h"
#include "engine/phone/desktop.h"
#include "game/common/tables/vip_tables.h"
#include "protocol/channel.h"
#include "protocol/login.h"
#include "server/common/goods.h"
#include "server/common/players.h"
#include "server/common/serve.h"
#include "server/common/world.h"
#include "server/offers/events/events.h"
#include "server/offers/vip/vip_shop.h"

namespace {
struct PayOrder {
    GivenId OrderId;
    int GoodsId = 0;
    std::int64_t OrderTm = 0;
    bool paid = false, delivered = false;
    FIELDS(PayOrder, OrderId, GoodsId, OrderTm, paid, delivered)
};
}
static const Kept<std::vector<PayOrder>> orders{"PayOrders"};

SERVE(PS_Pay_CreateOrder) {
    const VipShopRow& goods = need(qnVipShopTable.getRecord(req.GoodsId));
    auto isOnItsWay = [&](auto& order) { return order.GoodsId == req.GoodsId && order.paid && !order.delivered; };
    need(std::ranges::none_of(player[orders], isOnItsWay), PaidAlready);
    need(isOnOffer(player, goods), EErrorCode::SoldOut);
    ack = {.OrderId = GivenId(randomToken(8)), .GoodsId = req.GoodsId, .OrderTm = serverTime(), .Price = goods.price};
    player[orders].push_back({ack.OrderId, ack.GoodsId, ack.OrderTm});
}

// A client that missed the answer asks again and gets the same one. The goods are delivered only once. A phone's store
// also reports what its owner has bought for another role.
static int verify(Player& player, int channel, const std::string& orderId, std::string_view token = {}) {
    for (PayOrder& order : player[orders]) {
        if (order.OrderId != orderId) continue;
        if (!order.paid && !hasStoreSold(getIapIdBygoodsId(channel, order.GoodsId), orderId, token))
            return EErrorCode::PayNotConfirmed;
        order.paid = true;
        if (channel != EChannelType::googleplay)  // on Google Play the client does this
            player.world().afterCommit([orderId] { finishStorePurchase(orderId); });
        if (!order.delivered) player.sync<GS_Pay_SuccessOrder_Req>();
        return RET_OK;
    }
    return EErrorCode::PaidByAnother;
}

SERVE(PS_Pay_VerifyOrder) {
    ack = {.Ret = EErrorCode::PayNotConfirmed, .OrderId = req.OrderId};
    if (req.ChannelId == EChannelType::qooapp) {  // these clients know no receipts, so everything pending is requested
        for (auto& order : std::vector(player[orders]))
            if (!order.paid && verify(player, req.ChannelId, order.OrderId) == RET_OK) ack = {RET_OK, order.OrderId};
        return;
    }
    auto receipt = split(req.Data, ";");
    if (receipt.size() >= 3 && !receipt[1].empty()) ack.Ret = verify(player, req.ChannelId, req.OrderId, receipt[1]);
}
SERVE(PS_Pay_VerifyOrderV2) { ack = {.Ret = verify(player, req.ChannelId, req.Data), .SDKOrderId = GivenId(req.Data)}; }

SERVE(GS_Pay_SuccessOrder) {
    for (PayOrder& order : player[orders]) {
        if (!order.paid || std::exchange(order.delivered, true)) continue;
        deliver(player, qnVipShopTable[order.GoodsId], order.OrderTm);
    }
    updateEvents(player);  // now, as the day may end within this second
    ack.VipShopInfo = stockVipShop(player);
}

ENTERS(undelivered) {
    for (const PayOrder& order : player.read(orders))
        if (order.paid && !order.delivered) player.sync<GS_Pay_SuccessOrder_Req>();
}
