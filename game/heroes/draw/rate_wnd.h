// The odds of a game of chance.
#pragma once
#include "protocol/holdings.h"

struct RateEntry {
    AwardInfo prize;
    std::string rate;  // "0.10%"
};
void showRateWnd(const std::vector<RateEntry>& entries, bool note = false);  // the note tells that luck adds to them
void showRateLuckyDiamondWnd(int needVip);  // what that tier of the lucky diamonds pays
