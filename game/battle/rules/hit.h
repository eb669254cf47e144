// The stages of one hit of a skill, for the formula and its tests.
#pragma once
#include "game/battle/rules/battle.h"
#include "game/battle/rules/skill.h"

struct Blow {
    qnHero& attacker;
    qnHero& target;
    qnBaseSkill& skill;
    bool violent = false;
    Battle& battle = attacker.battle;
    BattleBuffs& buffs = *battle.buffs;
};

// chances.cpp: per mille. The critical chance also shows the runes involved, and uses up a full tear.
double calcViolentRate(const Blow& blow);
double calcUnhitRate(const Blow& blow);

// damage_steps.cpp
double calcStepBase(const Blow& blow);
double calcStepSkill(double damage, const Blow& blow);
double calcExtraDamage(double damage, const Blow& blow);
double calcPvPPowerAdd(double damage, const Blow& blow);

// triggers.cpp: what passives, buffs, runes and legends do before, during and after the hit.
void calcDamageTriggerBefore(const Blow& blow);
double calcDamageTriggerIng(double damage, const Blow& blow);
double calcBuffTrigger(double damage, const Blow& blow);
void calcAfterHit(double dealt, const Blow& blow);
void calcDamageTriggered(double amount, const Blow& blow);

// Gives `to` the buffs on one of the hero's arms lists.
void giveArmsBuffs(qnHero& hero, int armsBuffId, qnHero& to);

// Calls each of the hero's skills that is triggered at that moment, in list order.
template <class Call>
void forPassives(qnHero& hero, EPassiveTriggerType moment, Call call) {
    for (auto& skill : hero.skillList)
        if (skill->passiveTriggerType == moment) call(*skill);
}
