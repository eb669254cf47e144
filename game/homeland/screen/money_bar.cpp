/*
 * Shows the homeland's currencies in a row of slots, each with its amount, its limit and a bar.
 * One refill function serves the first display and every later event, so a slot never depends on
 * what it showed before.
 */
#include "game/homeland/screen/money_bar.h"

#include "game/common/foundation/holdings.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/task_row.h"
#include "game/homeland/state/home_handler.h"
#include "game/homeland/windows.h"

static void showMoney(Panel slot, int money) {
    std::int64_t owned = getResourceByType(EResourceType::Money, money), limit = home->getMoneyLimit(money);
    slot.root().id = format("money%d", money);
    slot.picture("icon", getAwardIconPath(EResourceType::Money, money));
    slot.text("amount", "%s/%s", formatMoney2(owned), formatMoney2(limit));
    showCappedBar(slot, "store", double(owned), double(limit), 99.9);
    slot.onTap("", [money] { showHomeLandOutResWnd(money); });
}

void showHomeMoney(Panel window) {
    Panel bar = window.panel("homeMoney");
    // The handlers outlive this call, so the panel is captured by value.
    auto refresh = [bar] { bar.slots("moneys").fill(std::span(HomeMoneys), showMoney); };
    for (auto* event : {&Event_Homeland_Data_Ack, &Event_Homeland_Build_Ack, &Event_Homeland_HeroSet_Ack})
        bar.onEvent(*event, refresh);  // these can change the limits
    bar.onEvent(Event_Update_Money, refresh);
    // The events only report later changes, so the first filling has to be done here.
    refresh();
}
