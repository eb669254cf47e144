// The kinds of skills and buffs, as used in the tables and in battle
#pragma once

struct ESkillType {
    static constexpr int Active = 1, Passive = 2;
};

struct ESkillState {
    static constexpr int UnActive = 0, ActiveDefault = 1, ActiveUnset = 2, ActiveSet = 3;
};

struct ESkillElement {
    static constexpr int Dian = 1, Du = 2, Huo = 3, Shui = 4, Xue = 5;  // lightning, poison, fire, water, blood
};

struct ESkillTag {
    static constexpr int PhysicAttack = 1, MagicAttack = 2, Cure = 3, Near = 4, Distant = 5, MultiTrigger = 6,
                         MultiTarget = 7, Active = 8, PassiveSkill = 9;
};

struct EBuffType {
    static constexpr int Normal = 1, Gem = 2, Mowen = 3;
};

struct EBuffTag {
    static constexpr int Benefit = 1, Debuff = 2, Shield = 3, CanAdd = 4, Continue = 5, Control = 6;
};
