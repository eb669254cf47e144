// What client and local server must agree on about guilds.
#pragma once
#include "game/common/tables/legion_tables.h"
#include "protocol/legion.h"
#include "protocol/vip.h"

// The text that tells what is wrong with it; 0: nothing.
int legionNameFault(std::string_view name);
int legionSignFault(std::string_view notice);
inline constexpr int LegionNameHasBadWords = 10754;  // "Please choose another name."

int maxLegionLevel();

int freeRolls(int office);                   // in a day
int rollPrice(int rolledToday, int office);  // of the next one, in diamonds; 0: it is free
AwardList rollingAward(int heads);

// He has both the week card and the month card, and may sweep the boss.
inline bool isDailyTwoCardActive(const VipShopInfo& shop) {
    return shop.VipShopBaseInfo && shop.VipShopBaseInfo->DailyTwoCard;
}
