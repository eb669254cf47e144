// The mirage and the board game: adventures with a team of their own.
#pragma once
#include "game/common/tables/resource_tables.h"

struct EMirageEventType {
    static constexpr int Empty = 0, Born = 1, Enemy1 = 2, Enemy2 = 3, Boss = 4, Box1 = 5, Box2 = 6, Box3 = 7, Buff1 = 8,
                         Buff2 = 9, Altar = 10, Barrack = 11, Spring = 12, Portal = 13, Extra = 14;
};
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
struct MirageBase {
    int refreshAbilityDiamond = 0;
    FIELDS(MirageBase, refreshAbilityDiamond)
};
SETTINGS(MirageBase, kMirageBaseTable, "config/mirage/tz_mirageBaseJson")

struct EMonopolyLandType {
    static constexpr int Go = 1, Fight = 2, Ability = 3, Recover = 4, Random = 5, ResGold = 6, ResMochen = 7,
                         ResHeroExp = 8, ResDarksteel = 9, Rebirth = 10;
};
struct EMonopolyEventType {
    static constexpr int Go = 1, Fight = 2, Ability = 3, Recover = 4, Random = 5, Res = 6, Rebirth = 7;
    // What each board lays in the way
    static constexpr int Level1 = 101, Level2 = 102, Level3 = 103, Level4 = 104, Level5 = 105, Level6 = 106,
                         Level7 = 107, Level8 = 108;
    static constexpr int FightElite = 202, FightBoss = 203;
    static constexpr int Random1 = 301, Random5 = 305, Random6 = 306, Random7 = 307, Random19 = 319;
};

// A board. Fights there give fixed awards, and possible ones whose chances are the weights of a random box.
struct MonopolyRow {
    int id = 0, preShow = 0, roleLvl = 0, sceneId = 0, eliteAwardRandid = -1, bossAwardRandid = -1;
    TextKey name, desc;
    PicturePath icon;
    AwardList awardList, eliteAwardList, eliteAwardShow, bossAwardList, bossAwardShow;
    FIELDS(MonopolyRow, id, preShow, roleLvl, sceneId, eliteAwardRandid, bossAwardRandid, name, desc, icon, awardList,
           eliteAwardList, eliteAwardShow, bossAwardList, bossAwardShow)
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
    int id = 0, npcAwardRandid = -1;
    std::array<int, 4> resOut{};  // resource, its id, how much, and more for each star of the land
    AwardList npcAwardList, npcAwardShow;
    FIELDS(MonopolyLandMapRow, id, npcAwardRandid, resOut, npcAwardList, npcAwardShow)
    int amount(int landStar) const { return resOut[2] + landStar * resOut[3]; }
};
TABLE(MonopolyLandMapRow, qnMonopolyLandMapTable, "config/monopoly/tz_monopolyLandMapCsv")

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
