#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "protocol/rank.h"

EVENT(Event_Update_Rank)

class qnRankHandler : public Handler {
public:
    bool hasRankAwardNotifyByType(int rankType) const;  // the first player has reached an award that he hasn't taken
    bool hasRedPoint() const;
};
HANDLER(30, kRankHandler, qnRankHandler)
