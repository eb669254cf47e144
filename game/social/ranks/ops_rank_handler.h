// The rankings of a server's first days.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "protocol/activity.h"
#include "protocol/ops_rank.h"

EVENT(Event_OpenServer_RankTop)

class tzOpsRankHandler : public Handler {
public:
    std::int64_t getNearSettleTm() const;  // when the next one is settled; 0 if all are
    bool isOpen() const;
    bool hasHeirloom() const;  // an award can be claimed

    // Running ones first, by their end; then the settled ones, starting with power.
    void updateOpsRankTopList(std::vector<OpsRankTop> tops);
    std::vector<OpsRankTop> opsRankTopList;
};
HANDLER(kOpsRankHandler, tzOpsRankHandler)

void showOpsRankTopWnd();
