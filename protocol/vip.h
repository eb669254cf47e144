// What the player has bought for real money, and what he is offered. A `Price` of a store's goods is in dollars.
#pragma once
#include "protocol/holdings.h"

struct RechargeOffer {              // bought once, and then claimed day by day
    int State = 0, TodayState = 0;  // 1: bought; today's award is claimed
    int Count = 0, Total = 0;       // days claimed, of all
    FIELDS(RechargeOffer, State, TodayState, Count, Total)
    bool isBought() const { return State == 1; }
    bool isOver() const { return State != 0 && Count >= Total; }
    bool waits() const { return isBought() && !isOver() && TodayState == 0; }
};
struct VipShopBase {
    int DailyTwoCard = 0;  // ECommonState of today's award for having both cards
    std::optional<RechargeOffer> NoviceRecharge, FirstRecharge;
    FIELDS(VipShopBase, DailyTwoCard, NoviceRecharge, FirstRecharge)
};
struct VipCardInfo {
    int GoodsId = 0, DailyAward = 0;  // ECommonState; NO: he doesn't have the card
    std::int64_t ExpireTm = 0;        // above 0 while he has it
    double Price = 0;
    FIELDS(VipCardInfo, GoodsId, DailyAward, ExpireTm, Price)
};
struct GiftGoods {
    int GoodsId = 0;
    double Price = 0;
    std::int64_t ExpireTm = 0;  // of a growth gift
    FIELDS(GiftGoods, GoodsId, Price, ExpireTm)
};
struct CommonGoods {
    int GoodsId = 0, Diamond = 0;  // how many premium points it brings
    double Price = 0;
    FIELDS(CommonGoods, GoodsId, Diamond, Price)
};
struct DiamondGoods {
    int Id = 0, Diamond = 0, GiveDiamond = 0;  // and so many more the first time
    int Price = 0, BoughtCount = 0;            // premium points
    FIELDS(DiamondGoods, Id, Diamond, GiveDiamond, Price, BoughtCount)
};

struct DailyPack {
    int Id = 0, Count = 0, Price = 0;  // days that it lasts; premium points
    int State = 0;                     // ECommonState; NO: it can be bought
    FIELDS(DailyPack, Id, Count, Price, State)
};
struct DailyPackBatch {  // all packs at once
    int ShowPrice = 0, SalePrice = 0;
    FIELDS(DailyPackBatch, ShowPrice, SalePrice)
};
struct DailyPackInfo {
    std::vector<DailyPack> PackList;
    std::optional<DailyPackBatch> BatchInfo;
    FIELDS(DailyPackInfo, PackList, BatchInfo)
};

struct EChargebackState {
    static constexpr int None = 0, Warning = 1, Danger = 2;
};
struct ChargebackInfo {  // he took money back from the store, and has until ExpireTm to repay it
    int State = 0;
    std::int64_t ExpireTm = 0;
    double Repayment = 0, VoidAmount = 0;  // what he still owes, of what he took back
    FIELDS(ChargebackInfo, State, ExpireTm, Repayment, VoidAmount)
};
inline constexpr std::array RepaymentGoods{700001, 700005, 700015, 700030, 700050, 700100};

struct SubscribeInfo {
    std::optional<GiftGoods> SubscribeGoods;
    FIELDS(SubscribeInfo, SubscribeGoods)
};

struct VipShopInfo {
    std::optional<VipShopBase> VipShopBaseInfo;
    std::vector<VipCardInfo> VipCardShop;
    std::vector<CommonGoods> CommonShop;
    std::vector<DiamondGoods> DiamondShop;
    std::vector<GiftGoods> FuncShop, NoviceShop, GiftShop;
    std::vector<GiftGoods> PathwayShop;  // sold where the player looks for a thing
    ::DailyPackInfo DailyPackInfo;
    std::optional<::ChargebackInfo> ChargebackInfo;
    ::SubscribeInfo SubscribeInfo;
    FIELDS(VipShopInfo, VipShopBaseInfo, VipCardShop, CommonShop, DiamondShop, FuncShop, NoviceShop, GiftShop,
           PathwayShop, DailyPackInfo, ChargebackInfo, SubscribeInfo)
};
SECTION(::VipShopInfo, VipShopInfo)

struct VipActivityInfo {  // the VIP levels whose gift he has claimed today, and whose pack he has
    std::vector<int> DailyAward, LevelPack;
    FIELDS(VipActivityInfo, DailyAward, LevelPack)
};
SECTION(::VipActivityInfo, VipActivityInfo)
