// Windows for raising a hero, and the windows of other features they lead to
#pragma once
#include "game/common/window/openers.h"
#include "protocol/hero.h"

void showHeroDetailWnd(int templateId);
void showHeroSkillInheritWnd(int templateId);             // the hero who teaches
void showHeroEquipSelectWnd(int heroTid, int equipType);  // EEquipType of the slot
void showHeroEquipStarWnd(int heroTid);
void showHeroGemWnd(int heroTid);

// Equipment and runes
void showEquipSuitWnd(int heroType, int quality);  // quality of the equipment suit
void showMowenSuitWnd();
void showMowenDecomposeWnd();                                // breaks down runes to make room
void showMowenCompareWnd(Ref<MowenInfo> rune, int heroTid);  // with the one this hero wears

// Other players
void showHeroShare(int hero);       // asks, then shows the hero in the world chat
void showRankOfType(int rankType);  // fetches and shows the list of an ERankType
inline std::function<bool(int rankType)> g_rankNotice = [](int) { return false; };  // set there: an award waits
