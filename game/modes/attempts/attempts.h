// What tower, trials and expedition say and do about a day's attempts, and about the role level that holds a climb back.
#pragma once
#include "game/common/tables/challenge_tables.h"
#include "game/common/tables/vip_tables.h"
#include "protocol/attempts.h"

std::string attemptsText(const DailyAttempts& attempts);  // "Attempts: 3/10"

// Offers more of them. One who can't pay for a single one is led to the shop at once.
void offerAttempts(const DailyAttempts& attempts, const BuyCost& terms, int VipRow::* cap,
                   std::function<void(int)> buy);

// Why the player may not go to that level yet; empty: he may. `text` takes the role level that he needs.
inline constexpr int NeedsLevel = 10987, ReachLevelFirst = 10156;
std::string whyClosed(const LevelCaps& caps, int level, int text = NeedsLevel);

void showMeritShop();
