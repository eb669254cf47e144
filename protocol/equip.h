// Raising a piece of equipment: levels, stars, holes and the gems in them
#pragma once
#include "protocol/hero_wear.h"

struct EGemSetType {
    static constexpr int Empty = 1;  // fills empty holes only
};

struct GS_Equip_LevelUpgrade_Req {
    EquipSlot SrcSlot;
    int Count = 0;
    FIELDS(GS_Equip_LevelUpgrade_Req, SrcSlot, Count)
};
struct GS_Equip_LevelUpgrade_Ack : Changed {
    FIELDS_OF(Changed, GS_Equip_LevelUpgrade_Ack)
};

struct GS_Equip_StarUpgrade_Req {  // may fail
    EquipSlot SrcSlot;
    FIELDS(GS_Equip_StarUpgrade_Req, SrcSlot)
    Ref<EquipInfo> lastEquip;  // the piece before the upgrade
};
struct GS_Equip_StarUpgrade_Ack : Changed {
    FIELDS_OF(Changed, GS_Equip_StarUpgrade_Ack)
};

struct GS_Equip_Compose_Req {  // from fragments
    int TemplateId = 0;
    FIELDS(GS_Equip_Compose_Req, TemplateId)
};
struct GS_Equip_Compose_Ack : Changed {
    FIELDS_OF(Changed, GS_Equip_Compose_Ack)
};

struct GS_Equip_HoleOpen_Req {  // opens the next hole
    EquipSlot SrcSlot;
    FIELDS(GS_Equip_HoleOpen_Req, SrcSlot)
};
struct GS_Equip_HoleOpen_Ack : Changed {
    FIELDS_OF(Changed, GS_Equip_HoleOpen_Ack)
};

struct GS_Equip_HoleRefresh_Req {  // new shapes for all open holes
    EquipSlot SrcSlot;
    FIELDS(GS_Equip_HoleRefresh_Req, SrcSlot)
};
struct GS_Equip_HoleRefresh_Ack : Changed {
    Ref<EquipInfo> Equip;
    FIELDS_OF(Changed, GS_Equip_HoleRefresh_Ack, Equip)
};

struct GS_Equip_GemSet_Req {
    EquipSlot SrcSlot;
    int Index = 0, GemTid = 0;  // holes count from 1
    FIELDS(GS_Equip_GemSet_Req, SrcSlot, Index, GemTid)
};
struct GS_Equip_GemSet_Ack : Changed {
    FIELDS_OF(Changed, GS_Equip_GemSet_Ack)
};

struct GS_Equip_GemRemove_Req {
    EquipSlot SrcSlot;
    int Index = 0;
    FIELDS(GS_Equip_GemRemove_Req, SrcSlot, Index)
};
struct GS_Equip_GemRemove_Ack : Changed {
    FIELDS_OF(Changed, GS_Equip_GemRemove_Ack)
};

struct GS_Equip_GemCompose_Req {
    EquipSlot SrcSlot;
    int Index = 0;
    std::vector<int> GemList;  // four; the gem in the hole is the fifth
    FIELDS(GS_Equip_GemCompose_Req, SrcSlot, Index, GemList)
};
struct GS_Equip_GemCompose_Ack : Changed {
    FIELDS_OF(Changed, GS_Equip_GemCompose_Ack)
};

struct GS_Hero_EquipGemSet_Req {   // for everything the hero wears
    int TemplateId = 0, Type = 0;  // EGemSetType
    FIELDS(GS_Hero_EquipGemSet_Req, TemplateId, Type)
};
struct GS_Hero_EquipGemSet_Ack : Changed {
    FIELDS_OF(Changed, GS_Hero_EquipGemSet_Ack)
};

struct GS_Hero_EquipGemRemove_Req {
    int TemplateId = 0;
    FIELDS(GS_Hero_EquipGemRemove_Req, TemplateId)
};
struct GS_Hero_EquipGemRemove_Ack : Changed {
    FIELDS_OF(Changed, GS_Hero_EquipGemRemove_Ack)
};
