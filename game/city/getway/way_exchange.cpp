// The row that buys a money on the spot: for diamonds or, for normal draw tickets, also for friendship points
#include "game/city/getway/way_rows.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/window/count_dialog.h"
#include "game/common/window/item.h"
#include "game/common/window/money.h"
#include "game/offers/draw/bar_wnd.h"
#include "game/offers/shops/shop_handler.h"
#include "protocol/event_games.h"
#include "protocol/exchange.h"

namespace M = EMoneyType;

static bool isBarMoney(int money) { return money == M::BarSoldier || money == M::BarGeneral; }

// The count is a number of exchanges, not an amount of money: each one yields the `count` of its
// exchange row.
static void exchange(int money, int count) {
    send(GS_Exchange_Money_Req{.MoneyType = money, .Count = count, .showsAwards = true});
}

// Opens the window in which that money is bought.
static void onMoneyExchange(const Wanted& wanted) {
    // Moneys spent ten at a time are offered in the amount that fills up the next ten. With 23 in
    // hand the window proposes 10 - 3 = 7; with 20 or none it proposes a full 10.
    constexpr int DrawsAtOnce = 10;
    constexpr std::array SpentInTens{M::LimitTimeHero, M::Turntable, M::EquipHole, M::LimitVipHero, M::SeasonHeroJade};
    int money = wanted.templateId;
    if (money == M::Diamond) showRechargeWnd();
    else if (isBarMoney(money)) showBarMoneyWnd(money);
    else if (std::ranges::count(SpentInTens, money))
        showBuyMoneyWnd(money, DrawsAtOnce - int(getResourceMoneyByType(money) % DrawsAtOnce));
    else if (wanted.isHomeMoney()) showBuyMoneyWnd(money);
    else showGoldenTouch(money);
}

static void showTicketSale(Panel row, const Wanted& wanted) {
    row.state("", "tickets");
    row.text("caption", qnMoneyTable[wanted.templateId].name);
    row.say("buy", 10236);  // "Buy"
    row.show("off", isMoneyDiscount(wanted.templateId));
    onFreeTap(row, "buy", [=] { onMoneyExchange(wanted); });
}

static void showFriendExchange(Panel row, const MoneyExchangeRow& offer) {
    // Used and owned amounts are read on every call, so the badge and the tap can both judge by
    // the current state. The offer is held by reference, which works because it is a row of the
    // exchange table and not a local of the caller.
    auto affordable = [&offer] {
        return offer.affordable(getExchangeMax(offer.id).used, getResourceMoneyByType(M::Friendly)) > 0;
    };
    row.say("title", 11925);  // "Exchange friendship points"
    row.cost("price", M::Friendly, offer.costOf(1));
    row.badge("price", affordable);
    row.onTap("price", [=] {
        if (affordable()) showBuyMoneyWnd(M::BarSoldier);
        else g_Bubble.bubbleInfo(11926);  // "Not enough friendship points."
    });
}

static void showDiamondExchange(Panel row, const MoneyExchangeRow& offer, const Wanted& wanted) {
    // This is a snapshot from when the row is filled. The price is that of the next exchange:
    // after two today it is costOf(3). The tap handler keeps the same copies, so the row must be
    // filled again after an exchange to move on to the next price.
    MoneyExchange today = getExchangeMax(offer.id);
    int needDiamond = offer.costOf(today.used + 1);
    row.show("left", today.cap);
    row.text("left", "%s%d/%d", getStringTable(11141), today.left(), today.cap);  // "Attempts left: "
    row.cost("price", M::Diamond, needDiamond);
    row.badge("price", [=] { return needDiamond == 0; });
    row.part("price").grey = !today.left();
    // The button is grey when nothing is left but still takes taps, so that it can say why. An
    // offer with `batch` goes to its own window before the attempts or the diamonds are checked
    // here.
    row.onTap("price", [=, &offer] {
        if (offer.batch) onMoneyExchange(wanted);
        else if (!today.left()) g_Bubble.bubbleInfo(10445);  // "No exchanges left today."
        else if (afford(M::Diamond, needDiamond)) exchange(offer.id, 1);
    });
}

// Buys everything missing at once, for the count times the day's first price.
static void showFastExchange(Panel row, const MoneyExchangeRow& offer, const Wanted& wanted) {
    // Rounds up to whole exchanges: 25 missing at 10 per exchange gives (25 + 10 - 1) / 10 = 3.
    // The row's count must not be zero. The 64-bit count also makes the price a 64-bit product, so
    // a large need doesn't overflow an int.
    std::int64_t fastExCount = (wanted.missing() + offer.count - 1) / offer.count,
                 price = offer.costOf(1) * fastExCount;
    // With nothing missing the price is 0 and the button stays hidden. It also needs enough
    // diamonds for the whole purchase, as no part of it is offered.
    row.show("fastBuy", wanted.isHomeMoney() && price > 0 && hasEnoughMoney(M::Diamond, price));
    row.cost("fastBuy", M::Diamond, std::max<std::int64_t>(0, price));
    row.panel("fastBuy").text("label", "X%d", fastExCount);
    row.onTap("fastBuy", [=] {
        exchange(wanted.templateId, int(fastExCount));
        wanted.wnd->hide();
    });
}

static void showExchangeRow(Panel row, const Wanted& wanted, int way) {
    int money = wanted.templateId;
    const MoneyExchangeRow& offer = qnMoneyExchangeTable[money];
    row.item("thing").refreshAward(EResourceType::Money, money, 0, {.name = false, .count = false});
    row.say("title", 10126);  // "Exchange diamonds"
    // Both are hidden first because the ticket and friendship branches return without setting
    // them; only the diamond branch below decides whether they show.
    for (auto id : {"left", "fastBuy"}) row.show(id, false);
    // Draw tickets have two kinds of row. The plain exchange way leads to the ticket window, while
    // GetWay_ExchangeFriend goes on to the priced layout below.
    if (way == EItemGetWayType::GetWay_Exchange && isBarMoney(money)) return showTicketSale(row, wanted);

    row.state("", "priced");
    row.part("price").grey = false;
    row.text("caption", "%s x%d", qnMoneyTable[money].name(), offer.count);
    if (way == EItemGetWayType::GetWay_ExchangeFriend) return showFriendExchange(row, offer);
    showDiamondExchange(row, offer, wanted);
    showFastExchange(row, offer, wanted);
}

// The closure copies `wanted`, so the row can still be drawn after the caller's own Wanted has
// gone out of scope.
WayRow exchangeRow(const Wanted& wanted, int way) {
    return {"exchange", [=](Panel row) { showExchangeRow(row, wanted, way); }};
}
