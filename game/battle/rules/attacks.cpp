/*
 * Carries out the basic attacks as lists of timed steps. Each action gets its targets from
 * beginAction, gives up if there are none, fills a TimedSteps and hands it to hero.run. The run-up
 * and the cast work out their damage in the blow step, whereas the missile attack launches there
 * and leaves the rest to hited.
 */
#include "game/battle/rules/attacks.h"
#include "game/common/foundation/animation_names.h"

[[maybe_unused]] static const bool made = registerSkill<qnBaseNormalAttack>(SkillId_NormalAttack) &&
                                          registerSkill<qnBaseMissileAttack>(SkillId_MissileAttack) &&
                                          registerSkill<qnBaseMagicAttack>(SkillId_MagicAttack);

BaseAttack::BaseAttack(const SkillSeat& seat) : qnBaseSkill(seat) {
    sideType = ESideType::Enemy;
    targetType = ETargetType::Default;
    sequenceName = ANIMATION_SEQUENCE_PHYATTACK;
}

void qnBaseNormalAttack::action() {
    Heroes targets = beginAction();
    if (targets.empty()) return;
    TimedSteps steps;
    startStep(steps);
    // The first target alone decides where the hero runs, but the blow goes through the whole
    // list. The list is captured by copy because the step can outlive this call.
    steps.moveTo(targets[0]->getBeattackPosition(hero, sequenceName), runFrame);
    steps.at(hitFrame).blow([this, targets] {
        for (qnHero* target : targets) {
            Hit hit = calcDamage(hero, *target, *this, &targets);
            if (hit.amount > 0 && hitExtraAction) hitExtraAction(hit);
        }
    });
    closeAction(steps, restAfter(hitFrame));
    endStep(steps);
    hero.run(std::move(steps));
}

void qnBaseMagicAttack::action() {
    Heroes targets = beginAction();
    if (targets.empty()) return;
    TimedSteps steps;
    startStep(steps);
    steps.at(targetFrame).then([this, targets] {
        for (qnHero* target : targets) target->showEffect(skillRecord.targetEffectId);
    });
    steps.at(hitFrame).blow([this, targets] {
        for (qnHero* target : targets) {
            Hit hit = calcDamage(hero, *target, *this, &targets);
            hit.struck = target;
            if (hit.amount > 0 && hitExtraAction) hitExtraAction(hit);
        }
    });
    closeAction(steps, restAfter(hitFrame));
    endStep(steps);
    hero.run(std::move(steps));
}

void qnBaseMissileAttack::action() {
    Heroes targets = beginAction();
    // Reset before the check for no targets, so that the counts of the previous action don't
    // linger.
    hitIndex = 0;
    missiles_ = targets.size();
    if (targets.empty()) return;
    TimedSteps steps;
    startStep(steps);
    steps.at(hitFrame).blow([this, targets] {
        for (qnHero* target : targets) createMissileEffect(*target, *this, false, targets);
    });
    // There is no endStep here as in the other two attacks, because the action lasts until hited
    // has counted the last missile.
    closeAction(steps, restAfter(hitFrame));
    hero.run(std::move(steps));
}

void qnBaseMissileAttack::hited(const Hit& hit) {
    // With three targets, the first two arrivals leave the action running and the third, 3 >= 3,
    // ends it before its own extra action runs.
    if (++hitIndex >= missiles_) actioning = false;
    if (hitExtraAction) hitExtraAction(hit);
}
