// What the player has bought for real money, and what he is offered.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "protocol/vip.h"

EVENT(Event_Update_VipShopInfo)

struct EVipCard {
    static constexpr int Month = 1, Week = 2;
};

class qnVipHandler : public Handler {
public:
    bool isNoviceRecharge() const;                        // the new player's offer is bought
    bool isVipCardExpire(int card) const;                 // EVipCard: he doesn't have it
    std::vector<GiftGoods> getGrowthGiftList() const;     // those that he can still buy
    const GiftGoods* getPathwayGoods(int goodsId) const;  // null: the where-to-get window may not offer it
    bool isAllGrowthNewTag() const;                       // one of them he hasn't looked at

    bool bnewGrowGift = false;  // one was offered since he entered the game
};
HANDLER(39, kVipHandler, qnVipHandler)
