/*
 * Matches the receipts of the iOS store, which name goods but no order, to the orders that wait
 * for them. An order enters orderList without a receipt, getPayNilInfo fills one in, verify passes
 * it on to the game server, and delPayInfo drops it once confirmed. A receipt without an order
 * goes to a file shared by all roles until an order takes it. The list has to be loaded for the
 * present role first, and these changes to it are saved at once.
 */
#include "engine/base/digest.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/settings.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/window/bubble.h"
#include "game/entry/channel/pay.h"
#include "game/entry/connection/http_msg_handler.h"
#include "game/entry/login/login.h"
#include "protocol/error_code.h"

namespace qnChannelUtil_IosPayInfo {

constexpr double Unbought = 8 * 86400;  // seconds after which an unpaid order is dropped

// Role 42 has the file "42_iospayorders.txt". waitsForAnotherRole() finds the files of all roles
// by this ending.
constexpr std::string_view OrdersOfARole = "_iospayorders.txt";
static std::string file() { return userPath(std::to_string(g_GameData::RoleBaseInfo->RoleId).append(OrdersOfARole)); }
// The receipt isn't part of the signature, so getPayNilInfo() can fill it in without signing
// again.
static std::string signOf(const PendingPurchase& purchase) {
    return md5(format("%s#%s#%s", purchase.GoodsId, purchase.Price, appSecret()));
}
// The setting that marks a receipt as confirmed by the server: the store may tell of it again, for another order.
static std::string confirmed(const std::string& receipt) { return "ios_confirmed_" + md5(receipt); }
static void savePayInfo() { writeFile(file(), toJson(orderList)); }

template <class List>
static List read(const std::string& path) {
    List list;
    if (auto text = readFile(path)) readJson(list, *text, {.file = path});
    return list;
}
static std::vector<PendingPurchase> ordersIn(const std::string& path) {
    auto orders = read<std::vector<PendingPurchase>>(path);
    // An unpaid order made at second 1000 is dropped from second 692200 on, eight days later. A
    // paid one has no age limit and goes only when its receipt is marked as confirmed.
    std::erase_if(orders, [now = serverNow()](auto& purchase) {
        if (purchase.Data.empty()) return now - purchase.OrderTm >= Unbought;
        return !qnGameCore::getConfigValue(confirmed(purchase.Data)).empty();
    });
    return orders;
}
void loadLoadPayInfo() { orderList = ordersIn(file()); }

void insertPayInfo(const PS_Pay_CreateOrder_Ack& order) {
    PendingPurchase purchase{order.OrderId, order.GoodsId, order.Price, order.OrderTm};
    purchase.sign = signOf(purchase);
    orderList.insert(orderList.begin(), purchase);
    savePayInfo();
}

static bool waitsForAnotherRole(int goodsId, std::int64_t since = 0) {
    // This role's own file is searched too. The strict comparison keeps an order from competing
    // with itself: for one made at 100, another at 120 is newer, but its own 100 is not.
    return std::ranges::any_of(listFiles(userFolder()), [&](const std::string& name) {
        return name.ends_with(OrdersOfARole) && std::ranges::any_of(ordersIn(userPath(name)), [&](auto& order) {
                   return order.GoodsId == goodsId && order.Data.empty() && order.OrderTm > since;
               });
    });
}

// An order that was cancelled waits, too. So a purchase belongs to the newest one, whichever role has made it.
const PendingPurchase* getPayNilInfo(int goodsId, const std::string& receipt) {
    auto waits = [&](auto& purchase) { return purchase.GoodsId == goodsId && purchase.Data.empty(); };
    auto found = std::ranges::find_if(orderList, waits);
    if (found == orderList.end() || waitsForAnotherRole(goodsId, found->OrderTm)) return nullptr;
    found->Data = receipt;
    savePayInfo();
    // Points into orderList, so it is good only until the list is next loaded, extended or
    // shortened.
    return &*found;
}

// What the store has sold, but none of this role's orders waits for.
static std::string keptReceipts() { return userPath("iosreceipts.txt"); }

// Without any order on this device, the game has been installed anew: this role gets a fresh one.
static void findOrderFor(const PendingPurchase& receipt) {
    if (waitsForAnotherRole(receipt.GoodsId)) g_Bubble.bubbleInfo(getErrorCodeMap(EErrorCode::PaidByAnother));
    else qnChannelUtil_Pay::createOrder(receipt.GoodsId, true);
}

void keepReceipt(int goodsId, const std::string& receipt) {
    auto kept = read<std::vector<PendingPurchase>>(keptReceipts());
    kept.push_back({.GoodsId = goodsId, .Data = receipt});
    // Saved before an order is requested, because payWithReceipt() reads the receipt back from
    // this file when the order arrives.
    writeFile(keptReceipts(), toJson(kept));
    if (g_GameData::present()) findOrderFor(kept.back());
}

// Returns the others.
static std::vector<PendingPurchase> takeOwnReceipts() {
    auto kept = read<std::vector<PendingPurchase>>(keptReceipts());
    // The test itself assigns the receipt, so each one uses up a waiting order, and two receipts
    // for the same goods need two orders. The order's file is saved before the receipt leaves this
    // one.
    if (std::erase_if(kept, [](auto& one) { return getPayNilInfo(one.GoodsId, one.Data) != nullptr; }))
        writeFile(keptReceipts(), toJson(kept));
    return kept;
}
void takeKeptReceipts() {
    for (auto& receipt : takeOwnReceipts()) findOrderFor(receipt);
}
void payWithReceipt(const PS_Pay_CreateOrder_Ack& order) {
    insertPayInfo(order);
    takeOwnReceipts();
    verifyPurchaseCache();
}

void delPayInfo(const std::string& orderId) {
    if (auto found = std::ranges::find(orderList, orderId, &PendingPurchase::OrderId); found != orderList.end()) {
        // Marked before the erasure, which destroys the receipt's text. If the store tells of it
        // again for another order, ordersIn() drops that order at the next loading.
        qnGameCore::setConfigValue(confirmed(found->Data), true);
        orderList.erase(found);
    }
    savePayInfo();
}

void verify(const PendingPurchase& purchase) {
    if (signOf(purchase) != purchase.sign) return echo("payinfo error!");
    qnChannelUtil_Pay::verifyOrder({.ChannelId = g_Login->channel,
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
