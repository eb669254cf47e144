// The world map: the player's progress in its dungeon, the heroes' gains there, and what stands on its nodes. All
// answers are computed from WorldInfo and the server's clock.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/tables/world_rules.h"
#include "game/common/window/red_point.h"

EVENT(Event_Update_WorldInfo)
EVENT(Event_Update_Idle)
EVENT(Event_Update_WorldRes)
EVENT(Event_Update_WorldEventInfo)
EVENT(Event_World_OpenFog_Ack)
EVENT(Event_World_IdleGain_Ack)
EVENT(Event_WorldDungeon_FightResult_Ack)
EVENT(Event_WorldDungeon_PlayerList_Ack)
EVENT(Event_WorldRes_FightResult_Ack)
EVENT(Event_WorldEvent_Rolling_Ack)
EVENT(Event_WorldEvent_RollingEnd_Ack)
EVENT(Event_WorldEvent_Box_Ack)
EVENT(Event_WorldEvent_FingerStart_Ack)
EVENT(Event_WorldEvent_FingerEnd_Ack)
EVENT(Event_WorldEvent_HorseTips_Ack)
EVENT(Event_WorldEvent_HorseFightResult_Ack)
EVENT(Event_WorldEvent_ShopBuy_Ack)
EVENT(Event_WorldEvent_Turntable_Ack)

struct SiteEvent {
    int kind = EWorldEventType::Prepare;
    std::int64_t EndTm = 0;
};

class qnWorldHandler : public Handler {
public:
    static constexpr int NoChapter = 100;

    // ---- The dungeon
    DungeonProgress progress() const;
    int getCurLevelId() const { return progress().levelId; }
    int getCurChapterId() const { return progress().chapterId; }
    int getCurLevelIndex() const { return qnDungeonLevelTable[getCurLevelId()].index; }
    bool getCurLevelIsMax() const;            // the last passed level ends its chapter
    bool isChapterPass(int chapterId) const;  // never true for the last one
    bool getChapterIsOpen(int chapterId) const;
    std::vector<DungeonPlayer> getDungeonPlayers(int levelId) const;  // the player last

    // ---- Fog
    bool isAreaOpenById(int areaId) const;
    int getNextOpenNeedDungeonId() const;          // the chapter that opens the next area
    const WorldMapAreaRow* isNeedOpenFog() const;  // the first area whose fog is due to lift

    // ---- Gains
    bool canGain() const;  // there is something to collect
    bool isFull() const { return getIdleTime() >= MostIdleTime; }
    std::int64_t getIdleTime() const;
    bool hasDungeonFastGainNotify() const;  // today's free gain is still available
    bool hasRedPoint() const { return hasDungeonFastGainNotify() || isFull(); }

    // ---- Nodes
    const NodeRes* getResInfoByNodeId(int nodeId) const;
    void updateWorldNodeRes(const NodeRes& node);
    std::optional<SiteEvent> getEventInfoByNodeId(int nodeId) const;

    // Results of the latest answers, for the windows
    std::vector<DungeonPlayer> PlayerList;
    AwardList fingerAwardList;
    std::map<int, TipsInfo> horsePlayerInfo;  // by node
    GS_WorldEvent_Turntable_Ack turnTableAckData;
};
HANDLER(kWorldHandler, qnWorldHandler)

namespace ERedPointType {
inline RedPoint World;
}
