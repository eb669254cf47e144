// The gifts of the recharge events, limited per round, and a free one each day.
#include "server/offers/events/events.h"
#include "server/offers/vip/vip_shop.h"
#include "server/tables/offer_calendar.h"
#include "server/tables/vip_terms.h"

// Without a LimitNum there is no limit. With a limit of 2, a gift can be bought at counts 0 and 1
// and no longer at 2.
static bool hasLeft(const auto& gift) { return !gift.LimitNum || gift.BoughtCount < gift.LimitNum; }

NEW_DAY(rechargeGifts) {
    // The whole gift is replaced, which also resets its State. One that wasn't claimed yesterday
    // is lost and not added to today's.
    player[g_GameData::OperateInfo].RechargeGiftFreeAward = FreeRechargeGift{.AwardList = kVipTerms->freeGift};
}

SERVE(GS_Operate_RechargeGiftFree) {
    auto& gift = player[g_GameData::OperateInfo].RechargeGiftFreeAward;
    // The gift may be empty if no new day has filled it yet, and that is refused in the same way
    // as one already taken.
    need(gift && gift->State == 0, EErrorCode::AwardTaken);
    gift->State = 1;
    player.give(gift->AwardList);
    ack.RechargeGiftFreeAward = gift;
}

SERVE(GS_Operate_RechargeDirect) {
    auto& gifts = runningEvent(player, &OperateInfo::RechargeGiftList, req.UUID).DirectList;
    auto gift = std::ranges::find(gifts, req.DirectId, &OperateDirect::DirectId);
    need(gift != gifts.end());
    need(hasLeft(*gift), EErrorCode::SoldOut);
    // The event's entry holds the count and the table row the cost and the awards, so both are
    // needed. The row is looked up before anything is paid or counted, so an id without one
    // changes nothing.
    auto& row = need(qnVipDirectShopTable.getRecord(req.DirectId));
    player.pay({row.cost});
    player.give(row.awardList);
    ++gift->BoughtCount;
    ack.RechargeGiftList = player[g_GameData::OperateInfo].RechargeGiftList;
}

// Points into the player's saved list, so that raising BoughtCount through it lasts. Ended events
// are passed over, even if they hold the same goods, and null means that no running event has
// them.
static OperateGoods* runningGift(Player& player, int goodsId) {
    for (RechargeGiftEvent& event : player[g_GameData::OperateInfo].RechargeGiftList)
        for (OperateGoods& gift : event.GoodsList)
            if (gift.GoodsId == goodsId && isRunning(event)) return &gift;
    return nullptr;
}

static const Goods storeGifts{{
    .is =
        [](const VipShopRow& goods) {
            // Asks the records of all events and not the player's list, so the goods are still
            // recognised as a recharge gift once their event is over. Whether they can be bought
            // now is left to onOffer.
            return std::ranges::any_of(kEventRecords->RechargeGiftList, [&](auto& event) {
                return std::ranges::count(event.GoodsList, goods.goodsId, &OperateGoods::GoodsId) > 0;
            });
        },
    .onOffer =
        [](Player& player, const VipShopRow& goods) {
            auto* gift = runningGift(player, goods.goodsId);
            return gift && hasLeft(*gift);
        },
    .round = [](const Player&) { return today().start; },
    .deliver =
        [](Player& player, const VipShopRow& goods) {
            // The event can end between the order and the delivery. Then there is no count to
            // raise, but the client still fetches its data again.
            if (auto* gift = runningGift(player, goods.goodsId)) ++gift->BoughtCount;
            player.sync<GS_Operate_Data_Req>();
        },
}};
