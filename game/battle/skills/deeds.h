// The vocabulary of the skill rows.
#pragma once
#include "game/battle/skills/acting_skill.h"

inline constexpr double Dash = FIGHT_CHARGE_TIME * 30;  // a `run` that takes next to no time
inline constexpr std::string_view CureSound = "audio/sound/tz_cure.mp3", RiseSound = "audio/sound/tz_rise_normal.mp3";

// Gives a buff from the skill's unit. The amount is the number of layers, or the shield's strength.
void give(qnBaseSkill& skill, qnHero& receiver, int buffId, std::optional<double> amount = {});

// ---- Amounts: the skill's ratio of its unit's attack, or of its maximum health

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
void reorder(qnCombatPlayer& side);  // call after adding or moving a unit; the order of turns changes next round

// ---- Riders and conditions

Rider leaves(int buffId);  // given to the unit struck, which may be a guard
Condition has(int buffId);
bool isLastTarget(ActingSkill& skill, const qnHero& target);

// ---- Damage that isn't a hit: it is never dodged or critical, and only passives for kills and deaths react to it

void strikeWithBolt(qnHero& caster, qnHero& target, double amount);
void throwIceCrystals(qnHero& thrower, qnHero& struck, double amount);  // from the struck unit at everybody around it
