/*
 * Works out how many more attempts the player may buy today, then either explains the limit or
 * opens the count dialog. The daily allowance is a plain number or a column of the VIP table; only
 * with a column can a higher level be suggested.
 */
#include "game/common/window/buy_combat.h"

#include "game/common/foundation/holdings.h"
#include "game/common/foundation/self_role.h"
#include "game/common/window/count_dialog.h"
#include "game/common/window/message_box.h"

static void showBuyConfirmWnd(int VipRow::* line) {
    int level = line ? getNextVipFor(line, g_Self::getVipLevel()) : -1;
    if (level <= 0) return showMessageBoxWnd(getStringTable(10789));  // "You can't buy any more."
    showMessageBoxWnd(
        getStringTable(13123, level), [=] { showVipLevelWnd(level, line); }, "VIP " + std::to_string(level));
}

static std::string limitsOf(const BuyCombat& offer, int left) {
    std::string limits = offer.tellsLeft ? getStringTable(10515, left) : "";  // "Can buy: %d"
    if (offer.atOnce) limits += "\n" + getStringTable(18601, offer.atOnce);   // "Up to %d at a time"
    return limits;
}

void showBuyCombatWnd(const BuyCombat& offer) {
    auto line = std::get_if<int VipRow::*>(&offer.allowed);
    int left = (line ? qnVipTable[g_Self::getVipLevel()].**line : std::get<int>(offer.allowed)) - offer.bought;
    if (left <= 0) return showBuyConfirmWnd(line ? *line : nullptr);
    // Free attempts skip the division and count as fully payable. With 250 diamonds at 100 each,
    // payable is 2.
    std::int64_t payable = offer.price > 0 ? getResourceMoneyByType(EMoneyType::Diamond) / offer.price : left;
    if (payable < 1 && offer.tooPoor) return offer.tooPoor();
    // This is 0 when the player can't pay for one and there is no tooPoor. The dialog then still
    // opens, but confirming runs refuse, and asks keeps it open.
    const int most = int(std::min<std::int64_t>({left, payable, offer.atOnce ? offer.atOnce : left}));
    auto price = [one = offer.price](int count) {
        // A count of 0 is priced as 1, so the player still sees what one attempt costs.
        return AwardInfo{EResourceType::Money, EMoneyType::Diamond, one * std::max(1, count)};
    };
    auto refuse = [](int) { g_Bubble.bubbleInfo(11393); };  // "You can't buy this now."
    showItemBatchWnd({.most = most,
                      .start = 1,
                      .price = price,
                      .cap = limitsOf(offer, left),
                      .confirm = most > 0 ? offer.buy : refuse,
                      .asks = most < 1});
}
