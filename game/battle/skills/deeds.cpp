// What many skills have in common.
#include "game/battle/skills/deeds.h"

#include "game/battle/rules/formula.h"

// Supplies the small actions that skills are put together from. The functions returning a Deed,
// Rider or Condition only build a closure, which copies its arguments and runs later with the
// skill and unit it is handed. Buffs with an amount go through give, which passes it on as param1;
// left out, it stays an empty optional. The last part deals splash damage from bolts and crystals,
// made stronger by a passive of the unit that caused it.
void give(qnBaseSkill& skill, qnHero& receiver, int buffId, std::optional<double> amount) {
    skill.battle.buffs->createCommonBuff(&skill.hero, receiver, buffId, {.param1 = amount});
}

double ofAttack(const qnBaseSkill& skill) { return skill.hero.getAttack() * skill.getDamageRatioBase(); }
double ofHealth(const qnBaseSkill& skill) { return skill.hero.maxHp * skill.getDamageRatioBase(); }

Deed gives(int buffId, int layers) {
    return [=](qnBaseSkill& skill, qnHero& receiver) { give(skill, receiver, buffId, layers); };
}

// The amount is worked out when the deed runs, so it follows the unit's attack or maximum health
// at that moment.
Deed heals(Amount amount) {
    return [=](qnBaseSkill& skill, qnHero& receiver) { calcCure2(&skill.hero, receiver, &skill, amount(skill)); };
}

Deed shields(int buffId, Amount amount) {
    return [=](qnBaseSkill& skill, qnHero& receiver) { give(skill, receiver, buffId, amount(skill)); };
}

// The two buffs point at each other's unit as partner, so either side can find the other.
void guards(qnBaseSkill& skill, qnHero& ward) {
    qnHero& guard = skill.hero;
    skill.battle.buffs->createCommonBuff(&guard, guard, BuffId::Guarding, {.partner = &ward});
    skill.battle.buffs->createCommonBuff(&guard, ward, BuffId::Guarded, {.partner = &guard});
}

void cleanses(qnBaseSkill& skill, qnHero& receiver) { buffsOf(skill.battle).removeHeroAllDebuff(receiver); }

Deed shows(int HeroSkillRow::* effect) {
    return [=](qnBaseSkill& skill, qnHero& receiver) { receiver.showEffect(skill.skillRecord.*effect); };
}

// Moves no more than the victim has: with 12 morale and a most of 20, 12 leave the victim and 12
// go to the thief.
void stealMorale(qnHero& thief, qnHero& victim, double most) {
    double morale = std::min(victim.curMp, most);
    victim.addMp(-morale);
    thief.addMp(morale);
}

void reorder(qnCombatPlayer& side) {
    side.sortHeros();
    side.battle.rounds.needRefreshSeqTable = true;
}

Rider leaves(int buffId) {
    return [=](ActingSkill& skill, const Hit& hit) { give(skill, *hit.struck, buffId); };
}

Condition has(int buffId) {
    return [=](ActingSkill&, const qnHero& target) { return target.has(buffId); };
}

// Needs at least one target, since back() on an empty list is undefined.
bool isLastTarget(ActingSkill& skill, const qnHero&) { return skill.aimedAt == skill.targets.back(); }

// ---- Bolts and crystals

namespace {

// Each kind has a passive that makes it stronger and adds a buff.
struct Splash {
    int passiveId, buffId;
    int effectId, strongEffectId;
};

}

static constexpr int HighVoltage = 109, SharpCrystals = 509;
static constexpr Splash Bolt = {HighVoltage, BuffId::Dazed, 1061, 1071};
static constexpr Splash Crystal = {SharpCrystals, BuffId::Slowed, 5082, 5082};
static constexpr int FlyingCrystal = 5081;

// Strong only if the source has the passive and it is off cooldown: 100 at a ratio of 0.5 then
// becomes 150. The buff and the call count also need a resulting amount above zero, while the
// effect shows either way.
static void splash(const Splash& kind, qnHero& source, qnHero& target, double amount) {
    qnBaseSkill* passive = source.getSkillById(kind.passiveId);
    bool strong = passive && !passive->isCoolDowning();
    Hit hit = calcOnlyShieldValue(&source, target, strong ? amount * (1 + passive->getDamageRatioBase()) : amount);
    target.showEffect(strong ? kind.strongEffectId : kind.effectId);
    if (!strong || hit.amount <= 0) return;
    give(*passive, target, kind.buffId);
    passive->calCallNumber();
    passive->skillTrigger = true;
}

void strikeWithBolt(qnHero& caster, qnHero& target, double amount) { splash(Bolt, caster, target, amount); }

void throwIceCrystals(qnHero& thrower, qnHero& struck, double amount) {
    for (int slot = 1; slot <= SlotCount; ++slot) {
        qnHero* target = struck.side.getLiveHeroByFormationIndex(slot);
        bool isAround = std::abs(getTargetFormationRow(slot) - getTargetFormationRow(struck.slot)) <= 1;
        if (!target || target == &struck || !isAround) continue;
        // The splash, with its look at the passive's cooldown, waits until the crystal arrives.
        // Both units must still exist then, as the closure holds a reference and a pointer to
        // them.
        launch({.attacker = &thrower,
                .from = &struck,
                .target = target,
                .effectId = FlyingCrystal,
                .path = EPathType::Bezier,
                .arrive = [&thrower, target, amount] { splash(Crystal, thrower, *target, amount); }});
    }
}
