// The timings of the heroes' skills in the idle battle.
#pragma once
#include "game/common/tables/table.h"

struct EIdleAttack {
    static constexpr int Melee = 1, Missile = 2, Magic = 3;  // a hit at once, on a missile's arrival, or after a spell
};
struct EIdleMark {  // what a big skill shows as it begins, beside its rise effect on the hero
    static constexpr int None = 0, OnTarget = 1, RiseOnTarget = 2,
                         OnHero = 3;  // its target effect, unless it says "rise"
};

struct IdleSkillRow {  // times are thirtieths of a second
    int id = 0, kind = EIdleAttack::Melee;
    std::vector<double> hits;  // of a normal attack: that of its full strike. A big skill without any does nothing,
    bool light = false;        // unless it is one light strike
    int mark = EIdleMark::None;
    std::string animation;    // empty: the usual one
    double pause = 0;         // after the last hit
    bool abrupt = false;      // it ends without a follow-through
    bool secondRise = false;  // it begins with riseAttackEffectId
    bool retreats = false;    // he ends at his place in the team
    FIELDS(IdleSkillRow, id, kind, hits, light, mark, animation, pause, abrupt, secondRise, retreats)
};
TABLE(IdleSkillRow, qnIdleSkillTable, "config/hero/tz_idleSkillCsv")
