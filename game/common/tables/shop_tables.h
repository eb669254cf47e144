// The four shops, and the one for premium points.
#pragma once
#include "game/common/tables/world_tables.h"

struct ShopRow {
    int index = 0, shopType = 0, type = 0, id = 0, count = 1;
    int moneyType = 0, price = 0, limit = 0, refresh = 0;  // ERefreshType; the client learns these from the server
    int sort = 0, off = 0;                                 // off: tenths of the price still to pay; 0: no badge
    int function = 0;                                      // must be unlocked to buy this; 0: none
    FIELDS(ShopRow, index, shopType, type, id, count, moneyType, price, limit, refresh, sort, off, function)
    void loaded() {
        if (!sort) sort = index;
    }
    void ways() const { obtainable(EItemGetWayType::GetWay_Shop1 + shopType - 1, AwardInfo{type, id, count}); }
};
TABLE(ShopRow, qnShop1Table, "config/shop/tz_shop1Csv")
TABLE(ShopRow, qnShop2Table, "config/shop/tz_shop2Csv")
TABLE(ShopRow, qnShop3Table, "config/shop/tz_shop3Csv")
TABLE(ShopRow, qnShop4Table, "config/shop/tz_shop4Csv")
inline constexpr std::array ShopTables{&qnShop1Table, &qnShop2Table, &qnShop3Table, &qnShop4Table};
inline const std::vector<ShopRow>& goodsOfShop(int shopType) { return ShopTables[shopType - 1]->records(); }
inline const ShopRow* getShopGoods(int shopType, int index) {
    return shopType >= 1 && shopType <= 4 ? ShopTables[shopType - 1]->getRecord(index) : nullptr;
}

struct ShopTargetRow {  // awards for spending enough
    int shopType = 0, index = 0, target = 0, moneyType = 0;
    AwardList awardList;
    FIELDS(ShopTargetRow, shopType, index, target, moneyType, awardList)
};
TABLE(ShopTargetRow, qnShopTargetTable, "config/shop/tz_shopTargetCsv", {.keys = 2})
inline Group targetsOfShop{qnShopTargetTable, &ShopTargetRow::shopType, &ShopTargetRow::index};

struct VoucherShopRow {                                   // the client learns everything but the award from the server
    int id = 0, tab = 0, quality = 0, sort = 0;           // tab: EVoucherGoodsType
    int price = 0, discount = 0, limit = 0, refresh = 0;  // price: before discount; discount: tenths taken off
    int begins = 0, days = 0;                             // when limited goods are sold, within every two weeks
    int function = 0;                                     // must be unlocked to buy this; 0: none
    AwardInfo award;
    TextKey goodsName;
    FIELDS(VoucherShopRow, id, tab, quality, sort, price, discount, limit, refresh, begins, days, function, award,
           goodsName)
};
TABLE(VoucherShopRow, qnVoucherShopTable, "config/vip/tz_voucherShopCsv")

struct VoucherCouponRow {
    int id = 0, propsId = 0, type = 0;   // EVoucherCouponType
    int value = 0, least = 0, most = 0;  // points or per cent off, for prices from `least`; at most `most` points
    int days = 0;                        // valid for this many days
    FIELDS(VoucherCouponRow, id, propsId, type, value, least, most, days)
};
TABLE(VoucherCouponRow, qnVoucherCouponTable, "config/vip/tz_voucherCouponCsv")
inline Group couponOfProps{qnVoucherCouponTable, &VoucherCouponRow::propsId};
