// Purchases with real money. A button only has to call qnChannelUtil_Pay::onPay(goodsId).
//
// The game server creates an order, the phone's store sells it, the game server verifies that with the store, and only
// then may the store or this device forget it. An interrupted purchase continues when the player next enters the game
// or visits the shop. The goods come from the game server, with GS_Pay_SuccessOrder.
#pragma once
#include "game/common/foundation/event.h"
#include "protocol/pay.h"

EVENT(Event_Update_VipShopInfo)       // what has been bought, and what is on offer
EVENT(Event_Pay_Failed, int goodsId)  // nothing was bought, or it is verified later: the price can be tapped again
EVENT(Event_Pay_AtStore)              // of a store that doesn't tell if the player leaves without buying

namespace qnChannelUtil_Pay {

inline PS_Pay_CreateOrder_Ack order;  // the latest
inline bool bPaying = false;          // the Google Play or iOS store is busy, and the player waits

void onPay(int goodsId);
void createOrder(int goodsId, bool isPaid = false);
void verifyOrder(PS_Pay_VerifyOrder_Req request);                        // of goods that the store has sold
void onPayOrderInfoReqByChanelType(const PS_Pay_CreateOrder_Ack& made);  // hands the order to the store
void update();                                                           // each frame of the main scene
void initIOSPayCallback();
void verifyLocalPurchaseCache();
void deleteLocalPurchaseCache(const std::string& orderId);

}

// iOS doesn't name orders, so those waiting for its store are kept here, in one file per role, newest first.
struct PendingPurchase {
    GivenId OrderId;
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
                                     const std::string& receipt);  // assigns the receipt to the order that waits for it
void keepReceipt(int goodsId, const std::string& receipt);         // no order of this role waits for it
void takeKeptReceipts();                                           // those that wait for this role, or for nobody
void payWithReceipt(const PS_Pay_CreateOrder_Ack& order);          // the order that replaces a lost one
void delPayInfo(const std::string& orderId);
void verifyPurchaseCache();  // verifies everything that was bought but not verified
void verify(const PendingPurchase& purchase);

}
