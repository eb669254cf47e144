// The elite campaign: a series of hard levels, unlocked by the chapters of the campaign.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/tables/getway.h"
#include "protocol/challenge.h"

EVENT(Event_Update_ForceElite)
EVENT(Event_ForceElite_FightResult_Ack)
EVENT(Event_ForceEliteSaoDangAck)

class qnForceEliteHandler : public Handler {
public:
    void updateForceEliteInfoData(std::optional<ForceEliteInfo> info);

    int getCurForceEliteLevelId() const;  // the next level to fight, or the last one once all are passed
    int getCurForceEliteId() const;       // the chapter of that level
    bool isForceUnLock(int chapter) const;
    struct Access {
        bool canFight = false, canSweep = false;
        bool operator==(const Access&) const = default;
    };
    Access getForceEliteCanFightSweep(int levelId) const;
    bool hasRedPoint() const;
    // The level where the player can get the item now, 0 if there is none.
    int getWaysForceElite(int itemType, int id) const {
        return ::getWaysForceElite(itemType, id, g_GameData::ForceEliteInfo->LevelId);
    }

    bool resultNewLevel = false;  // the last fight won its level for the first time
    std::string lastResult;       // the UUID of that fight
};
HANDLER(kForceEliteHandler, qnForceEliteHandler)
