// Windows for raising a hero, and the windows of other features they lead to
#pragma once
#include "game/common/window/openers.h"
#include "protocol/hero_soul.h"

void showHeroDetailWnd(int templateId);
void showHeroSkillInheritWnd(int templateId);             // the hero who teaches
void showHeroEquipSelectWnd(int heroTid, int equipType);  // EEquipType of the slot
void showHeroEquipStarWnd(int heroTid);
void showHeroGemWnd(int heroTid);

// Hints
void showTipSkillWnd(HeroSkillInfo slot, int heroTid);
void showTipBuffWnd(int buffId);
void showTipMowenSuitWnd(int buffId, int suitId);  // a bonus, and the rune suit that gives it

// Results of growth
void showShowHeroJinjieWnd(int templateId);                            // new colour
void showHeroStarWnd(const HeroBaseInfo& hero);                        // new star
void showShowHeroFateWnd(const FateHeroInfo& grown);                   // the bond as it was before it grew
void showHeroSoulLevelUpWnd(const HeroSoulEntry& soul, int heroType);  // an awakened soul, and its hall

// Equipment and runes
void showEquipSuitWnd(int heroType, int quality);  // quality of the equipment suit
void showMowenSuitWnd();
void showMowenDecomposeWnd();                                // breaks down runes to make room
void showMowenCompareWnd(Ref<MowenInfo> rune, int heroTid);  // with the one this hero wears

// Other players
void showHeroShare(int hero);       // asks, then shows the hero in the world chat
void showRankOfType(int rankType);  // fetches and shows the list of an ERankType
