/*
 * Resets daily attempts, dropping bought ones too, and counts one as used only after checking that
 * it is left.
 */
#include "server/common/attempts.h"

void renew(DailyAttempts& attempts, const BuyCost& terms) { attempts = {.DailyCount = terms.dailyNum}; }

void spendAttempt(DailyAttempts& attempts) {
    needAttempt(attempts);
    ++attempts.CombatCount;
}

const VipRow& vipOf(const Player& player) { return qnVipTable[player.read(g_GameData::RoleBaseInfo).VipLevel]; }
