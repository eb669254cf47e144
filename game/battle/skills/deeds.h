// The words in which the rows of skills are written.
#pragma once
#include "game/battle/skills/acting_skill.h"

inline constexpr double Dash = FIGHT_CHARGE_TIME * 30;  // a `run` in no time
inline constexpr std::string_view CureSound = "audio/sound/tz_cure.mp3", RiseSound = "audio/sound/tz_rise_normal.mp3";

// From the skill's unit. The amount is a number of layers, or a shield's strength.
void give(qnBaseSkill& skill, qnHero& receiver, int buffId, std::optional<double> amount = {});

// ---- Amounts: the skill's ratio of its unit's own attack, or of its maximum health

using Amount = double (*)(const qnBaseSkill&);
double ofAttack(const qnBaseSkill& skill);
double ofHealth(const qnBaseSkill& skill);

// ---- Deeds

Deed gives(int buffId, int layers = 1);
Deed heals(Amount amount);
Deed shields(int buffId, Amount amount);
void guards(qnBaseSkill& skill, qnHero& ward);
void cleanses(qnBaseSkill& skill, qnHero& receiver);
Deed shows(int HeroSkillRow::* effect);
void stealMorale(qnHero& thief, qnHero& victim, double most);
void reorder(qnCombatPlayer& side);  // after a unit has come or moved: the turns follow from the next round on

// ---- Riders and conditions

Rider leaves(int buffId);  // on whom the hit struck, who may be a guard
Condition has(int buffId);
bool isLastTarget(ActingSkill& skill, const qnHero& target);

// ---- Damage that is no hit: no chance decides it, and no passive but those of kills and deaths hears of it

void strikeWithBolt(qnHero& caster, qnHero& target, double amount);
void throwIceCrystals(qnHero& thrower, qnHero& struck, double amount);  // from that unit at all around it
