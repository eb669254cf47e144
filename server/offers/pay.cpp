// Orders for what costs real money. Nothing here believes the client: the store is asked whether it has sold the goods.
#include "protocol/pay.h"
#include "engine/base/clock.h"
#include "engine/base/secret.h"
#include "engine/channel/desktop.h"
#include "game/common/tables/vip_tables.h"
#include "protocol/channel.h"
#include "protocol/login.h"
#include "protocol/sync.h"
#include "server/common/serve.h"

namespace {
struct PayOrder {
    std::string OrderId;
    int GoodsId = 0;
    bool paid = false, delivered = false;
    FIELDS(PayOrder, OrderId, GoodsId, paid, delivered)
};
}
SECTION(std::vector<PayOrder>, PayOrders)

SERVE(PS_Pay_CreateOrder) {
    const VipShopRow& goods = need(qnVipShopTable.getRecord(req.GoodsId));
    ack = {
        .OrderId = randomToken(8), .GoodsId = req.GoodsId, .OrderTm = std::int64_t(os_timenow()), .Price = goods.price};
    player[g_GameData::PayOrders].push_back({.OrderId = ack.OrderId, .GoodsId = req.GoodsId});
}

// A client that has missed the answer asks again, and gets the same one; the goods come once.
static int verify(Player& player, int channel, const std::string& orderId, std::string_view token = {}) {
    for (PayOrder& order : player[g_GameData::PayOrders]) {
        if (order.OrderId != orderId) continue;
        if (!order.paid && !hasStoreSold(getIapIdBygoodsId(channel, order.GoodsId), orderId, token)) break;
        order.paid = true;
        if (channel != EChannelType::googleplay) finishStorePurchase(orderId);  // there the client does it
        if (!order.delivered) player.notify(GS_Game_SyncMsg_Ntf{.IdList = {msgId<GS_Pay_SuccessOrder_Req>()}});
        return RET_OK;
    }
    return EErrorCode::PayNotConfirmed;
}

SERVE(PS_Pay_VerifyOrder) {
    ack = {.Ret = EErrorCode::PayNotConfirmed, .OrderId = req.OrderId};
    if (req.ChannelId == EChannelType::qooapp) {  // its clients know no receipts: whatever waits is asked for
        for (auto& order : std::vector(player[g_GameData::PayOrders]))
            if (!order.paid && verify(player, req.ChannelId, order.OrderId) == RET_OK) ack = {RET_OK, order.OrderId};
        return;
    }
    auto receipt = split(req.Data, ";");
    if (receipt.size() >= 3 && !receipt[1].empty()) ack.Ret = verify(player, req.ChannelId, req.OrderId, receipt[1]);
}
SERVE(PS_Pay_VerifyOrderV2) { ack = {.Ret = verify(player, req.ChannelId, req.Data), .SDKOrderId = req.Data}; }

SERVE(GS_Pay_SuccessOrder) {
    for (PayOrder& order : player[g_GameData::PayOrders]) {
        if (!order.paid || std::exchange(order.delivered, true)) continue;
        const VipShopRow& goods = qnVipShopTable[order.GoodsId];
        player.give(goods.awardList);
        player.vip().VipExp += goods.vipExp;
        player.role().VipLevel = getVipByExp(player.vip().VipExp);
    }
    ack.VipShopInfo = player[g_GameData::VipShopInfo];
}
