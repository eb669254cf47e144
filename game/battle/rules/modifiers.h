// What buffs, gems, runes, legends and flags change about a unit: one number each, or one for each type of hero.
//
//     hero.mods.add(Mod::PhysicDamageRatio, 0.2);                    // deals 20 % more
//     hero.mods.add(Mod::TypeDefendRatio, 0.2, EHeroType::INT);      // takes 20 % less from these
//     hero.mods.remove(Mod::TypeDefendRatio, 0.2, EHeroType::INT);   // as before
//
// Skill0 is the normal attack, Skill1 the big skill. Modifiers with Type in their name depend on the other unit's type.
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

    // Extra damage dealt, as a share.
    PhysicDamageRatio,
    MagicDamageRatio,
    Skill0DamageRatio,
    Skill1DamageRatio,
    Skill0RuleDamageRatio,  // comes with a different target rule for the normal attack
    TypeDamageRatio,
    PhysicTypeDamageRatio,
    MagicTypeDamageRatio,
    Skill0TypeDamageRatio,
    Skill1TypeDamageRatio,
    ViolentPercent,  // extra share for critical hits, on top of double damage

    // Points of damage: more dealt, or less taken.
    PhysicDamageAbs,
    MagicDamageAbs,
    ViolentAbs,
    PhysicDamageDefendAbs,
    MagicDamageDefendAbs,

    // Per mille: added to its chance of a critical hit, or taken off an attacker's.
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

    // Per mille: added to its chance to dodge, or taken off its target's.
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

    CureExtraPercent,       // extra share of every heal it receives
    CureExtraMp,            // morale with every heal it receives
    KillExtraMp,            // morale with every kill
    RoundHp,                // health at the start of its turn; negative: a loss
    RoundHpShare,           // the same, as a share of its current health
    RoundMp,                // morale at the start of its turn
    Skill0SelfDamageRatio,  // extra share of what its normal attack heals
    Skill0AddMp,            // morale for whoever its normal attack heals
    ImmuneViolent,          // above 0: no critical hit against it
    ImmuneDebuff,           // above 0: no harmful buff on it

    // Factors on the damage taken. They start at 1, and `add` takes off a share of what is left: 0.2 twice leaves 0.64.
    PhysicDamageDefendRatio,
    MagicDamageDefendRatio,
    SingleDefendRatio,  // against skills that hit once
    MutilDefendRatio,   // against skills that hit several times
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
