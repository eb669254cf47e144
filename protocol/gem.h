// Combining, recasting and breaking down gems
#pragma once
#include "protocol/compose.h"
#include "protocol/hero_wear.h"

SECTION(std::vector<int>, GemCollectList)  // favourites, which can be neither recast nor broken down

struct GemCastInfo {             // where the gem to recast is
    bool bGemEquipCast = false;  // in a hole; else in the bag
    EquipSlot SrcSlot;
    int Index = 0;
    FIELDS(GemCastInfo, bGemEquipCast, SrcSlot, Index)
};

struct GS_Gem_Compose_Req {  // gems of one shape that add up to one higher gem
    IdCounts GemList;
    FIELDS(GS_Gem_Compose_Req, GemList)
    int composeIndex = 0;  // material slot the new gem is for, from 1
};
struct GS_Gem_Compose_Ack : Changed {
    FIELDS_OF(Changed, GS_Gem_Compose_Ack)
};

struct GS_Gem_ComposeCalc_Req {  // asks which lower gems would make this one
    int Level = 0, Shape = 0;
    FIELDS(GS_Gem_ComposeCalc_Req, Level, Shape)
    int composeIndex = 0;
};
struct GS_Gem_ComposeCalc_Ack {
    ::AwardList AwardList;
    FIELDS(GS_Gem_ComposeCalc_Ack, AwardList)
};

struct GS_Gem_Cast_Req {  // draws a new effect, which the player may then keep
    int TemplateId = 0;
    FIELDS(GS_Gem_Cast_Req, TemplateId)
    GemCastInfo castInfo;
};
struct GS_Gem_Cast_Ack : Changed {
    int SrcTid = 0, DstTid = 0;
    FIELDS_OF(Changed, GS_Gem_Cast_Ack, SrcTid, DstTid)
};

struct GS_Gem_CastConfirm_Req {
    int SrcTid = 0, DstTid = 0;
    FIELDS(GS_Gem_CastConfirm_Req, SrcTid, DstTid)
};
struct GS_Gem_CastConfirm_Ack : Changed {
    FIELDS_OF(Changed, GS_Gem_CastConfirm_Ack)
};

struct GS_Gem_EquipCastConfirm_Req {
    EquipSlot SrcSlot;
    int Index = 0;
    FIELDS(GS_Gem_EquipCastConfirm_Req, SrcSlot, Index)
};
struct GS_Gem_EquipCastConfirm_Ack : Changed {
    FIELDS_OF(Changed, GS_Gem_EquipCastConfirm_Ack)
};

struct GS_Gem_Decompose_Req {
    int TemplateId = 0;
    FIELDS(GS_Gem_Decompose_Req, TemplateId)
};
struct GS_Gem_Decompose_Ack : Changed {
    FIELDS_OF(Changed, GS_Gem_Decompose_Ack)
};

struct GS_Gem_Collect_Req {
    int TemplateId = 0, Collect = 0;  // ETrueORFalse
    FIELDS(GS_Gem_Collect_Req, TemplateId, Collect)
};
struct GS_Gem_Collect_Ack {
    std::vector<int> GemCollectList;
    FIELDS(GS_Gem_Collect_Ack, GemCollectList)
};
