// The premium shop's cart, and its checkout.
#include "game/common/foundation/message.h"
#include "game/common/tables/shop_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item.h"
#include "game/common/window/message_box.h"
#include "game/offers/shops/voucher_cells.h"

using g_Self::kVoucherShopHandler;

static const ShopCart& cart() { return g_GameData::VoucherShopInfo->ShopCart; }

// Goods that the shop no longer lists keep their row, without any details.
static VoucherGoodsInfo goodsOf(const CartGoods& entry) {
    auto* goods = kVoucherShopHandler->getVoucherShopGoodInfo(entry.GoodsId);
    return goods ? *goods : VoucherGoodsInfo{.GoodsId = entry.GoodsId};
}

// Picture and name come from the table, price and buttons from the goods that the shop lists, so
// an entry can keep its picture after the shop has dropped it. The price is that of the whole
// entry: 3 pieces at 20 show 60.
static void showCartRow(Panel row, const CartGoods& entry) {
    auto* record = qnVoucherShopTable.getRecord(entry.GoodsId);
    row.show("icon", record);
    if (record) row.item("icon").refreshAward(record->award, {.name = false});
    row.text("name", voucherGoodsName(entry.GoodsId));
    row.text("price", goodsOf(entry).SalePrice * entry.Count);
    showCartButtons(row, goodsOf(entry));
}

static void showPayRow(Panel row, const CartGoods& entry) {
    showVoucherGoods(row, goodsOf(entry), entry.Count);
    row.text("number", "x%d", entry.Count);
}

namespace {

// Shows the cart's entries and follows it through Event_Update_VoucherShop. The buttons in its
// rows just send requests, so a row changes when the server's answer has updated the cart.
class tzOlvanePointShopCartWnd : public qnBaseWnd {
public:
    tzOlvanePointShopCartWnd() : qnBaseWnd("offers/shops/olvanepoint_shopcart") {
        onTap("clear", [] {
            showMessageBoxWnd(getStringTable(13068),
                              [] { send(GS_VoucherShop_CartRemoveAll_Req{}); });  // "Empty your cart?"
        });
        // Only sends the checkout. The payment window is opened by the shop window, on
        // Event_CartCheckOut_Ack.
        onTap("pay", [this] {
            hide();
            checkOutCart();
        });
        onTap("cart", [this] { hide(); });
        onTap("coupons", showOlvanePointCouponWnd);
        onEvent(Event_Update_VoucherShop, [this] { refresh(); });
    }

    void refresh() {
        // Also closes an open window, once the last piece is removed or the cart is emptied.
        if (!kVoucherShopHandler->getCountInShopCart()) return hide();
        // Counts entries and not pieces: one entry with a Count of 3 adds 1.
        say("heading", 13063, cart().GoodsList.size());  // "Cart (%d)"
        list("entries").fill(cart().GoodsList, showCartRow);
        showCartBar(*this);
    }
};

// Takes its amounts from SelectedResult, the cart as priced at checkout, whereas the cart window
// shows those of the default coupon. To change the coupon, the selection window sends a new
// checkout.
class tzOlvanePointPayWnd : public qnBaseWnd {
public:
    tzOlvanePointPayWnd() : qnBaseWnd("offers/shops/olvanepoint_pay") {
        onTap("choose", showOlvanePointCouponSelWnd);
        onTap("pay", pay);
        onEvent(Event_Update_VoucherShop, [this] { refresh(); });
    }

    void refresh() {
        // An update that leaves the cart empty closes the window, as there is nothing left to pay
        // for.
        if (cart().GoodsList.empty()) return hide();
        auto& priced = cart().SelectedResult;
        list("entries").fill(cart().GoodsList, showPayRow);
        showCoupon();
        text("couponOff", savedText(priced.CouponOff));
        show("saved", priced.TotalOff > 0);
        text("saved", savedText(priced.TotalOff));
        text("total", priced.TotalPrice);
    }

private:
    void showCoupon() {
        auto* chosen = kVoucherShopHandler->getVoucherCouponInfo(cart().SelectedResult.UUID);
        // A coupon that the player still owns counts as chosen. Failing that, the button advises
        // one if the recommendation names a coupon, and otherwise shows that there is none.
        state("choose", chosen ? "chosen" : cart().RecommendResult.UUID.empty() ? "none" : "advised");
        if (chosen) showCouponFace(panel("coupon"), *chosen);
        say("advice", 13066, cart().RecommendResult.CouponOff);  // "At most %d points off"
    }

    static void pay() {
        // Copies the result when the confirmation opens. An update may replace the cart while the
        // player decides, and the request must still carry the coupon and the total that were
        // confirmed.
        showOlvanePointCostConfirm(cart().SelectedResult.TotalPrice, [seen = cart().SelectedResult] {
            send(GS_VoucherShop_CartPay_Req{seen.UUID, seen.TotalPrice});
            hideWnd<tzOlvanePointPayWnd>();
        });
    }
};

}

void showOlvaneShopCartWnd() { openWnd<tzOlvanePointShopCartWnd>(); }
void showOlvanePointPayWnd() { openWnd<tzOlvanePointPayWnd>(); }

WINDOW(tzOlvanePointShopCartWnd, [] { withSampleCart(showOlvaneShopCartWnd); })
WINDOW(tzOlvanePointPayWnd, [] { withSampleCart(showOlvanePointPayWnd); })
