// Turns attack and defence into the damage of a hit.
#include "game/battle/rules/hit.h"

// The attack is of the hero's own kind, physical or magic; the defence depends on the skill.
double calcStepBase(const Blow& blow) {
    const qnHero &attacker = blow.attacker, &target = blow.target;
    double attack = attacker.getAttack();
    bool physic = blow.skill.hasTag(ESkillTag::PhysicAttack);
    double defence = target.attr(physic ? EAttrType::PhysicDefend : EAttrType::MagicDefend);
    // From here on the attack is above 0, so the sum that divides in the second formula below is
    // too.
    if (attack <= 0) return 1;

    // With attack 100, a defence of 50 leaves 50, while a defence of 100 leaves 0.25 * (50 + 100)
    // = 37.5. The second formula keeps at least a quarter of the attack, however high the defence.
    double base = defence < 0.6 * attack ? attack - defence : 0.25 * (attack * attack / (attack + defence) + attack);
    double pierce = attacker.attr(EAttrType::PierceDamage) - target.attr(EAttrType::Block);
    // Against a target of level 50, a lead of 1000 gives 1 + 3 / 50 = 1.06; the limits are reached
    // at 5000 either way.
    base *= std::clamp(1 + pierce * 0.003 / target.getLevel(), 0.7, 1.3);
    if (attacker.side.is30002) base *= 0.9;
    return std::max(base, 1.0);
}

// Uses the buff up, so that it changes a single hit. Without the buff the factor is 1.
static double spend(const Blow& blow, int buffId, double factor) {
    if (!blow.attacker.has(buffId)) return 1;
    blow.buffs.showTrigger(blow.attacker, buffId);
    blow.buffs.removeHeroBuffById(blow.attacker, buffId);
    return factor;
}

double calcStepSkill(double damage, const Blow& blow) {
    damage = damage * blow.skill.getDamageRatio(blow.target) + blow.skill.getDamageAbs(blow.target);
    // Hits that land after the attacker's round has ended neither gain or lose by its charge,
    // Valour or Panic nor use them up.
    if (blow.attacker.roundEnded) return damage;
    if (blow.attacker.strikesCharged) {
        damage *= 2.5;
        blow.buffs.showTrigger(blow.attacker, BuffId::Charging);
    }
    damage *= spend(blow, BuffId::Valour, 1.5);
    return damage * spend(blow, BuffId::Panic, 0.5);
}

double calcExtraDamage(double damage, const Blow& blow) {
    using enum Mod;
    // The ratios differ in kind: in deals they are shares, where 0 changes nothing; in takes they
    // are factors, where 1 changes nothing.
    const Modifiers &deals = blow.attacker.mods, &takes = blow.target.mods;
    int attackerType = blow.attacker.heroType(), targetType = blow.target.heroType();
    auto raise = [&damage](double share) { damage = damage + damage * share; };
    auto scale = [&raise](double factor) { raise(factor - 1); };

    if (blow.skill.hasTag(ESkillTag::PhysicAttack)) {
        // The two sides are added up, not multiplied: 0.3 dealt and 0.9 taken give 0.3 - 0.1, so
        // 20% more.
        raise(deals(PhysicDamageRatio) - (1 - takes(PhysicDamageDefendRatio)));
        // The fixed amounts come after the first ratio, so the steps below scale them too.
        damage += deals(PhysicDamageAbs) - takes(PhysicDamageDefendAbs);
        raise(deals(PhysicTypeDamageRatio, targetType));
    } else {
        raise(deals(MagicDamageRatio) - (1 - takes(MagicDamageDefendRatio)));
        damage += deals(MagicDamageAbs) - takes(MagicDamageDefendAbs);
        raise(deals(MagicTypeDamageRatio, targetType));
    }
    raise(deals(TypeDamageRatio, targetType));
    scale(takes(TypeDefendRatio, attackerType));
    if (blow.skill.isNormalAttack()) {
        raise(deals(Skill0DamageRatio));
        raise(deals(Skill0RuleDamageRatio));
        scale(takes(Skill0DefendRatio));
        raise(deals(Skill0TypeDamageRatio, targetType));
        scale(takes(Skill0TypeDefendRatio, attackerType));
    } else if (blow.skill.isBigSkill()) {
        raise(deals(Skill1DamageRatio));
        scale(takes(Skill1DefendRatio));
        raise(deals(Skill1TypeDamageRatio, targetType));
        scale(takes(Skill1TypeDefendRatio, attackerType));
    }
    scale(takes(blow.skill.hasTag(ESkillTag::MultiTrigger) ? MutilDefendRatio : SingleDefendRatio));
    if (isWeaked(attackerType, targetType))
        damage *= 1 + armsLevelRecords[blow.attacker.battleHeroDetail.Arms.Level].suppress;
    return std::max(damage, 1.0);
}

double calcPvPPowerAdd(double damage, const Blow& blow) {
    if (!blow.battle.isPvP() || blow.attacker.forceType == blow.target.forceType) return damage;
    // Both adjustments together cancel out to a factor of 1.
    double factor = 1;
    if (blow.attacker.fv > blow.target.fv) factor += 0.1;
    if (blow.attacker.vip < blow.target.vip) factor -= 0.1;
    return damage * factor;
}
