// The odds of a game of chance
#pragma once
#include "protocol/holdings.h"

struct RateEntry {
    AwardInfo prize;
    std::string rate;  // "0.10%"
};
void showRateWnd(const std::vector<RateEntry>& entries, bool note = false);  // note: says that luck isn't included
void showRateLuckyDiamondWnd(int needVip);  // the payouts of that tier of the lucky diamonds
