// The player's coupons: all of them, and the choice of one for the cart.
#include "game/common/foundation/message.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/bubble.h"
#include "game/common/window/link.h"
#include "game/offers/shops/voucher_cells.h"

using g_Self::kVoucherShopHandler;

// Sorts a copy, soonest expiry first, and leaves the shop's own list as it is. Coupons that expire
// together keep their order.
static std::vector<VoucherCouponInfo> couponsByExpiry() {
    auto coupons = g_GameData::VoucherShopInfo->CouponList;
    std::ranges::stable_sort(coupons, {}, &VoucherCouponInfo::ExpireTm);
    return coupons;
}

// A coupon type without a case here gets a blank description.
static std::string describe(const VoucherCouponInfo& coupon) {
    switch (coupon.CouponType) {
        case EVoucherCouponType::Deduction: return getStringTable(13065, coupon.DeductionMin);  // "For %d points ..."
        case EVoucherCouponType::Discount: return getStringTable(13066, coupon.DiscountMax);  // "At most %d points off"
    }
    return "";
}

static void showCoupon(Panel row, const VoucherCouponInfo& coupon) {
    showCouponFace(row, coupon);
    row.text("desc", describe(coupon));
    row.countdown("time", double(coupon.ExpireTm), {.after = getStringTable(10055)});  // "Expired"
}

static bool applies(const VoucherCouponInfo& coupon) {
    return kVoucherShopHandler->isVoucherCouponEnabeld(coupon.UUID);
}

namespace {

class tzOlvanePointCouponWnd : public qnBaseWnd {
public:
    tzOlvanePointCouponWnd() : qnBaseWnd("offers/shops/olvanepoint_coupon") {}

    void refresh() {
        auto coupons = couponsByExpiry();
        say("count", 13064, coupons.size());  // "Coupons: %d"
        show("empty", coupons.empty());
        list("coupons").fill(coupons, [this](Panel row, auto& coupon) {
            showCoupon(row, coupon);
            // Goes through the link rather than opening the shop directly, so its VIP requirement
            // applies here too.
            row.onTap("use", [this] {
                hide();
                execLink("vouchershop");
            });
        });
    }
};

// The choice lives in chosen_ and stays in this window until "ok" sends a checkout with it. The
// ack then makes the shop window open the payment window with the new prices.
class tzOlvanePointCouponSelWnd : public qnBaseWnd {
public:
    tzOlvanePointCouponSelWnd() : qnBaseWnd("offers/shops/olvanepoint_coupon_sel") {
        onTap("ok", [this] {
            hide();
            send(GS_VoucherShop_CartCheckOut_Req{chosen_});
        });
    }

    void refresh() {
        // An unasked refresh looks up the player's current pick again, so it isn't replaced by the
        // default; other refreshes start from the default coupon. Either can turn out null, for
        // instance when the picked coupon is no longer owned, and the choice is then cleared.
        auto* chosen = kVoucherShopHandler->getVoucherCouponInfo(
            isUnasked() ? chosen_ : kVoucherShopHandler->getDefaultConpon().UUID);
        // Has to precede the filling of the list, whose rows compare themselves with chosen_ to
        // draw the tick.
        choose(chosen ? chosen->UUID : "");
        auto coupons = couponsByExpiry();
        // Puts the coupons that fit the cart first and keeps both groups in order of expiry. If A,
        // B and C expire in that order and A doesn't fit, the list reads B, C, A.
        std::ranges::stable_partition(coupons, applies);
        show("empty", coupons.empty());
        list("coupons").fill(coupons, [this](Panel row, auto& coupon) { showRow(row, coupon); });
        // The position is searched after the partition, which may have moved the coupon.
        if (chosen)
            list("coupons").scrollTo(
                int(std::ranges::find(coupons, chosen_, &VoucherCouponInfo::UUID) - coupons.begin()));
    }

private:
    // Shows what the coupon would save and has the list redraw its rows, so the tick moves from
    // the old choice to the new one. Nothing is sent yet.
    void choose(const std::string& uuid) {
        chosen_ = uuid;
        text("off", savedText(kVoucherShopHandler->getShopCartCouponOffInfo(uuid)));
        part<ListView>("coupons").refresh();
    }

    void showRow(Panel row, const VoucherCouponInfo& coupon) {
        showCoupon(row, coupon);
        row.show("best", coupon.UUID == g_GameData::VoucherShopInfo->ShopCart.RecommendResult.UUID);
        row.picture("tick", coupon.UUID == chosen_ ? "ui/check_on" : "ui/check");
        row.root().grey = !applies(coupon);
        // The handler owns a copy of the coupon, since the sorted vector is local to refresh.
        // Coupons that don't fit stay tappable, so that the player gets told why nothing happens.
        row.onTap("select", [this, coupon] {
            if (!applies(coupon)) return g_Bubble.bubbleInfo(13069);  // "This coupon doesn't fit your cart."
            // A tap on the ticked coupon takes the choice back, so "ok" can also check out with
            // none.
            choose(coupon.UUID == chosen_ ? "" : coupon.UUID);
        });
    }

    std::string chosen_;
};

}

void showOlvanePointCouponWnd() { openWnd<tzOlvanePointCouponWnd>(); }
void showOlvanePointCouponSelWnd() { openWnd<tzOlvanePointCouponSelWnd>(); }

WINDOW(tzOlvanePointCouponWnd, showOlvanePointCouponWnd)
WINDOW(tzOlvanePointCouponSelWnd, [] { withSampleCart(showOlvanePointCouponSelWnd); })
