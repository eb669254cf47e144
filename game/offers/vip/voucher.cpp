/*
 * Guards the spending of premium points, and answers for the goods, cart and coupons of the
 * premium shop. The server's answers are put into VoucherShopInfo and announced with
 * Event_Update_VoucherShop; the handler's methods then read the new data, and need it to be
 * present. Cart changes are not worked out here, but taken from those answers. The handler itself
 * keeps only the list of ways to get things, which it rebuilds when game data arrives or the VIP
 * level rises.
 */
#include "game/offers/vip/voucher.h"

#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/sync.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/text/language.h"
#include "game/common/window/bubble.h"
#include "game/common/window/link.h"
#include "game/common/window/message_box.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/set_handler.h"
#include "protocol/bag.h"
#include "protocol/entry_of.h"

namespace {
class tzOlvanePointConfirmWnd : public qnBaseWnd {
public:
    tzOlvanePointConfirmWnd() : qnBaseWnd("offers/olvanepoint_confirm") {
        // The choice is stored as soon as the toggle moves, so it holds even if the player then
        // closes the window without spending.
        part<Toggle>("notify").onChange = [](bool on) { g_Self::kSetHandler->setOlvanePointNotifyState(on); };
    }
    void refresh(std::int64_t cost, const Do& action) {
        text("text", getStringTable(13051, cost));  // "Spend %s premium points?"
        part<Toggle>("notify").setSelected(g_Self::kSetHandler->getOlvanePointNotifyState());
        // Each refresh sets the tap anew, so "ok" belongs to the latest cost. The action is
        // captured by value because the window outlives the call that opened it.
        onTap("ok", [this, action] { closeAfter(action); });
    }
};
}
WINDOW(tzOlvanePointConfirmWnd, [] { openWnd<tzOlvanePointConfirmWnd>(300, Do{}); })

void showOlvanePointCostConfirm(std::int64_t cost, Do action) {
    // The balance is checked first, so nobody confirms a price he can't pay. With 200 points a
    // cost of 300 leads to the top-up offer, and the action is dropped, not kept for later. With
    // 500 points the window asks, or the action runs at once if asking is switched off. A cost of
    // 0 or less skips both checks.
    if (cost > 0 && !hasEnoughMoney(EMoneyType::Voucher, cost))
        // "Not enough premium points. Top up now?": "Go", "Cancel"
        showMessageNewBoxWnd(
            getStringTable(13075), "", [] { execLink("voucher"); }, getStringTable(10134), {}, getStringTable(10443));
    else if (cost > 0 && g_Self::kSetHandler->getOlvanePointNotifyState())
        openWnd<tzOlvanePointConfirmWnd>(cost, action);
    else if (action) action();
}

// The direct call at the end covers data that came before the listeners were there. A new VIP
// level matters because it can reach the level that opens the shop.
void tzVoucherShopHandler::onAfterEnterGame() {
    listeners_.on(Event_Role_VipLevelUp, [this] { addVoucherShopGetWay(); });
    listeners_.on(Event_Game_Data, [this] { addVoucherShopGetWay(); });
    addVoucherShopGetWay();
}

void tzVoucherShopHandler::addVoucherShopGetWay() {
    // Clearing comes before the level check, so a player below vipOpen keeps no old entries, and
    // repeated calls don't pile up doubles.
    ways_.clear();
    if (g_Self::getVipLevel() < kVipBaseTable->voucherShop.vipOpen) return;
    for (auto* goods : {&g_GameData::VoucherShopInfo->HotSale, &g_GameData::VoucherShopInfo->LimitTime})
        for (const VoucherGoodsInfo& one : *goods)
            for (const AwardInfo& award : one.AwardList) ways_.add(EItemGetWayType::GetWay_VoucherShop, award);
}

static const ShopCart& cart() { return g_GameData::VoucherShopInfo->ShopCart; }

const VoucherGoodsInfo* tzVoucherShopHandler::getVoucherShopGoodInfo(int goodsId) const {
    // Limited goods win if an id is in both lists.
    auto* limited = entryOf(g_GameData::VoucherShopInfo->LimitTime, &VoucherGoodsInfo::GoodsId, goodsId);
    return limited ? limited : entryOf(g_GameData::VoucherShopInfo->HotSale, &VoucherGoodsInfo::GoodsId, goodsId);
}

// Goods without a recent purchase keep the SaleState they came with.
static void markRecentBuys(VoucherShopInfo& shop) {
    for (auto* list : {&shop.LimitTime, &shop.HotSale})
        for (VoucherGoodsInfo& goods : *list)
            if (auto* recent = entryOf(shop.RecentBuy, &VoucherRecentBuy::GoodsId, goods.GoodsId))
                goods.SaleState = recent->SaleState;
}

std::vector<VoucherGoodsInfo> tzVoucherShopHandler::getVoucherShopGoodsListByIndex(EVoucherTab tab) {
    auto& shop = *g_GameData::VoucherShopInfo;
    if (tab == EVoucherTab::LimitTime) return shop.LimitTime;
    if (tab == EVoucherTab::HotSale) return shop.HotSale;
    // The other two tabs are known only by ids, whose order becomes the order of the list.
    std::vector<int> ids;
    if (tab == EVoucherTab::Discount) ids = shop.DiscountList;
    else if (!shop.RecentBuy.empty()) {
        // This writes to the shared data, and must come before the goods are copied below, or the
        // copies would carry the old SaleState.
        markRecentBuys(g_GameData::VoucherShopInfo.edit());
        for (auto& recent : shop.RecentBuy) ids.push_back(recent.GoodsId);
    }
    std::vector<VoucherGoodsInfo> list;
    // Ids that are in neither goods list are skipped, so the result can be shorter than the ids.
    for (int id : ids)
        if (auto* goods = getVoucherShopGoodInfo(id)) list.push_back(*goods);
    return list;
}

int tzVoucherShopHandler::getGoodCountInShopCart(int goodsId) const {
    auto* entry = entryOf(cart().GoodsList, &CartGoods::GoodsId, goodsId);
    return entry ? entry->Count : 0;
}

// Counts pieces, not entries: with 2 of goods 11 and 3 of goods 12 in the cart, a list holding
// only 11 gives 2, and the overload without a list gives 5.
int tzVoucherShopHandler::getCountInShopCart(const std::vector<VoucherGoodsInfo>& goods) const {
    int count = 0;
    for (const CartGoods& entry : cart().GoodsList)
        if (entryOf(goods, &VoucherGoodsInfo::GoodsId, entry.GoodsId)) count += entry.Count;
    return count;
}

int tzVoucherShopHandler::getCountInShopCart() const {
    int count = 0;
    for (const CartGoods& entry : cart().GoodsList) count += entry.Count;
    return count;
}

const VoucherCouponInfo* tzVoucherShopHandler::getVoucherCouponInfo(std::string_view uuid) const {
    return entryOf(g_GameData::VoucherShopInfo->CouponList, &VoucherCouponInfo::UUID, uuid);
}

const CartCouponResult& tzVoucherShopHandler::getDefaultConpon() const {
    // An empty UUID means that no coupon has been selected. The reference points into the cart
    // data, so it shouldn't be kept across an update.
    return cart().SelectedResult.UUID.empty() ? cart().RecommendResult : cart().SelectedResult;
}

bool tzVoucherShopHandler::isVoucherCouponEnabeld(std::string_view uuid) const {
    // This looks in the cart's own list, not in CouponList, so a coupon the player owns can still
    // be disabled.
    return entryOf(cart().AvailableCouponList, &CartCoupon::UUID, uuid);
}

std::int64_t tzVoucherShopHandler::getShopCartCouponOffInfo(std::string_view uuid) const {
    auto* coupon = entryOf(cart().AvailableCouponList, &CartCoupon::UUID, uuid);
    // A coupon that doesn't apply gives 0, the same as one that takes nothing off.
    return coupon ? coupon->CouponOff : 0;
}

// The data is put in place before the event, so listeners see the new cart. Checkout has an event
// of its own besides, which tells it from other updates; payment also applies a change to what the
// player holds.
ON_ACK(GS_VoucherShop_Data, PUT(VoucherShopInfo), Event_Update_VoucherShop)
ON_ACK(GS_VoucherShop_CartAdd, PUT(VoucherShopInfo), Event_Update_VoucherShop)
ON_ACK(GS_VoucherShop_CartRemove, PUT(VoucherShopInfo), Event_Update_VoucherShop)
ON_ACK(GS_VoucherShop_CartRemoveAll, PUT(VoucherShopInfo), Event_Update_VoucherShop)
ON_ACK(GS_VoucherShop_CartCheckOut, PUT(VoucherShopInfo), Event_Update_VoucherShop, Event_CartCheckOut_Ack)
ON_ACK(GS_VoucherShop_CartPay, change, PUT(VoucherShopInfo), Event_Update_VoucherShop)

NEW_TAG(VoucherShop) { return g_Self::kVoucherShopHandler->isHaveCoupon(); }
ON_ACK(GS_Bag_VoucherCouponActive, change, PUT(VoucherShopInfo), Event_Update_VoucherShop, [] {
    g_Bubble.bubbleInfo(13041);  // "The coupon is yours. Happy shopping!"
    g_Self::kNewTagHandler->tags.set(ENewTagType::VoucherShop, NEWTAG_STATE_OPEN);  // even if it was seen before
})
