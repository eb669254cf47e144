// What buffs, gems, runes, legends and flags change about a unit: one number each, or one for each type of hero.
//
//     hero.mods.add(Mod::PhysicDamageRatio, 0.2);                    // deals 20 % more
//     hero.mods.add(Mod::TypeDefendRatio, 0.2, EHeroType::INT);      // takes 20 % less from these
//     hero.mods.remove(Mod::TypeDefendRatio, 0.2, EHeroType::INT);   // as before
//
// Skill0 is the normal attack and Skill1 the big skill. One with Type in its name goes by the other unit's type.
#pragma once
#include "engine/std.h"
#include "protocol/enums.h"

enum class Mod {
    // Points on top of an attribute: Mod(attrType).
    PhysicAttack = EAttrType::PhysicAttack,
    PhysicDefend,
    MagicAttack,
    MagicDefend,
    Violent,
    Tough,
    Hit,
    Dodge,
    PierceDamage,
    Block,

    // Shares of the damage dealt, on top of it.
    PhysicDamageRatio,
    MagicDamageRatio,
    Skill0DamageRatio,
    Skill1DamageRatio,
    Skill0RuleDamageRatio,  // comes with another target rule for the normal attack
    TypeDamageRatio,
    PhysicTypeDamageRatio,
    MagicTypeDamageRatio,
    Skill0TypeDamageRatio,
    Skill1TypeDamageRatio,
    ViolentPercent,  // of a critical hit, on top of twice the damage

    // Points of damage: more dealt, and fewer taken.
    PhysicDamageAbs,
    MagicDamageAbs,
    ViolentAbs,
    PhysicDamageDefendAbs,
    MagicDamageDefendAbs,

    // Per mille: its chance of a critical hit, and what it takes from an attacker's.
    AttackViolentRate,
    AttackPhysicViolentRate,
    AttackMagicViolentRate,
    AttackSkill0ViolentRate,
    AttackSkill1ViolentRate,
    DefendViolentRate,
    DefendPhysicViolentRate,
    DefendMagicViolentRate,
    DefendSkill0ViolentRate,
    DefendSkill1ViolentRate,

    // Per mille: its chance to dodge, and what it takes from its target's.
    DefendUnhitRate,
    DefendPhysicUnhitRate,
    DefendMagicUnhitRate,
    DefendSkill0UnhitRate,
    DefendSkill1UnhitRate,
    AttackUnhitRate,
    AttackPhysicUnhitRate,
    AttackMagicUnhitRate,
    AttackSkill0UnhitRate,
    AttackSkill1UnhitRate,

    CureExtraPercent,       // share on top of every heal that it gets
    CureExtraMp,            // with every heal that it gets
    KillExtraMp,            // with every kill
    RoundHp,                // points at the start of its turn; below 0 a loss
    RoundHpShare,           // the same as a share of its health
    RoundMp,                //
    Skill0SelfDamageRatio,  // share on top of what its normal attack heals
    Skill0AddMp,            // for whom its normal attack heals
    ImmuneViolent,          // above 0: no critical hit against it
    ImmuneDebuff,           // above 0: no harmful buff on it

    // Factors on the damage taken. They begin at 1, and `add` takes its share away: twice 0.2 leaves 0.64.
    PhysicDamageDefendRatio,
    MagicDamageDefendRatio,
    SingleDefendRatio,  // against skills that hit once
    MutilDefendRatio,   // and those that hit several times
    Skill0DefendRatio,
    Skill1DefendRatio,
    TypeDefendRatio,
    Skill0TypeDefendRatio,
    Skill1TypeDefendRatio,

    Count
};

class Modifiers {
public:
    Modifiers();
    double operator()(Mod mod, int heroType = 0) const { return values_[int(mod)][heroType & 3]; }
    void add(Mod mod, double value, int heroType = 0);
    void remove(Mod mod, double value, int heroType = 0);

private:
    std::array<std::array<double, 4>, int(Mod::Count)> values_{};
};
