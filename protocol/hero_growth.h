// Summoning heroes, and raising their level, quality, stars, training, bonds and skills
#pragma once
#include "protocol/bag.h"

struct GS_Hero_Data_Req {  // reloads all heroes, after something has strengthened them all
    FIELDS(GS_Hero_Data_Req)
};
struct GS_Hero_Data_Ack : Changed {
    FIELDS_OF(Changed, GS_Hero_Data_Ack)
};

struct GS_Hero_Compose_Req {  // summons the hero from fragments
    int TemplateId = 0;
    FIELDS(GS_Hero_Compose_Req, TemplateId)
};
struct GS_Hero_Compose_Ack : Changed {
    FIELDS_OF(Changed, GS_Hero_Compose_Ack)
};

struct GS_Hero_LevelUpgrade_Req {
    int TemplateId = 0, Count = 1;  // Count: levels to gain, at most
    FIELDS(GS_Hero_LevelUpgrade_Req, TemplateId, Count)
};
struct GS_Hero_LevelUpgrade_Ack : Changed {
    FIELDS_OF(Changed, GS_Hero_LevelUpgrade_Ack)
};

struct GS_Hero_QualityUpgrade_Req {
    int TemplateId = 0;
    FIELDS(GS_Hero_QualityUpgrade_Req, TemplateId)
};
struct GS_Hero_QualityUpgrade_Ack : Changed {
    FIELDS_OF(Changed, GS_Hero_QualityUpgrade_Ack)
};

struct GS_Hero_StarUpgrade_Req {
    int TemplateId = 0, UseUniversal = 0;  // 1: universal fragments replace missing ones
    FIELDS(GS_Hero_StarUpgrade_Req, TemplateId, UseUniversal)
};
struct GS_Hero_StarUpgrade_Ack : Changed {
    FIELDS_OF(Changed, GS_Hero_StarUpgrade_Ack)
};

struct GS_Hero_FastStarUpgrade_Req {  // buys all affordable star levels, but never a full star
    int TemplateId = 0;
    FIELDS(GS_Hero_FastStarUpgrade_Req, TemplateId)
};
struct GS_Hero_FastStarUpgrade_Ack : Changed {
    FIELDS_OF(Changed, GS_Hero_FastStarUpgrade_Ack)
};

struct GS_Hero_XiulianUpgrade_Req {                 // training
    int TemplateId = 0, Count = 1, UseDiamond = 0;  // Count: points; UseDiamond: ETrueORFalse
    FIELDS(GS_Hero_XiulianUpgrade_Req, TemplateId, Count, UseDiamond)
};
struct GS_Hero_XiulianUpgrade_Ack : Changed {
    FIELDS_OF(Changed, GS_Hero_XiulianUpgrade_Ack)
};

struct GS_Hero_XiulianTupo_Req {  // the breakthrough to the next level of training
    int TemplateId = 0;
    FIELDS(GS_Hero_XiulianTupo_Req, TemplateId)
};
struct GS_Hero_XiulianTupo_Ack : Changed {
    FIELDS_OF(Changed, GS_Hero_XiulianTupo_Ack)
};

struct GS_Hero_FateActive_Req {
    int TemplateId = 0, FateId = 0;
    FIELDS(GS_Hero_FateActive_Req, TemplateId, FateId)
    int starBefore = 0;
};
struct GS_Hero_FateActive_Ack : Changed {
    FIELDS_OF(Changed, GS_Hero_FateActive_Ack)
};

struct GS_Hero_SkillInherit_Req {  // the hero writes its skill into a book, which it can do only once
    int TemplateId = 0;
    FIELDS(GS_Hero_SkillInherit_Req, TemplateId)
};
struct GS_Hero_SkillInherit_Ack : Changed {
    std::optional<std::vector<SkillBookInfo>> SkillBookList;
    int SkillId = 0;
    FIELDS_OF(Changed, GS_Hero_SkillInherit_Ack, SkillBookList, SkillId)
};

struct GS_Hero_SkillSet_Req {
    int HeroTid = 0, Index = 0, SkillId = 0;
    FIELDS(GS_Hero_SkillSet_Req, HeroTid, Index, SkillId)
};
struct GS_Hero_SkillSet_Ack : Changed {
    FIELDS_OF(Changed, GS_Hero_SkillSet_Ack)
};

struct GS_Hero_SkillRemove_Req {
    int HeroTid = 0, Index = 0;
    FIELDS(GS_Hero_SkillRemove_Req, HeroTid, Index)
};
struct GS_Hero_SkillRemove_Ack : Changed {
    FIELDS_OF(Changed, GS_Hero_SkillRemove_Ack)
};

struct GS_Hero_SkillSwap_Req {  // one hero takes over another's skill
    int SrcHero = 0, SrcIndex = 0, DstHero = 0, DstIndex = 0;
    FIELDS(GS_Hero_SkillSwap_Req, SrcHero, SrcIndex, DstHero, DstIndex)
};
struct GS_Hero_SkillSwap_Ack : Changed {
    FIELDS_OF(Changed, GS_Hero_SkillSwap_Ack)
};

struct ArmsCastInfo {  // new arms waiting for the player's confirmation
    int TemplateId = 0;
    HeroArms Arms;
    FIELDS(ArmsCastInfo, TemplateId, Arms)
};
SECTION(ArmsCastInfo, ArmsCast)

struct GS_Hero_ArmsCast_Req {
    int TemplateId = 0;
    FIELDS(GS_Hero_ArmsCast_Req, TemplateId)
};
struct GS_Hero_ArmsCast_Ack : Changed {
    ArmsCastInfo ArmsCast;
    FIELDS_OF(Changed, GS_Hero_ArmsCast_Ack, ArmsCast)
};

struct GS_Hero_ArmsCastConfirm_Req {
    int TemplateId = 0;
    FIELDS(GS_Hero_ArmsCastConfirm_Req, TemplateId)
};
struct GS_Hero_ArmsCastConfirm_Ack : Changed {
    ArmsCastInfo ArmsCast;
    FIELDS_OF(Changed, GS_Hero_ArmsCastConfirm_Ack, ArmsCast)
};
