// The trial bosses, which are fought layer by layer.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/tables/getway.h"
#include "protocol/challenge.h"

EVENT(Event_Update_TrialBossInfo)

class qnTrialBossHandler : public Handler {
public:
    void updateTrialBossInfo(std::optional<TrialBossInfo> info) const;
    int getTrialBossLevel(int bossId) const;  // the layer that the player has reached
    int getTrialBossCostTili(int bossId) const;
    bool isTrialBossOpen(int bossId) const;
    int getNextLayer(int bossId) const;          // the highest one, once all are beaten
    std::int64_t getLeftTime(int bossId) const;  // until it opens or closes; after its end, fetches the next period
    bool hasChallengeNotify(int bossId) const;
    bool hasRedPoint() const;
    // For each boss that drops the item, the layer where the player can get it.
    std::vector<GetWayEntry> getWaysTrialBosss(int itemType, int id) const {
        return ::getWaysTrialBosss(itemType, id, [this](int bossId) { return getTrialBossLevel(bossId); });
    }
};
HANDLER(kTrialBossHandler, qnTrialBossHandler)

void showTrialBossWnd();
void showTrialBossLevelWnd(int bossId, int layer);
void showRuleTrialBossWnd(int bossId);
void sweepTrialBoss(int boss, int layer, int count);
