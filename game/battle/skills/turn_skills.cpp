// Learned skills that replace a hero's normal attack whenever they are ready.
#include "game/battle/skills/deeds.h"
#include "game/common/foundation/animation_names.h"

using enum ETargetType;

static constexpr std::string_view Melee = ANIMATION_SEQUENCE_MELEE, Song = ANIMATION_SEQUENCE_SONG;

namespace {

// Leaves the turn to other skills while nobody has fallen.
struct Revival : Support {
    using Support::Support;
    // Runs the row's own target rule as a trial: only whether it finds somebody counts here, and
    // the heroes it picked are dropped. Support's own check is not called, so this search is the
    // whole condition.
    bool isSkillCanAction() const override { return !selectTarget(hero, *this, sideType, targetType).empty(); }
};

}

// Clears the cooldown of each lightning skill in the hero's list. The loop doesn't leave out the
// calling skill, so its own cooldown is cleared too if its element is Dian.
static void hastensLightning(qnBaseSkill& skill, qnHero& hero) {
    for (auto& other : hero.skillList)
        if (other->getSkillElement() == ESkillElement::Dian) other->skillCD = 0;
    // Here baseRatio is a flat amount, not a share of the attack.
    hero.addMp(skill.skillRecord.baseRatio);
}

// Lets Blessing of Water take its shield from the same amount as its heal: where ofAttack gives
// 300, the shield is given 150.
static double ofHalfTheAttack(const qnBaseSkill& skill) { return ofAttack(skill) / 2; }

// clang-format off
static const bool volleys = registerRows<Volley>({
    // Meteor Volley
    {.id = 101, .sequence = ANIMATION_SEQUENCE_CAST, .at = {20, 25, 30}, .spreads = true},
});

// The bool exists for its initialiser, which registers the rows at static initialisation. Each
// frame in .at is one blow, so Thunder Blade lands three. The ids share one range with
// passives.cpp, which already takes 105 to 107, 109 and 110. Fields must stay in the order in
// which the row type declares them, or the row doesn't compile.
static const bool strikes = registerRows<Strike>({
    // Thunder Blade
    {.id = 102, .sequence = Melee, .run = 20, .runsFirst = true, .at = {20, 25, 30}},
    // Assassin's Thrust
    {.id = 201, .sequence = Melee, .rule = Condition_MinHpPercent, .run = Dash, .runsFirst = true, .at = {20}},
    // Blood Curse
    {.id = 202, .sequence = Song, .rule = All, .at = {30, 40, 50}, .shows = OverTargetSide, .needsNoTarget = true},
    // Fireball
    {.id = 301, .sequence = Song, .at = {32}, .shows = OnTargets, .needsNoTarget = true},
    // Wall of Fire
    {.id = 302, .sequence = Song, .rule = FrontColumnAll, .at = {20}, .shows = OnTargets, .needsNoTarget = true},
    // Rain of Poison
    {.id = 401, .sequence = Song, .rule = All, .at = {20, 30, 40}, .shows = OverTargetSide, .needsNoTarget = true},
    // Spit Venom
    {.id = 402, .sequence = Melee, .rule = DefaultRow, .run = Dash, .runsFirst = true, .at = {20}, .pause = 10, .oneByOne = true},
    // Ice Lance
    {.id = 501, .sequence = Melee, .run = Dash, .runsFirst = true, .at = {20}},
});

// Needs Revival instead of plain Support, as Random_1_Died finds nobody while everyone stands.
static const bool shockOfLife = registerRows<Revival>({
    {.id = 103, .sequence = Song, .rule = Random_1_Died, .at = {20}, .each = {shows(&HeroSkillRow::targetEffectId), heals(ofAttack)}},
});

// Effects in .self go to the caster, those in .each to the targets. Rows with the rule None
// therefore fill only .self.
static const bool supports = registerRows<Support>({
    // Faster than Light
    {.id = 104, .sequence = Song, .rule = None, .at = {20}, .paysLate = true, .self = {hastensLightning}},
    // Power of Flames
    {.id = 303, .sequence = Song, .rule = SelfNear, .at = {20}, .shows = OnTargets, .sound = RiseSound, .needsNoTarget = true,
     .self = {gives(BuffId::Charging), gives(BuffId::FireShield)},
     .each = {gives(BuffId::Charging), gives(BuffId::FireShield)}},
    // Poisoned Blade
    {.id = 403, .sequence = Song, .rule = None, .at = {20}, .paysLate = true, .self = {gives(BuffId::PoisonedBlade)}},
    // Toxic Shield
    {.id = 404, .sequence = Song, .rule = MinHpPercent_ExcludeSelf, .at = {20}, .shows = OnTargets, .needsNoTarget = true,
     .self = {gives(BuffId::PoisonShield)}, .each = {guards}},
    // Blessing of Water
    {.id = 502, .sequence = Song, .rule = All, .at = {30, 40, 50}, .shows = OverTargetSide, .marks = shows(&HeroSkillRow::riseEffectId),
     .needsNoTarget = true, .each = {heals(ofAttack), shields(BuffId::PlainShield, ofHalfTheAttack)}},
    // Healing Spring
    {.id = 503, .sequence = Song, .rule = Condition_MinHpPercent, .at = {20}, .shows = OnTargets, .needsNoTarget = true,
     .each = {heals(ofAttack), gives(BuffId::Mending, 5)}},
    // Frozen Guard
    {.id = 504, .sequence = Song, .rule = NearOne, .at = {20}, .shows = OnTargets, .needsNoTarget = true,
     .self = {shields(BuffId::IceShield, ofHealth)}, .each = {guards}},
});
// clang-format on
