// Daily attempts at tower, trials and expedition: a win or a sweep uses one up, a defeat doesn't.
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
