// Chooses an action's targets.
#pragma once
#include "game/battle/rules/defines.h"

enum class ESideType { None = -1, Self = 1, Enemy };

// Team buffs refer to these rules by number.
enum class ETargetType {
    None = -1,
    // One target. For damage skills, the focus, a taunt or a lock takes precedence.
    Default = 2,  // straight ahead
    FrontDefault,
    BackDefault,
    BackRondom,
    Random_1,
    Random_1_Shield,
    Condition_MaxHp,
    Condition_MinHpPercent,
    Condition_MinMp,
    Condition_MaxMp,
    Condition_MinAgility,
    Condition_MaxAgility,
    Condition_MinIntelligence,
    Condition_MaxIntelligence,
    Condition_MinStrength,
    Condition_MaxStrength,
    Condition_MinPhyAttack,
    Condition_MaxPhyAttack,
    Condition_MinMagicAttack,
    Condition_MaxMagicAttack,
    Condition_MinPhyDefend,
    Condition_MaxPhyDefend,
    Condition_MinMagicDefend,
    Condition_MaxMagicDefend,
    Condition_MaxFV,
    Condition_MaxForce,  // selects nobody
    SingleTargetMax,

    Self = 50,
    All,
    DefaultRow,
    FrontColumnAll,
    BackColumnAll,
    SelfFront,
    SelfBack,
    SelfSides,
    SelfNear,
    NearOne,
    Surround,
    Random_2,
    Random_3,
    Random_4,
    Random_5,
    Random_1_ExcludeSelf,
    Random_1_Died,
    Random_2_Died,
    MinHpPercent_ExcludeSelf,
};

// A skill's targets: by its rule, unless a timed tap, the player's focus, a taunt or a lock says otherwise.
Heroes selectTarget(qnHero& hero, const qnBaseSkill& skill, ESideType side, ETargetType rule);
Heroes selectTargetComm(qnHero& hero, ESideType side, ETargetType rule);  // by the rule alone; `Self` selects nobody
