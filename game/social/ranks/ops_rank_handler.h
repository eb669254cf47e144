// The rankings of a server's first days.
#pragma once
#include "game/common/foundation/handler.h"
#include "protocol/activity.h"

class tzOpsRankHandler : public Handler {
public:
    std::int64_t getNearSettleTm() const;  // when the next of them is settled; 0: all are
    bool isOpen() const;
    bool hasHeirloom() const;  // an award waits
};
HANDLER(31, kOpsRankHandler, tzOpsRankHandler)
