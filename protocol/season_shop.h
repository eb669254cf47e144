// Gifts and shops of a season, and a newcomer's choice of pool
#pragma once
#include "protocol/data_change.h"
#include "protocol/season.h"

// Claiming the month's gift, buying in the shops and choosing a newcomer's pool all answer with
// Changed plus season data. The gift and the choice of pool bring the whole season record, while a
// purchase brings only the list of the shop concerned.
struct GS_Season_MonthAward_Req {
    FIELDS(GS_Season_MonthAward_Req)
};
struct GS_Season_MonthAward_Ack : Changed {
    ::SeasonInfo SeasonInfo;
    FIELDS_OF(Changed, GS_Season_MonthAward_Ack, SeasonInfo)
};
// There is no Count, because an entry of this shop is sold once; the challenge shop has limits per
// entry and takes one.
struct GS_Season_ShopBuy_Req {
    int Id = 0;
    FIELDS(GS_Season_ShopBuy_Req, Id)
};
struct GS_Season_ShopBuy_Ack : Changed {
    SeasonShopInfo SeasonShop;
    FIELDS_OF(Changed, GS_Season_ShopBuy_Ack, SeasonShop)
};
struct GS_Season_ChallengeShopBuy_Req {
    int Index = 0, Count = 1;  // Index: the entry's Id
    FIELDS(GS_Season_ChallengeShopBuy_Req, Index, Count)
};
struct GS_Season_ChallengeShopBuy_Ack : Changed {
    std::vector<SeasonChallengeGoods> SeasonChallengeShop;
    FIELDS_OF(Changed, GS_Season_ChallengeShopBuy_Ack, SeasonChallengeShop)
};

struct GS_SeasonNewer_PoolSet_Req {
    // The default 0 stands for no choice in SeasonNewerInfo, so a sender has to fill this in.
    int Id = 0;
    FIELDS(GS_SeasonNewer_PoolSet_Req, Id)
};
struct GS_SeasonNewer_PoolSet_Ack : Changed {
    ::SeasonNewerInfo SeasonNewerInfo;
    FIELDS_OF(Changed, GS_SeasonNewer_PoolSet_Ack, SeasonNewerInfo)
};
struct GS_SeasonNewer_ShopBuy_Req {
    int Id = 0;
    FIELDS(GS_SeasonNewer_ShopBuy_Req, Id)
};
struct GS_SeasonNewer_ShopBuy_Ack : Changed {
    SeasonShopInfo SeasonNewerShop;
    FIELDS_OF(Changed, GS_SeasonNewer_ShopBuy_Ack, SeasonNewerShop)
};
