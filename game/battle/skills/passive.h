// A skill that is triggered at one point of a hit or a turn.
#pragma once
#include "game/battle/skills/deeds.h"

class Passive : public qnBaseSkill {
public:
    Passive(const SkillSeat& seat, EPassiveTriggerType point) : qnBaseSkill(seat) { passiveTriggerType = point; }

protected:
    // Shows its icon and counts a use. It may fire with every hit, as its cooldown only starts when the turn ends.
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

// False for passives: their strikes don't set off other passives.
inline bool isAction(const qnBaseSkill& skill) { return skill.skillRecord.type != HeroSkillRow::Passive; }
