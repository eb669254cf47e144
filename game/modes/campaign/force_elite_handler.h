// The elite campaign: one hard level after another, opened by the chapters of the campaign.
#pragma once
#include "game/common/foundation/handler.h"
#include "game/common/tables/getway.h"
#include "protocol/challenge.h"

class qnForceEliteHandler : public Handler {
public:
    int getCurForceEliteId() const;  // the chapter of the next level; once all are passed, still the last one
    bool hasRedPoint() const;
    // The level that offers it to him, 0 for none.
    int getWaysForceElite(int itemType, int id) const {
        return ::getWaysForceElite(itemType, id, g_GameData::ForceEliteInfo->LevelId);
    }
};
HANDLER(29, kForceEliteHandler, qnForceEliteHandler)
