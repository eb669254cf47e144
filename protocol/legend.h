// Messages for awakening legends and making them grow
#pragma once
#include "protocol/data_change.h"
#include "protocol/formation.h"

// Declares a request and an answer for each step by which a formation is activated, raised or
// given skills. Every answer derives from LegendsChanged and adds nothing, so one handler for the
// base can take them all. The answers don't repeat FormationId or SkillId, so code that needs them
// must remember its request. FormationInfo isn't optional, so one that was never filled looks like
// one with default values.
struct LegendsChanged : Changed {
    ::FormationInfo FormationInfo;
    FIELDS_OF(Changed, LegendsChanged, FormationInfo)
};

struct GS_Formation_Activate_Req {
    int FormationId = 0;
    FIELDS(GS_Formation_Activate_Req, FormationId)
};
struct GS_Formation_Activate_Ack : LegendsChanged {
    FIELDS_OF(LegendsChanged, GS_Formation_Activate_Ack)
};
struct GS_Formation_LevelUpgrade_Req {
    // The only request here with a Count; the default of 1 asks for a single step.
    int FormationId = 0, Count = 1;
    FIELDS(GS_Formation_LevelUpgrade_Req, FormationId, Count)
};
struct GS_Formation_LevelUpgrade_Ack : LegendsChanged {
    FIELDS_OF(LegendsChanged, GS_Formation_LevelUpgrade_Ack)
};
struct GS_Formation_GradeUpgrade_Req {
    int FormationId = 0;
    FIELDS(GS_Formation_GradeUpgrade_Req, FormationId)
};
struct GS_Formation_GradeUpgrade_Ack : LegendsChanged {
    FIELDS_OF(LegendsChanged, GS_Formation_GradeUpgrade_Ack)
};
struct GS_Formation_ActSkillLevel_Req {
    int FormationId = 0;
    FIELDS(GS_Formation_ActSkillLevel_Req, FormationId)
};
struct GS_Formation_ActSkillLevel_Ack : LegendsChanged {
    FIELDS_OF(LegendsChanged, GS_Formation_ActSkillLevel_Ack)
};
struct GS_Formation_ActSkillGrade_Req {
    int FormationId = 0;
    FIELDS(GS_Formation_ActSkillGrade_Req, FormationId)
};
struct GS_Formation_ActSkillGrade_Ack : LegendsChanged {
    FIELDS_OF(LegendsChanged, GS_Formation_ActSkillGrade_Ack)
};
struct GS_Formation_PasSkillActivate_Req {
    // Needs both ids, while the ActSkill requests get by with the formation alone.
    int FormationId = 0, SkillId = 0;
    FIELDS(GS_Formation_PasSkillActivate_Req, FormationId, SkillId)
};
struct GS_Formation_PasSkillActivate_Ack : LegendsChanged {
    FIELDS_OF(LegendsChanged, GS_Formation_PasSkillActivate_Ack)
};
struct GS_Formation_PasSkillLevel_Req {
    int FormationId = 0, SkillId = 0;
    FIELDS(GS_Formation_PasSkillLevel_Req, FormationId, SkillId)
};
struct GS_Formation_PasSkillLevel_Ack : LegendsChanged {
    FIELDS_OF(LegendsChanged, GS_Formation_PasSkillLevel_Ack)
};
