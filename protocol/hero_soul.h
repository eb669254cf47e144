// The souls of heroes, in a hall for each type of hero
#pragma once
#include "protocol/data_change.h"

struct HeroSoulEntry {
    int TemplateId = 0, Level = 1;
    FIELDS(HeroSoulEntry, TemplateId, Level)
};
struct HeroSoulHall {
    int HallType = 0;                     // EHeroType
    // A sleeping soul is marked by its absence, not by a level of 0, so a failed search here means
    // that it is not awake.
    std::vector<HeroSoulEntry> HeroList;  // the souls that are awake
    // The sum covers the whole hall, so it cannot be split by soul from this list alone.
    std::vector<AttrTriple> AttrList;     // their total bonus
    FIELDS(HeroSoulHall, HallType, HeroList, AttrList)
};
struct HeroSoulInfo {
    std::vector<HeroSoulHall> HallList;
    FIELDS(HeroSoulInfo, HallList)
};

SECTION(::HeroSoulInfo, HeroSoulInfo)

struct HeroSoulStep {  // also sent as [TemplateId, Before, After]
    // The list form goes by position, so the order here must stay: [1001, 3, 5] takes the soul of
    // hero 1001 from level 3 to level 5.
    int TemplateId = 0, Before = 0, After = 0;
    FIELDS(HeroSoulStep, TemplateId, Before, After)
    static constexpr bool fromList = true;
};

struct HeroSoulsChanged : Changed {
    // Optional, so test it before replacing the souls that are already known.
    std::optional<::HeroSoulInfo> HeroSoulInfo;
    FIELDS_OF(Changed, HeroSoulsChanged, HeroSoulInfo)
};

struct GS_HeroSoul_Data_Req {
    FIELDS(GS_HeroSoul_Data_Req)
};
// A plain answer that is not derived from Changed, because reading the souls spends and awards
// nothing.
struct GS_HeroSoul_Data_Ack {
    std::optional<::HeroSoulInfo> HeroSoulInfo;
    FIELDS(GS_HeroSoul_Data_Ack, HeroSoulInfo)
};

struct GS_HeroSoul_Activate_Req {
    int TemplateId = 0;
    FIELDS(GS_HeroSoul_Activate_Req, TemplateId)
};
struct GS_HeroSoul_Activate_Ack : HeroSoulsChanged {
    FIELDS_OF(HeroSoulsChanged, GS_HeroSoul_Activate_Ack)
};

struct GS_HeroSoul_LevelUpgrade_Req {
    int TemplateId = 0;
    FIELDS(GS_HeroSoul_LevelUpgrade_Req, TemplateId)
};
struct GS_HeroSoul_LevelUpgrade_Ack : HeroSoulsChanged {
    FIELDS_OF(HeroSoulsChanged, GS_HeroSoul_LevelUpgrade_Ack)
};

struct GS_HeroSoul_ActivateAll_Req {
    int HallType = 0;
    std::vector<int> IdList;
    FIELDS(GS_HeroSoul_ActivateAll_Req, HallType, IdList)
};
struct GS_HeroSoul_ActivateAll_Ack : HeroSoulsChanged {
    std::vector<int> IdList;
    FIELDS_OF(HeroSoulsChanged, GS_HeroSoul_ActivateAll_Ack, IdList)
};

struct GS_HeroSoul_UpgradeAllCalc_Req {  // what raising a whole hall would do and cost
    int HallType = 0;
    FIELDS(GS_HeroSoul_UpgradeAllCalc_Req, HallType)
};
// Also not derived from Changed: it is only a forecast, and GS_HeroSoul_UpgradeAll_Req is what
// raises the hall.
struct GS_HeroSoul_UpgradeAllCalc_Ack {
    std::vector<HeroSoulStep> UpgradeList;
    AwardList CostList;
    FIELDS(GS_HeroSoul_UpgradeAllCalc_Ack, UpgradeList, CostList)
};

struct GS_HeroSoul_UpgradeAll_Req {
    int HallType = 0;
    FIELDS(GS_HeroSoul_UpgradeAll_Req, HallType)
};
struct GS_HeroSoul_UpgradeAll_Ack : HeroSoulsChanged {
    // Has the same form as the forecast's list, but the costs are not repeated here.
    std::vector<HeroSoulStep> UpgradeList;
    FIELDS_OF(HeroSoulsChanged, GS_HeroSoul_UpgradeAll_Ack, UpgradeList)
};
