/*
 * Runs what the kinds of skill have in common: the start of an action, the shared steps of its
 * timeline, the cooldown, and the register from which skills are made. `execSkill` resets the
 * state of the action, calls the virtual `action`, then lets passives react to it. An action
 * raises `actioning` through `beginAction` and drops it in `endStep`; `checkTimeout` drops it when
 * that takes too long.
 */
#include "game/battle/rules/skill.h"

#include "engine/base/log.h"
#include "game/battle/rules/battle.h"
#include "game/common/foundation/animation_names.h"

constexpr int FlashTicks = 286;  // 11/15 of a real second: the driver runs them at the first speed

static std::string_view usualSequence(int seqIndex) {
    if (seqIndex == qnBaseSkill::NormalAttack) return ANIMATION_SEQUENCE_PHYATTACK;
    return seqIndex == qnBaseSkill::BigSkill ? ANIMATION_SEQUENCE_SKILL1 : "";
}

qnBaseSkill::qnBaseSkill(const SkillSeat& seat)
    : hero(seat.hero),
      battle(seat.hero.battle),
      skillRecord(seat.record),
      skillId(seat.record.id),
      skillSeqIndex(seat.seqIndex),
      sequenceName(usualSequence(seat.seqIndex)) {}

int qnBaseSkill::getSkillElement() const {
    return isNormalAttack() && hero.has(BuffId::PoisonedBlade) ? ESkillElement::Du : skillRecord.element;
}

// `skillCD` holds the round in which the skill is ready, so the wait shrinks without any
// countdown. Fired in round 3 with a `cd` of 2 it holds 5: round 4 gives 1, round 5 gives 0, and
// later rounds go negative.
int qnBaseSkill::getSkillCD() const { return skillCD - battle.rounds.getAccumRound(); }

bool qnBaseSkill::isCoolDowning() const { return hero.isMirror(Mirror::Held) || getSkillCD() > 0; }

void qnBaseSkill::resetSkillCD() {
    triggerRound = battle.rounds.getAccumRound();
    skillCD = triggerRound + skillRecord.cd;
}

void qnBaseSkill::calCallNumber(int uses) {
    callNumber += uses;
    if (hero.isLeft()) battle.show(cue::SkillUsed{&hero, skillSeqIndex});
}

void qnBaseSkill::popupSkillBubble(double delay) {
    if (skillSeqIndex > BigSkill) battle.show(cue::PassiveIcon{&hero, skillId, float(delay)});
}

// ---- Starting it

void qnBaseSkill::begin() {
    // Takes the flag from the unit and clears it, so that it counts for one action only.
    mustViolent = std::exchange(hero.nextMustViolent, false);
    lastBeginTime = hero.awakeTicks();
    thisRoundHitCount = 0;
}

void qnBaseSkill::announceBigSkill() {
    if (!isBigSkill()) return;
    battle.rounds.restartWatchdog();
    battle.show(cue::BigSkillFlash{&hero});
}

void qnBaseSkill::execSkill() {
    begin();
    action();
    if (hero.flowingShield) hero.flowingShield->actionActionAction(*this);
    announceBigSkill();
    // While a redo runs, the passives stay silent; `flowingShield` has already reacted above.
    if (battle.qte.isQteRedoing(hero)) return;
    for (auto& passive : hero.skillList)
        if (passive->passiveTriggerType == EPassiveTriggerType::ActionAction) passive->actionActionAction(*this);
}

void qnBaseSkill::execSkillContinue() {
    begin();
    actionContinue();
    announceBigSkill();
}

void qnBaseSkill::checkTimeout() {
    if (!actioning || hero.awakeTicks() - lastBeginTime < maxTimeout) return;
    // Only the flag is dropped here; steps still planned on the unit's timeline are not stopped.
    actioning = false;
    ++battle.timeouts;
    echo(format("battle: skill %d of hero %s has not ended in time", skillId, hero.getHeroId()));
}

// ---- What actions are made of

Heroes qnBaseSkill::beginAction() {
    Heroes targets = selectTargets();
    actioning = !targets.empty();
    if (actioning) calCallNumber();
    return targets;
}

void qnBaseSkill::playStart() {
    popupSkillBubble();
    hero.setAnimation(sequenceName);
    hero.showEffect(skillRecord.riseEffectId);
}

void qnBaseSkill::enterIdle() {
    if (!hero.isDie() && hero.state() != HeroState_Win) hero.playIdle();
}

void qnBaseSkill::playBigSkillScreenAnim(TimedSteps& steps) {
    battle.playSound("audio/sound/tz_ui_bigskill.mp3");
    // A unit that is not on the left skips the flash and its wait, so the field darkens at once.
    if (hero.isLeft()) steps.then([this] { hero.flashing = true; }).waitTicks(FlashTicks);
    steps.then([this] {
        hero.flashing = false;
        battle.dark.showDarkNode(hero);
        battle.pauseExclude(hero);
    });
}

void qnBaseSkill::startStep(TimedSteps& steps) {
    // The mark comes first, so that a later `at(hitFrame)` is measured from the start of the
    // animation.
    steps.mark().then([this] { playStart(); });
}

void qnBaseSkill::closeAction(TimedSteps& steps, double rest) {
    steps.wait(rest).moveHome().then([this] { enterIdle(); });
}

void qnBaseSkill::endStep(TimedSteps& steps) {
    steps.wait(FIGHT_NORMAL_WAIT_TIME).then([this] { actioning = false; });
}

// ---- The register

static std::map<int, SkillMaker>& makers() {
    // Built on first use, because skills may register from static initialisers that run before
    // those of this file.
    static std::map<int, SkillMaker> all;
    return all;
}

bool registerSkill(int skillId, SkillMaker maker) {
    // A second maker for the same id replaces the first.
    makers()[skillId] = std::move(maker);
    return true;
}

bool isSkillExist(int skillId) { return makers().contains(skillId); }

std::unique_ptr<qnBaseSkill> createSkill(qnHero& hero, int skillId, int seqIndex) {
    const HeroSkillRow* record = qnHeroSkillTable.getRecord(skillId);
    auto maker = makers().find(skillId);
    if (!record || maker == makers().end()) return nullptr;
    // The skill keeps references to the unit and to the record, so both must outlive it.
    return maker->second({hero, *record, seqIndex});
}
