// Offers that depend on real money: the super card, and the rebate for the closed test.
#include "game/common/tables/progress_tables.h"
#include "server/common/goods.h"
#include "server/common/mail.h"
#include "server/common/players.h"
#include "server/offers/activity/activities.h"
#include "server/offers/events/events.h"
#include "server/tables/offer_calendar.h"

// Handles the super card and the rebate. cardNow works out, without storing anything, what the
// card is worth at this moment from its end, the VIP level and GetVip, the level already paid for.
// updateCard stores that result, after mailing what an expired card still owed, and both the
// passing of time and a purchase go through it. The rebate is simpler: one request takes whatever
// is open and marks it as taken.
static AwardInfo diamonds(std::int64_t count) { return {EResourceType::Money, EMoneyType::Diamond, count}; }
static int vipOf(const Player& player) { return player.read(g_GameData::RoleBaseInfo).VipLevel; }

// --- The super card

// With the awards it would pay now. An expired card can be bought again.
static SuperCardInfo cardNow(const Player& player) {
    const SuperCardOffer& offer = kActivityBase->superCard;
    SuperCardInfo card = player.read(g_GameData::ActivityInfo).SuperCard.value_or(SuperCardInfo{});
    // A card never bought has an end of zero and is cleared here too. Clearing GetVip makes the
    // next card start with the first award again.
    if (card.EndTm <= serverTime()) card = {};
    card.GoodsId = offer.goodsId;
    // Later claims pay only for the levels gained since: with GetVip 3 and VIP level 5, twice
    // SuperCardStep. The first claim pays firstDiamonds for each level, counting level 0 as 1.
    if (card.GetVip) card.AwardList = {diamonds(SuperCardStep * (vipOf(player) - card.GetVip))};
    else card.AwardList = {diamonds(offer.firstDiamonds * std::max(1, vipOf(player))), offer.gift};
    return card;
}

static SuperCardInfo& updateCard(Player& player) {
    auto& card = activitiesOf(player).SuperCard;
    // Has to be found out before cardNow clears the expired card. An end of zero means never
    // bought, not expired.
    const bool isOver = card && card->EndTm && card->EndTm <= serverTime();
    // Sends the awards stored with the old card, since cardNow would already give those of a new
    // one.
    if (isOver && card->GetVip < vipOf(player)) sendUnclaimed(player, card->AwardList);
    return card.emplace(cardNow(player));
}

TIME_PASSES(superCard) {
    auto& known = player.read(g_GameData::ActivityInfo).SuperCard;
    // Compares the whole card, so a change of VIP level is noticed as well as the end, and the
    // client isn't told to fetch for nothing.
    if (known && toJson(*known) == toJson(cardNow(player))) return;
    updateCard(player);
    if (player.online) player.sync<GS_Activity_Data_Req>();
}

static const Goods superCard{{
    .is = [](const VipShopRow& goods) { return goods.goodsId == kActivityBase->superCard.goodsId; },
    .onOffer =
        [](Player& player, const VipShopRow&) {
            return std::ranges::any_of(player.read(g_GameData::OperateInfo).SuperCardList, isRunning);
        },
    .owned = [](Player& player, const VipShopRow&) { return cardNow(player).EndTm != 0; },
    .deliver =
        [](Player& player, const VipShopRow&) {
            // updateCard settles an expired card first, and only then does the new period begin.
            updateCard(player).EndTm = serverTime() + kActivityBase->superCard.days * Day;
            player.sync<GS_Activity_Data_Req>();
        },
}};

SERVE(GS_Activity_SuperCardAward) {
    SuperCardInfo card = cardNow(player);
    need(card.EndTm != 0, EErrorCode::NotOwned);
    need(card.GetVip < vipOf(player), EErrorCode::AwardTaken);
    player.give(card.AwardList);
    card.GetVip = vipOf(player);
    activitiesOf(player).SuperCard = card;
    // The claimed card is stored just before, because cardNow reads the stored one. This second
    // pass replaces the paid awards by those for the next VIP level.
    ack.SuperCard = activitiesOf(player).SuperCard = cardNow(player);
}

// --- The rebate. Only the rich account was in the closed test.

NEW_DAY(rebate) {
    // Creates an empty record, so a player without rebates is told that nothing is left and not
    // that the activity is closed.
    if (auto& rebates = activitiesOf(player).RebateAward; !rebates) rebates.emplace();
}

RICH_ROLE(rebate) {
    constexpr int Yuan = 128, DiamondsForOne = 20;
    const AwardInfo tickets{EResourceType::Money, EMoneyType::BarSoldier, 10},
        gold{EResourceType::Money, EMoneyType::Gold, 500'000};
    // The recharge part comes to 128 * 20 = 2560 diamonds.
    activitiesOf(player).RebateAward =
        RebateAward{.RechargeRebate = Rebate{ECommonState::YES, Yuan, {diamonds(Yuan * DiamondsForOne), tickets, gold}},
                    .Login7Rebate = Rebate{.State = ECommonState::YES, .AwardList = {diamonds(700), tickets}}};
}

SERVE(GS_Activity_RebateAward) {
    RebateAward& rebates = needOpen(activitiesOf(player).RebateAward);
    AwardList awards;
    for (auto* rebate : {&rebates.RechargeRebate, &rebates.Login7Rebate}) {
        if (!*rebate || (*rebate)->State != ECommonState::YES) continue;
        (*rebate)->State = ECommonState::END;
        awards.insert(awards.end(), (*rebate)->AwardList.begin(), (*rebate)->AwardList.end());
    }
    // Reached with an empty list when both rebates are absent or already taken.
    need(!awards.empty(), EErrorCode::AwardTaken);
    player.give(mergeAwards(awards));
    ack.RebateAward = rebates;
}
