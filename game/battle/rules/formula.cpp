/*
 * Carries out hits, damage of a known amount and heals: it settles the amount, changes the
 * target's health, logs the result and calls the passives that react. A skill's hit runs through
 * calcDamage, which finds a guard, rolls for a critical hit and a dodge, lets workOut set the
 * damage and land take the health, and then handles kills and triggers. calcHitValue and
 * calcOnlyShieldValue skip the rolls and share refuse and takeFixed. The amount in their Hit
 * includes what shields absorbed, so it can exceed the health lost.
 */
#include "game/battle/rules/formula.h"

#include "game/battle/rules/hit.h"

constexpr double ShortText = 0.8;   // seconds that "dodge" and "immune" stay up
constexpr int LastImmuneRound = 5;  // for a guild's boss
constexpr double KillMpOfAgility = 40;
constexpr double LargestAmount = 1e14;

// ---- What all damage shares

static bool hasFoxCompany(const qnHero& target) { return target.untouchable && target.side.getLivedHeroCount() > 1; }

static Hit reportImmune(qnHero& target) {
    target.showText(ECombatBubble::Immune, 0, ShortText);
    target.battle.log.add(REPORT_TYPE_IMMUNE, target);
    return {.result = EDamageResult::Immune};
}

static bool isImmuneTo(const qnHero& target, bool physic, bool magic) {
    return (physic && target.isImmunePhysic()) || (magic && target.isImmuneMagic());
}

static bool calcImmune(qnHero& target, const qnBaseSkill* skill, int attackType) {
    // A unit can be immune to both kinds without the Invincible buff; showTrigger then does
    // nothing.
    if (target.isImmunePhysic() && target.isImmuneMagic()) {
        target.battle.buffs->showTrigger(target, BuffId::Invincible);
        return true;
    }
    // The attack type and the skill's tags add up: a magic type with a physical skill counts as
    // both, and immunity to either kind then stops it.
    bool physic = attackType == EAttackType::Physic || (skill && skill->hasTag(ESkillTag::PhysicAttack));
    bool magic = attackType == EAttackType::Magic || (skill && skill->hasTag(ESkillTag::MagicAttack));
    if (isImmuneTo(target, physic, magic)) return true;
    return target.legionBossImmune && target.battle.rounds.getCurRound() <= LastImmuneRound;
}

// Reduces the damage by what the target's shields absorb, and returns that amount. A single point doesn't count.
static double calcShieldDefend(double& damage, qnHero& target) {
    // NaN becomes 0 and huge values are cut to 1e14 before they reach the shields, the health and
    // the log.
    double before = std::isnan(damage) ? 0 : std::min(damage, LargestAmount);
    damage = target.useDamageShield(before);
    // If 200 of 500.4 gets past, 301 is reported as absorbed. A difference of 0.8 is reported as
    // 0, though the damage stays reduced.
    return before - damage > 1 ? std::ceil(before - damage) : 0;
}

// The skill is null when the kill comes from calcOnlyShieldValue, so passives must allow for that.
// The killer's passives run before those of the killed unit, which learn the health from before
// the hit.
static void rewardKill(qnHero& killer, qnHero& killed, qnBaseSkill* skill, double damage, double hpBefore) {
    double mp = killer.mods(Mod::KillExtraMp) + (killer.heroType() == EHeroType::AGI ? KillMpOfAgility : 0);
    if (mp > 0) killer.addMp(mp);
    killer.battle.log.add(REPORT_TYPE_DIE, killed);
    forPassives(killer, EPassiveTriggerType::KillHero,
                [&](qnBaseSkill& passive) { passive.actionKillHero(killed, skill, damage); });
    forPassives(killed, EPassiveTriggerType::DeathAttack,
                [&](qnBaseSkill& passive) { passive.actionDeathAttack(killer, skill, hpBefore); });
}

// ---- The hit of a skill

static qnHero* guardOf(const qnHero& target, const Heroes* targets) {
    qnHero* guard = target.protectedBy;
    // The link must hold from both ends: the target names its guard, and the guard still protects
    // this target. Without a list of targets nobody jumps in.
    if (!targets || !guard || guard->hasVanished || !target.isSame(guard->protects)) return nullptr;
    // A guard that is itself among the targets takes its own hit and doesn't jump in for another.
    return std::ranges::count(*targets, guard) ? nullptr : guard;
}

static Hit dodge(qnHero& target) {
    target.battle.log.add(REPORT_TYPE_UNHIT, target);
    target.showText(ECombatBubble::Unhit, 0, ShortText);
    target.playDodgeAnimation();
    // The legend is credited with the health really gained, which calcCure2 returns, not with the
    // tenth of the maximum that was asked for.
    if (qnCombatLegend& legend = target.side.legend; legend.hasFlag(LegendFlag::HealsWithEachDodge))
        legend.legender->cureStat += std::int64_t(calcCure2(nullptr, target, nullptr, target.maxHp * 0.1));
    return {.struck = &target};
}

namespace {
// value is what got past the shields, absorbed what they took; land later replaces value with the
// health really taken.
struct Damage {
    double value, absorbed;
};
}

// The order matters: critical bonuses come before the extra damage, which scales them, and the
// shields come last, so that they meet the finished amount. The passes through calcStepSkill and
// the triggers can use buffs up, so this runs once per hit.
static Damage workOut(const Blow& blow) {
    const Modifiers& mods = blow.attacker.mods;
    double least = blow.attacker.getAttack() * 0.05;
    double damage = calcStepSkill(calcStepBase(blow), blow);
    damage *= blow.battle.randomRange(0.98, 1.02);
    // Taken before the critical hit and the bonuses: a big boss loses at most ten times this plain
    // damage, or the least damage if that is higher.
    double bigBossMost = std::max(damage * 10, least);
    // With 0.5 extra percent and 100 fixed, a critical hit turns 1000 into 1000 * 2.5 + 100 =
    // 2600.
    if (blow.violent) damage = damage * (2 + mods(Mod::ViolentPercent)) + mods(Mod::ViolentAbs);
    damage = calcExtraDamage(damage, blow);

    calcDamageTriggerBefore(blow);
    damage = calcBuffTrigger(calcDamageTriggerIng(damage, blow), blow);
    // The least damage, 5% of the attack, is ensured before the shields, so they can still bring
    // it down. What remains is at least 1, even if they absorb everything.
    damage = std::max(calcPvPPowerAdd(damage, blow), least);
    double absorbed = calcShieldDefend(damage, blow.target);
    damage = std::ceil(std::max(damage, 1.0));
    return {blow.target.isBigBoss() ? std::min(damage, bigBossMost) : damage, absorbed};
}

static void logDamage(const Blow& blow, double real, Damage rest) {
    BattleLog& log = blow.battle.log;
    const qnHero& target = blow.target;
    if (real > 0) log.add(REPORT_TYPE_REALDAMAGE, target, real);
    if (rest.value > 0 && rest.absorbed > 0)
        log.add(blow.violent ? REPORT_TYPE_VIOLENTSHIELD : REPORT_TYPE_NORMALSHIELD, target, rest.value, rest.absorbed);
    else if (rest.value > 0)
        log.add(blow.violent ? REPORT_TYPE_VIOLENTDAMAGE : REPORT_TYPE_NORMALDAMAGE, target, rest.value);
    if (target.has(BuffId::Soul)) log.add(REPORT_TYPE_LINGHUN, target, rest.value + real);
}

// Returns the health taken.
static double land(const Blow& blow, Damage damage, bool mustKill, double bubbleDelay) {
    qnHero &attacker = blow.attacker, &target = blow.target;
    qnBaseSkill& skill = blow.skill;
    target.playBehitAnimation(skill.skillRecord.hitEffectId);
    if (!std::ranges::count(attacker.hitedTargetList, &target)) attacker.hitedTargetList.push_back(&target);
    ++skill.thisRoundHitCount;

    // The shields have already taken their part, so this factor changes only what got past them.
    damage.value *= blow.battle.qte.getQteEvalDamage(attacker);
    if (calcImmune(target, &skill, 0)) {
        reportImmune(target);
        damage.value = 0;
    }
    double real = 0;
    // Real damage replaces the normal damage and is set after the immunity check, so immunity
    // doesn't cancel it. A result of 0 still replaces it, leaving no damage.
    if (auto instead = skill.getRealDamage(target)) {
        damage.value = 0;
        real = std::clamp(*instead, 0.0, LargestAmount);
    }
    if (real > 0) {
        target.addHp(&attacker, -real, {.delay = bubbleDelay});
        // The next number follows a third of a second later, so the two don't pop up together.
        bubbleDelay += frames(10);
    }
    HpChange how{blow.violent && !mustKill, skill.hitBubbleCount, bubbleDelay, skill.hitBubbleInterval,
                 damage.absorbed};
    // A sure kill asks for all the health left after the real damage, even if the value is 0 by
    // now. The value then becomes the health really taken, which the log and the caller need.
    damage.value = -target.addHp(&attacker, mustKill ? -target.curHp : -damage.value, how);
    real = std::ceil(real);
    logDamage(blow, real, damage);
    return damage.value + real;
}

Hit calcDamage(qnHero& attacker, qnHero& aimedAt, qnBaseSkill& skill, const Heroes* targets, double bubbleDelay) {
    if (aimedAt.hasVanished) return {.struck = &aimedAt};
    if (hasFoxCompany(aimedAt)) return reportImmune(aimedAt);
    qnHero* guard = guardOf(aimedAt, targets);
    if (guard) {
        guard->jumpInFor(aimedAt);
        // Lifts the guard above the darkness too; this does nothing unless this attacker started
        // it.
        attacker.battle.dark.pushTargetList(attacker, {guard});
    }
    qnHero& target = guard ? *guard : aimedAt;

    // From here on the target is the guard, if one jumped in: the chances, the damage and the
    // triggers all use its values.
    Blow blow{attacker, target, skill};
    // Shields go before the damage is worked out, so they absorb nothing of this hit.
    if (skill.canClearShield(target)) blow.buffs.clearHeroShield(target);
    blow.violent = blow.battle.isSucceedRate(calcViolentRate(blow));
    bool dodges = blow.battle.isSucceedRate(calcUnhitRate(blow));
    // A critical hit can't be dodged. The skill is asked again because calcViolentRate can return
    // 0 before it looks at mustViolent, for instance for an attacker without luck; such a hit
    // still lands.
    if (dodges && !blow.violent && !skill.isMustViolent(target) && !skill.mustViolent) return dodge(target);

    // Noted before anything is taken: a unit that was already dead can be hit again, but doesn't
    // count as a second kill.
    bool wasDead = target.isDie(), mustKill = skill.canMustKill(target);
    double hpBefore = target.curHp;
    target.lastAttacker = &attacker;
    Damage damage = workOut(blow);
    double dealt = land(blow, damage, mustKill, bubbleDelay);
    target.restoreMp(hpBefore);
    // A hit that a guard took over doesn't count for the timed tap.
    if (!guard) blow.battle.qte.checkQte(attacker, target, skill, dealt);
    blow.battle.playSound(skill.skillRecord.attackSound);
    calcAfterHit(dealt, blow);

    // Checked after calcAfterHit, so a death during that call counts as this hit's kill.
    bool killed = !wasDead && target.isDie();
    if (killed) rewardKill(attacker, target, &skill, dealt, hpBefore);
    // These triggers get the damage including the shields' part, while calcAfterHit and rewardKill
    // get only the health taken.
    calcDamageTriggered(dealt + damage.absorbed, blow);
    return {blow.violent ? EDamageResult::Violent : EDamageResult::Hit, dealt + damage.absorbed, killed, &target};
}

// ---- Damage of a known amount

static std::optional<Hit> refuse(qnHero& target, const qnBaseSkill* skill, int attackType) {
    // Immunity is checked first, so an immune unit that has vanished still reports Immune.
    if (calcImmune(target, skill, attackType)) return Hit{.result = reportImmune(target).result, .struck = &target};
    if (target.hasVanished) return Hit{.struck = &target};
    return {};
}

static Damage takeFixed(qnHero* attacker, qnHero& target, double value, bool sparesLastPoint) {
    double hpBefore = target.curHp;
    double absorbed = calcShieldDefend(value, target);
    // The limit applies to what got past the shields: 150 against 100 health becomes 99.
    if (sparesLastPoint) value = std::min(value, target.curHp - 1);
    // Rounded down here, while a skill's hit is rounded up. At least 1 is taken, even when the
    // shields absorbed everything.
    value = std::max(std::floor(value), 1.0);
    target.addHp(attacker, -value, {.absorbed = absorbed});
    target.restoreMp(hpBefore);
    if (absorbed > 0) target.battle.log.add(REPORT_TYPE_SHIELD, target, value + absorbed, absorbed);
    else target.battle.log.add(REPORT_TYPE_DAMAGE, target, value);
    return {value, absorbed};
}

// A kill is only reported in the Hit; unlike in calcOnlyShieldValue, rewardKill isn't called.
// Attack type 0 turns on the limit for the last point.
Hit calcHitValue(qnHero* attacker, qnHero& target, const qnBaseSkill* skill, double value, int attackType) {
    if (auto refused = refuse(target, skill, attackType)) return *refused;
    bool wasDead = target.isDie();
    Damage damage = takeFixed(attacker, target, value, attackType == 0);
    return {EDamageResult::Hit, damage.value + damage.absorbed, !wasDead && target.isDie(), &target};
}

Hit calcOnlyShieldValue(qnHero* attacker, qnHero& target, double value) {
    if (auto refused = refuse(target, nullptr, 0)) return *refused;
    bool wasDead = target.isDie();
    double hpBefore = target.curHp;
    Damage damage = takeFixed(attacker, target, value, false);
    bool killed = !wasDead && target.isDie();
    // Without an attacker the kill is still reported, but nobody is rewarded.
    if (killed && attacker) {
        rewardKill(*attacker, target, nullptr, damage.value, hpBefore);
        if (attacker->side.legend.hasFlag(LegendFlag::HealsWithSideKills))
            attacker->addHp(nullptr, attacker->maxHp * 0.1, {.delay = 0});
    }
    return {EDamageResult::Hit, damage.value + damage.absorbed, killed, &target};
}

double calcLegendDamage(qnHero& target, int attackType, double value, qnBaseLegendSkill* legender) {
    bool physic = attackType == EAttackType::Physic, magic = attackType == EAttackType::Magic;
    // Damage that is neither physical nor magic gets past immunity here, and past the shields
    // below; only a boss with company still stops it.
    if (isImmuneTo(target, physic, magic) || hasFoxCompany(target)) {
        target.showText(ECombatBubble::Immune, 0, ShortText);
        return 0;
    }
    value *= target.battle.randomRange(0.95, 1.05);
    value = std::ceil(physic || magic ? target.useDamageShield(value) : value);
    // Shields can stop this damage completely; unlike in takeFixed, there is no minimum of 1.
    if (value <= 0) return value;
    if (legender) legender->damageStat += std::int64_t(value);
    target.addHp(nullptr, -value);
    // Such a unit gains a point per started percent of its maximum health: 250 of 1000 gives 25,
    // and 3 of 1000 gives 1.
    if (target.heroType() == EHeroType::STR) target.addMp(std::max(std::ceil(value / target.maxHp * 100), 1.0));
    return value;
}

// ---- Healing

// One list applies to the first heal of an ally, the other to the first two.
static void giveHealersBuffs(qnHero& healer, qnHero& ally) {
    giveArmsBuffs(healer, BuffId::ArmsOnFirstHealed, ally);
    healer.armsList(BuffId::ArmsOnFirstHealed).clear();
    giveArmsBuffs(healer, BuffId::ArmsOnFirstTwoHealed, ally);
    // exchange returns the old flag: false at the first heal, which keeps the list, and true at
    // the second, which empties it.
    if (std::exchange(healer.arms20608Used, true)) healer.armsList(BuffId::ArmsOnFirstTwoHealed).clear();
}

// The amount passes through the normal attack's bonus, the healer's rune, the healer's passives
// and then the target's, each working on the result of the one before. Healer and skill may be
// null, as for the heal after a dodge.
double calcCure2(qnHero* healer, qnHero& target, qnBaseSkill* skill, double amount, CureBubbles bubbles) {
    double hpBefore = target.curHp;
    bool byAlly = healer && healer->forceType == target.forceType;
    if (healer && skill && skill->isNormalAttack()) {
        amount = amount + amount * healer->mods(Mod::Skill0SelfDamageRatio);
        target.addMp(healer->mods(Mod::Skill0AddMp));
    }
    if (byAlly && healer->has(BuffId::RunesHealTheWounded) && target.getHpPercent() < 50) {
        healer->showRune(BuffId::RunesHealTheWounded);
        amount *= 1.5;
    }
    if (healer)
        forPassives(*healer, EPassiveTriggerType::CureIng,
                    [&](qnBaseSkill& passive) { amount = passive.actionCureIng(amount, &target, skill); });
    // The target's own passives use the same actionCureIng, but the other unit they get is the
    // healer, which may be null.
    forPassives(target, EPassiveTriggerType::BeCureed,
                [&](qnBaseSkill& passive) { amount = passive.actionCureIng(amount, healer, skill); });
    // Given before the health is added, so the ally already has these buffs when the heal arrives.
    if (byAlly) giveHealersBuffs(*healer, target);

    target.addHp(healer, amount, {.bubbles = bubbles.count, .delay = bubbles.delay, .interval = bubbles.interval});
    target.battle.playSound(bubbles.count > 2 ? "audio/sound/tz_cure2.mp3" : "audio/sound/tz_cure.mp3");
    // Measured on the health itself, so healing that didn't raise it isn't counted, and the result
    // is never below 0.
    return std::max(target.curHp - hpBefore, 0.0);
}
