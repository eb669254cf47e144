// The effects of the idle battle: rows of qnHeroEffectTable, as in a battle. Each is a node that goes when it is over. Both
// functions give null where nothing was made: for the id 0, and without a unit or a target.
#pragma once
#include "engine/scene/node.h"

class IdleUnit;
class tzGuajiHero;
struct HeroSkillRow;

Node* createInstantEffect(IdleUnit* unit, int effectId);
// It flies straight to where his target stands now, and hits whomever he has as his target by then.
Node* createMissileEffect(tzGuajiHero& attacker, const HeroSkillRow& skill, int effectId);
