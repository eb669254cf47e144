// What the player has bought for real money, and what he is offered.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/red_point.h"
#include "protocol/vip.h"

EVENT(Event_Update_VipShopInfo)
EVENT(Event_Update_VipActivity)
EVENT(Event_Vip_LevelPack_Ack)  // of any but the highest level
EVENT(Event_Vip_DailyAward_Ack)

struct EVipCard {
    static constexpr int Month = 1, Week = 2;
};

class qnVipHandler : public Handler {
public:
    // The newcomer's offer.
    const RechargeOffer* getNoviceRechargeData() const;
    const GiftGoods* getNoviceShop() const;
    bool isNoviceRecharge() const;      // it is bought
    bool isNoviceRechargeOver() const;  // all its days are claimed, or there is none
    bool hasNoviceRechargeGift() const;

    // Cards, by their EVipCard.
    const VipCardInfo* getVipCard(int card) const;
    bool isVipCardExpire(int card) const;  // he doesn't have it
    bool hasCardAward(int card) const;
    int getDailyTwoCard() const;  // ECommonState
    bool hasTwoCardNotify() const;

    std::vector<GiftGoods> getGrowthGiftList() const;     // those that he can still buy
    bool isAllGrowthNewTag() const;                       // one of them he hasn't looked at
    const GiftGoods* getPathwayGoods(int goodsId) const;  // null: the where-to-get window may not offer it
    double getGoodsPrice(int goodsId) const;              // of function goods; else 0

    // What VIP levels give.
    bool isLevelPackBuy(int level) const;
    bool vipLevelDailyAwardGet(int level) const;
    bool hasLevelPackNotify() const;  // a free one waits
    bool hasDailyAwardNotify() const;

    bool hasDailyPackInfoNotify() const;
    bool hasRechargeGiftNotify() const;
    bool hasVipNotify() const;  // the shop's red point

    bool firstNoviceRecharge = true;  // he hasn't looked at that offer since he entered the game
    bool bnewGrowGift = false;        // a growth gift was offered since then
};
HANDLER(kVipHandler, qnVipHandler)

// The awards for a player's first purchase of any kind.
class qnGiftHandler : public Handler {
public:
    const RechargeOffer* getFirstRechargeData() const;
    bool isFirstRecharge() const;
    bool isFirstRechargeOver() const;
    bool hasFirstBuyGift() const;
};
HANDLER(kGiftHandler, qnGiftHandler)

namespace ERedPointType {
inline RedPoint Vip;
}
