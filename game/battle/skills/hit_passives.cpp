// Learned skills that add something to their hero's hits of one element.
#include "engine/base/at_start.h"
#include "game/battle/rules/formula.h"
#include "game/battle/skills/passive.h"

namespace {

// Turns a table of rows into passives that step in while a hit's damage is being worked out. At
// start each row is registered under its id with a factory for OnHit. For a hit of the row's
// element, OnHit packs the details into a Blow, asks the row's conditions, then runs its deed,
// leaves its buff and returns the damage, raised or not. A Blow refers to its skills and target
// and lives only for that call; its damage is the figure before this passive's own raise.
struct Blow {  // a hit, while its damage is being worked out
    qnBaseSkill &passive, &skill;
    qnHero& target;
    double damage;
    bool violent;

    qnBuffSystem& buffs() const { return buffsOf(passive.battle); }
    // Taken from the unraised damage: 300 at a ratio of 0.4 gives 120.
    double share() const { return damage * passive.getDamageRatioBase(); }
    void showOn(qnHero& hero) const { hero.showEffect(passive.skillRecord.riseEffectId); }
};

// A part left out of a row does nothing: without conditions every hit of the element passes, and a
// null deed or a leaves of 0 is skipped.
struct OnHitRow {
    int id, element;
    std::vector<std::function<bool(const Blow&)>> when;  // all of these must hold
    bool raises = false;                                 // the damage rises by the skill's ratio
    void (*deed)(const Blow&) = nullptr;
    int leaves = 0;  // id of a buff that the target gets
};

class OnHit : public Passive {
public:
    OnHit(const SkillSeat& seat, const OnHitRow& row) : Passive(seat, EPassiveTriggerType::DamageIng), row(row) {}

    // A hit that fails a test returns its damage unchanged, before fire is reached. The deed runs
    // before the buff is left, so Flash Freeze ends the slowing first and then freezes. With
    // raises set, 200 at a ratio of 0.3 comes back as 260.
    double actionDamageIng(double damage, qnHero& target, qnBaseSkill& skill, bool violent) override {
        if (isCoolDowning() || skill.getSkillElement() != row.element) return damage;
        Blow blow{*this, skill, target, damage, violent};
        if (!std::ranges::all_of(row.when, [&](auto& holds) { return holds(blow); })) return damage;
        fire();
        if (row.deed) row.deed(blow);
        if (row.leaves) give(*this, target, row.leaves);
        return row.raises ? damage * (1 + ratio()) : damage;
    }

private:
    // Refers to the row without copying it, so the row must outlive the skill; those in Rows are
    // static.
    const OnHitRow& row;
};

}

// ---- Conditions

static bool byAction(const Blow& blow) { return isAction(blow.skill); }
static bool byBigSkill(const Blow& blow) { return blow.skill.isBigSkill(); }
static bool critical(const Blow& blow) { return blow.violent; }
static bool inFront(const Blow& blow) { return getTargetFormationColumn(blow.target.slot) == 1; }
static bool shielded(const Blow& blow) { return blow.buffs().caclAbsorbShield(blow.target) > 0; }
static bool fullOfPoison(const Blow& blow) { return blow.buffs().hasAllLayers(blow.target, BuffId::Poisoned); }
// The result carries its buffId, which a plain function pointer couldn't; hence the std::function
// in the row's conditions.
static auto on(int buffId) {
    return [buffId](const Blow& blow) { return blow.target.has(buffId); };
}

// ---- Deeds

static void breakShields(const Blow& blow) { blow.buffs().clearHeroAbsorbShield(blow.target); }
static void flare(const Blow& blow) { blow.showOn(blow.target); }
static void endSlow(const Blow& blow) { blow.buffs().removeHeroBuffById(blow.target, BuffId::Slowed); }
static void splinter(const Blow& blow) { throwIceCrystals(blow.passive.hero, blow.target, blow.share()); }

// Adding 3 to a slot gives the place behind it: a hit on slot 2 splashes slot 5. With no unit
// there, nothing happens.
static void splashBehind(const Blow& blow) {
    qnHero* behind = blow.target.side.getHeroByIndex(blow.target.slot + 3);
    if (!behind) return;
    calcOnlyShieldValue(&blow.passive.hero, *behind, blow.share());
    blow.showOn(*behind);
}

// Cures by the whole damage, not by the skill's share of it: a blow of 250 gives a cure of 250.
static void drain(const Blow& blow) {
    qnHero& hero = blow.passive.hero;
    calcCure2(&hero, hero, &blow.passive, blow.damage);
    blow.showOn(hero);
}

// Uses the poison buff without a null check, so a row with this deed must also have a condition
// that proves the poison is there, as fullOfPoison does.
static void spendPoison(const Blow& blow) {
    constexpr int Layers = 4;
    blow.buffs().getHeroHasBuff(blow.target, BuffId::Poisoned)->addLayer(-Layers);
}

// The side is seen from the struck unit, so the poison spreads among its own neighbours and not
// among the attacker's.
static void infectNeighbours(const Blow& blow) {
    for (qnHero* neighbour : selectTargetComm(blow.target, ESideType::Self, ETargetType::SelfNear)) {
        give(blow.passive, *neighbour, BuffId::Poisoned);
        blow.showOn(*neighbour);
    }
}

static constexpr int Lightning = ESkillElement::Dian, Blood = ESkillElement::Xue, Fire = ESkillElement::Huo,
                     Poison = ESkillElement::Du, Water = ESkillElement::Shui;

// clang-format off
static const OnHitRow Rows[] = {
    // Master of Lightning
    {.id = 108, .element = Lightning, .raises = true, .leaves = BuffId::Dazed},

    // Mortal Wound, Blood Splash, Open Wounds, Cold Blood, Drain, Savagery
    {.id = 203, .element = Blood, .when = {byAction}, .deed = breakShields},
    {.id = 205, .element = Blood, .when = {byAction}, .deed = splashBehind},
    {.id = 206, .element = Blood, .raises = true, .leaves = BuffId::Torn},
    {.id = 207, .element = Blood, .when = {critical}, .raises = true},
    {.id = 208, .element = Blood, .when = {on(BuffId::Torn)}, .deed = drain},
    {.id = 209, .element = Blood, .when = {critical}, .leaves = BuffId::Crippled},

    // Set Alight, Blade of Fire, Blaze Ahead, Master of Fire, White Heat
    {.id = 305, .element = Fire, .raises = true, .leaves = BuffId::Burning},
    {.id = 306, .element = Fire, .when = {shielded}, .raises = true},
    {.id = 307, .element = Fire, .when = {byBigSkill, inFront}, .raises = true},
    {.id = 308, .element = Fire, .when = {byBigSkill}, .raises = true},
    {.id = 309, .element = Fire, .when = {byBigSkill, on(BuffId::Burning)}, .deed = flare,
     .leaves = BuffId::BeyondHealing},

    // Venomous Strike, Overdose, Spreading Fear, Contagion
    {.id = 405, .element = Poison, .when = {byAction}, .raises = true, .leaves = BuffId::Poisoned},
    {.id = 406, .element = Poison, .when = {fullOfPoison}, .deed = spendPoison, .leaves = BuffId::Silenced},
    {.id = 407, .element = Poison, .when = {on(BuffId::Poisoned)}, .leaves = BuffId::Panic},
    {.id = 408, .element = Poison, .when = {on(BuffId::Poisoned)}, .deed = infectNeighbours},

    // Undertow, Flash Freeze, Ice Splinters
    {.id = 506, .element = Water, .when = {byAction}, .raises = true, .leaves = BuffId::Slowed},
    {.id = 507, .element = Water, .when = {byBigSkill, on(BuffId::Slowed)}, .deed = endSlow,
     .leaves = BuffId::Frozen},
    {.id = 508, .element = Water, .when = {byAction}, .deed = splinter},
};
// clang-format on

static const AtStart registered([] {
    // The factory captures the row by reference. That holds after the loop only because auto&
    // binds to the static table; a loop variable taken by value would be gone when the skill is
    // made.
    for (auto& row : Rows)
        registerSkill(row.id, [&](const SkillSeat& seat) { return std::make_unique<OnHit>(seat, row); });
});
