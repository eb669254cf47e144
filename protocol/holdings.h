// What a player can own, in stacks or as single pieces
#pragma once
#include "protocol/section.h"

struct StackInfo {  // moneys, items, props, boxes, gems and fragments
    int Id = 0;
    std::int64_t Count = 0, ExpireTm = 0;
    FIELDS(StackInfo, Id, Count, ExpireTm)
};

struct AwardInfo {         // also sent as [Type, Id, Count]
    int Type = 0, Id = 0;  // EResourceType
    std::int64_t Count = 0;
    FIELDS(AwardInfo, Type, Id, Count)
    static constexpr bool fromList = true;
    bool bHave = false;  // a hero that the player already owned before this award
};
using AwardList = std::vector<AwardInfo>;

struct AttrTriple {  // also sent as [Attr, Add, Value]
    int Attr = 0, Add = 0;
    double Value = 0;
    FIELDS(AttrTriple, Attr, Add, Value)
    static constexpr bool fromList = true;
};

struct GemHole {
    int Index = 0, Shape = 0, GemTid = 0;
    FIELDS(GemHole, Index, Shape, GemTid)
};
struct EquipAttr {
    std::vector<AttrTriple> MAttr;
    double Addition = 0;  // 0.1: the main attributes count 10 % more
    FIELDS(EquipAttr, MAttr, Addition)
};
struct EquipInfo {
    std::string EquipId;
    int TemplateId = 0, Quality = 0, Level = 1, Star = 0, SLucky = 0;
    std::int64_t FV = 0;
    EquipAttr AttrInfo;
    std::vector<GemHole> GemList;  // the opened holes, in order
    FIELDS(EquipInfo, EquipId, TemplateId, Quality, Level, Star, SLucky, FV, AttrInfo, GemList)
};

struct SubAttrInfo {
    AttrTriple SubAttr;
    bool Excellence = false;
    int Level = 1;
    FIELDS(SubAttrInfo, SubAttr, Excellence, Level)
};
struct MowenInfo {  // a rune
    std::string MowenId;
    int TemplateId = 0, Level = 1;
    AttrTriple MainAttr;
    std::vector<SubAttrInfo> SubAttrList;
    bool Collected = false, New = false;
    FIELDS(MowenInfo, MowenId, TemplateId, Level, MainAttr, SubAttrList, Collected, New)
};

struct FlagInfo {
    GivenId FlagId;
    int TemplateId = 0, Level = 1, Star = 0;
    std::int64_t ExpireTm = 0;
    bool New = false;
    FIELDS(FlagInfo, FlagId, TemplateId, Level, Star, ExpireTm, New)
};

SECTION(std::vector<StackInfo>, MoneyList)
SECTION(std::vector<StackInfo>, PropsList)
SECTION(std::vector<StackInfo>, ItemList)
SECTION(std::vector<StackInfo>, BoxList)
SECTION(std::vector<StackInfo>, GemList)
SECTION(std::vector<StackInfo>, EquipFragList)
SECTION(std::vector<StackInfo>, HeroFragList)
SECTION(std::vector<Ref<EquipInfo>>, EquipList)  // pieces that no hero wears
SECTION(std::vector<Ref<MowenInfo>>, MowenList)
SECTION(std::vector<Ref<FlagInfo>>, FlagList)
