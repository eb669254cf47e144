// The rankings of a server's first days.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "protocol/activity.h"
#include "protocol/ops_rank.h"

EVENT(Event_OpenServer_RankTop)

class tzOpsRankHandler : public Handler {
public:
    std::int64_t getNearSettleTm() const;  // when the next of them is settled; 0: all are
    bool isOpen() const;
    bool hasHeirloom() const;  // an award waits

    // Those that run, by their ends; then the settled ones, that of power first.
    void updateOpsRankTopList(std::vector<OpsRankTop> tops);
    std::vector<OpsRankTop> opsRankTopList;
};
HANDLER(kOpsRankHandler, tzOpsRankHandler)
