/*
 * Runs the dialog in which the player picks a count, and the currency exchange built on it. An
 * opener packs limits, price and callbacks into a CountChoice; refresh stores it, the stepper
 * reports counts to refreshNum, and confirm hands the last one to the caller's callback. For an
 * exchange that leads to a request, whose acknowledgement updates the holdings and raises an
 * event.
 */
#include "game/common/window/count_dialog.h"

#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/sync.h"
#include "game/common/tables/resource_tables.h"
#include "game/common/text/formats.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/bubble.h"
#include "game/common/window/item.h"
#include "game/common/window/message_box.h"
#include "game/common/window/money.h"
#include "game/common/window/stepper.h"

namespace {

class tzItemBatchWnd : public qnBaseWnd {
public:
    tzItemBatchWnd() : qnBaseWnd("common/itembatch") {
        text("title", getStringTable(10924));  // "How many?"
        onEvent(Event_Game_Data, [this] {
            // Runs a copy, because renew can lead back to refresh, which replaces choice_ and with
            // it the stored function. Passing count_ keeps the player's setting.
            if (auto renew = choice_.renew; renew) renew(count_);
        });
    }

    void refresh(CountChoice choice, int verb) {
        choice_ = std::move(choice);
        choice_.awards.resize(std::min<std::size_t>(choice_.awards.size(), 3));
        slots("awards").fill(choice_.awards, {});
        show("fights", choice_.awards.empty());
        text("cap", choice_.cap);
        show("cap", !choice_.cap.empty());
        show("cost", bool(choice_.price));
        panel("confirm").say("title", verb);
        onTap("confirm", choice_.whyNot, [this] { confirm(); });
        for (auto step : {"min", "dec", "add", "max"}) part(step).grey = choice_.most <= 1;
        // A start above the limit is lowered to it: start 7 with most 3 begins at 3.
        showStepper(panel("count"), {.most = choice_.most,
                                     .count = choice_.start ? std::min(*choice_.start, choice_.most) : 1,
                                     .tens = true,
                                     .changed = [this](int count) { refreshNum(count); }});
    }

private:
    void refreshNum(int count) {
        count_ = count;
        // Only per-unit awards need filling again: 50 each at a count of 3 shows 150. Otherwise
        // the amounts set in refresh stand.
        if (choice_.grows)
            slots("awards").fill(choice_.awards, [count](Panel place, const AwardInfo& one) {
                place.item("").setItemNumber(formatMoney(one.Count * count));
            });
        if (choice_.price) cost("confirm", choice_.price(count));
    }

    void confirm() {
        // Copied, as the callback may open this dialog anew and overwrite choice_ while it runs.
        // Without asks, hiding comes first, so that it can't close something the callback has just
        // opened.
        auto confirmed = choice_.confirm;
        if (choice_.asks) return confirmed(count_);
        hide();
        confirmed(count_);
    }

    CountChoice choice_;
    int count_ = 1;
};
}

constexpr int Buy = 10236, Exchange = 10246;

void showItemBatchWnd(CountChoice choice) {
    // Must be read before choice is moved from.
    const int verb = choice.price ? Buy : Exchange;
    openWnd<tzItemBatchWnd>(std::move(choice), verb);
}

void showBuyMoneyWnd(int money, int start) {
    auto [used, cap] = getExchangeMax(money);
    const MoneyExchangeRow& exchange = qnMoneyExchangeTable[money];
    bool diamonds = exchange.costId == EMoneyType::Diamond;
    int left = MoneyExchange{used, cap}.left();
    // Other currencies are capped by what the player holds. Diamonds are not, as a shortage of
    // them is handled on confirming.
    if (!diamonds) left = std::min(left, exchange.affordable(used, getResourceMoneyByType(exchange.costId)));
    auto price = [=, &exchange](int count) {
        // Starts from the exchanges already used today, since the price depends on them. The
        // reference is to the table row, not to a local, so it can outlast this call.
        return AwardInfo{EResourceType::Money, exchange.costId, exchange.costOf(used, count)};
    };
    auto buy = [=](int count) { send(GS_Exchange_Money_Req{.MoneyType = money, .Count = count, .showsAwards = true}); };
    // The award carries the amount the player already owns, so grows stays off and it isn't
    // multiplied. If renew gets a count of 0, it goes back to start.
    CountChoice choice{
        .most = left,
        .start = start,
        .awards = {{EResourceType::Money, money, getResourceMoneyByType(money)}},
        .price = price,
        .cap = diamonds && cap ? getStringTable(10449, left, cap) : "",  // "Left today: %d/%d"
        .confirm =
            [=, &exchange](int count) {
                // Here asks is off, so the dialog has already closed itself. With diamonds it
                // stays open until the second question is confirmed.
                if (!diamonds) return buy(count);
                if (!afford(price(count))) return;
                // "Spend %d diamonds for %d %s?"
                showMessageBoxWnd(
                    getStringTable(10446, price(count).Count, count * exchange.count, qnMoneyTable[money].name()), [=] {
                        hideWnd<tzItemBatchWnd>();
                        buy(count);
                    });
            },
        .whyNot = left ? 0 : 10445,  // "No exchanges left today."
        .renew = [=](int count) { showBuyMoneyWnd(money, count ? count : start); },
        .asks = diamonds};
    // Opened directly, because showItemBatchWnd would choose Buy for anything with a price, and
    // this has one in either case.
    openWnd<tzItemBatchWnd>(std::move(choice), diamonds ? Buy : Exchange);
}

ON_ACK(GS_Exchange_Money, PUT(ExchangeList), [](auto& ack, auto& req) {
    applyChange(ack, req.showsAwards ? Awards::Show : Awards::Hidden);
    Event_Exchange_Money_Ack.send(ack);
})
ON_ACK(GS_Exchange_Discount, PUT(DiscountList), change, Event_Exchange_Discount_Ack,
       [] { Event_Exchange_Money_Ack.send({}); })

WINDOW(tzItemBatchWnd, [] { showBuyMoneyWnd(EMoneyType::BarGeneral, 7); })
