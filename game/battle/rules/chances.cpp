// The chances of a critical hit and of a dodge.
#include "game/battle/rules/hit.h"

// Rates are per mille. The cap of 300 covers just the base rate with its duel adjustments; skills,
// modifiers and layers are added afterwards and may carry the sum past 300 or below 0.
constexpr double Certain = 1000, HighestBaseRate = 300;
constexpr double RatePerLayer = 50;  // per mille, for tears and dazes

// Against the computer, only the player's heroes dodge or land critical hits.
static bool hasLuck(const qnHero& hero) {
    return hero.isLeft() || hero.battle.isPvP() || hero.battle.setup.combatType == COMBAT_TYPE_LOCALTEST;
}

// Striking a unit of one's own side is no duel, even between players.
static bool isDuel(const Blow& blow) { return blow.battle.isPvP() && blow.attacker.forceType != blow.target.forceType; }

// Not clamped yet: a lead of 50 at level 10 gives (0.1 + 0.2) / 10 * 1000 = 30, and a lead below
// -25 turns negative. The level is the opponent's: the target's for critical hits, the attacker's
// for dodges.
static double baseRate(double lead, int level) { return (0.1 + lead * 0.004) / level * 1000; }

namespace {
// Each family of rates has five members: for all skills, physical and magic ones, the normal attack and the big skill.
struct Rates {
    Mod all, physic, magic, skill0, skill1;
};
}
using enum Mod;
// The tables rely on the order of the members in Rates. They are all of type Mod, so a swapped
// pair would still compile.
constexpr Rates AttackViolent = {AttackViolentRate, AttackPhysicViolentRate, AttackMagicViolentRate,
                                 AttackSkill0ViolentRate, AttackSkill1ViolentRate};
constexpr Rates DefendViolent = {DefendViolentRate, DefendPhysicViolentRate, DefendMagicViolentRate,
                                 DefendSkill0ViolentRate, DefendSkill1ViolentRate};
constexpr Rates AttackUnhit = {AttackUnhitRate, AttackPhysicUnhitRate, AttackMagicUnhitRate, AttackSkill0UnhitRate,
                               AttackSkill1UnhitRate};
constexpr Rates DefendUnhit = {DefendUnhitRate, DefendPhysicUnhitRate, DefendMagicUnhitRate, DefendSkill0UnhitRate,
                               DefendSkill1UnhitRate};

static double rateOf(const qnHero& hero, const Rates& rates, const qnBaseSkill& skill) {
    // A skill without the magic tag counts as physical here.
    double rate = hero.mods(rates.all) + hero.mods(skill.hasTag(ESkillTag::MagicAttack) ? rates.magic : rates.physic);
    if (skill.isNormalAttack()) rate += hero.mods(rates.skill0);
    if (skill.isBigSkill()) rate += hero.mods(rates.skill1);
    return rate;
}

// Each layer adds 50, so 3 layers add 150. At the table's layer count the critical hit becomes
// certain and the buff is used up, so working out the rate changes the target: do it once per hit.
static double withTear(double rate, const Blow& blow) {
    constexpr int Torn = BuffId::Torn;
    if (!blow.target.has(Torn)) return rate;
    int layers = blow.buffs.layersOf(blow.target, Torn);
    if (layers < qnHeroBuffTable[Torn].layer) return rate + layers * RatePerLayer;
    // Shown before the removal, since showTrigger does nothing once the buff is gone.
    blow.buffs.showTrigger(blow.target, Torn);
    blow.buffs.removeHeroBuffById(blow.target, Torn);
    return Certain;
}

double calcViolentRate(const Blow& blow) {
    qnHero &attacker = blow.attacker, &target = blow.target;
    // Leaving here shows no rune and keeps the target's tears.
    if (blow.battle.qte.isQteRedoing(attacker) || target.mods(ImmuneViolent) > 0 || !hasLuck(attacker)) return 0;

    double rate = baseRate(attacker.attr(EAttrType::Violent) - target.attr(EAttrType::Tough), target.getLevel());
    if (isDuel(blow) && attacker.fv > target.fv) rate += 50;
    if (isDuel(blow) && attacker.vip < target.vip) rate -= 50;
    rate = std::clamp(rate, 0.0, HighestBaseRate);

    // This follows the clamp, so the 200 can outweigh the base rate and eat into what is added
    // below: 120 becomes -80.
    if (target.has(BuffId::RunesAgainstPhysicalCritical) && attacker.isPhysicHero()) {
        target.showRune(BuffId::RunesAgainstPhysicalCritical);
        rate -= 200;
    }
    rate += blow.skill.getExtraViolentRate(target);
    rate += rateOf(attacker, AttackViolent, blow.skill) - rateOf(target, DefendViolent, blow.skill);
    if (attacker.has(BuffId::RunesFinishTheWeak) && target.getHpPercent() < 30) {
        attacker.showRune(BuffId::RunesFinishTheWeak);
        rate = Certain;
    }
    // The tears still come after this, so a full stack is used up even when the critical hit was
    // certain anyway.
    if (blow.skill.isMustViolent(target) || blow.skill.mustViolent) rate = Certain;
    return withTear(rate, blow);
}

// Between players, the weaker team dodges less.
static double withDuel(double rate, const qnHero& attacker, const qnHero& target) {
    // With fv 100 for the attacker, a target with 95 loses 50 per mille, one with 80 loses 100,
    // and one with 70 or less loses the whole rate. The vip bonus is added afterwards, even to
    // that 0.
    double strength = attacker.fv > 0 ? target.fv / attacker.fv : 1;
    if (strength <= 0.7) rate = 0;
    else if (strength < 1) rate -= strength > 0.9 ? 50 : 100;
    return attacker.vip < target.vip ? rate + 50 : rate;
}

double calcUnhitRate(const Blow& blow) {
    qnHero &attacker = blow.attacker, &target = blow.target;
    if (blow.battle.qte.isQteRedoing(attacker) || blow.skill.isCanotUnhit(target)) return 0;
    if (!target.isCanAction() || !hasLuck(target) || target.isMirror(Mirror::Held)) return 0;

    double rate = baseRate(target.attr(EAttrType::Dodge) - attacker.attr(EAttrType::Hit), attacker.getLevel());
    if (isDuel(blow)) rate = withDuel(rate, attacker, target);
    rate = std::clamp(rate, 0.0, HighestBaseRate);
    // The daze sits on the attacker and helps the target dodge, beyond the cap of 300.
    if (attacker.has(BuffId::Dazed)) rate += blow.buffs.layersOf(attacker, BuffId::Dazed) * RatePerLayer;
    return rate + rateOf(target, DefendUnhit, blow.skill) - rateOf(attacker, AttackUnhit, blow.skill);
}
