// A day's attempts, as tower, trials and expedition count them: a win or a sweep spends one, a defeat doesn't.
#pragma once
#include "game/common/tables/challenge_tables.h"
#include "game/common/tables/vip_tables.h"
#include "protocol/attempts.h"
#include "server/common/player.h"

void renew(DailyAttempts& attempts, const BuyCost& terms);
void needAttempt(const DailyAttempts& attempts);
void spendAttempt(DailyAttempts& attempts);
void buyAttempts(Player& player, DailyAttempts& attempts, int count, const BuyCost& terms, int VipRow::* cap);
const VipRow& vipOf(const Player& player);
