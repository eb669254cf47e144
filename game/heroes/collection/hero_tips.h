// Small windows that explain a hero's numbers
#pragma once
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/window/panel.h"
#include "protocol/hero.h"

void showHeroAttrDetailWnd(const HeroInfo& hero);
void showHeroMowenAttrWnd(const HeroInfo& hero);  // totals of the worn runes
void showHeroAttrWnd();                           // the names of all attributes
void showHeroAbilitySkillTipWnd(const HeroAbilityRow& ability);
void showHeroJinjieGrowWnd(const HeroInfo& hero);  // what the next quality step brings

void showHeroStep(Panel column, const HeroBaseInfo& hero, int qualityLevel);  // fills a <heroStep/>
// What the worn runes add to an attribute: "120", "12.5%", "120+12.5%" or "0"
std::string getMowenTotalString(const HeroInfo& hero, int attrType, int places);
