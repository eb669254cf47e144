/*
 * Describes a hero as messages carry it. HeroInfo gathers the base values, equipment, runes,
 * skills, bonds, training and attributes. A worn piece is either held through a Ref or only named
 * by its id, and the HeroList section holds the heroes themselves through Refs.
 */
#pragma once
#include "protocol/holdings.h"

struct HeroArms {
    int Type = 0, Level = 0;
    std::vector<int> AbilityList;
    FIELDS(HeroArms, Type, Level, AbilityList)
};
struct HeroBaseInfo {
    GivenId HeroId;
    int TemplateId = 0, AvatarId = 0, Level = 1;
    int Quality = 0, QualityLevel = 0;  // colour band; step on the way through all bands
    // After level 7 comes level 0 of the next star, so star 2 at level 7 is 2 * 8 + 7 = 23 steps
    // from the start.
    int Star = 0, StarLevel = 0;        // eight levels, 0 to 7, lead to the next star
    std::int64_t FV = 0;
    HeroArms Arms;
    FIELDS(HeroBaseInfo, HeroId, TemplateId, AvatarId, Level, Quality, QualityLevel, Star, StarLevel, FV, Arms)
};
struct HeroEquipInfo {
    int EquipType = 0;
    std::string EquipId;  // a battle's hero names the piece instead of holding it
    // Can be empty while EquipId is set, so test it before use.
    Ref<EquipInfo> Equip;
    FIELDS(HeroEquipInfo, EquipType, EquipId, Equip)
};
struct HeroMowenInfo {
    int MowenType = 0;
    std::string MowenId;
    // The same rule holds for runes: MowenId may stand alone.
    Ref<MowenInfo> Mowen;
    FIELDS(HeroMowenInfo, MowenType, MowenId, Mowen)
};
struct HeroSkillInfo {
    int Index = 0, SkillId = 0, State = 0;  // ESkillState
    FIELDS(HeroSkillInfo, Index, SkillId, State)
};
struct FateHeroInfo {
    int FateId = 0, Star = 0;
    FIELDS(FateHeroInfo, FateId, Star)
};
struct XiulianInfo {  // training
    int Level = 1;
    std::vector<AttrTriple> AttrList;
    FIELDS(XiulianInfo, Level, AttrList)
};
struct HeroInfo {
    ::HeroBaseInfo HeroBaseInfo;
    std::vector<HeroEquipInfo> EquipList;
    std::vector<HeroMowenInfo> MowenList;
    std::vector<HeroSkillInfo> SkillList;
    std::vector<FateHeroInfo> FateHeroList;
    XiulianInfo Xiulian;
    int SkillInherit = 0;  // ECommonState
    std::vector<AttrTriple> AttrList;
    FIELDS(HeroInfo, HeroBaseInfo, EquipList, MowenList, SkillList, FateHeroList, Xiulian, SkillInherit, AttrList)
};

SECTION(std::vector<Ref<HeroInfo>>, HeroList)
