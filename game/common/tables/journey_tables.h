// The mirage and the board game: adventures with their own team.
#pragma once
#include "game/common/tables/resource_tables.h"
#include "protocol/mirage.h"
#include "protocol/monopoly.h"

struct MirageEventAwardRow {
    int layer = 0, event = 0;
    AwardList awardList;
    FIELDS(MirageEventAwardRow, layer, event, awardList)
    void ways() const {
        if (g_VersionMgr::isOpen_Mirage()) obtainable(EItemGetWayType::GetWay_Mirage, awardList);
    }
};
TABLE(MirageEventAwardRow, qnMirageEventAwardTable, "config/mirage/tz_mirageEventAwardCsv", {.keys = 2})
struct MirageLayerRow {
    int layer = 0;
    AwardList awardList;
    FIELDS(MirageLayerRow, layer, awardList)
};
TABLE(MirageLayerRow, qnMirageLayerTable, "config/mirage/tz_mirageLayerCsv")
struct MirageMapRow {
    int layer = 0, row = 0;
    std::vector<int> events;  // from left to right
    FIELDS(MirageMapRow, layer, row, events)
};
TABLE(MirageMapRow, qnMirageMapTable, "config/mirage/tz_mirageMapCsv", {.keys = 2})
MirageMapInfo makeMirageMap(int layer);  // as the server sends it, each row shuffled
int reviveItemId();                      // 0: no such item
struct MirageBase {
    int refreshAbilityDiamond = 0;
    FIELDS(MirageBase, refreshAbilityDiamond)
};
SETTINGS(MirageBase, kMirageBaseTable, "config/mirage/tz_mirageBaseJson")

// A board. Its fights give fixed awards, and possible ones whose chances are the weights of a random box.
struct MonopolyRow {
    int id = 0, preShow = 0, roleLvl = 0, sceneId = 0, eliteAwardRandid = -1, bossAwardRandid = -1;
    int danger = 0;  // EMonopolyEventType of its dangers
    TextKey name, desc;
    PicturePath icon;
    AwardList awardList, eliteAwardList, eliteAwardShow, bossAwardList, bossAwardShow;
    FIELDS(MonopolyRow, id, preShow, roleLvl, sceneId, eliteAwardRandid, bossAwardRandid, danger, name, desc, icon,
           awardList, eliteAwardList, eliteAwardShow, bossAwardList, bossAwardShow)
    void ways() const {
        for (auto awards : {&eliteAwardShow, &bossAwardShow, &eliteAwardList, &bossAwardList, &awardList})
            obtainable(EItemGetWayType::GetWay_Monopoly, *awards, id);
    }
};
TABLE(MonopolyRow, qnMonopolyTable, "config/monopoly/tz_monopolyCsv")

struct MonopolyLandTypeRow {
    int type = 0;
    TextKey name, desc;
    PicturePath landIcon;
    FIELDS(MonopolyLandTypeRow, type, name, desc, landIcon)
};
TABLE(MonopolyLandTypeRow, qnMonopolyLandTypeTable, "config/monopoly/tz_monopolyLandTypeCsv")

struct MonopolyEventTypeRow {
    int type = 0;
    TextKey name, desc;
    FIELDS(MonopolyEventTypeRow, type, name, desc)
};
TABLE(MonopolyEventTypeRow, qnMonopolyEventTypeTable, "config/monopoly/tz_monopolyEventTypeCsv")

struct MonopolyLandMapRow {
    int id = 0, landType = 0, npcAwardRandid = -1;
    std::array<int, 4> resOut{};  // resource type, id, amount, and extra amount per star of the land
    AwardList npcAwardList, npcAwardShow;
    FIELDS(MonopolyLandMapRow, id, landType, npcAwardRandid, resOut, npcAwardList, npcAwardShow)
    int amount(int landStar) const { return resOut[2] + landStar * resOut[3]; }
};
TABLE(MonopolyLandMapRow, qnMonopolyLandMapTable, "config/monopoly/tz_monopolyLandMapCsv")
int eventOfLand(int landType);        // if nothing else is on it
MonopolyInfo makeBoard(int boardId);  // before the first throw, and without dangers

struct BoardLoot {
    AwardList fixed, possible;
    int randBox = -1;  // draws one of `possible`
};
BoardLoot lootOfFight(int boardId, int landId, int event);

struct MonopolyDice {
    int recoverLimit = 0;
    FIELDS(MonopolyDice, recoverLimit)
};
struct MonopolyFight {
    int skipCost = 0;
    FIELDS(MonopolyFight, skipCost)
};
struct MonopolyBase {
    MonopolyDice dice;
    MonopolyFight fight;
    FIELDS(MonopolyBase, dice, fight)
};
SETTINGS(MonopolyBase, kMonopolyBaseTable, "config/monopoly/tz_monopolyBaseJson")
