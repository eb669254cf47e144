/*
 * Draws what the premium shop's windows have in common: goods, cart buttons, the cart bar and
 * coupons. Pictures and names are looked up in the tables by id, while prices, counts and coupons
 * come from the shop's data. The buttons don't change the cart themselves but send requests, so a
 * window has to call these functions again after an update.
 */
#include "game/offers/shops/voucher_cells.h"

#include "game/common/foundation/message.h"
#include "game/common/tables/shop_tables.h"
#include "game/common/window/bubble.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/offers/shops/goods_cell.h"

using g_Self::kVoucherShopHandler;

std::string voucherGoodsName(int goodsId) {
    auto* row = qnVoucherShopTable.getRecord(goodsId);
    return row ? format("%s x%d", getAwardName(row->award.Type, row->award.Id), row->award.Count) : "";
}

void showVoucherGoods(Panel row, const VoucherGoodsInfo& goods, int count) {
    auto* record = qnVoucherShopTable.getRecord(goods.GoodsId);
    row.show("icon", record);
    if (record) row.item("icon").refreshAward(record->award, {.name = false});
    row.text("name", voucherGoodsName(goods.GoodsId));
    // Both prices are for `count` pieces: 2 pieces at 30 show 60.
    row.text("price", goods.SalePrice * count);
    row.show("former", goods.Discount > 0);
    row.text("formerPrice", goods.ShowPrice * count);
    // Discount holds the tenths taken off, while the badge wants the tenths paid: a Discount of 3
    // gives 7. Without a discount, 0 hides the badge.
    showDiscount(row, goods.Discount > 0 ? 10 - goods.Discount : 0);
    // Hidden by default. A caller that wants the limit must call showLimit after this function, or
    // it disappears again.
    row.show("limit", false);
    row.show("clock", goods.GoodsType == EVoucherGoodsType::Limit);
    row.countdown("time", double(goods.ExpireTm), {.after = getStringTable(10055)});  // "Expired"
}

// At a count of 0 just "plus" remains. The handlers copy the id, because `goods` may be a
// temporary, as it is for the rows of the cart.
void showCartButtons(Panel row, const VoucherGoodsInfo& goods) {
    int count = kVoucherShopHandler->getGoodCountInShopCart(goods.GoodsId);
    for (auto part : {"minus", "number"}) row.show(part, count > 0);
    row.text("number", count);
    row.onTap("minus", [id = goods.GoodsId] { send(GS_VoucherShop_CartRemove_Req{id}); });
    // Decided now for one piece more than the cart holds, not at the tap. The answer stays right
    // because the buttons are set again after each update.
    row.onTap("plus", [id = goods.GoodsId, allowed = goods.allows(count + 1)] {
        if (allowed) send(GS_VoucherShop_CartAdd_Req{id});
        else g_Bubble.bubbleInfo(10698);  // "That is as many as you can choose."
    });
}

// "You save "
std::string savedText(std::int64_t points) { return getStringTable(13062) + std::to_string(points); }

// Takes the totals from the default coupon's result, the same coupon that checkOutCart sends, so
// the bar shows what the checkout starts from.
void showCartBar(Panel wnd) {
    auto& priced = kVoucherShopHandler->getDefaultConpon();
    int units = kVoucherShopHandler->getCountInShopCart();
    wnd.show("cartBar", units > 0);
    wnd.text("units", units);
    wnd.text("total", priced.TotalPrice);
    wnd.show("saved", priced.TotalOff > 0);
    wnd.text("saved", savedText(priced.TotalOff));
    wnd.show("couponBadge", kVoucherShopHandler->isHaveCoupon());
    wnd.text("couponCount", g_GameData::VoucherShopInfo->CouponList.size());
}

void showCouponFace(Panel place, const VoucherCouponInfo& coupon) {
    // A coupon has no picture or name of its own; both are those of the props that its table row
    // points to. If these are unknown, the icon is hidden and the name left blank.
    auto* props = qnPropsTable.getRecord(qnVoucherCouponTable[coupon.CouponId].propsId);
    place.show("icon", props);
    place.text("name", props ? getAwardName(EResourceType::Props, props->id) : "");
    if (props) place.item("icon").refreshAward(EResourceType::Props, props->id, 1, {.name = false, .count = false});
}

void checkOutCart() { send(GS_VoucherShop_CartCheckOut_Req{kVoucherShopHandler->getDefaultConpon().UUID}); }

// Overwrites the local cart with one piece each of the first limited and the first hot goods,
// skipping an empty list. `open` must come last, because the cart and payment windows hide
// themselves when they find the cart empty.
void withSampleCart(void (*open)()) {
    VoucherShopInfo& shop = g_GameData::VoucherShopInfo.edit();
    ShopCart& cart = shop.ShopCart = {};
    for (auto* list : {&shop.LimitTime, &shop.HotSale})
        if (!list->empty()) cart.GoodsList.push_back({list->front().GoodsId, 1});
    if (!shop.CouponList.empty()) {
        cart.AvailableCouponList = {{shop.CouponList.front().UUID, 14}};
        cart.SelectedResult = cart.RecommendResult = {shop.CouponList.front().UUID, 14, 89, 281};
    }
    open();
}
