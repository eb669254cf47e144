#include "game/common/window/buy_combat.h"

#include "game/common/foundation/holdings.h"
#include "game/common/foundation/self_role.h"
#include "game/common/window/count_dialog.h"
#include "game/common/window/message_box.h"
#include "game/common/window/panel.h"

static void showBuyConfirmWnd(int VipRow::* line) {
    int level = line ? getNextVipFor(line, g_Self::getVipLevel()) : -1;
    if (level <= 0) return showMessageBoxWnd(getStringTable(10789));  // "You can't buy any more."
    showMessageBoxWnd(
        getStringTable(13123, level), [=] { showVipLevelWnd(level, line); }, "VIP " + std::to_string(level));
}

void showBuyCombatWnd(const BuyCombat& offer) {
    auto line = std::get_if<int VipRow::*>(&offer.allowed);
    int left = (line ? qnVipTable[g_Self::getVipLevel()].**line : std::get<int>(offer.allowed)) - offer.bought;
    if (left <= 0) return showBuyConfirmWnd(line ? *line : nullptr);
    if (!afford(EMoneyType::Diamond, offer.price)) return;
    std::int64_t payable = offer.price > 0 ? getResourceMoneyByType(EMoneyType::Diamond) / offer.price : left;
    auto price = [one = offer.price](int count) {
        return AwardInfo{EResourceType::Money, EMoneyType::Diamond, one * count};
    };
    showItemBatchWnd({.most = int(std::min<std::int64_t>({left, payable, offer.atOnce})),
                      .price = price,
                      .cap = getStringTable(10515, left),  // "Can buy: %d"
                      .confirm = offer.buy});
}
