/*
 * Fills one exchange row and passes taps on to the callbacks of its Exchange: the button opens the
 * count dialog, and the count chosen there goes to confirm. The tap handlers hold their own copy
 * of the Exchange, so limit and taken stay as they were until the row is filled again.
 */
#include "game/offers/events/exchange_row.h"

#include "game/common/foundation/holdings.h"
#include "game/common/window/count_dialog.h"
#include "game/common/window/item.h"
#include "game/offers/events/event_rules.h"

// The smaller number wins: materials for 4 exchanges with 2 times left give 2.
int Exchange::most() const { return std::min(getResourceExchangeCount(cost), timesLeft(limit, taken)); }

void showTimesLeft(Panel row, int limit, int taken) {
    row.show("left", limit != 0);
    row.say("left", 18037, timesLeft(limit, taken), limit);  // "Left: %d/%d"
}

static void chooseCount(const Exchange& exchange) {
    if (exchange.most() < 1) return g_Bubble.bubbleInfo(10485);  // "Not enough materials."
    AwardList shown = exchange.countsCost ? exchange.cost : exchange.gain;
    // An empty list is left alone, because resize(1) would add a blank award to it.
    if (exchange.letters && !shown.empty()) shown.resize(1);
    showItemBatchWnd({.most = exchange.most(), .awards = shown, .confirm = exchange.confirm});
}

static void showReminder(Panel row, const Exchange& exchange) {
    bool reminds = exchange.reminds(), waits = exchange.most() > 0 && (reminds || exchange.letters);
    row.picture("tick", reminds ? "ui/check_on" : "ui/check");
    row.badge("exchange", [waits] { return waits; });
}

void showExchangeRow(Panel row, const Exchange& exchange) {
    bool done = !timesLeft(exchange.limit, exchange.taken);
    row.root().id = format("row%d", exchange.index);
    row.root().grey = done;
    row.slots("costs").fill(exchange.cost, [&](Panel place, const AwardInfo& part) {
        place.item("").refreshAward(part, {.name = false, .count = !exchange.letters});
        place.root().grey = exchange.greysLack && getResourceByType(part.Type, part.Id) < part.Count;
    });
    row.slots("gains").fill(exchange.gain);
    showTimesLeft(row, exchange.limit, exchange.taken);
    row.say("exchange", done ? 10076 : 10246);  // "Completed", "Exchange"
    row.enable("exchange", exchange.most() > 0);
    row.onTap("exchange", [exchange] { chooseCount(exchange); });
    showReminder(row, exchange);
    row.onTap("remind", [row, exchange] {
        // The new setting has to be stored first, since showReminder reads it back through
        // reminds().
        exchange.remind(!exchange.reminds());
        showReminder(row, exchange);
    });
}
