// The terms of the local server's VIP shop, where no table of the client holds them.
#pragma once
#include "game/common/tables/table.h"
#include "protocol/holdings.h"

struct GrowthStep {
    int level = 0, goodsId = 0;  // the role level at which this gift is offered
    FIELDS(GrowthStep, level, goodsId)
};
struct StrikeChance {
    int factor = 1, weight = 0;
    FIELDS(StrikeChance, factor, weight)
};
struct VipTerms {
    int fundGoods = 0, subscriptionGoods = 0, subscriptionDays = 0;
    int allPacksPercent = 100;             // of their prices, for all daily packs at once
    AwardList freeGift;                    // of each day
    std::vector<AwardList> firstRecharge;  // day by day
    std::vector<GrowthStep> growthGifts;
    int growthHours = 0;                // for which one is offered
    std::vector<StrikeChance> strikes;  // of the golden touch
    FIELDS(VipTerms, fundGoods, subscriptionGoods, subscriptionDays, allPacksPercent, freeGift, firstRecharge,
           growthGifts, growthHours, strikes)
};
SETTINGS(VipTerms, kVipTerms, "config/server/vipShop")
