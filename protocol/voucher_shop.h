// The shop that sells for premium points. The server keeps the cart and calculates all its prices.
#pragma once
#include "protocol/short_forms.h"

struct EVoucherGoodsType {
    static constexpr int Common = 1, Limit = 2;  // Limit: sold until ExpireTm
};
struct VoucherGoodsInfo {
    int GoodsId = 0, GoodsQuality = 0, GoodsType = 0, SortIndex = 0;
    int SalePrice = 0, ShowPrice = 0, Discount = 0;      // current and former price; tenths taken off
    int LimitNum = 0, BoughtCount = 0, RefreshType = 0;  // per period (ERefreshType); LimitNum 0: no limit
    std::int64_t ExpireTm = 0;
    ::AwardList AwardList;
    FIELDS(VoucherGoodsInfo, GoodsId, GoodsQuality, GoodsType, SortIndex, SalePrice, ShowPrice, Discount, LimitNum,
           BoughtCount, RefreshType, ExpireTm, AwardList)
    std::optional<int> SaleState;  // client only, from the recent purchases
    bool allows(int count) const { return !LimitNum || count <= LimitNum - BoughtCount; }
};
struct VoucherRecentBuy {
    int GoodsId = 0, SaleState = 0;  // ETrueORFalse: can be bought again
    FIELDS(VoucherRecentBuy, GoodsId, SaleState)
};

struct EVoucherCouponType {
    static constexpr int Deduction = 1, Discount = 2;
};
struct VoucherCouponInfo {
    std::string UUID;
    int CouponId = 0, CouponType = 0, DeductionMin = 0, DiscountMax = 0;
    std::int64_t ExpireTm = 0;
    FIELDS(VoucherCouponInfo, UUID, CouponId, CouponType, DeductionMin, DiscountMax, ExpireTm)
};

struct CartGoods {
    int GoodsId = 0, Count = 0;
    FIELDS(CartGoods, GoodsId, Count)
};
struct CartCoupon {
    std::string UUID;
    std::int64_t CouponOff = 0;
    FIELDS(CartCoupon, UUID, CouponOff)
};
struct CartCouponResult {  // the cart's price with one coupon, or with none
    std::string UUID;
    std::int64_t CouponOff = 0, TotalOff = 0, TotalPrice = 0;
    FIELDS(CartCouponResult, UUID, CouponOff, TotalOff, TotalPrice)
};
struct ShopCart {
    std::vector<CartGoods> GoodsList;
    std::vector<CartCoupon> AvailableCouponList;
    CartCouponResult SelectedResult, RecommendResult;  // with the coupon of the last checkout; with the best one
    FIELDS(ShopCart, GoodsList, AvailableCouponList, SelectedResult, RecommendResult)
};

struct VoucherShopInfo {
    std::vector<VoucherGoodsInfo> HotSale, LimitTime;
    std::vector<VoucherRecentBuy> RecentBuy;
    std::vector<int> DiscountList;
    std::vector<VoucherCouponInfo> CouponList;
    ::ShopCart ShopCart;
    FIELDS(VoucherShopInfo, HotSale, LimitTime, RecentBuy, DiscountList, CouponList, ShopCart)
};
SECTION(::VoucherShopInfo, VoucherShopInfo)

struct GS_VoucherShop_Data_Req {
    FIELDS(GS_VoucherShop_Data_Req)
};
ANSWER(GS_VoucherShop_Data_Ack, ::VoucherShopInfo, VoucherShopInfo)

struct GS_VoucherShop_CartAdd_Req {
    int GoodsId = 0, Count = 1;
    FIELDS(GS_VoucherShop_CartAdd_Req, GoodsId, Count)
};
ANSWER(GS_VoucherShop_CartAdd_Ack, ::VoucherShopInfo, VoucherShopInfo)

struct GS_VoucherShop_CartRemove_Req {
    int GoodsId = 0, Count = 1;
    FIELDS(GS_VoucherShop_CartRemove_Req, GoodsId, Count)
};
ANSWER(GS_VoucherShop_CartRemove_Ack, ::VoucherShopInfo, VoucherShopInfo)

struct GS_VoucherShop_CartRemoveAll_Req {
    FIELDS(GS_VoucherShop_CartRemoveAll_Req)
};
ANSWER(GS_VoucherShop_CartRemoveAll_Ack, ::VoucherShopInfo, VoucherShopInfo)

struct GS_VoucherShop_CartCheckOut_Req {
    std::string UUID;  // of the coupon; empty: none
    FIELDS(GS_VoucherShop_CartCheckOut_Req, UUID)
};
ANSWER(GS_VoucherShop_CartCheckOut_Ack, ::VoucherShopInfo, VoucherShopInfo)

struct GS_VoucherShop_CartPay_Req {
    std::string UUID;
    std::int64_t TotalPrice = 0;  // as the player has seen it; the payment fails if it has changed
    FIELDS(GS_VoucherShop_CartPay_Req, UUID, TotalPrice)
};
ANSWER(GS_VoucherShop_CartPay_Ack, ::VoucherShopInfo, VoucherShopInfo)
