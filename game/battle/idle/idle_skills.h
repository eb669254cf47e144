// How heroes attack in the idle battle. Every skill is a row of qnIdleSkillTable; its effects and its sound are those of
// its row of qnHeroSkillTable. Each hit goes to whomever the hero has as his target at that moment.
#pragma once
#include "game/common/tables/idle_tables.h"
#include "game/common/tables/skill_tables.h"

class tzGuajiHero;

// Each takes the place of whatever he was doing; a hero without that skill goes on.
void startNormalAttack(tzGuajiHero& hero);  // two light strikes and a full one, without end
void startBigSkill(tzGuajiHero& hero);      // once, and then the normal attack

// One hit. It depends on the chapter alone, and may splash onto monsters near the target, and onto the target again.
void calcDamage(tzGuajiHero& attacker, const HeroSkillRow& skill);
