/*
 * Takes a tap on a price through to the goods. onPay asks the game server for an order, and the
 * answer opens the store; then update, or on iOS the callback, notices the sale and sends the
 * receipt to be verified. Answers and failures meet in Purchases, whose onTheWay holds a purchase
 * from its verification request on, which stops onPay from ordering the same goods twice.
 * Confirmation and goods may arrive in either order, and verifyLocalPurchaseCache asks again for
 * what got lost.
 */
#include "game/entry/channel/pay.h"

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/phone/channel.h"
#include "engine/phone/device.h"
#include "game/common/foundation/handler.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/foundation/sync.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/bubble.h"
#include "game/entry/channel/report.h"
#include "game/entry/channel/wait_wnd.h"
#include "game/entry/connection/ws_msg_handler.h"
#include "game/entry/login/login.h"
#include "protocol/channel.h"
#include "protocol/error_code.h"
#include "protocol/login.h"
#include "protocol/vip.h"

namespace qnChannelUtil_Pay {

// The channel whose store sells. The desktop build has none, and uses the simulated Google Play store.
static int channel() {
    bool desktop = g_Login->channel == EChannelType::qn && getTargetPlatform() == "win32";
    return desktop ? EChannelType::googleplay : g_Login->channel;
}
static bool isChannel(std::initializer_list<int> some) { return std::ranges::find(some, channel()) != some.end(); }

static bool hasReceipt = false;  // the iOS store has sold what the player is waiting for

namespace {
// A purchase starts as Sold. If the confirmation comes first, it turns Confirmed and delivered()
// removes it; if goods come first, it turns Delivered and confirmed() removes it.
enum class OnTheWay {
    Sold,       // by the store
    Confirmed,  // by the game server
    Delivered   // perhaps: something has come since, but not the confirmation
};
struct Purchase {  // not every store names both
    int goodsId = 0;
    std::string orderId;
    auto operator<=>(const Purchase&) const = default;
};
struct Purchases : Handler {
    Purchases() {
        listeners.on(Event_Failed<PS_Pay_CreateOrder_Req>, [](auto& req, int) { Event_Pay_Failed.send(req.GoodsId); });
        // A delayed purchase keeps its entry, so onPay won't order the goods again. A refused one
        // loses it, which frees the price for a new order.
        auto notVerified = [this](auto& req, int code) {
            isOnlyDelayed(code) ? tell(purchaseOf(req).goodsId) : refused(purchaseOf(req));
        };
        listeners.on(Event_Failed<PS_Pay_VerifyOrder_Req>, notVerified);
        listeners.on(Event_Failed<PS_Pay_VerifyOrderV2_Req>, notVerified);
        listeners.on(Event_Failed<GS_Pay_SuccessOrder_Req>, [this](auto&, int code) {
            // The goods are still owed although the request for them has failed. This unnamed
            // entry keeps isAnyConfirmed() true, so the next verifyLocalPurchaseCache() asks for
            // them again.
            onTheWay[Purchase()] = OnTheWay::Confirmed;
            if (isOnlyDelayed(code)) tell(order.GoodsId);
        });
        listeners.on(Event_Game_Data, [this] {  // as after a lost line without a session, on which nothing is repeated
            if (!onTheWay.empty()) verifyLocalPurchaseCache();
        });
    }

    // The server has yet to look at the purchase, so another one would be paid for twice.
    static bool isOnlyDelayed(int code) {
        return code == NoAnswer || code == EErrorCode::ServerError || code == EErrorCode::Busy ||
               code == EErrorCode::Maintenance || code == EErrorCode::TooOften;
    }
    static void tell(int goodsId) {
        g_Bubble.bubbleInfo(getErrorCodeMap(PaidAlready));
        Event_Pay_Failed.send(goodsId);  // the next tap on the price asks again
    }
    static Purchase purchaseOf(const PS_Pay_VerifyOrder_Req& request) {
        return {request.GoodsId ? request.GoodsId : order.GoodsId, request.OrderId};
    }
    static Purchase purchaseOf(const PS_Pay_VerifyOrderV2_Req& request) { return {order.GoodsId, request.Data}; }
    void confirmed(const Purchase& purchase) {
        // erase() gives 1 only for an order created since the player entered, and only the first
        // time. A named order from an earlier visit gives 0, so its Sold entry is removed at once
        // instead of waiting for goods.
        const bool isNew = purchase.orderId.empty() || made.erase(purchase.orderId);
        auto found = onTheWay.find(purchase);
        if (found == onTheWay.end()) return;  // it has been asked twice
        auto& state = found->second;
        if (state == OnTheWay::Sold && isNew) state = OnTheWay::Confirmed;  // the goods follow
        else if (state != OnTheWay::Confirmed) onTheWay.erase(found);       // they have come, or come at once
    }
    bool isAnyConfirmed() const {
        return std::ranges::any_of(onTheWay, [](auto& one) { return one.second == OnTheWay::Confirmed; });
    }
    void refused(const Purchase& purchase) {
        onTheWay.erase(purchase);
        Event_Pay_Failed.send(purchase.goodsId);
    }
    static bool mayBeConfirmed() {
        return g_WsMsgHandler->mayAnswer(msgId<PS_Pay_VerifyOrder_Req>()) ||
               g_WsMsgHandler->mayAnswer(msgId<PS_Pay_VerifyOrderV2_Req>());
    }
    void delivered() {
        // A delivery names no order here, so it settles all Confirmed entries together. With A
        // Confirmed and B Sold, A goes and B turns Delivered until its own confirmation removes
        // it.
        std::erase_if(onTheWay, [](auto& one) { return one.second == OnTheWay::Confirmed; });
        for (auto& [purchase, state] : onTheWay) state = OnTheWay::Delivered;
        // With no verification left to be answered, waiting can't settle the remaining entries, so
        // the store is asked again.
        if (!onTheWay.empty() && !mayBeConfirmed()) verifyLocalPurchaseCache();  // the store may still hold some
    }
    // A Delivered purchase blocks its price only while a verification may still be answered; Sold
    // and Confirmed ones block it regardless.
    bool isOnTheWay(int goodsId) const {
        return std::ranges::any_of(onTheWay, [&](auto& one) {
            auto& [purchase, state] = one;
            return purchase.goodsId == goodsId && (state != OnTheWay::Delivered || mayBeConfirmed());
        });
    }

    std::map<Purchase, OnTheWay> onTheWay;
    std::set<std::string> made;     // orders since the player entered that the game server hasn't confirmed
    std::set<std::string> counted;  // orders whose purchase the channel has heard of
    Listeners listeners;
};
HandlerSlot<Purchases> purchases;
}

void createOrder(int goodsId, bool isPaid) {
    send(PS_Pay_CreateOrder_Req{
        .GoodsId = goodsId, .ChannelId = channel(), .Platform = g_Login->platform, .isPaid = isPaid});
}

void onPay(int goodsId) {
    if (purchases->isOnTheWay(goodsId)) {
        purchases->tell(goodsId);
        return verifyLocalPurchaseCache();
    }
    // What is left here for these goods is Delivered, with no answer to come. If it stayed, the
    // verification of the new order would make it count as on the way again.
    std::erase_if(purchases->onTheWay, [goodsId](auto& one) { return one.first.goodsId == goodsId; });
    createOrder(goodsId);
    qnChannelUtil_Report::submitRoleInfoByChannel(ESubRoleInfoType::E_WANT_PURCHASE);
}

// Quiet, since "Please try again" would make the player pay twice.
template <class Req>
static void verifyQuietly(Req request) {
    // A repeated request must not turn a Confirmed or Delivered entry back into Sold, so an
    // existing entry is left alone.
    purchases->onTheWay.try_emplace(purchases->purchaseOf(request), OnTheWay::Sold);
    send(std::move(request), Quiet{});
}
void verifyOrder(PS_Pay_VerifyOrder_Req request) { verifyQuietly(std::move(request)); }

static void verified(const auto& request, int result) {
    const Purchase purchase = purchases->purchaseOf(request);
    if (result == RET_OK) return purchases->confirmed(purchase);
    if (purchases->isOnlyDelayed(result)) return purchases->tell(purchase.goodsId);
    const bool isJustBought = purchase.orderId == order.OrderId;  // the others are asked for at each visit
    if (isJustBought || result == EErrorCode::PaidByAnother) g_Bubble.bubbleErrorCode(getErrorCodeMap(result), result);
    purchases->refused(purchase);
}

void onPayOrderInfoReqByChanelType(const PS_Pay_CreateOrder_Ack& made) {
    std::string product = getIapIdBygoodsId(channel(), made.GoodsId);
    if (product.empty()) warning("the store of channel %d doesn't have the goods %d", channel(), made.GoodsId);
    if (bPaying || product.empty() || opensNothing()) return Event_Pay_Failed.send(made.GoodsId);
    // Replaced only after the checks above, so a purchase that is still at the store keeps the
    // order that update() and purchaseOf() read.
    order = made;
    // bPaying stays false for these stores, so no wait window opens and update() reports no
    // cancellation. Their text is price, product, order, while Google Play's starts with the
    // order.
    if (isChannel({EChannelType::onestore, EChannelType::huawei, EChannelType::qooapp, EChannelType::samsung})) {
        payOrderInfoSend("1", format("%s;%s;%s;", order.Price, product, order.OrderId));
        return Event_Pay_AtStore.send();
    }
    if (!isChannel({EChannelType::googleplay, EChannelType::iOS})) return;
    bPaying = true;
    hasReceipt = false;
    setPayOrderState(EPayState::Buying);
    showWaitMomentWnd();
    if (channel() == EChannelType::googleplay)
        return payOrderInfoSend("1", format("%s;%s;%s;", order.OrderId, order.Price, product));
    // The store's callback names the goods but no order, so the order has to be on the list before
    // the store opens.
    qnChannelUtil_IosPayInfo::insertPayInfo(order);
    payOrderInfoSend(product, "");
}

// Sends the store's receipt to the game server: product, token, number, and more for Huawei phones.
static void onChannelPayVerify() {
    PS_Pay_VerifyOrder_Req request{.ChannelId = channel()};
    if (isChannel({EChannelType::googleplay, EChannelType::onestore, EChannelType::samsung, EChannelType::huawei})) {
        auto parts = split(getPayOrderInfo(), "|");
        // A short text is padded with empty parts, so parts[4] can be read; a longer one keeps all
        // of its parts. For example, "77|gem5|tok" gives the Data "gem5;tok;77", and on Huawei one
        // more ";" with an empty part.
        parts.resize(std::max<std::size_t>(parts.size(), 5));
        request.OrderId = GivenId(getPayOrderId());
        request.GoodsId = getGoodsIdByiapId(channel(), parts[1]);
        if (!request.GoodsId) return;
        request.Data = parts[1] + ";" + parts[2] + ";" + parts[0];
        if (channel() == EChannelType::huawei) request.Data += ";" + parts[4];
    }
    request.Price = qnVipShopTable[request.GoodsId].price;
    verifyOrder(request);
    qnChannelUtil_Report::submitAdjustEvent(ESubRoleInfoType::E_ADJ_PAY_SUC,
                                            format("%s;%s;", request.Price, request.OrderId));
}

void update() {
    int state = getPayOrderState();
    if (bPaying && state != EPayState::Buying) {
        bPaying = false;
        hideWaitMomentWnd();
        // None means that the store closed without a sale, except on iOS, where the callback also
        // sets None and hasReceipt tells the two apart.
        if (state == EPayState::None && !hasReceipt) Event_Pay_Failed.send(order.GoodsId);
    }
    if (channel() == EChannelType::iOS || g_GameStateMachine->secondPart() < 0.25f) return;
    if (state != EPayState::Bought && state != EPayState::BoughtById) return;
    // Cleared before the request goes out, or the next poll would verify the same purchase again.
    setPayOrderState(EPayState::None);
    if (state == EPayState::Bought) return onChannelPayVerify();
    verifyQuietly(PS_Pay_VerifyOrderV2_Req{.ChannelId = channel(),
                                           .Data = channel() == EChannelType::googleplay ? getPayOrderId() : ""});
}

void initIOSPayCallback() {
    RegisterIapCreateOrderCallback([](const std::string& purchase) {
        setPayOrderState(EPayState::None);
        auto parts = split(purchase, ";");
        if (parts.size() < 3) return;
        int goodsId = getGoodsIdByiapId(channel(), parts[0]);
        if (!goodsId) return;
        hasReceipt = true;
        // Only the first three parts count: "gem5;a;b;c" is kept as "gem5;a;b".
        std::string receipt = parts[0] + ";" + parts[1] + ";" + parts[2];
        // The list of orders belongs to a role. Before a role's data is present the receipt can't
        // be matched, so it is kept for later.
        auto* waiting = g_GameData::present() ? qnChannelUtil_IosPayInfo::getPayNilInfo(goodsId, receipt) : nullptr;
        if (waiting) qnChannelUtil_IosPayInfo::verify(*waiting);
        else qnChannelUtil_IosPayInfo::keepReceipt(goodsId, receipt);
    });
}

void verifyLocalPurchaseCache() {
    // The goods of a confirmed purchase are asked for directly, since the store may already have
    // been told to forget it.
    if (purchases->isAnyConfirmed()) send(GS_Pay_SuccessOrder_Req{}, Quiet{});
    if (channel() == EChannelType::iOS) qnChannelUtil_IosPayInfo::verifyPurchaseCache();
    else if (channel() != EChannelType::qn) GameCallSDKFunction("gameoption", "queryPurchase");
}

void deleteLocalPurchaseCache(const std::string& orderId) {
    if (channel() == EChannelType::googleplay) GameCallSDKFunction("gameoption", "deleteOrder", orderId);
    if (channel() == EChannelType::iOS) qnChannelUtil_IosPayInfo::delPayInfo(orderId);
}

}

ON_ACK(PS_Pay_CreateOrder, [](auto& ack, auto& req) {
    // Noted before the purchase starts, since confirmed() takes an order missing from made for one
    // of an earlier visit.
    qnChannelUtil_Pay::purchases->made.insert(ack.OrderId);
    if (req.isPaid) qnChannelUtil_IosPayInfo::payWithReceipt(ack);
    else qnChannelUtil_Pay::onPayOrderInfoReqByChanelType(ack);
})
ON_ACK(PS_Pay_VerifyOrder, [](auto& ack, auto& req) {
    qnChannelUtil_Pay::verified(req, ack.Ret);
    // A delayed or refused purchase isn't deleted, so it can be verified again at a later visit.
    if (ack.Ret != RET_OK) return;
    qnChannelUtil_Pay::deleteLocalPurchaseCache(ack.OrderId);
    if (qnChannelUtil_Pay::purchases->counted.insert(ack.OrderId).second)  // it may be confirmed twice
        qnChannelUtil_Report::submitRoleInfoByChannel(ESubRoleInfoType::E_PURCHASE_NEW);
})
ON_ACK(PS_Pay_VerifyOrderV2, [](auto& ack, auto& req) {
    qnChannelUtil_Pay::verified(req, ack.Ret);
    if (ack.Ret == RET_OK) qnChannelUtil_Pay::deleteLocalPurchaseCache(ack.SDKOrderId);
})
ON_ACK(
    GS_Pay_SuccessOrder, [] { qnChannelUtil_Pay::purchases->delivered(); },
    [] {
        constexpr float AwardsAreSeen = 1.9f;
        g_Bubble.bubbleInfo(getStringTable(10685), AwardsAreSeen);  // "Purchase complete. Thank you!"
    },
    PUT(VipShopInfo), change, Event_Update_VipShopInfo)
SYNC(GS_Pay_SuccessOrder)
