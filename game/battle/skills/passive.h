// A skill that waits at one point of a hit or a turn.
#pragma once
#include "game/battle/skills/deeds.h"

class Passive : public qnBaseSkill {
public:
    Passive(const SkillSeat& seat, EPassiveTriggerType point) : qnBaseSkill(seat) { passiveTriggerType = point; }

protected:
    // Its icon pops up and its use counts. It cools down only when the turn ends, so it may fire with every hit till then.
    void fire() {
        popupSkillBubble();
        calCallNumber();
        skillTrigger = true;
    }
    double ratio() const { return getDamageRatioBase(); }
    Heroes enemies(ETargetType rule) {
        sideType = ESideType::Enemy;
        return selectTarget(hero, *this, sideType, rule);
    }
};

// Passives that strike make no hits of which other passives would take notice.
inline bool isAction(const qnBaseSkill& skill) { return skill.skillRecord.type != qnBaseSkill::TriggerOnlyType; }
