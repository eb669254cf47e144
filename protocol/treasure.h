// Treasures, in halls for each type of hero.
#pragma once
#include "protocol/section.h"

struct ActiveTreasureInfo {
    int Id = 0, Level = 1;
    FIELDS(ActiveTreasureInfo, Id, Level)
};
struct TreasureHallInfo {
    int HallType = 0;                              // EHeroType
    std::vector<ActiveTreasureInfo> TreasureList;  // those that are awake
    FIELDS(TreasureHallInfo, HallType, TreasureList)
};
struct TreasureInfo {
    std::vector<TreasureHallInfo> HallList;
    FIELDS(TreasureInfo, HallList)
};

SECTION(::TreasureInfo, TreasureInfo)
