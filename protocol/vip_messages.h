// Claims and purchases in the VIP shop, except those for real money (pay.h)
#pragma once
#include "protocol/operate.h"
#include "protocol/short_forms.h"
#include "protocol/vip.h"

// Defines the requests and answers for free claims and for purchases in the shop, from VIP levels
// and among the recharge gifts. Most shop answers bring the whole VipShopInfo, so one action
// refreshes everything on offer. The VIP level and recharge gift claims answer with Changed plus
// just the list or award concerned, which the receiver has to merge into what it already holds.
inline constexpr int MonthCardRenewal = 90, WeekCardRenewal = 30;  // with fewer days left, a card can be renewed

PLAIN_REQUEST(GS_Pay_VipShopInfo_Req)
ANSWER(GS_Pay_VipShopInfo_Ack, ::VipShopInfo, VipShopInfo)
PLAIN_REQUEST(GS_VipShop_DailyPackBuyAll_Req)
ANSWER(GS_VipShop_DailyPackBuyAll_Ack, ::VipShopInfo, VipShopInfo)
PLAIN_REQUEST(GS_VipShop_DailyPackGetAll_Req)
ANSWER(GS_VipShop_DailyPackGetAll_Ack, ::VipShopInfo, VipShopInfo)
PLAIN_REQUEST(GS_VipShop_TwoCardDailyAward_Req)
ANSWER(GS_VipShop_TwoCardDailyAward_Ack, ::VipShopInfo, VipShopInfo)
PLAIN_REQUEST(GS_VipShop_FirstRecharge_Req)
ANSWER(GS_VipShop_FirstRecharge_Ack, ::VipShopInfo, VipShopInfo)
PLAIN_REQUEST(GS_VipShop_NoviceRecharge_Req)
ANSWER(GS_VipShop_NoviceRecharge_Ack, ::VipShopInfo, VipShopInfo)

struct GS_VipShop_DailyPack_Req {  // buys it, or claims today's part
    // The request doesn't say which of the two is meant, so that depends on the pack's state when
    // it arrives.
    int Id = 0;
    FIELDS(GS_VipShop_DailyPack_Req, Id)
};
ANSWER(GS_VipShop_DailyPack_Ack, ::VipShopInfo, VipShopInfo)

struct GS_VipShop_CardDailyAward_Req {
    int GoodsId = 0;
    FIELDS(GS_VipShop_CardDailyAward_Req, GoodsId)
};
ANSWER(GS_VipShop_CardDailyAward_Ack, ::VipShopInfo, VipShopInfo)

struct GS_VipShop_DiamondShop_Req {
    // Matches DiamondGoods::Id; these goods have no GoodsId.
    int Id = 0;
    FIELDS(GS_VipShop_DiamondShop_Req, Id)
};
ANSWER(GS_VipShop_DiamondShop_Ack, ::VipShopInfo, VipShopInfo)

struct GS_VipShop_GrowthGiftActive_Req {
    FIELDS(GS_VipShop_GrowthGiftActive_Req)
};
struct GS_VipShop_GrowthGiftActive_Ack {
    // Only this one list of the shop comes back; GoodsId tells which entry in it to present as
    // new.
    std::vector<GiftGoods> GiftShop;
    int GoodsId = 0;  // the new one
    FIELDS(GS_VipShop_GrowthGiftActive_Ack, GiftShop, GoodsId)
};

// --- What a VIP level gives

struct GS_Vip_ActivityData_Req {
    FIELDS(GS_Vip_ActivityData_Req)
};
struct GS_Vip_ActivityData_Ack {
    ::VipActivityInfo VipActivityInfo;
    FIELDS(GS_Vip_ActivityData_Ack, VipActivityInfo)
};

struct GS_Vip_LevelPack_Req {
    int VipLevel = 0;
    FIELDS(GS_Vip_LevelPack_Req, VipLevel)
};
struct GS_Vip_LevelPack_Ack : Changed {
    // Replaces one half of VipActivityInfo; the DailyAward list has to be kept as it is.
    std::vector<int> LevelPack;
    FIELDS_OF(Changed, GS_Vip_LevelPack_Ack, LevelPack)
};

struct GS_Vip_DailyAward_Req {
    int VipLevel = 0;
    FIELDS(GS_Vip_DailyAward_Req, VipLevel)
};
struct GS_Vip_DailyAward_Ack : Changed {
    std::vector<int> DailyAward;
    FIELDS_OF(Changed, GS_Vip_DailyAward_Ack, DailyAward)
};

// --- Recharge gifts

struct GS_Operate_RechargeGiftFree_Req {
    // The default is already the right value, so the sender fills in nothing.
    GivenId UUID = -1;  // it belongs to no event
    FIELDS(GS_Operate_RechargeGiftFree_Req, UUID)
};
struct GS_Operate_RechargeGiftFree_Ack : Changed {
    std::optional<FreeRechargeGift> RechargeGiftFreeAward;
    FIELDS_OF(Changed, GS_Operate_RechargeGiftFree_Ack, RechargeGiftFreeAward)
};

struct GS_Operate_RechargeDirect_Req {
    // No default is given here: the sender names the event, and DirectId the item within it.
    GivenId UUID;
    int DirectId = 0;
    FIELDS(GS_Operate_RechargeDirect_Req, UUID, DirectId)
};
struct GS_Operate_RechargeDirect_Ack : Changed {
    std::vector<RechargeGiftEvent> RechargeGiftList;
    FIELDS_OF(Changed, GS_Operate_RechargeDirect_Ack, RechargeGiftList)
};
