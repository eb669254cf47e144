// The month card, the week card and what both give together: a page of the VIP shop, and a window of their own.
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/set_handler.h"
#include "game/entry/channel/pay.h"
#include "game/offers/vip/store_price.h"
#include "game/offers/vip/vip_handler.h"
#include "game/offers/vip/vip_pages.h"
#include "game/offers/vip/vip_wnds.h"
#include "protocol/vip_messages.h"

using namespace g_Self;

// Inclusive: with exactly 3 days left the badge already changes its picture.
constexpr int FewDays = 3;

// Only the first award of the list is shown. Its count is turned off on the icon because the label
// beside it writes it; an empty list hides the whole place.
static void showFirst(Panel place, const AwardList& awards) {
    place.show("", !awards.empty());
    if (awards.empty()) return;
    place.item("award").refreshAward(awards.front(), {.name = false, .count = false});
    place.text("count", "x%d", awards.front().Count);
}

// All that the card gives, at once and daily, with equal awards added up.
static AwardList totalOf(const VipCard& terms) {
    auto& atOnce = qnVipShopTable[terms.goodsId].awardList;
    // Adding the negated emptiness to begin copies one award, or none from an empty list, without
    // reading past the end.
    AwardList total(atOnce.begin(), atOnce.begin() + !atOnce.empty());
    if (terms.dailyAward.empty()) return total;
    AwardInfo daily = terms.dailyAward.front();
    // The award is a copy, so multiplying leaves the table alone. For example, 300 at once and 100
    // a day over 30 days make 3000 daily, and with the same type and id the total is one entry of
    // 3300.
    daily.Count *= terms.cardDays;
    // Awards of another type or id are not added up but stand as a second entry.
    if (!total.empty() && total[0].Type == daily.Type && total[0].Id == daily.Id) total[0].Count += daily.Count;
    else total.push_back(daily);
    return total;
}

static void showAwards(Panel place, const VipCard& terms) {
    showFirst(place.panel("atOnce"), qnVipShopTable[terms.goodsId].awardList);
    showFirst(place.panel("daily"), terms.dailyAward);
    place.slots("total").fill(totalOf(terms), [](Panel slot, const AwardInfo& award) {
        slot.picture("icon", getAwardIconPath(award.Type, award.Id));
        slot.text("sum", "x%d", award.Count);
    });
}

static void showCard(Panel place, int kind) {
    bool month = kind == EVipCard::Month;
    // The terms refer into the base table, not to a local, so the closures below can use them on a
    // later tap.
    const VipCard& terms = month ? kVipBaseTable->vipCard.month : kVipBaseTable->vipCard.week;
    showAwards(place, terms);
    auto* card = kVipHandler->getVipCard(kind);
    place.show("deal", card);
    place.show("daysBadge", card);
    // Without the card's data there is neither price nor state, so the deal stays hidden and only
    // the awards are shown.
    if (!card) return;

    // NO means the player does not hold the card, YES that today's award waits, and what remains
    // is a held card whose award was taken.
    bool held = card->DailyAward != ECommonState::NO, waits = card->DailyAward == ECommonState::YES;
    // Begun days count in full: 2.1 days left show as 3. A card not held shows its whole term
    // instead.
    int days = held ? int(std::ceil(secondsUntil(card->ExpireTm) / SecondsOfADay)) : terms.cardDays;
    place.say("days", 19407, days);
    place.picture("daysBadge", held && days <= FewDays ? "image/tz_vip/tip_tip2.png" : "image/tz_vip/tip_tip.png");
    std::string price = storePriceText(terms.goodsId, card->Price);
    // The type is spelled out so that this and the claim closure can be the two sides of one
    // choice below, and so that the renewal button can share it.
    std::function<void()> buy = [&terms] { qnChannelUtil_Pay::onPay(terms.goodsId); };
    place.text("get", held ? getStringTable(waits ? 10218 : 10213) : price);  // "Claim", "Claimed"
    place.picture("get", held ? "ui/button_green" : "ui/button_orange");
    // One button serves to buy and to claim, and is off only while the card is held and today's
    // award has been taken.
    place.enable("get", !held || waits);
    place.badge("get", [waits] { return waits; });
    place.onTap("get", held ? [&terms] { send(GS_VipShop_CardDailyAward_Req{terms.goodsId}); } : buy);
    // Strictly below the limit for this kind of card, so a card with exactly that many days left
    // offers no renewal yet.
    place.show("renewal", held && days < (month ? MonthCardRenewal : WeekCardRenewal));
    place.text("more", price);
    place.onTap("more", buy);
}

static void showDoubleAward(Panel row) {
    int state = kVipHandler->getDailyTwoCard();
    row.slots("awards").fill(kVipBaseTable->twoCard.dailyAward);
    row.say("getBoth", state == ECommonState::END ? 10213 : 10218);  // "Claimed", "Claim"
    // The button stays on in state NO so that a tap can explain that both cards are needed; only
    // the claimed state turns it off.
    row.enable("getBoth", state != ECommonState::END);
    row.badge("getBoth", [state] { return state == ECommonState::YES; });
    if (state == ECommonState::END) return;
    // "You need the weekly card and the monthly card to claim this."
    row.onTap("getBoth", state == ECommonState::NO ? 11711 : 0, [] { send(GS_VipShop_TwoCardDailyAward_Req{}); });
}

static void showCards(Panel place) {
    showCard(place.panel("month"), EVipCard::Month);
    showCard(place.panel("week"), EVipCard::Week);
    showDoubleAward(place.panel("both"));
}

// The cards are drawn by the same showCards as in the separate window, so a change there affects
// both.
void showTwoCardPage(Panel page) {
    showVipInfo(page.panel("info"));
    showCards(page);
    page.show("subscription", g_GameData::VipShopInfo->SubscribeInfo.SubscribeGoods.has_value());
    page.onTap("subscribe", showSubscribeSubWnd);
}

namespace {

class tzVipCardWnd : public qnBaseWnd {
public:
    tzVipCardWnd() : qnBaseWnd("offers/vip/vipcard", {.retain = Retain::Lv3}) {
        // Each of these events redraws all the cards, as a purchase or a claim can change the
        // price, the days or the shared award.
        for (Event<>* event : {&Event_Update_Money, &Event_Update_VipShopInfo, &Event_Update_VipActivity})
            onEvent(*event, [this] { showCards(*this); });
    }
    void refresh(std::function<void()> closed) {
        closed_ = std::move(closed);
        kSetHandler->setVipCardState();
        showCards(*this);
    }
    // The callback is taken out of the member before it is fired, so one opening cannot fire it
    // twice, even if the callback opens this window again with another one.
    void onHide() override { fire(std::exchange(closed_, {})); }

private:
    std::function<void()> closed_;
};

}

void showVipCardWnd(std::function<void()> closed) { openWnd<tzVipCardWnd>(std::move(closed)); }
WINDOW(tzVipCardWnd, [] { showVipCardWnd(); })
