/*
 * Helpers for modes with daily attempts and level caps: they word what is left, offer more for
 * diamonds and explain a closed level.
 */
#include "game/modes/attempts/attempts.h"

#include "game/common/foundation/holdings.h"
#include "game/common/foundation/self_role.h"
#include "game/common/window/buy_combat.h"
#include "game/common/window/function_lock.h"
#include "protocol/goods.h"

std::string attemptsText(const DailyAttempts& attempts) {
    return format("%s%d/%d", getStringTable(11141), attempts.left(), attempts.DailyCount);  // "Attempts left: "
}

void offerAttempts(const DailyAttempts& attempts, const BuyCost& terms, int VipRow::* cap,
                   std::function<void(int)> buy) {
    // The test is for the price of a single purchase, so the buying window opens only if at least
    // one can be paid.
    if (!hasEnoughMoney(EMoneyType::Diamond, terms.buyCost)) return showVipWnd("");
    showBuyCombatWnd({.price = terms.buyCost, .bought = attempts.BuyCombat, .allowed = cap, .buy = std::move(buy)});
}

std::string whyClosed(const LevelCaps& caps, int level, int text) {
    if (!isBeyondCap(caps, g_Self::getLevel(), level)) return "";
    // Beyond the cap there are two answers: the role level of the next cap, or, when no further
    // cap exists, that the top is reached.
    auto next = caps.next(g_Self::getLevel());
    return next ? getStringTable(text, next->roleLvl)
                : getStringTable(11357);  // "Highest floor reached. More will come!"
}

void showMeritShop() {
    if (!isLockAndTip(EFuncType::Shop4)) showShopWnd(EShopType::Shop4, {});
}
