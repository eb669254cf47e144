// How health is taken and given. Everything that a hit sets off happens within these calls, so they nest.
#pragma once
#include "game/battle/rules/defines.h"

struct Hit {
    EDamageResult result = EDamageResult::Unhit;
    double amount = 0;  // with what shields absorbed
    bool killed = false;
    qnHero* struck = nullptr;  // the target or its guard; nobody when the fox's company protects her
    bool violent() const { return result == EDamageResult::Violent; }
};

// One hit of a skill. Only with the list of all its targets can a guard step in.
Hit calcDamage(qnHero& attacker, qnHero& target, qnBaseSkill& skill, const Heroes* targets = nullptr,
               double bubbleDelay = 0);

// Damage of a known amount: only immunity and shields stand in its way. Attack types are EAttackType, or 0 for none.
// Without a type the first leaves the last point of health; only the second gives a kill its rewards and passives.
Hit calcHitValue(qnHero* attacker, qnHero& target, const qnBaseSkill* skill, double value, int attackType = 0);
Hit calcOnlyShieldValue(qnHero* attacker, qnHero& target, double value);
// A blow of a whole side, spread by chance; answers the damage.
double calcLegendDamage(qnHero& target, int attackType, double value, class qnBaseLegendSkill* legender);

struct CureBubbles {
    double delay = 0.1;
    int count = 1;
    double interval = 0.2;
};
// Answers the health that was restored. It brings back the dead.
double calcCure2(qnHero* healer, qnHero& target, qnBaseSkill* skill, double amount, CureBubbles bubbles = {});
