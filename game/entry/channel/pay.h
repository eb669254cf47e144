// Purchases with real money: qnChannelUtil_Pay::onPay(goodsId) is all that a button does.
//
// The game server makes an order, the phone's store sells it, the game server asks the store whether that is true, and
// only then may the store or this device forget it. Whatever breaks off on the way goes on at the next entry into the
// game or the next visit to the shop. The goods come from the game server, with GS_Pay_SuccessOrder.
#pragma once
#include "game/common/foundation/event.h"
#include "protocol/pay.h"

EVENT(Event_Pay_Failed, int goodsId)  // no order, no such product, or the player has left the store without buying

namespace qnChannelUtil_Pay {

inline PS_Pay_CreateOrder_Ack order;  // the last one
inline bool bPaying = false;          // the store of Google Play or iOS is at it: the player waits

void onPay(int goodsId);
void onPayOrderInfoReqByChanelType(const PS_Pay_CreateOrder_Ack& made);  // hands the order to the store
void update();                                                           // each frame of the main scene
void initIOSPayCallback();
void verifyLocalPurchaseCache();
void deleteLocalPurchaseCache(const std::string& orderId);

}

// iOS names no orders, so the orders that wait for its store are kept here, in one file for each role, the newest first.
struct PendingPurchase {
    std::string OrderId;
    int GoodsId = 0;
    double Price = 0;
    std::int64_t OrderTm = 0;
    std::string Data;  // the store's receipt; empty: not bought yet
    std::string sign;
    FIELDS(PendingPurchase, OrderId, GoodsId, Price, OrderTm, Data, sign)
};
namespace qnChannelUtil_IosPayInfo {

inline std::vector<PendingPurchase> orderList;

void loadLoadPayInfo();
void insertPayInfo(const PS_Pay_CreateOrder_Ack& order);
const PendingPurchase* getPayNilInfo(int goodsId,
                                     const std::string& receipt);  // gives it to the order that waits for it
void delPayInfo(const std::string& orderId);
void verifyPurchaseCache();  // all that were bought and not verified yet
void verify(const PendingPurchase& purchase);

}
