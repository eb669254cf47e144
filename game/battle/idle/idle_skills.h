// How heroes attack in the idle battle. Every skill is a row of qnIdleSkillTable; its effects and sound come from its
// row in qnHeroSkillTable. Each hit goes to the hero's target at that moment.
#pragma once
#include "game/common/tables/idle_tables.h"
#include "game/common/tables/skill_tables.h"

class tzGuajiHero;

// Both replace whatever the hero was doing; a hero without that skill carries on.
void startNormalAttack(tzGuajiHero& hero);  // two light strikes and a full one, repeated forever
void startBigSkill(tzGuajiHero& hero);      // once, and then the normal attack

// One hit. Its damage depends only on the chapter. It may splash onto monsters nearby, and onto the target again.
void calcDamage(tzGuajiHero& attacker, const HeroSkillRow& skill);
