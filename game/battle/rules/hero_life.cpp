// A unit's life: it runs in, makes its entrance, fights, dies, may revive, and may cheer.
#include "game/battle/rules/battle.h"
#include "game/battle/rules/skill.h"
#include "game/common/foundation/animation_names.h"

constexpr float RunInDistance = 438;
constexpr double ShowRest = 0.25;
constexpr int DeathDelay = TicksPerSecond * 8 / 10;  // how long it stands without health
constexpr double CorpseTime = 3, CorpseFade = 1;
constexpr double LongestRevival = 1.8;  // real seconds
constexpr float RevivalFade = 0.25f;

// The new state waits in nextState_ until changeState takes it, so the last request before that
// wins. Asking again for a revival that is under way cancels whatever was pending.
void qnHero::setCurrState(HeroState state) {
    if (state != state_) nextState_ = state;
    else if (state == HeroState_Revive) nextState_ = HeroState_Invalid;  // healed again just before falling
}

void qnHero::update() {
    updateLife();
    updateTurn();
    // Counts the updates in a row that morale has been full, and falls back to 0 as soon as it
    // isn't.
    lastMpFullAccumTime = curMp >= maxMp ? lastMpFullAccumTime + 1 : 0;
}

// An update either changes the state or counts down the current one, so a Show or Revive keeps its
// full number of ticks. When they run out, Fight is requested and begins an update later.
void qnHero::updateLife() {
    if (nextState_ != HeroState_Invalid) changeState();
    else if ((state_ == HeroState_Show || state_ == HeroState_Revive) && --stateTicksLeft_ <= 0)
        setCurrState(HeroState_Fight);

    if (curHp > 0) {
        deadTicks_ = 0;
    } else if (state_ != HeroState_Die && isDie()) {
        // The count goes on while the unit is the target of battle.qte, so if the delay has passed
        // by then, it falls as soon as it is released. Any health gained before that starts the
        // count again from 0.
        bool due = ++deadTicks_ > DeathDelay && battle.qte.getQteTarget() != this;
        if (due || battle.isSkiped()) setCurrState(HeroState_Die);
    }
}

void qnHero::changeState() {
    // Both fields are settled before the handlers below run, so a handler can request the
    // following state without having it wiped.
    HeroState former = std::exchange(state_, std::exchange(nextState_, HeroState_Invalid));
    if (former == HeroState_Die) leaveDeath();
    if (former == HeroState_Revive) playIdle();
    switch (state_) {
        case HeroState_Enter: return runIn();
        case HeroState_Show: return show();
        case HeroState_Die: return die();
        case HeroState_Revive: return revive();
        case HeroState_Win:
            look = {};  // a big skill may have hidden it
            return setAnimation(ANIMATION_SEQUENCE_WIN, true);
        default: isReadyFight = true;
    }
}

void qnHero::comeIn() {
    setPosition(fixPosition - Point{towardsEnemy(forceType) * RunInDistance, 0});
    setCurrState(HeroState_Enter);
}

// Skips the delay and the wait for the next update, and replaces any pending change. A unit that
// is already dying is left alone, so its death doesn't start twice.
void qnHero::dieNow() {
    if (state_ == HeroState_Die) return;
    nextState_ = HeroState_Die;
    changeState();
}

void qnHero::runIn() {
    // Picks of 10 and 3, for example, give a run of 438 in 1.4 seconds. This start replaces the
    // one set by comeIn, which held only until the state changed.
    float distance = RunInDistance * float(battle.pick(9, 11)) / 10;
    double seconds = 1.1 + battle.pick(0, 6) / 10.0;
    run(std::move(TimedSteps().moveHome(seconds).then([this] { setCurrState(HeroState_Show); })));
    setPosition(fixPosition - Point{towardsEnemy(forceType) * distance, 0});
    setAnimation(ANIMATION_SEQUENCE_RUN, true);
}

void qnHero::show() {
    for (auto& skill : skillList)
        if (skill->passiveTriggerType == EPassiveTriggerType::InitShow) skill->action();
    stateTicksLeft_ = ticksOf(getAnimDuration(ANIMATION_SEQUENCE_SHOW) + ShowRest);
    playAnimationOnce(ANIMATION_SEQUENCE_SHOW);
}

// The hydra stays on the field, where its runes may revive it. A phantom bursts instead of fading.
void qnHero::die() {
    bool hydra = getTemplateId() == BossTemplate::Hydra;
    bool fades = !hydra && getTemplateId() != BossTemplate::Phantom;
    std::string_view sequence = hydra ? "die1" : ANIMATION_SEQUENCE_DIE;
    double length = getAnimDuration(sequence);
    resume();
    battle.show(cue::Animation{this, std::string(sequence)});
    execDiedEnd_ = false;

    TimedSteps steps;
    // In a skipped battle the death counts at once instead of after the animation.
    steps.wait(battle.isSkiped() ? 0 : length).then([this] { checkPassiveDiedEndSkill(); });
    // The corpse lies until CorpseTime in all: an animation of 1.2 seconds is followed by a wait
    // of 1.8. A long one still gets 0.1.
    steps.at(length).wait(std::max(CorpseTime - length, 0.1));
    if (fades) steps.then([this] { battle.show(cue::Fade{this, false, CorpseFade}); }).wait(CorpseFade);
    if (hydra) steps.then([this] { setAnimation("die2", true); });
    else steps.then([this] { look.visible = look.hudVisible = false; });
    // The steps have a timeline of their own, so that leaveDeath and leaveField can stop them.
    dying_.run(std::move(steps));

    if (runeAura) battle.show(cue::EffectEnd{this, runeAura->effectId});
    bool sinks = getTemplateId() == BossTemplate::Rune && sunkenHp > 0;
    if (!sinks) battle.show(cue::Died{this});
}

// Runs once per death, either from the timeline of die or from leaveDeath; execDiedEnd_ tells the
// latter whether it is still owed. A unit that has been healed by now isn't a real death, so it
// keeps the focus and gives nobody a kill.
void qnHero::checkPassiveDiedEndSkill() {
    execDiedEnd_ = true;
    isRealDied = isDie();
    if (!isRealDied) return;
    if (isSame(battle.focus.target)) battle.focus.target = nullptr;
    battle.balls.heroDied(*this);
    if (lastAttacker) ++lastAttacker->killStat;
}

void qnHero::leaveDeath() {
    look.visible = look.hudVisible = true;
    // Stopped first, or a later step would fade or hide the revived unit.
    dying_.stop();
    if (!execDiedEnd_) checkPassiveDiedEndSkill();
    isRealDied = false;
    setMaxHpShare(0);
    // Comes after the share is reset, so that health is capped by the new maximum.
    curHp = std::min(curHp, maxHp);
    battle.show(cue::Fade{this, true, RevivalFade});
}

void qnHero::revive() {
    battle.log.add(REPORT_TYPE_REVIVE, *this);
    resume();
    // Counted in real seconds, unlike the entrance: an idle animation of 2.4 seconds is cut to
    // 1.8. updateLife counts the ticks down.
    stateTicksLeft_ = int(std::min(getAnimDuration(ANIMATION_SEQUENCE_IDLE), LongestRevival) * TicksPerRealSecond);
    setAnimation(getTemplateId() == BossTemplate::Hydra ? "skill5" : ANIMATION_SEQUENCE_IDLE);
    if (getTemplateId() != BossTemplate::Rune) battle.show(cue::Revived{this});
    else if (runeAura) battle.show(*runeAura);
}

void qnHero::leaveField() {
    onField = false;
    stopAllActions();
    dying_.stop();
    // Takes away only the missiles this unit fired. Those aimed at it fly on, but they skip their
    // hit because onField is now false.
    battle.flights.remove_if([this](const Flight& flight) { return flight.missile.attacker == this; });
    battle.show(cue::Leave{this});
}
