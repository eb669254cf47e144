// The effects of the idle battle: rows of qnHeroEffectTable, as in a real battle. Each is a node that removes itself
// when it is over. Both functions return null if nothing was made: for id 0, or without a unit or a target.
#pragma once
#include "engine/scene/node.h"

class IdleUnit;
class tzGuajiHero;
struct HeroSkillRow;

Node* createInstantEffect(IdleUnit* unit, int effectId);
// Flies straight to where the target stands now, and hits whatever the attacker is targeting on arrival.
Node* createMissileEffect(tzGuajiHero& attacker, const HeroSkillRow& skill, int effectId);
