// Daily attempts and role-level caps, as the tower, the trials and the expedition show them.
#pragma once
#include "game/common/tables/challenge_tables.h"
#include "game/common/tables/vip_tables.h"
#include "protocol/attempts.h"

std::string attemptsText(const DailyAttempts& attempts);  // "Attempts: 3/10"

// Offers to buy more attempts, or opens the shop if the player can't afford even one.
void offerAttempts(const DailyAttempts& attempts, const BuyCost& terms, int VipRow::* cap,
                   std::function<void(int)> buy);

// Why the player can't enter that level yet; empty if they can. `text` is filled in with the role level needed.
inline constexpr int NeedsLevel = 10987, ReachLevelFirst = 10156;
std::string whyClosed(const LevelCaps& caps, int level, int text = NeedsLevel);

void showMeritShop();
