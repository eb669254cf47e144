// Plays a skill's row.
#include "game/battle/skills/acting_skill.h"

#include "game/battle/rules/formula.h"
#include "game/common/foundation/animation_names.h"

// The parameter hides the member of the same name and is empty after the move, so the body has to
// say this->row. A row without a sequence keeps the one that the base class has set.
ActingSkill::ActingSkill(const SkillSeat& seat, ActionRow row, ESideType side)
    : qnBaseSkill(seat), row(std::move(row)) {
    sideType = side;
    targetType = this->row.rule;
    if (!this->row.sequence.empty()) sequenceName = this->row.sequence;
}

// A row may double the ratio against some targets: 1.5 becomes 3 when its condition holds.
double ActingSkill::getDamageRatio(const qnHero& target) {
    return getDamageRatioBase() * (row.doubled && row.doubled(*this, target) ? 2 : 1);
}

// The way in. It chooses targets, pays, and has perform() queue timed steps on the hero; those
// steps later call start(), the blows and finish(). Without a target nothing is paid and
// `actioning` stays false.
void ActingSkill::action() {
    actioning = chooseTargets();
    if (!actioning) return;
    if (!row.paysLate) pay();
    perform();
}

bool ActingSkill::chooseTargets() {
    if (row.rule == ETargetType::None) return true;
    targets = selectTargets();
    // The second rule is tried only when the first finds nobody.
    if (targets.empty() && row.otherwise != ETargetType::None)
        targets = selectTarget(hero, *this, sideType, row.otherwise);
    return !targets.empty() || row.needsNoTarget;
}

void ActingSkill::pay() {
    if (!row.uncounted) calCallNumber();
    if (skillRecord.type == HeroSkillRow::TurnSkill) resetSkillCD();
}

bool ActingSkill::darkens() const { return isBigSkill() && !row.noFrame; }

// Reads the first target, so a row that runs must have at least one.
Point ActingSkill::destination() const { return targets.front()->getBeattackPosition(hero, sequenceName); }

void ActingSkill::perform() {
    blows = 0;
    TimedSteps steps;
    if (darkens()) playBigSkillScreenAnim(steps);
    // Time counts from mark(). A run placed before it does not use up the skill's length, whereas
    // the run after it does.
    if (row.runsFirst)
        steps.then([this] { hero.setAnimation(ANIMATION_SEQUENCE_RUN, true); }).moveTo(destination(), frames(row.run));
    steps.mark().then([this] { start(); });
    if (row.run && !row.runsFirst) steps.moveTo(destination(), frames(row.run));
    play(steps);

    double length = row.length ? frames(row.length) : skillDurationTime();
    // Fills up the rest of the length: of 2 seconds with 1.4 used, 0.6 remain. A skill that has
    // overrun still waits 0.1 before going home.
    steps.wait(std::max(length - steps.sinceMark(), 0.1)).moveHome();
    land(steps);
    steps.then([this] { finish(); });
    if (endsWithItsSteps()) endStep(steps);
    // The steps are moved away here, so everything must have been added before. The queued
    // functions run later and read the targets as they are then.
    hero.run(std::move(steps));
}

void ActingSkill::start() {
    playStart();
    if (darkens())
        battle.dark.pushTargetList(hero,
                                   row.aimsAnew ? selectTarget(hero, *this, sideType, ETargetType::All) : targets);

    constexpr double Covered = 25;  // frames after a blow in which further blows share its effect
    double nextFrame = 0;
    // With blows at frames 10, 20 and 40, effects start at 10 and 40: the one at 10 covers
    // everything before 35. The frames must be in rising order.
    for (double frame : row.at) {
        if (frame < nextFrame) continue;
        showTargetEffect(effectDelay(frames(frame)));
        nextFrame = frame + Covered;
    }
    for (qnHero* target : targets)
        if (row.marks) row.marks(*this, *target);
}

void ActingSkill::showTargetEffect(double delay) {
    int effectId = skillRecord.targetEffectId;
    // Damage shows on the opposing side, anything else on the hero's own.
    int side = isDamageSkill() ? getFlipForceType(hero.forceType) : hero.forceType;
    if (row.shows == OnSelf) hero.showEffect(effectId, {}, delay);
    if (row.shows == OverTargetSide) battle.createBombEffect(side, getFormationCenterPos(side), effectId, delay);
    if (row.shows == OverBackRow)
        battle.createBombEffect(hero.forceType, getFormationRowCenterPos(side, MiddleOfTheBack), effectId, delay);
    if (row.shows == OnTargets)
        for (qnHero* target : targets) target->showEffect(effectId, {}, delay);
}

void ActingSkill::play(TimedSteps& steps) {
    if (row.soundAt) steps.at(frames(row.soundAt)).then([this] { battle.playSound(row.sound); });
    for (double frame : row.at) {
        addBlow(steps.at(frames(frame)));
        // The first target is hit at the frame itself and each further one a pause later: frame
        // 10, pause 5 and three targets give 10, 15 and 20. The number of blows is fixed here,
        // before any of them lands.
        for (std::size_t i = 1; row.oneByOne && i < targets.size(); ++i) addBlow(steps.wait(frames(row.pause)));
    }
    steps.wait(frames(row.pause));
}

void ActingSkill::addBlow(TimedSteps& steps) {
    steps.blow([this] {
        // Counted before blow(), because Strike takes targets[blows - 1].
        ++blows;
        // A row with soundAt has its sound queued once in play(); otherwise every blow sounds.
        if (!row.soundAt) battle.playSound(row.sound);
        if (row.aimsAnew) targets = selectTargets();
        blow();
        if (row.paysLate) pay();
    });
}

void ActingSkill::liftDarkness() {
    battle.dark.hideDarkNode(hero);
    battle.resumeExclude(hero);
}

void ActingSkill::finish() {
    // Must use the same test as perform() and start(), so that the darkness is lifted exactly when
    // it was laid.
    if (darkens()) liftDarkness();
    if (row.afterwards) row.afterwards(*this, hero);
    enterIdle();
}

void ActingSkill::pose(std::string_view sequence, int effectId) {
    hero.setAnimation(sequence);
    hero.showEffect(effectId);
}

// ---- The three kinds

void Strike::blow() {
    if (row.spreads) battle.numberSpread = Battle::NumberSpread;
    // One by one, the first blow takes target 0, the second target 1. This relies on a single
    // frame in row.at, since `blows` is not reset between frames.
    for (qnHero* target : row.oneByOne ? Heroes{targets[blows - 1]} : targets) strike(*target);
}

Hit Strike::strike(qnHero& target) {
    aimedAt = &target;
    Hit hit = calcDamage(hero, target, *this, row.unguarded ? nullptr : &targets);
    if (hit.amount > 0 && row.rider) row.rider(*this, hit);
    return hit;
}

void Lunge::play(TimedSteps& steps) {
    steps.at(frames(poses.windUp)).moveTo(destination(), FIGHT_CHARGE_TIME);
    // The second mark() restarts the clock, so the row's frames and length count from the strike
    // and not from the wind-up.
    steps.mark().then([this] { pose(poses.strike, skillRecord.riseAttackEffectId); });
    Strike::play(steps);
}

void Lunge::land(TimedSteps& steps) {
    if (poses.landing.empty()) return;
    steps.then([this] { pose(poses.landing, isNormalAttack() ? skillRecord.targetEffectId : 0); });
    steps.wait(frames(poses.landingLength));
}

void Volley::start() {
    // Cleared before the base starts, so that missiles of an earlier use are not counted.
    inFlight = 0;
    ActingSkill::start();
}

void Volley::blow() {
    for (qnHero* target : targets) {
        ++inFlight;
        createMissileEffect(*target, *this, row.spreads, row.unguarded ? std::nullopt : std::optional(targets));
    }
    if (isOver()) allArrived();  // nobody was left to shoot at
}

void Volley::hited(const Hit& hit) {
    --inFlight;
    // The rider acts only on a hit that did something, and before allArrived() closes the volley.
    if (hit.amount > 0 && row.rider) row.rider(*this, hit);
    if (isOver()) allArrived();
}

void Support::blow() {
    for (auto& deed : row.self) deed(*this, hero);
    // Drawn once before the loop, so exactly one target gets the extra deed. Both bounds of the
    // pick are valid places, and with no targets there is no draw, though the hero's own deeds
    // have still been done.
    qnHero* chosen = row.one && !targets.empty() ? targets[battle.pick(0, int(targets.size()) - 1)] : nullptr;
    for (qnHero* target : targets) {
        for (auto& deed : row.each) deed(*this, *target);
        if (target == chosen) row.one(*this, *target);
    }
}
