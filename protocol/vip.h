// What the player has bought for real money, and what is on offer. A `Price` of store goods is in dollars.
#pragma once
#include "protocol/holdings.h"

struct RechargeOffer {              // bought once, then claimed day by day
    int State = 0, TodayState = 0;  // 1: bought; today's award is claimed
    int Count = 0, Total = 0;       // days claimed, days in total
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
    int GoodsId = 0, DailyAward = 0;  // ECommonState; NO: the player doesn't have the card
    std::int64_t ExpireTm = 0;        // above 0 while the card is valid
    double Price = 0;
    FIELDS(VipCardInfo, GoodsId, DailyAward, ExpireTm, Price)
};
struct GiftGoods {
    int GoodsId = 0;
    double Price = 0;
    std::int64_t ExpireTm = 0;  // growth gifts only
    FIELDS(GiftGoods, GoodsId, Price, ExpireTm)
};
struct CommonGoods {
    int GoodsId = 0, Diamond = 0;  // how many premium points it brings
    double Price = 0;
    FIELDS(CommonGoods, GoodsId, Diamond, Price)
};
struct DiamondGoods {
    int Id = 0, Diamond = 0, GiveDiamond = 0;  // GiveDiamond: bonus on the first purchase
    int Price = 0, BoughtCount = 0;            // Price: in premium points
    FIELDS(DiamondGoods, Id, Diamond, GiveDiamond, Price, BoughtCount)
};

struct DailyPack {
    int Id = 0, Count = 0, Price = 0;  // days it lasts; price in premium points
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
struct ChargebackInfo {  // the player got money back from the store, and has until ExpireTm to repay it
    int State = 0;
    std::int64_t ExpireTm = 0;
    double Repayment = 0, VoidAmount = 0;  // still owed; refunded in total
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
    std::vector<GiftGoods> PathwayShop;  // offered where the player looks up how to get something
    ::DailyPackInfo DailyPackInfo;
    std::optional<::ChargebackInfo> ChargebackInfo;
    ::SubscribeInfo SubscribeInfo;
    FIELDS(VipShopInfo, VipShopBaseInfo, VipCardShop, CommonShop, DiamondShop, FuncShop, NoviceShop, GiftShop,
           PathwayShop, DailyPackInfo, ChargebackInfo, SubscribeInfo)
};
SECTION(::VipShopInfo, VipShopInfo)

struct VipActivityInfo {  // VIP levels whose gift is claimed today; VIP levels whose pack is bought
    std::vector<int> DailyAward, LevelPack;
    FIELDS(VipActivityInfo, DailyAward, LevelPack)
};
SECTION(::VipActivityInfo, VipActivityInfo)
