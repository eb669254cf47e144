// The timings of the heroes' skills in the idle battle.
#pragma once
#include "game/common/tables/table.h"

struct EIdleAttack {
    static constexpr int Melee = 1, Missile = 2, Magic = 3;  // hits at once, when a missile arrives, or after a spell
};
struct EIdleMark {  // effect at the start of a big skill, besides the rise effect on the hero
    static constexpr int None = 0, OnTarget = 1, RiseOnTarget = 2,
                         OnHero = 3;  // the target effect, unless named "Rise"
};

struct IdleSkillRow {  // times are thirtieths of a second
    int id = 0, kind = EIdleAttack::Melee;
    std::vector<double> hits;  // in a normal attack, those of the full strike; a big skill without any does nothing,
    bool light = false;        // unless it is a single light strike
    int mark = EIdleMark::None;
    std::string animation;    // empty: the usual one
    double pause = 0;         // after the last hit
    bool abrupt = false;      // without a follow-through
    bool secondRise = false;  // starts with riseAttackEffectId
    bool retreats = false;    // returns to the hero's place in the team
    FIELDS(IdleSkillRow, id, kind, hits, light, mark, animation, pause, abrupt, secondRise, retreats)
};
TABLE(IdleSkillRow, qnIdleSkillTable, "config/hero/tz_idleSkillCsv")
