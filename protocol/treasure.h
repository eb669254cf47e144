// Treasures, in halls for each type of hero
#pragma once
#include "protocol/compose.h"

// Treasures are grouped in halls, and each hall carries its own power and bonuses. Awakening and
// upgrading, singly or all at once, are answered with the complete TreasureInfo on top of Changed,
// so the halls can be replaced as a whole. Melting is the exception: it brings only Changed.
struct ActiveTreasureInfo {
    int Id = 0, Level = 1;
    FIELDS(ActiveTreasureInfo, Id, Level)
};
struct TreasureHallInfo {
    int HallType = 0;                              // EHeroType
    // A treasure that is not in this list has not been awakened, so look for its Id before reading
    // a level.
    std::vector<ActiveTreasureInfo> TreasureList;  // awakened treasures
    std::int64_t FV = 0;
    std::vector<AttrTriple> AttrList;  // their bonus for each hero of that type
    FIELDS(TreasureHallInfo, HallType, TreasureList, FV, AttrList)
};
struct TreasureInfo {
    std::vector<TreasureHallInfo> HallList;
    FIELDS(TreasureInfo, HallList)
};

SECTION(::TreasureInfo, TreasureInfo)

struct TreasuresChanged : Changed {
    ::TreasureInfo TreasureInfo;
    FIELDS_OF(Changed, TreasuresChanged, TreasureInfo)
};

struct GS_Treasure_Data_Req {
    // The flag below is left out of FIELDS, so it is not part of the message's data; it stays with
    // the request for whoever handles the answer.
    FIELDS(GS_Treasure_Data_Req)
    bool open = false;  // the answer opens the halls
};
struct GS_Treasure_Data_Ack : TreasuresChanged {
    FIELDS_OF(TreasuresChanged, GS_Treasure_Data_Ack)
};

// The Id alone is enough; the request does not name a hall.
struct GS_Treasure_Activate_Req {
    int Id = 0;
    FIELDS(GS_Treasure_Activate_Req, Id)
};
struct GS_Treasure_Activate_Ack : TreasuresChanged {
    FIELDS_OF(TreasuresChanged, GS_Treasure_Activate_Ack)
};

struct GS_Treasure_LevelUpgrade_Req {
    int Id = 0;
    FIELDS(GS_Treasure_LevelUpgrade_Req, Id)
};
struct GS_Treasure_LevelUpgrade_Ack : TreasuresChanged {
    FIELDS_OF(TreasuresChanged, GS_Treasure_LevelUpgrade_Ack)
};

// Carries no list of Ids, so the choice of treasures is not the client's.
struct GS_Treasure_ActivateAll_Req {
    FIELDS(GS_Treasure_ActivateAll_Req)
};
struct GS_Treasure_ActivateAll_Ack : TreasuresChanged {
    FIELDS_OF(TreasuresChanged, GS_Treasure_ActivateAll_Ack)
};

struct GS_Treasure_LevelUpgradeAll_Req {
    FIELDS(GS_Treasure_LevelUpgradeAll_Req)
};
struct GS_Treasure_LevelUpgradeAll_Ack : TreasuresChanged {
    FIELDS_OF(TreasuresChanged, GS_Treasure_LevelUpgradeAll_Ack)
};

// Takes several kinds of items at once, as the smelting of fragments in smelt.h does with the same
// type.
struct GS_Smelt_TreasureMelt_Req {
    IdCounts ItemList;
    FIELDS(GS_Smelt_TreasureMelt_Req, ItemList)
};
struct GS_Smelt_TreasureMelt_Ack : Changed {
    FIELDS_OF(Changed, GS_Smelt_TreasureMelt_Ack)
};
