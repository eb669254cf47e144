// Bosses that are fought layer by layer.
#pragma once
#include "game/common/foundation/handler.h"
#include "game/common/tables/getway.h"
#include "protocol/challenge.h"

class qnTrialBossHandler : public Handler {
public:
    int getTrialBossLevel(int bossId) const;  // the layer that he has reached
    int getTrialBossCostTili(int bossId) const;
    bool isTrialBossOpen(int bossId) const;
    // For each boss that gives it, the layer that offers it to him.
    std::vector<GetWayEntry> getWaysTrialBosss(int itemType, int id) const {
        return ::getWaysTrialBosss(itemType, id, [this](int bossId) { return getTrialBossLevel(bossId); });
    }
};
HANDLER(23, kTrialBossHandler, qnTrialBossHandler)
