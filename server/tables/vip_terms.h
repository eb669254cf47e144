// Terms of the local server's VIP shop that are in none of the client's tables.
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
    int allPacksPercent = 100;             // price of all daily packs together, in per cent of their sum
    AwardList freeGift;                    // every day
    std::vector<AwardList> firstRecharge;  // by day
    std::vector<GrowthStep> growthGifts;
    int growthHours = 0;                // how long a gift is offered
    std::vector<StrikeChance> strikes;  // for the golden touch
    FIELDS(VipTerms, fundGoods, subscriptionGoods, subscriptionDays, allPacksPercent, freeGift, firstRecharge,
           growthGifts, growthHours, strikes)
};
SETTINGS(VipTerms, kVipTerms, "config/server/vipShop")
