// Whole things, as they are when a player gets them, and what follows for one from its own level, quality and stars.
#pragma once
#include "protocol/formation.h"
#include "protocol/hero.h"

HeroInfo makeHero(std::string id, int templateId);  // his attributes depend on his player: hero_values.h
EquipInfo makeEquip(std::string id, int templateId);
MowenInfo makeRune(std::string id, int templateId);
FlagInfo makeFlag(std::string id, int templateId);

AwardInfo drawFromBox(int pid);  // one entry of a pool of qnRandBoxTable, by weight

// Both run by themselves for whatever a rule has changed.
void workOut(EquipInfo& piece);  // the share of its linked holes, main attributes, fight value
void workOut(MowenInfo& rune);   // its main attribute

void workOut(FormationInfo& legends);  // the passive skills that their levels open, and what they add to the heroes

void openSlots(HeroInfo& hero);  // his colour and skill slots by his quality, his inheritance by his star
SubAttrInfo rollSubAttr(const MowenInfo& rune);  // one that it hasn't yet
