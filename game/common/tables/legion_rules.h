// Guild rules on which the client and the local server must agree.
#pragma once
#include "game/common/tables/legion_tables.h"
#include "protocol/legion.h"
#include "protocol/vip.h"

// Return the text that explains the fault; 0: none.
int legionNameFault(std::string_view name);
int legionSignFault(std::string_view notice);
inline constexpr int LegionNameHasBadWords = 10754;  // "Please choose another name."

int maxLegionLevel();

int freeRolls(int office);                   // per day
int rollPrice(int rolledToday, int office);  // for the next roll, in diamonds; 0: free
AwardList rollingAward(int heads);

// The player has both the week card and the month card, and may sweep the boss.
inline bool isDailyTwoCardActive(const VipShopInfo& shop) {
    return shop.VipShopBaseInfo && shop.VipShopBaseInfo->DailyTwoCard;
}
