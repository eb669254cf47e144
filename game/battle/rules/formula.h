// Damage and healing. Everything that a hit sets off happens within these calls, so they nest.
#pragma once
#include "game/battle/rules/defines.h"

struct Hit {
    EDamageResult result = EDamageResult::Unhit;
    double amount = 0;  // including what shields absorbed
    bool killed = false;
    qnHero* struck = nullptr;  // the target or its guard; null while the fox's companions protect her
    bool violent() const { return result == EDamageResult::Violent; }
};

// One hit of a skill. A guard can only step in if the list of all targets is given.
Hit calcDamage(qnHero& attacker, qnHero& target, qnBaseSkill& skill, const Heroes* targets = nullptr,
               double bubbleDelay = 0);

// Fixed damage, reduced only by immunity and shields. Attack types are EAttackType, or 0 for none. Without a type,
// calcHitValue leaves the last point of health. Only calcOnlyShieldValue rewards a kill and triggers its passives.
Hit calcHitValue(qnHero* attacker, qnHero& target, const qnBaseSkill* skill, double value, int attackType = 0);
Hit calcOnlyShieldValue(qnHero* attacker, qnHero& target, double value);
// Damage by a whole side, give or take 5 %. Returns the damage.
double calcLegendDamage(qnHero& target, int attackType, double value, class qnBaseLegendSkill* legender);

struct CureBubbles {
    double delay = 0.1;
    int count = 1;
    double interval = 0.2;
};
// Returns the health restored. Healing revives the dead.
double calcCure2(qnHero* healer, qnHero& target, qnBaseSkill* skill, double amount, CureBubbles bubbles = {});
