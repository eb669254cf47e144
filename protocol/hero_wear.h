// What heroes put on and take off: equipment and runes
#pragma once
#include "protocol/data_change.h"

struct EquipSlot {                  // where a piece is, or will go
    int SlotType = 0, HeroTid = 0;  // EEquipSlotType; HeroTid 0 for the bag
    std::string EquipId;            // empty: nothing is there
    FIELDS(EquipSlot, SlotType, HeroTid, EquipId)
};
struct MowenSlot {  // the same for a rune
    int SlotType = 0, HeroTid = 0;
    std::string MowenId;
    FIELDS(MowenSlot, SlotType, HeroTid, MowenId)
};

struct SuitQuality {  // lowest quality of a hero's six pieces; white while one is missing
    int quality = 1;
    bool complete = false;
    bool operator==(const SuitQuality&) const = default;
};

struct GS_Hero_EquipWear_Req {
    EquipSlot SrcSlot, DstSlot;
    FIELDS(GS_Hero_EquipWear_Req, SrcSlot, DstSlot)
    SuitQuality suitBefore;
};
struct GS_Hero_EquipWear_Ack : Changed {
    FIELDS_OF(Changed, GS_Hero_EquipWear_Ack)
};

struct GS_Hero_EquipSwap_Req {  // two heroes exchange everything they wear
    int SrcHero = 0, DstHero = 0;
    FIELDS(GS_Hero_EquipSwap_Req, SrcHero, DstHero)
};
struct GS_Hero_EquipSwap_Ack : Changed {
    FIELDS_OF(Changed, GS_Hero_EquipSwap_Ack)
};

struct GS_Hero_EquipTakeon_Req {  // puts on the best pieces from the bag
    int TemplateId = 0;
    FIELDS(GS_Hero_EquipTakeon_Req, TemplateId)
    SuitQuality suitBefore;
};
struct GS_Hero_EquipTakeon_Ack : Changed {
    FIELDS_OF(Changed, GS_Hero_EquipTakeon_Ack)
};

struct GS_Hero_EquipTakeoff_Req {
    int TemplateId = 0;
    FIELDS(GS_Hero_EquipTakeoff_Req, TemplateId)
};
struct GS_Hero_EquipTakeoff_Ack : Changed {
    FIELDS_OF(Changed, GS_Hero_EquipTakeoff_Ack)
};

struct GS_Hero_EquipUpgrade_Req {  // levels up everything worn, as far as the gold goes
    int TemplateId = 0;
    FIELDS(GS_Hero_EquipUpgrade_Req, TemplateId)
};
struct GS_Hero_EquipUpgrade_Ack : Changed {
    FIELDS_OF(Changed, GS_Hero_EquipUpgrade_Ack)
};

struct GS_Hero_MowenWear_Req {
    MowenSlot SrcSlot, DstSlot;
    FIELDS(GS_Hero_MowenWear_Req, SrcSlot, DstSlot)
};
struct GS_Hero_MowenWear_Ack : Changed {
    FIELDS_OF(Changed, GS_Hero_MowenWear_Ack)
};

struct GS_Hero_MowenTakeoff_Req {
    int TemplateId = 0;
    FIELDS(GS_Hero_MowenTakeoff_Req, TemplateId)
};
struct GS_Hero_MowenTakeoff_Ack : Changed {
    FIELDS_OF(Changed, GS_Hero_MowenTakeoff_Ack)
};
