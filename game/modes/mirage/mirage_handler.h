// The mirage: three layers, renewed every season. The handler holds the map and the team that climbs it.
#pragma once
#include "game/common/window/new_tag.h"
#include "game/common/window/red_point.h"
#include "game/modes/event_team/event_team.h"
#include "protocol/mirage.h"

EVENT(Event_Update_MirageInfo)
EVENT(Event_Update_MirageFormation)
EVENT(Event_MirageRefreshBuff_Ack)
EVENT(Event_MirageEventPortal_Ack)
EVENT(Event_MirageFightResult_Ack)

class qnMirageHandler : public Handler, public EventTeam {
public:
    qnMirageHandler();
    void onAfterEnterGame() override { read.load(); }
    bool hasMirageNewTag() const;
    bool hasRedPoint() const;

    void updateMirageInfoData(MirageInfo info);
    const MirageNode* getDataByIndex(int index) const;
    const MirageNode* currentNode() const { return getDataByIndex(MirageMapInfo.RoleSite); }
    bool isNextStep(const MirageNode& node) const;  // one row up, one column to the side
    bool layerAwardGet(int layer) const;
    bool canClaim(int layer) const;

    ::MirageMapInfo MirageMapInfo;  // XY: column, then row
    bool haveRedPoint = true;       // until the player opens the mirage
    ReadList read{"_mirageUUIDList", [] {
                      std::vector<std::string> now;
                      if (g_GameData::MirageBaseInfo) now.push_back(std::to_string(g_GameData::MirageBaseInfo->RestTm));
                      return now;
                  }};

private:
    Listeners listeners_;
};
HANDLER(kMirageHandler, qnMirageHandler)

namespace ERedPointType {
inline RedPoint Mirage;
}
inline EventTeam& mirageTeam() { return *g_Self::kMirageHandler.operator->(); }
