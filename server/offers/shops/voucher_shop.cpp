// The shop that sells for premium points.
#include "protocol/voucher_shop.h"

#include "game/common/tables/shop_tables.h"
#include "game/common/tables/vip_tables.h"
#include "protocol/bag.h"
#include "protocol/entry_of.h"
#include "protocol/goods.h"
#include "server/common/calendar.h"
#include "server/common/function.h"
#include "server/common/players.h"
#include "server/common/serve.h"
#include "server/heroes/heroes.h"

// Sells goods for vouchers through a cart, with coupons that lower its price. The record isn't
// trusted to be current: stockVoucherShop drops expired coupons, rebuilds the goods from the table
// and prices the cart again, on entering and around each request. The cart's requests start with
// cartOf, which checks the VIP level, and paying goes through checkOut, which applies the chosen
// coupon. handOver then gives the goods and counts them in bought, which offerOf reads for the
// next listing.
constexpr int MostInCart = 999;  // of each kind of goods
constexpr std::size_t MostRecent = 10;

static const Kept<std::map<int, int>> bought{"VoucherGoodsBought"};  // in the current periods

// ---- Goods

static std::optional<VoucherGoodsInfo> offerOf(const Player& player, const VoucherShopRow& row) {
    bool limited = row.tab == EVoucherGoodsType::Limit;
    // With begins 3 and days 4, the sale starts 3 days into each cycle of two weeks and lasts 4
    // days. It matters only for rows on the Limit tab.
    Period sale = Cycle{.every = 2 * Week, .begins = row.begins * Day, .lasts = row.days * Day}.current();
    if ((limited && !sale.isOpen()) || (row.function && !hasFunction(player, row.function))) return {};
    auto& counts = player.read(bought);
    // The discount is in tenths and the result is rounded down: 99 with a discount of 2 sells for
    // 79. ExpireTm stays 0 for goods without a sale period, and stockGoods chooses the list by
    // that.
    return VoucherGoodsInfo{.GoodsId = row.id,
                            .GoodsQuality = row.quality,
                            .GoodsType = row.tab,
                            .SortIndex = row.sort,
                            .SalePrice = row.price * (10 - row.discount) / 10,
                            .ShowPrice = row.price,
                            .Discount = row.discount,
                            .LimitNum = row.limit,
                            .BoughtCount = counts.contains(row.id) ? counts.at(row.id) : 0,
                            .RefreshType = row.refresh,
                            .ExpireTm = limited ? sale.end : 0,
                            .AwardList = {row.award}};
}

static std::optional<VoucherGoodsInfo> offerOf(const Player& player, int goodsId) {
    // An unknown id gives no offer instead of a refusal, since carts and recent purchases can name
    // goods that have left the table.
    auto* row = qnVoucherShopTable.getRecord(goodsId);
    return row ? offerOf(player, *row) : std::nullopt;
}

static void stockGoods(const Player& player, VoucherShopInfo& shop) {
    shop.HotSale = shop.LimitTime = {};
    shop.DiscountList.clear();
    for (auto& row : qnVoucherShopTable)
        if (auto goods = offerOf(player, row)) {
            (goods->ExpireTm ? shop.LimitTime : shop.HotSale).push_back(*goods);
            if (goods->Discount) shop.DiscountList.push_back(row.id);
        }
    for (auto* list : {&shop.HotSale, &shop.LimitTime}) {
        std::ranges::stable_sort(*list, {}, &VoucherGoodsInfo::SortIndex);
        // Replaces the table's sort values by places within each list: 10, 30, 30 become 1, 2, 3.
        // Equal ones keep the order of the table.
        for (int number = 0; auto& goods : *list) goods.SortIndex = ++number;
    }
    // Recent purchases aren't rebuilt. Goods that are no longer offered stay listed, and only
    // their SaleState changes.
    for (VoucherRecentBuy& recent : shop.RecentBuy) {
        auto goods = offerOf(player, recent.GoodsId);
        recent.SaleState = goods && goods->allows(1);
    }
}

static void renew(Player& player, int period) {
    // Dropping the entry is enough, because offerOf reads a missing one as 0.
    std::erase_if(player[bought], [=](auto& count) { return qnVoucherShopTable[count.first].refresh == period; });
}

NEW_DAY(voucherShop) { renew(player, ERefreshType::Daily); }
NEW_WEEK(voucherShop) { renew(player, ERefreshType::Weekly); }
NEW_MONTH(voucherShop) { renew(player, ERefreshType::Monthly); }

// ---- Coupons and the cart's price

static void addCoupons(Player& player, int couponId, std::int64_t count) {
    auto& row = qnVoucherCouponTable[couponId];
    // The two kinds of coupon fill different fields of the entry, but takenOff goes by the table
    // row and applies both least and most to either kind.
    bool deducts = row.type == EVoucherCouponType::Deduction;
    // Each coupon is an entry with its own UUID, so that one can be chosen and used up without the
    // others. With days at 7 it lasts until the end of the seventh day after today.
    while (count-- > 0)
        player[g_GameData::VoucherShopInfo].CouponList.push_back({.UUID = player.newId(),
                                                                  .CouponId = couponId,
                                                                  .CouponType = row.type,
                                                                  .DeductionMin = deducts ? row.least : 0,
                                                                  .DiscountMax = deducts ? 0 : row.most,
                                                                  .ExpireTm = today().end + row.days * Day});
}

// Returns 0 if the coupon doesn't apply.
static std::int64_t takenOff(const VoucherCouponInfo& coupon, std::int64_t price) {
    auto& row = qnVoucherCouponTable[coupon.CouponId];
    if (price < row.least) return 0;
    // A deduction is a fixed sum, the other kind a percentage rounded down: 15 percent of 250 is
    // 37.
    std::int64_t off = row.type == EVoucherCouponType::Deduction ? row.value : price * row.value / 100;
    // Held to the coupon's maximum, so 37 becomes 30 if most is 30, and to the price, so the total
    // can't fall below 0.
    return std::min({off, std::int64_t(row.most), price});
}

static void priceCart(const Player& player, VoucherShopInfo& shop) {
    ShopCart& cart = shop.ShopCart;
    // Must come before the sums, which use each offer without checking that there is one.
    std::erase_if(cart.GoodsList, [&](auto& entry) { return !offerOf(player, entry.GoodsId); });
    std::int64_t former = 0, price = 0;
    for (const CartGoods& entry : cart.GoodsList) {
        auto goods = offerOf(player, entry.GoodsId);
        former += std::int64_t(goods->ShowPrice) * entry.Count;
        price += std::int64_t(goods->SalePrice) * entry.Count;
    }
    // The saving joins the discounts on the goods with the coupon: goods of 1000 on sale for 800,
    // with 50 off, save 250 and cost 750.
    auto with = [=](const CartCoupon& coupon) {
        return CartCouponResult{coupon.UUID, coupon.CouponOff, former - price + coupon.CouponOff,
                                price - coupon.CouponOff};
    };
    // Kept aside because the next line overwrites it. If the loop doesn't find that coupon or it
    // no longer applies, the selection stays at the result without a coupon.
    std::string chosen = cart.SelectedResult.UUID;
    cart.SelectedResult = cart.RecommendResult = with({});
    cart.AvailableCouponList.clear();
    std::ranges::stable_sort(shop.CouponList, {}, &VoucherCouponInfo::ExpireTm);  // of equals, the first to expire
    for (const VoucherCouponInfo& own : shop.CouponList) {
        CartCoupon coupon{own.UUID, takenOff(own, price)};
        if (!coupon.CouponOff) continue;
        cart.AvailableCouponList.push_back(coupon);
        if (coupon.UUID == chosen) cart.SelectedResult = with(coupon);
        // Strictly greater, so that among equal coupons the one sorted first is recommended.
        if (coupon.CouponOff > cart.RecommendResult.CouponOff) cart.RecommendResult = with(coupon);
    }
}

// Brings the shop up to date: today's goods, the valid coupons and the price of the cart.
static VoucherShopInfo& stockVoucherShop(Player& player) {
    VoucherShopInfo& shop = player[g_GameData::VoucherShopInfo];
    // Before pricing, or an expired coupon could still be selected or recommended.
    std::erase_if(shop.CouponList, [](auto& coupon) { return coupon.ExpireTm <= serverTime(); });
    stockGoods(player, shop);
    priceCart(player, shop);
    return shop;
}

ENTERS(voucherShop) { stockVoucherShop(player); }

// ---- Requests

static ShopCart& cartOf(Player& player) {
    need(player.read(g_GameData::RoleBaseInfo).VipLevel >= kVipBaseTable->voucherShop.vipOpen, EErrorCode::VipTooLow);
    // The reference points into the player's record, and later calls to stockVoucherShop update
    // that same cart in place.
    return stockVoucherShop(player).ShopCart;
}

static ShopCart& checkOut(Player& player, const std::string& coupon) {
    ShopCart& cart = cartOf(player);
    // Checked after cartOf, which may just have removed the last goods still in the cart.
    need(!cart.GoodsList.empty());
    // Only the UUID is set here. priceCart reads it as the choice and works out the rest of the
    // result.
    cart.SelectedResult.UUID = coupon;
    stockVoucherShop(player);
    need(cart.SelectedResult.UUID == coupon, EErrorCode::DataChanged);  // the coupon may have expired
    return cart;
}

SERVE(GS_VoucherShop_Data) { ack.VoucherShopInfo = stockVoucherShop(player); }

SERVE(GS_Bag_VoucherCouponActive) {
    auto& coupons = couponOfProps[req.PropsId];
    need(!coupons.empty());
    // Makes as many coupons as useProps returns, of the first kind listed for the item.
    addCoupons(player, coupons[0]->id, useProps(player, req.PropsId, req.Count));
    ack.VoucherShopInfo = stockVoucherShop(player);
}
RICH_ROLE(coupons) {
    for (auto& coupon : qnVoucherCouponTable) addCoupons(player, coupon.id, 2);
}

SERVE(GS_VoucherShop_CartAdd) {
    auto& list = cartOf(player).GoodsList;
    auto goods = offerOf(player, req.GoodsId);
    need(goods.has_value(), EErrorCode::NotInOpenTime);
    CartGoods& entry = entryFor(list, &CartGoods::GoodsId, req.GoodsId);
    entry.Count += req.Count;
    // Both limits apply to the whole amount in the cart, not just to what is being added.
    need(entry.Count <= MostInCart && goods->allows(entry.Count), EErrorCode::LimitReached);
    ack.VoucherShopInfo = stockVoucherShop(player);
}

SERVE(GS_VoucherShop_CartRemove) {
    auto& list = cartOf(player).GoodsList;
    for (CartGoods& entry : list)
        if (entry.GoodsId == req.GoodsId) entry.Count -= req.Count;
    // Taking away more than there is removes the entry. Goods that aren't in the cart are ignored.
    std::erase_if(list, [](auto& entry) { return entry.Count <= 0; });
    ack.VoucherShopInfo = stockVoucherShop(player);
}

SERVE(GS_VoucherShop_CartRemoveAll) {
    // This also forgets the chosen coupon.
    cartOf(player) = {};
    ack.VoucherShopInfo = stockVoucherShop(player);
}

SERVE(GS_VoucherShop_CartCheckOut) {
    checkOut(player, req.UUID);
    // No further update is needed, as checkOut has just made one.
    ack.VoucherShopInfo = player[g_GameData::VoucherShopInfo];
}

static void handOver(Player& player, const CartGoods& entry) {
    const AwardInfo& award = qnVoucherShopTable[entry.GoodsId].award;
    player.give(award.Type, award.Id, award.Count * entry.Count);
    player[bought][entry.GoodsId] += entry.Count;
    auto& recent = player[g_GameData::VoucherShopInfo].RecentBuy;
    // Goods bought again move to the front instead of appearing twice.
    std::erase_if(recent, [&](auto& one) { return one.GoodsId == entry.GoodsId; });
    recent.insert(recent.begin(), {.GoodsId = entry.GoodsId});
    // The minimum matters: resizing to MostRecent outright would pad a shorter list with blank
    // entries.
    recent.resize(std::min(recent.size(), MostRecent));
}

SERVE(GS_VoucherShop_CartPay) {
    // Takes the priced cart out and leaves an empty one, so the goods handed over below come from
    // a copy that later updates don't touch.
    ShopCart cart = std::exchange(checkOut(player, req.UUID), {});
    // The player pays only the total they were shown. If a sale ended or a price changed
    // meanwhile, the totals differ and the payment is refused.
    need(cart.SelectedResult.TotalPrice == req.TotalPrice, EErrorCode::DataChanged);
    player.pay(EMoneyType::Voucher, cart.SelectedResult.TotalPrice);
    std::erase_if(player[g_GameData::VoucherShopInfo].CouponList,
                  [&](auto& coupon) { return coupon.UUID == req.UUID; });
    for (const CartGoods& entry : cart.GoodsList) handOver(player, entry);
    // Updated last, so that the answer shows the new counts and the SaleState of the recent
    // purchases.
    ack.VoucherShopInfo = stockVoucherShop(player);
}
