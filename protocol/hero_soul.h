// The souls of heroes, in a hall for each type of hero.
#pragma once
#include "protocol/holdings.h"

struct HeroSoulEntry {
    int TemplateId = 0, Level = 1;
    FIELDS(HeroSoulEntry, TemplateId, Level)
};
struct HeroSoulHall {
    int HallType = 0;                     // EHeroType
    std::vector<HeroSoulEntry> HeroList;  // the souls that are awake
    std::vector<AttrTriple> AttrList;     // what they give together
    FIELDS(HeroSoulHall, HallType, HeroList, AttrList)
};
struct HeroSoulInfo {
    std::vector<HeroSoulHall> HallList;
    FIELDS(HeroSoulInfo, HallList)
};

SECTION(::HeroSoulInfo, HeroSoulInfo)
