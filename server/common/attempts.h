// Daily attempts at tower, trials and expedition: a win or a sweep uses one up, a defeat doesn't.
#pragma once
#include "game/common/tables/challenge_tables.h"
#include "game/common/tables/vip_tables.h"
#include "protocol/attempts.h"
#include "server/common/serve.h"

void renew(DailyAttempts& attempts, const BuyCost& terms);
void spendAttempt(DailyAttempts& attempts);
const VipRow& vipOf(const Player& player);

// Also for the arena and the world boss, whose records count attempts in fields of the same names.
void needAttempt(const auto& attempts) { need(attempts.CombatCount < attempts.DailyCount, EErrorCode::NoAttempts); }
void buyAttempts(Player& player, auto& attempts, int count, int diamonds, int mostBought) {
    need(attempts.BuyCombat + count <= mostBought, EErrorCode::LimitReached);
    player.pay(EMoneyType::Diamond, std::int64_t(diamonds) * count);
    attempts.BuyCombat += count;
    attempts.DailyCount += count;
}
