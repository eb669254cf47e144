// How often something can be done per day
#pragma once
#include "protocol/section.h"

struct DailyAttempts {
    int DailyCount = 0, CombatCount = 0, BuyCombat = 0;  // today's attempts: allowed in total, used, bought
    FIELDS(DailyAttempts, DailyCount, CombatCount, BuyCombat)
    int left() const { return DailyCount - CombatCount; }
};
