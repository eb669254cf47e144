// What the player has bought for real money, and what he is offered.
#pragma once
#include "protocol/holdings.h"

struct RechargeOffer {
    int State = 0, TodayState = 0, Count = 0, Total = 0;  // State 1: bought
    FIELDS(RechargeOffer, State, TodayState, Count, Total)
};
struct VipShopBase {
    std::optional<RechargeOffer> NoviceRecharge;
    FIELDS(VipShopBase, NoviceRecharge)
};
struct VipCardInfo {
    int GoodsId = 0, DailyAward = 0;
    std::int64_t ExpireTm = 0;  // above 0 while he has it
    FIELDS(VipCardInfo, GoodsId, DailyAward, ExpireTm)
};
struct GiftGoods {
    int GoodsId = 0;
    double Price = 0;
    std::int64_t ExpireTm = 0;
    FIELDS(GiftGoods, GoodsId, Price, ExpireTm)
};
struct EChargebackState {
    static constexpr int None = 0, Warning = 1, Danger = 2;
};
struct ChargebackInfo {  // he took money back from the store, and has until ExpireTm to repay it
    int State = 0;
    std::int64_t ExpireTm = 0;
    FIELDS(ChargebackInfo, State, ExpireTm)
};
struct VipShopInfo {
    VipShopBase VipShopBaseInfo;
    std::vector<VipCardInfo> VipCardShop;
    std::vector<GiftGoods> GiftShop;
    std::vector<GiftGoods> PathwayShop;  // sold where the player looks for a thing
    std::optional<::ChargebackInfo> ChargebackInfo;
    FIELDS(VipShopInfo, VipShopBaseInfo, VipCardShop, GiftShop, PathwayShop, ChargebackInfo)
};

struct VoucherGoods {
    int GoodsId = 0;
    ::AwardList AwardList;
    FIELDS(VoucherGoods, GoodsId, AwardList)
};
struct VoucherCouponInfo {
    std::string UUID;
    int CouponId = 0;
    FIELDS(VoucherCouponInfo, UUID, CouponId)
};
struct VoucherShopInfo {  // sells for premium points
    std::vector<VoucherGoods> HotSale, LimitTime;
    std::vector<VoucherCouponInfo> CouponList;
    FIELDS(VoucherShopInfo, HotSale, LimitTime, CouponList)
};

SECTION(::VipShopInfo, VipShopInfo)
SECTION(::VoucherShopInfo, VoucherShopInfo)
