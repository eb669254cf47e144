// The local server's chain of gifts, which starts again after its last link.
#pragma once
#include "game/common/tables/table.h"
#include "protocol/holdings.h"

struct GiftChainRow {
    int place = 0, goodsId = 0, score = 0;  // goodsId 0: free
    AwardList awardList;
    FIELDS(GiftChainRow, place, goodsId, score, awardList)
};
TABLE(GiftChainRow, qnGiftChainTable, "config/server/giftChain")
