// How often something may be done in a day.
#pragma once
#include "protocol/section.h"

struct DailyAttempts {
    int DailyCount = 0, CombatCount = 0, BuyCombat = 0;  // today: all, the spent ones, the bought ones among all
    FIELDS(DailyAttempts, DailyCount, CombatCount, BuyCombat)
    int left() const { return DailyCount - CombatCount; }
};
