// The heroes' big skills that fit into a row. Those with special rules are in signature_skills.cpp.
#include "game/battle/skills/deeds.h"
#include "game/common/foundation/animation_names.h"

using enum ETargetType;

// ---- Riders

static void splinters(ActingSkill& skill, const Hit& hit) {
    // The crystals carry a tenth of what the hit took: a hit of 500 passes on 50. They start from
    // `hit.struck`, who may be a guard that stepped in and not the unit aimed at.
    throwIceCrystals(skill.hero, *hit.struck, hit.amount * 0.1);
}

// `blows` counts the current blow too. With Mark Antony's times {47, 70}, the blow at frame 47
// runs this with 1 and leaves nothing, and the one at frame 70 runs it with 2 and dazes. A second
// blow that does no damage calls no rider, so it dazes nobody.
static void dazesWithTheSecond(ActingSkill& skill, const Hit& hit) {
    if (skill.blows == 2) give(skill, *hit.struck, BuffId::Dazed);
}

// Gives as many layers as the unit already has: 3 layers ask for another 3. With none the test
// fails, so this rider never starts a daze by itself. It follows the hit, so the row's `doubled`
// check still sees the state from before.
static void doublesTheDaze(ActingSkill& skill, const Hit& hit) {
    if (int layers = skill.battle.buffs->layersOf(*hit.struck, BuffId::Dazed))
        give(skill, *hit.struck, BuffId::Dazed, layers);
}

// Does nothing after an ordinary hit. The bolt carries a fifth of the hit, so a violent hit of
// 1000 sends one of 200. Each blow is judged separately, so a unit struck by all six of Lu Bu's
// can lose MP six times.
static void thundersIfCritical(ActingSkill& skill, const Hit& hit) {
    if (!hit.violent()) return;
    hit.struck->addMp(-10);
    strikeWithBolt(skill.hero, *hit.struck, hit.amount * 0.2);
}

// The threshold is inclusive: 4 layers do nothing, 5 are enough. Semiramis's row gives no poison
// of its own, so the layers have to come from other skills. They are only counted here, not used
// up.
static void bansHealsIfBadlyPoisoned(ActingSkill& skill, const Hit& hit) {
    if (skill.battle.buffs->layersOf(*hit.struck, BuffId::Poisoned) >= 5)
        give(skill, *hit.struck, BuffId::BeyondHealing);
}

// The choice depends on the number of the blow, not on what the first one achieved: Surena's blow
// at frame 31 poisons, and the one at frame 60 silences even if the first did no damage. A third
// time in the row would silence again.
static void poisonsThenSilences(ActingSkill& skill, const Hit& hit) {
    give(skill, *hit.struck, skill.blows == 1 ? BuffId::Poisoned : BuffId::Silenced);
}

// As a rider it runs when the hit is already settled, so the shield still counts against this hit
// and only later ones find it gone. breaksShieldsIfDazed is a `first` deed and works on its own
// hit.
static void breaksShieldsIfTorn(ActingSkill& skill, const Hit& hit) {
    if (hit.struck->has(BuffId::Torn)) skill.battle.buffs->clearHeroAbsorbShield(*hit.struck);
}

// The buff goes to the skill's own hero, not to the unit struck, and once for each hit that did
// damage.
static void charges(ActingSkill& skill, const Hit&) { give(skill, skill.hero, BuffId::Charging); }

// ---- Before a hit takes health

static void stunsOrBreaksShields(qnBaseSkill& skill, qnHero& target) {
    // The shield has to be looked up before it is cleared. The other way round, every target would
    // seem unshielded and be stunned. As it stands, a target loses either its shield or its
    // freedom to act, not both.
    if (!skill.battle.buffs->heroHasShield(target)) give(skill, target, BuffId::Stunned);
    skill.battle.buffs->clearHeroShield(target);
}

// Runs before the hit takes health, so a dazed target meets Hamilcar's blow without this shield.
// His row ties three steps to the same buff: this one, the doubled damage and the rider that adds
// layers. Against a target that isn't dazed, none of them applies.
static void breaksShieldsIfDazed(qnBaseSkill& skill, qnHero& target) {
    if (target.has(BuffId::Dazed)) skill.battle.buffs->clearHeroAbsorbShield(target);
}

// clang-format off
static const bool fromAfar = registerRows<Strike>({
    // Crassus
    {.id = 10121, .rule = All, .at = {45}, .pause = 6, .oneByOne = true, .doubled = has(BuffId::Poisoned)},
    // Archimedes
    {.id = 11071, .at = {42}, .shows = OnTargets, .needsNoTarget = true, .rider = leaves(BuffId::Burning)},
    // Pericles
    {.id = 11111, .at = {28}, .shows = OnTargets, .rider = splinters},
    // Stargazer
    {.id = 11911, .at = {38}, .shows = OnTargets, .rider = leaves(BuffId::Burning)},
    // Qin Shi Huang
    {.id = 12011, .rule = All, .at = {68, 80, 90}, .shows = OverTargetSide,
     .sound = "audio/sound/tz_sunquan_skill1.mp3", .soundAt = 58, .rider = leaves(BuffId::Panic)},
    // Taoist
    {.id = 12931, .rule = All, .at = {45}, .shows = OverTargetSide, .rider = leaves(BuffId::Panic)},
    // Darius
    {.id = 13021, .rule = All, .at = {48}, .shows = OverTargetSide, .rider = leaves(BuffId::Chained)},
    // Ambiorix
    {.id = 14021, .at = {56, 69, 80}, .shows = OnTargets},
    // Dido
    {.id = 16031, .rule = All, .at = {45}, .pause = 6, .shows = OverTargetSide, .oneByOne = true,
     .rider = leaves(BuffId::Burning), .afterwards = gives(BuffId::Soul)},
    // Ramesses
    {.id = 17011, .rule = All, .at = {40}, .shows = OverTargetSide, .doubled = has(BuffId::Burning),
     .rider = leaves(BuffId::Burning)},
    // Tomyris
    {.id = 22011, .rule = BackColumnAll, .at = {60, 66, 72, 78, 84}, .pause = 6, .shows = OverTargetSide, .spreads = true},
    // Surena
    {.id = 23011, .rule = Condition_MinHpPercent, .at = {31, 60}, .shows = OnTargets,
     .sound = "audio/sound/tz_attack_lxh_rx.mp3", .rider = poisonsThenSilences},
    // Semiramis
    {.id = 24011, .at = {57}, .shows = OnTargets, .rider = bansHealsIfBadlyPoisoned},
});

// The blows are counted from the start of the animation, not from the arrival, so `run` has to be
// shorter than the first time in `at`. Spartacus arrives at frame 20 and strikes first at 51,
// which is 1.7 seconds in. The fields of a row must keep the order of their declaration in
// ActionRow, or it won't compile.
static const bool runningUp = registerRows<Strike>({
    // Spartacus
    {.id = 10101, .run = 20, .at = {51, 55, 59, 62, 66, 79}},
    // Mark Antony
    {.id = 10131, .run = 20, .at = {47, 70}, .rider = dazesWithTheSecond},
    // Gladiator
    {.id = 10921, .run = 23, .at = {43, 48, 53}, .pause = 5},
    // Leonidas
    {.id = 11021, .run = 20, .at = {48}, .first = stunsOrBreaksShields},
    // Lu Bu
    {.id = 12111, .run = 20, .at = {48, 55, 64, 72, 85, 107}, .spreads = true, .rider = thundersIfCritical},
    // Hua Mulan
    {.id = 12131, .rule = DefaultRow, .run = 20, .at = {64}, .doubled = isLastTarget},
    // Axeman
    {.id = 15911, .rule = DefaultRow, .run = 20, .at = {52}, .length = 89, .doubled = isLastTarget},
    // Hamilcar
    {.id = 16021, .run = Dash, .at = {72}, .first = breaksShieldsIfDazed, .doubled = has(BuffId::Dazed),
     .rider = doublesTheDaze},
    // Oda Nobunaga
    {.id = 18021, .run = 20, .at = {82}, .shows = OnSelf, .rider = leaves(BuffId::Panic)},
    // Samurai
    {.id = 18931, .run = 20, .at = {38}, .rider = breaksShieldsIfTorn},
});

// Here `at` holds launch times, and the hits follow when the missiles arrive. A volley is over
// once nothing is in flight and every launch has taken place. If the Catapulter's missiles from
// frame 33 land before 41, nothing is in flight, but only 1 of 3 launches is done, so the action
// goes on.
static const bool volleys = registerRows<Volley>({
    // Javelin Thrower
    {.id = 10911, .sequence = ANIMATION_SEQUENCE_PHYATTACK, .rule = Condition_MinHpPercent, .at = {33}, .noFrame = true},
    // Cynane
    {.id = 11131, .at = {42}, .spreads = true},
    // Catapulter
    {.id = 11921, .at = {33, 41, 51}, .spreads = true},
    // Crossbowman
    {.id = 12911, .sequence = ANIMATION_SEQUENCE_PHYATTACK, .at = {20}, .noFrame = true, .rider = charges},
    // Artemisia
    {.id = 13041, .at = {42, 51, 65}, .spreads = true, .rider = leaves(BuffId::Poisoned)},
    // Tomoe Gozen
    {.id = 18041, .rule = Condition_MinHpPercent, .at = {42}, .spreads = true},
    // Abe no Seimei
    {.id = 18051, .at = {36}, .spreads = true, .rider = leaves(BuffId::Burning)},
    // Attila
    {.id = 20011, .rule = Condition_MinHpPercent, .at = {57}, .spreads = true, .rider = leaves(BuffId::LockedOn)},
    // Horse Archer
    {.id = 20911, .rule = BackColumnAll, .at = {26, 36, 45}, .spreads = true},
});

// These must stay above the table, which copies them while it is being built: statics in one file
// are initialized from top to bottom. `ofHealth` is passed uncalled, so the amount is worked out
// when the deed is done. The effects are named by their column in the record, which lets skills
// with different effects share one deed.
static const Deed Shield = shields(BuffId::PlainShield, ofHealth), BloodShield = shields(BuffId::BloodShield, ofHealth),
                  IceShield = shields(BuffId::IceShield, ofHealth), Glow = shows(&HeroSkillRow::hitEffectId),
                  Blessing = shows(&HeroSkillRow::riseAttackEffectId);

// The lists are in order: Himiko's target is healed first and shielded second. Rows with the rule
// None have no targets, so everything they do stands in `self`. The Cataphract's `one` picks a
// single random target, while `each` goes to all of them.
static const bool supports = registerRows<Support>({
    // Scipio
    {.id = 10031, .rule = All, .at = {22}, .shows = OverTargetSide, .sound = RiseSound, .needsNoTarget = true,
     .each = {IceShield, gives(BuffId::Mending, 2), Glow}},
    // Crixus
    {.id = 10111, .rule = MinHpPercent_ExcludeSelf, .at = {47}, .shows = OnTargets, .needsNoTarget = true,
     .self = {heals(ofHealth)}, .each = {guards}},
    // Pythagoras
    {.id = 11061, .rule = All, .at = {39}, .shows = OnTargets, .sound = CureSound,
     .each = {Glow, cleanses, gives(BuffId::Strengthened)}},
    // Miltiades
    {.id = 11121, .rule = None, .at = {58}, .self = {heals(ofHealth), gives(BuffId::PoisonShield)}},
    // Wu Zetian
    {.id = 12041, .rule = SelfNear, .at = {40}, .shows = OverTargetSide, .needsNoTarget = true,
     .self = {heals(ofAttack), gives(BuffId::Mending, 3)},
     .each = {heals(ofAttack), Blessing, gives(BuffId::Mending, 3)}},
    // Cao Cao
    {.id = 12121, .rule = SelfNear, .at = {47}, .shows = OnTargets, .needsNoTarget = true,
     .self = {BloodShield}, .each = {BloodShield}},
    // Vercingetorix
    {.id = 14011, .rule = MinHpPercent_ExcludeSelf, .at = {61}, .needsNoTarget = true,
     .self = {heals(ofHealth), gives(BuffId::PoisonShield)}, .each = {guards, shows(&HeroSkillRow::targetEffectId)}},
    // Gallic Warrior
    {.id = 14911, .rule = NearOne, .at = {37}, .shows = OnTargets, .needsNoTarget = true, .self = {Shield}, .each = {guards}},
    // Arminius
    {.id = 15011, .rule = All, .at = {52}, .shows = OverTargetSide, .sound = CureSound,
     .each = {BloodShield, gives(BuffId::Valour), Glow}},
    // Hasdrubal
    {.id = 16041, .rule = MinHpPercent_ExcludeSelf, .at = {43}, .shows = OnTargets, .needsNoTarget = true,
     .self = {Shield}, .each = {guards}},
    // Cleopatra
    {.id = 17021, .rule = Condition_MinHpPercent, .at = {30}, .shows = OnTargets, .each = {heals(ofAttack)}},
    // Temple Priest
    {.id = 17911, .rule = Condition_MinHpPercent, .at = {29}, .shows = OnTargets, .needsNoTarget = true,
     .each = {heals(ofAttack), shields(BuffId::PlainShield, ofAttack)}},
    // Himiko
    {.id = 18011, .rule = Random_1_Died, .otherwise = Condition_MinHpPercent, .at = {37}, .shows = OnTargets,
     .each = {heals(ofAttack), shields(BuffId::PlainShield, ofAttack)}},
    // Hojo Tokimune
    {.id = 18031, .rule = SelfNear, .at = {42}, .shows = OnTargets, .sound = CureSound, .needsNoTarget = true,
     .self = {Shield}, .each = {Shield}},
    // Shrine Maiden
    {.id = 18921, .rule = SelfNear, .at = {37}, .shows = OverTargetSide, .each = {Glow, gives(BuffId::Strengthened)}},
    // Yi Sun-sin
    {.id = 19011, .rule = None, .at = {63}, .self = {heals(ofHealth), BloodShield}},
    // Eulji Mundeok
    {.id = 19021, .rule = None, .at = {49}, .sound = "audio/sound/tz_cure2.mp3", .self = {IceShield}},
    // Queen Seondeok
    {.id = 19031, .rule = SelfNear, .at = {41}, .shows = OverTargetSide, .needsNoTarget = true,
     .self = {heals(ofAttack)}, .each = {heals(ofAttack), Blessing}},
    // Cataphract
    {.id = 23911, .rule = SelfNear, .at = {22}, .shows = OnTargets, .each = {gives(BuffId::Valour)}, .one = guards},
});
// clang-format on
