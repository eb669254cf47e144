#include "engine/base/digest.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/entry/channel/pay.h"
#include "game/entry/connection/http_msg_handler.h"
#include "game/entry/login/login.h"

namespace qnChannelUtil_IosPayInfo {

constexpr double Unbought = 8 * 86400;  // seconds after which an unpaid order is dropped

static std::string file() { return userPath(std::to_string(g_GameData::RoleBaseInfo->RoleId) + "_iospayorders.txt"); }
static std::string signOf(const PendingPurchase& purchase) {
    return md5(format("%s#%s#%s", purchase.GoodsId, purchase.Price, appSecret()));
}
static void savePayInfo() { writeFile(file(), toJson(orderList)); }

void loadLoadPayInfo() {
    orderList.clear();
    if (auto text = readFile(file())) readJson(orderList, *text, {.file = file()});
    double now = serverNow();
    std::erase_if(orderList,
                  [&](auto& purchase) { return purchase.Data.empty() && now - purchase.OrderTm >= Unbought; });
}

void insertPayInfo(const PS_Pay_CreateOrder_Ack& order) {
    PendingPurchase purchase{order.OrderId, order.GoodsId, order.Price, order.OrderTm};
    purchase.sign = signOf(purchase);
    orderList.insert(orderList.begin(), purchase);
    savePayInfo();
}

const PendingPurchase* getPayNilInfo(int goodsId, const std::string& receipt) {
    auto waits = [&](auto& purchase) { return purchase.GoodsId == goodsId && purchase.Data.empty(); };
    auto found = std::ranges::find_if(orderList, waits);
    if (found == orderList.end()) return nullptr;
    found->Data = receipt;
    savePayInfo();
    return &*found;
}

// What the store has sold to another role, or before its order was lost: its own role takes it at its next entry.
static std::string keptReceipts() { return userPath("iosreceipts.txt"); }
static std::vector<PendingPurchase> readReceipts() {
    std::vector<PendingPurchase> kept;
    if (auto text = readFile(keptReceipts())) readJson(kept, *text, {.file = keptReceipts()});
    return kept;
}
void keepReceipt(int goodsId, const std::string& receipt) {
    auto kept = readReceipts();
    kept.push_back({.GoodsId = goodsId, .Data = receipt});
    writeFile(keptReceipts(), toJson(kept));
}
void takeKeptReceipts() {
    auto kept = readReceipts();
    if (std::erase_if(kept, [](auto& one) { return getPayNilInfo(one.GoodsId, one.Data) != nullptr; }))
        writeFile(keptReceipts(), toJson(kept));
}

void delPayInfo(const std::string& orderId) {
    if (auto found = std::ranges::find(orderList, orderId, &PendingPurchase::OrderId); found != orderList.end())
        orderList.erase(found);
    savePayInfo();
}

void verify(const PendingPurchase& purchase) {
    if (signOf(purchase) != purchase.sign) return echo("payinfo error!");
    send(PS_Pay_VerifyOrder_Req{.ChannelId = g_Login->channel,
                                .OrderId = purchase.OrderId,
                                .GoodsId = purchase.GoodsId,
                                .Price = purchase.Price,
                                .OrderTm = purchase.OrderTm,
                                .Data = purchase.Data});
}

void verifyPurchaseCache() {
    for (auto& purchase : orderList)
        if (!purchase.Data.empty()) verify(purchase);
}

}
