// Turning things the player doesn't need back into materials. For resetting a hero, see hero_reset.h.
#pragma once
#include "protocol/compose.h"
#include "protocol/hero_wear.h"

struct GS_Smelt_HeroFrag_Req {
    IdCounts FragList;
    FIELDS(GS_Smelt_HeroFrag_Req, FragList)
};
struct GS_Smelt_HeroFrag_Ack : Changed {
    FIELDS_OF(Changed, GS_Smelt_HeroFrag_Ack)
};

struct GS_Smelt_EquipMeltCalc_Req {  // asks what these pieces would give
    std::vector<std::string> EquipList;
    FIELDS(GS_Smelt_EquipMeltCalc_Req, EquipList)
    int preview = 0;  // number of the preview that asks; late answers to an earlier one are ignored
};
struct GS_Smelt_EquipMeltCalc_Ack {
    ::AwardList AwardList;
    FIELDS(GS_Smelt_EquipMeltCalc_Ack, AwardList)
};

struct GS_Smelt_EquipMeltConfirm_Req {
    std::vector<std::string> EquipList;
    FIELDS(GS_Smelt_EquipMeltConfirm_Req, EquipList)
};
struct GS_Smelt_EquipMeltConfirm_Ack : Changed {
    FIELDS_OF(Changed, GS_Smelt_EquipMeltConfirm_Ack)
};

struct GS_Smelt_EquipFragMelt_Req {
    IdCounts FragList;
    FIELDS(GS_Smelt_EquipFragMelt_Req, FragList)
};
struct GS_Smelt_EquipFragMelt_Ack : Changed {
    FIELDS_OF(Changed, GS_Smelt_EquipFragMelt_Ack)
};

struct GS_Smelt_EquipInherit_Req {  // no screen sends it
    EquipSlot SrcSlot, DstSlot;
    FIELDS(GS_Smelt_EquipInherit_Req, SrcSlot, DstSlot)
};
struct GS_Smelt_EquipInherit_Ack : Changed {
    FIELDS_OF(Changed, GS_Smelt_EquipInherit_Ack)
};

struct GS_Bag_MowenDecompose_Req {
    std::vector<std::string> MowenList;
    FIELDS(GS_Bag_MowenDecompose_Req, MowenList)
};
struct GS_Bag_MowenDecompose_Ack : Changed {
    FIELDS_OF(Changed, GS_Bag_MowenDecompose_Ack)
};
