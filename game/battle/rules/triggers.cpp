// What passives, buffs, runes and legends do to a hit, and what they do because of it. Their order matters.
#include "game/battle/rules/hit.h"

using enum EPassiveTriggerType;

constexpr double ThornsShare = 0.02;  // of the wearer's maximum health

void giveArmsBuffs(qnHero& hero, int armsBuffId, qnHero& to) {
    // Works on a copy, so the loop stays valid even if a new buff changes the list. Ids without a
    // row are skipped.
    for (int buffId : std::vector(hero.armsList(armsBuffId)))
        if (const HeroBuffRow* row = qnHeroBuffTable.getRecord(buffId))
            hero.battle.buffs->createCommonBuff(&hero, to, buffId, {row->param1, row->param2});
}

void calcDamageTriggerBefore(const Blow& blow) {
    if (blow.skill.isBigSkill()) blow.skill.beforeDamage(blow.target);
}

// The damage passes through the attacker's passives first and then the target's, each starting
// from the last result. If one adds 20% to 100 and the next halves it, 60 remains.
double calcDamageTriggerIng(double damage, const Blow& blow) {
    forPassives(blow.attacker, DamageIng, [&](qnBaseSkill& passive) {
        damage = passive.actionDamageIng(damage, blow.target, blow.skill, blow.violent);
    });
    forPassives(blow.target, BeHurting, [&](qnBaseSkill& passive) {
        damage = passive.actionBeHurting(damage, blow.attacker, blow.skill, blow.violent);
    });
    return damage;
}

// Whether the unit has the buff, whose trigger effect is then shown.
static bool acts(qnHero& hero, int buffId) {
    if (!hero.has(buffId)) return false;
    hero.battle.buffs->showTrigger(hero, buffId);
    return true;
}

static bool runeActs(qnHero& hero, int buffId, double perMille = 1000) {
    // The chance is rolled only for a unit that has the rune, so others use up no random number.
    if (!hero.has(buffId) || !hero.battle.isSucceedRate(perMille)) return false;
    hero.showRune(buffId);
    return true;
}

// Applies the target's protective buffs one after another, so their factors multiply and their
// order counts. With 1000 maximum health, a hit of 600 falls to 420 by `IronShield`, to 200 by
// `Destiny`, and to 140 if the target is also `Frozen`.
static double throughWards(double damage, const Blow& blow) {
    qnHero &attacker = blow.attacker, &target = blow.target;
    bool near = blow.skill.hasTag(ESkillTag::Near);
    // `near` is tested first because `acts` also shows the effect, which must not appear for other
    // hits.
    if (near && acts(target, BuffId::FireShield)) {
        damage *= 0.7;
        blow.buffs.createCommonBuff(&target, attacker, BuffId::Burning);
    }
    if (near && !attacker.roundEnded && acts(target, BuffId::RomanShield)) {
        damage *= 0.7;
        calcOnlyShieldValue(&target, attacker, target.maxHp * ThornsShare);
    }
    if (acts(target, BuffId::IronShield)) damage *= 0.7;
    // Caps what is left at this point to a fifth of the maximum health; the factors further down
    // work on the capped value.
    if (acts(target, BuffId::Destiny)) damage = std::min(damage, target.maxHp * 0.2);
    if (acts(target, BuffId::PoisonShield)) {
        damage *= 0.5;
        // Uses the damage already halved: a hit of 300 on a unit with 1000 maximum health leaves
        // 150, and the attacker's share is limited to 100.
        calcOnlyShieldValue(&target, attacker, std::min(damage, target.maxHp * 0.1));
        blow.buffs.createCommonBuff(&target, attacker, BuffId::Poisoned);
        // Used up by this one hit.
        blow.buffs.removeHeroBuffById(target, BuffId::PoisonShield);
    }
    if (acts(target, BuffId::Frozen)) damage *= 0.7;
    return damage;
}

static double byLegends(double damage, const Blow& blow) {
    const qnCombatLegend &ours = blow.attacker.side.legend, &theirs = blow.target.side.legend;
    if (theirs.hasFlag(LegendFlag::ShieldsTheWeakest)) {
        // The weakest is the living unit with the lowest share of health, not the lowest health,
        // and on a tie only the first one is protected.
        Heroes weakest = selectTargetComm(blow.target, ESideType::Self, ETargetType::Condition_MinHpPercent);
        if (!weakest.empty() && blow.target.isSame(weakest[0])) damage *= 0.7;
    }
    // Both legends can meet in one critical hit: 0.9 times 1.1 leaves 99% of the damage.
    if (blow.violent && theirs.hasFlag(LegendFlag::DullsCriticalHits)) damage *= 0.9;
    if (blow.violent && ours.hasFlag(LegendFlag::SharpensCriticalHits)) damage *= 1.1;
    // A fixed 1% of the attacker's maximum health, whatever the damage.
    if (ours.hasFlag(LegendFlag::HealsWithEachHit))
        blow.attacker.addHp(nullptr, blow.attacker.maxHp * 0.01, {.delay = 0});
    return damage;
}

double calcBuffTrigger(double damage, const Blow& blow) {
    qnHero &attacker = blow.attacker, &target = blow.target;
    bool normalAttack = blow.skill.isNormalAttack();
    // Added before the wards, so they reduce this bonus too.
    if (attacker.isPhysicHero() && acts(attacker, BuffId::Strengthened)) damage += attacker.getAttack() * 0.1;
    damage = byLegends(throughWards(damage, blow), blow);
    // Comes after the cap of `Destiny`: 200 let through there become 260 here.
    if (normalAttack && acts(target, BuffId::PoisonedBlade)) damage *= 1.3;
    if (acts(target, BuffId::IceShield)) blow.buffs.createCommonBuff(&target, attacker, BuffId::Slowed);

    // A chance of 10% to take all the morale the target has.
    if (normalAttack && runeActs(attacker, BuffId::RunesTakeMorale, 100)) target.addMp(-target.curMp);
    if (runeActs(target, BuffId::RunesHalveHits, 250)) damage *= 0.5;
    // The mark dates from the last choice of targets, so a unit that has lost health since then
    // still counts.
    if (target.wasHealthiest && runeActs(attacker, BuffId::RunesHitTheHealthiest)) damage *= 1.5;
    return damage;
}

void calcAfterHit(double dealt, const Blow& blow) {
    qnHero &attacker = blow.attacker, &target = blow.target;
    for (int buffId : std::vector(attacker.armsList(BuffId::ArmsFromTargets)))
        blow.buffs.removeHeroBuffById(target, buffId);
    int round = blow.battle.rounds.getAccumRound();
    // In round 1 both lists are given, in round 2 only the second.
    if (round <= 1) giveArmsBuffs(attacker, BuffId::ArmsOnTargetsInRound1, target);
    if (round <= 2) giveArmsBuffs(attacker, BuffId::ArmsOnTargetsInRounds1And2, target);

    if (!attacker.roundEnded && acts(target, BuffId::ThornShield))
        calcOnlyShieldValue(&target, attacker, target.maxHp * ThornsShare);
    constexpr int Mending = BuffId::Mending;
    // Each hit uses up one layer and heals 2% of the maximum health; without layers nothing
    // happens.
    if (target.has(Mending) && blow.buffs.layersOf(target, Mending) > 0) {
        calcCure2(&target, target, nullptr, target.maxHp * 0.02);
        blow.buffs.showTrigger(target, Mending);
        blow.buffs.useLayer(target, Mending);
    }
    // Skills tagged `MultiTrigger` are left out, so they pass nothing on to the unit behind.
    bool oneNearBlow = blow.skill.hasTag(ESkillTag::Near) && !blow.skill.hasTag(ESkillTag::MultiTrigger);
    if (oneNearBlow && acts(attacker, BuffId::Piercing)) {
        // From slot 2 this is slot 5; if no unit is found there, nothing is passed on.
        if (qnHero* behind = target.side.getHeroByIndex(target.slot + 3))
            calcOnlyShieldValue(&attacker, *behind, dealt * 0.5);
    }
}

// Tells passives the final amount, attacker's first. Unlike the hooks that change damage, both
// kinds get the struck unit, so a target's passive receives its own unit here and not the
// attacker.
void calcDamageTriggered(double amount, const Blow& blow) {
    forPassives(blow.attacker, DamageEd,
                [&](qnBaseSkill& passive) { passive.actionDamageEd(amount, blow.target, blow.skill, blow.violent); });
    forPassives(blow.target, BeHurted,
                [&](qnBaseSkill& passive) { passive.actionBeHurted(amount, blow.target, blow.skill, blow.violent); });
    // Goes to each skill of the target, whatever its trigger type.
    for (auto& skill : blow.target.skillList) skill->actionOther();
}
