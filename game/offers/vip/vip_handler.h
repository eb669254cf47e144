// What the player has bought for real money, and what is on offer.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/red_point.h"
#include "game/entry/channel/pay.h"
#include "protocol/vip.h"

EVENT(Event_Update_VipActivity)
EVENT(Event_Vip_LevelPack_Ack)  // for any level but the highest
EVENT(Event_Vip_DailyAward_Ack)

struct EVipCard {
    static constexpr int Month = 1, Week = 2;
};

class qnVipHandler : public Handler {
public:
    // The newcomer's offer.
    const RechargeOffer* getNoviceRechargeData() const;
    const GiftGoods* getNoviceShop() const;
    bool isNoviceRecharge() const;      // it has been bought
    bool isNoviceRechargeOver() const;  // all its days are claimed, or there is no offer
    bool hasNoviceRechargeGift() const;

    // Cards, by their EVipCard.
    const VipCardInfo* getVipCard(int card) const;
    bool isVipCardExpire(int card) const;  // the player doesn't have a valid one
    bool hasCardAward(int card) const;
    int getDailyTwoCard() const;  // ECommonState
    bool hasTwoCardNotify() const;

    std::vector<GiftGoods> getGrowthGiftList() const;     // those that can still be bought
    bool isAllGrowthNewTag() const;                       // the player hasn't seen one of them yet
    const GiftGoods* getPathwayGoods(int goodsId) const;  // null if the where-to-get window must not offer it
    double getGoodsPrice(int goodsId) const;              // 0 for all but function goods

    // The benefits of VIP levels.
    bool isLevelPackBuy(int level) const;
    bool vipLevelDailyAwardGet(int level) const;
    bool hasLevelPackNotify() const;  // a free one can be claimed
    bool hasDailyAwardNotify() const;

    bool hasDailyPackInfoNotify() const;
    bool hasRechargeGiftNotify() const;
    bool hasVipNotify() const;  // the shop's red point

    bool firstNoviceRecharge = true;  // until the player sees that offer after login
    bool bnewGrowGift = false;        // a growth gift has been offered since login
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
