// Handles the server's answers about the VIP shop.
#include "game/common/foundation/sync.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/window/news.h"
#include "game/offers/events/operate_handler.h"
#include "game/offers/vip/vip_handler.h"
#include "game/offers/vip/vip_wnds.h"
#include "protocol/vip_messages.h"

// In the ON_ACK lines below, change stands before PUT for some answers and after it for others, so
// keep the order when you edit one. The answer for a level pack chooses its event by the level
// asked for: with a highest level of 10, a request for 9 sends Event_Vip_LevelPack_Ack, and one
// for 10 sends Event_Update_VipActivity.
SYNC(GS_Pay_VipShopInfo)
SYNC(GS_Vip_ActivityData)
SYNC(GS_VipShop_GrowthGiftActive)

ON_ACK(GS_Pay_VipShopInfo, PUT(VipShopInfo), Event_Update_VipShopInfo)
ON_ACK(GS_VipShop_DailyPack, change, PUT(VipShopInfo), Event_Update_VipShopInfo)
ON_ACK(GS_VipShop_DailyPackBuyAll, change, PUT(VipShopInfo), Event_Update_VipShopInfo)
ON_ACK(GS_VipShop_DailyPackGetAll, change, PUT(VipShopInfo), Event_Update_VipShopInfo)
ON_ACK(GS_VipShop_NoviceRecharge, change, PUT(VipShopInfo), Event_Update_VipShopInfo)
ON_ACK(GS_VipShop_FirstRecharge, PUT(VipShopInfo), change, Event_Update_VipShopInfo)
ON_ACK(GS_VipShop_CardDailyAward, PUT(VipShopInfo), change, Event_Update_VipShopInfo)
ON_ACK(GS_VipShop_TwoCardDailyAward, PUT(VipShopInfo), change, Event_Update_VipShopInfo)
ON_ACK(GS_VipShop_DiamondShop, PUT(VipShopInfo), change, Event_Update_VipShopInfo)

ON_ACK(GS_Vip_ActivityData, PUT(VipActivityInfo), Event_Update_VipActivity)
ON_ACK(GS_Vip_DailyAward, change, PUT_IN(VipActivityInfo, DailyAward), Event_Vip_DailyAward_Ack)
ON_ACK(GS_Vip_LevelPack, change, PUT_IN(VipActivityInfo, LevelPack), [](auto&, auto& req) {
    (req.VipLevel >= getMaxVipLevel() ? Event_Update_VipActivity : Event_Vip_LevelPack_Ack).send();
})

ON_ACK(GS_Operate_RechargeGiftFree, change, PUT_IN(OperateInfo, RechargeGiftFreeAward), Event_Update_Operate)
ON_ACK(GS_Operate_RechargeDirect, change, PUT_IN(OperateInfo, RechargeGiftList), Event_Update_Operate)

static void announceGift(const GS_VipShop_GrowthGiftActive_Ack& ack) {
    // Set for each such answer, even if it names no goods.
    g_Self::kVipHandler->bnewGrowGift = true;
    // The news may open later, when ack is gone, so only the id is kept. An id of 0 announces
    // nothing.
    if (ack.GoodsId > 0) news([id = ack.GoodsId] { showGiftById(id); });
}
// PUT_IN stands first, so that the new gift is in GiftShop before it is announced by its id.
ON_ACK(GS_VipShop_GrowthGiftActive, PUT_IN(VipShopInfo, GiftShop), &announceGift, Event_Update_VipShopInfo)
