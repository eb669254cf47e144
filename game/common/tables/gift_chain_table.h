// The local server's chain of gifts: after its last link it begins again.
#pragma once
#include "game/common/tables/table.h"
#include "protocol/holdings.h"

struct GiftChainRow {
    int place = 0, goodsId = 0, score = 0;  // goods 0 are free
    AwardList awardList;
    FIELDS(GiftChainRow, place, goodsId, score, awardList)
};
TABLE(GiftChainRow, qnGiftChainTable, "config/server/giftChain")
