// Whole things, as a player gets them, and the values that follow from a thing's own level, quality and stars.
#pragma once
#include "protocol/formation.h"
#include "protocol/hero.h"

HeroInfo makeHero(GivenId id, int templateId);  // its attributes depend on the player: hero_values.h
EquipInfo makeEquip(std::string id, int templateId);
MowenInfo makeRune(std::string id, int templateId);
FlagInfo makeFlag(std::string id, int templateId);

AwardInfo drawFromBox(int pid);  // one entry of a pool of qnRandBoxTable, by weight

// Both run automatically for whatever a rule has changed.
void workOut(EquipInfo& piece);  // updates the share of its linked holes, main attributes and fight value
void workOut(MowenInfo& rune);   // updates its main attribute

void workOut(FormationInfo& legends);  // the passive skills that their levels unlock, and what they add to the heroes

void openSlots(HeroInfo& hero);                  // colour and skill slots by quality, inheritance by stars
SubAttrInfo rollSubAttr(const MowenInfo& rune);  // one that the rune doesn't have yet
