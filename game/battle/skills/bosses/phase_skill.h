// A boss's passive that takes over the start or the end of its turn, plays a little scene and hands the turn back.
#pragma once
#include "game/battle/skills/passive.h"

class PhaseSkill : public Passive {
public:
    PhaseSkill(const SkillSeat& seat, EPassiveTriggerType phase, std::string_view sequence) : Passive(seat, phase) {
        sequenceName = sequence;
    }
    bool actionActionBegin() final { return takeOver(&qnHero::createActionBegin); }
    bool actionActionEnd() final { return takeOver(&qnHero::createActionEnd); }

protected:
    virtual bool isDue() { return true; }  // asked once it is off cooldown; choose targets here
    virtual void start() { playStart(); }
    virtual void play(TimedSteps& steps) = 0;

private:
    bool takeOver(void (qnHero::*handBack)()) {
        if (isCoolDowning() || !isDue()) return false;
        calCallNumber();
        resetSkillCD();
        TimedSteps steps;
        play(steps.then([this] { start(); }));
        closeAction(steps, restAfter(steps.sinceMark()));
        steps.wait(FIGHT_NORMAL_WAIT_TIME).then([this, handBack] { (hero.*handBack)(); });
        hero.run(std::move(steps));
        return true;
    }
};
