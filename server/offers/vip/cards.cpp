// Paid for once, and lasting a while: the month card, the week card and the subscription.
#include "protocol/entry_of.h"
#include "server/common/mail.h"
#include "server/offers/vip/vip_shop.h"
#include "server/tables/vip_terms.h"

static const Kept<std::int64_t> subscribedUntil{"SubscribedUntil"}, cardsDay{"CardsDay"};

// Null for goods that aren't a card. The daily award request refuses on that, and the goods rule
// below uses it to recognise cards.
static const VipCard* termsOf(int goodsId) {
    auto& cards = kVipBaseTable->vipCard;
    return goodsId == cards.month.goodsId ? &cards.month : goodsId == cards.week.goodsId ? &cards.week : nullptr;
}

static VipCardInfo& cardOf(VipShopInfo& shop, int goodsId) {
    return entryFor(shop.VipCardShop, &VipCardInfo::GoodsId, goodsId);
}

// A new card's award can be claimed at once. One that was claimed today stays claimed.
static void follow(int& award, bool held) {
    // An award in state END is left alone while the card is held, so renewing a card on the day of
    // a claim doesn't open a second claim.
    if (!held) award = ECommonState::NO;
    else if (award == ECommonState::NO) award = ECommonState::YES;
}

// What wasn't claimed comes by mail, for each day since the last visit.
static void beginDay(Player& player, VipShopInfo& shop) {
    const std::int64_t now = today().start, last = player.read(cardsDay);
    if (last == now) return;
    player[cardsDay] = now;
    AwardList left;
    auto end = [&](int& award, std::int64_t expires, const AwardList& daily) {
        // Closes the award of the last visit's day and remembers whether it was claimed. follow
        // opens it again for today if the card is still held.
        const bool isClaimed = std::exchange(award, ECommonState::NO) == ECommonState::END;
        // With a last visit on day 10, today day 13 and a card that runs on, the days 10, 11 and
        // 12 are sent, or only 11 and 12 if day 10 was claimed. Today is left out because it can
        // be claimed in the shop. A card that ended at the start of day 12 yields nothing for day
        // 12.
        for (std::int64_t day = last + isClaimed * Day; day < expires; day += Day)
            std::ranges::copy(daily, std::back_inserter(left));
    };
    std::int64_t both = now;
    for (auto* terms : {&kVipBaseTable->vipCard.month, &kVipBaseTable->vipCard.week}) {
        VipCardInfo& card = cardOf(shop, terms->goodsId);
        end(card.DailyAward, std::min(card.ExpireTm, now), terms->dailyAward);
        // The award for holding both cards ends with the card that expires first.
        both = std::min(both, card.ExpireTm);
    }
    end(shop.VipShopBaseInfo->DailyTwoCard, both, kVipBaseTable->twoCard.dailyAward);
    if (last) sendUnclaimed(player, left);  // otherwise the role is new
}

void stockCards(Player& player, VipShopInfo& shop) {
    // Must run before the loop sets expired cards to 0: it needs the old ExpireTm to send the days
    // up to the end of the card.
    beginDay(player, shop);
    bool both = true;
    for (auto* terms : {&kVipBaseTable->vipCard.month, &kVipBaseTable->vipCard.week}) {
        VipCardInfo& card = cardOf(shop, terms->goodsId);
        card.Price = priced(card.GoodsId).Price;
        if (card.ExpireTm <= serverTime()) card.ExpireTm = 0;
        follow(card.DailyAward, card.ExpireTm > 0);
        both &= card.ExpireTm > 0;
    }
    follow(shop.VipShopBaseInfo->DailyTwoCard, both);
    // The subscription's goods are listed only while none is running, which is also when onOffer
    // lets them be bought.
    shop.SubscribeInfo = {};
    if (player.read(subscribedUntil) <= serverTime())
        shop.SubscribeInfo.SubscribeGoods = priced(kVipTerms->subscriptionGoods);
}

NEW_DAY(cards) { stockVipShop(player); }

static void claim(Player& player, int& state, const AwardList& awards) {
    // NO is refused before the exchange, which would otherwise mark an award as claimed that the
    // player doesn't own. A state of END stays END, so a second claim changes nothing.
    need(state != ECommonState::NO, EErrorCode::NotOwned);
    need(std::exchange(state, ECommonState::END) == ECommonState::YES, EErrorCode::AwardTaken);
    player.give(awards);
}

SERVE(GS_VipShop_CardDailyAward) {
    const VipCard& terms = need(termsOf(req.GoodsId));
    // Stocking first settles a change of day and drops expired cards, so the claim tests today's
    // state.
    VipShopInfo& shop = stockVipShop(player);
    claim(player, cardOf(shop, req.GoodsId).DailyAward, terms.dailyAward);
    ack.VipShopInfo = shop;
}

SERVE(GS_VipShop_TwoCardDailyAward) {
    VipShopInfo& shop = stockVipShop(player);
    claim(player, shop.VipShopBaseInfo->DailyTwoCard, kVipBaseTable->twoCard.dailyAward);
    ack.VipShopInfo = shop;
}

static const Goods cards{{
    .is = [](const VipShopRow& goods) { return termsOf(goods.goodsId) != nullptr; },
    .onOffer =
        [](Player& player, const VipShopRow& goods) {
            bool month = goods.goodsId == kVipBaseTable->vipCard.month.goodsId;
            // A card that isn't held has ExpireTm 0, which gives a number far below zero and so
            // passes as due for renewal. One ending at the start of day 15 has 5 days left on day
            // 10.
            std::int64_t daysLeft = (cardOf(stockVipShop(player), goods.goodsId).ExpireTm - today().start) / Day;
            return daysLeft < (month ? MonthCardRenewal : WeekCardRenewal);
        },
    .deliver =
        [](Player& player, const VipShopRow& goods) {
            VipCardInfo& card = cardOf(stockVipShop(player), goods.goodsId);
            // A renewal is added to the end of the running card. A new card counts from the start
            // of today, so today is its first day: 30 days bought on day 10 end at the start of
            // day 40.
            card.ExpireTm = std::max(card.ExpireTm, today().start) + termsOf(goods.goodsId)->cardDays * Day;
        },
}};

static const Goods subscription{{
    .is = [](const VipShopRow& goods) { return goods.goodsId == kVipTerms->subscriptionGoods; },
    .onOffer = [](Player& player, const VipShopRow&) { return player.read(subscribedUntil) <= serverTime(); },
    .deliver =
        [](Player& player, const VipShopRow&) {
            std::int64_t& end = player[subscribedUntil];
            end = std::max(end, today().start) + kVipTerms->subscriptionDays * Day;
        },
}};
