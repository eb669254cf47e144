/*
 * Keeps the books on daily attempts, for any mode that passes in its own counters and terms.
 * Purchases raise the day's allowance and are counted separately against a VIP limit, until renew
 * starts the record afresh.
 */
#include "server/modes/attempts.h"

#include "server/common/serve.h"

void renew(DailyAttempts& attempts, const BuyCost& terms) { attempts = {.DailyCount = terms.dailyNum}; }
void needAttempt(const DailyAttempts& attempts) { need(attempts.left() > 0, EErrorCode::NoAttempts); }

void spendAttempt(DailyAttempts& attempts) {
    needAttempt(attempts);
    ++attempts.CombatCount;
}

const VipRow& vipOf(const Player& player) { return qnVipTable[player.read(g_GameData::RoleBaseInfo).VipLevel]; }

// The caller picks the VIP column through cap. With 2 bought and a cap of 5, 3 more pass and 4 are
// refused.
void buyAttempts(Player& player, DailyAttempts& attempts, int count, const BuyCost& terms, int VipRow::* cap) {
    need(attempts.BuyCombat + count <= vipOf(player).*cap, EErrorCode::LimitReached);
    player.pay(EMoneyType::Diamond, std::int64_t(terms.buyCost) * count);
    attempts.BuyCombat += count;
    attempts.DailyCount += count;
}
