// Selling tickets for the draw, one or ten at a time. The first single ticket of the day costs half.
#include "game/common/foundation/message.h"
#include "game/common/tables/resource_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/count_dialog.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/money.h"
#include "game/offers/draw/bar_wnd.h"
#include "protocol/bar.h"

namespace {
// Serves any ticket listed in qnMoneyDiscountTable. refresh notes which one, and the offers and
// later answers use that.
class tzBarMoneyWnd : public qnBaseWnd {
public:
    tzBarMoneyWnd() : qnBaseWnd("offers/draw/bar_money") {
        // After a purchase the same ticket is shown again, because the discount may be gone.
        onEvent(Event_Exchange_Discount_Ack, [this] { refresh(moneyType); });
    }

    void refresh(int ticket) {
        moneyType = ticket;
        int singleCost = qnMoneyDiscountTable[ticket].cost;
        bool cheap = isMoneyDiscount(ticket);
        money({ticket, EMoneyType::Diamond});
        for (auto id : {"oneName", "tenName"}) text(id, getAwardName(EResourceType::Money, ticket));
        show("discount", cheap);
        text("fullPrice", singleCost);
        say("oneTitle", cheap ? 11320 : 11319);  // "Half price today!", "One ticket"
        // Half of an odd price is rounded up: 25 becomes 13.
        showOffer("oneTicket", "btnOne", 1, cheap ? (singleCost + 1) / 2 : singleCost);
        // The larger offer is charged in full even while the discount lasts.
        showOffer("tenTickets", "btnTen", ManyDraws, singleCost * ManyDraws);
    }

private:
    void showOffer(const char* icon, const char* button, int count, int price) {
        item(icon).refreshAward(EResourceType::Money, moneyType, count, {.name = false});
        // The request is built now, with the ticket and count on show. It carries no price.
        cost(button, EMoneyType::Diamond, price,
             [ask = GS_Exchange_Discount_Req{.MoneyType = moneyType, .Count = count}] { send(ask); });
    }

    int moneyType = EMoneyType::BarGeneral;
};
}

void showBarMoneyWnd(int ticket) {
    auto* offer = qnMoneyDiscountTable.getRecord(ticket);
    // Refuses tickets without a row or a price, so refresh can look up the row without checking.
    if (offer && offer->cost > 0) openWnd<tzBarMoneyWnd>(ticket);
    else warning("money %d is not sold in the tavern", ticket);
}
WINDOW(tzBarMoneyWnd, [] { showBarMoneyWnd(EMoneyType::BarGeneral); })
