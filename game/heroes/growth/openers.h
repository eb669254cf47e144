// The windows in which a hero is raised, and those of other features to which they lead.
#pragma once
#include "game/common/window/openers.h"
#include "protocol/hero_soul.h"

void showHeroDetailWnd(int templateId);                   // a template id
void showHeroSkillInheritWnd(int templateId);             // the hero who teaches
void showHeroEquipSelectWnd(int heroTid, int equipType);  // a hero, and the EEquipType of his slot
void showHeroEquipStarWnd(int heroTid);
void showHeroGemWnd(int heroTid);  // of a hero

// Hints
void showTipSkillWnd(HeroSkillInfo slot, int heroTid);  // a slot, and whose it is
void showTipBuffWnd(int buffId);
void showTipMowenSuitWnd(int buffId, int suitId);  // a bonus, and the suit of runes that gives it

// What a step of growth has brought
void showShowHeroJinjieWnd(int templateId);                            // a hero who has a new colour
void showHeroStarWnd(const HeroBaseInfo& hero);                        // or a new star
void showShowHeroFateWnd(const FateHeroInfo& grown);                   // a fate that has grown, as it was before
void showHeroSoulLevelUpWnd(const HeroSoulEntry& soul, int heroType);  // a woken soul, and its hall

// His gear
void showEquipSuitWnd(int heroType, int quality);  // a hero type, and the quality of his suit
void showMowenSuitWnd();
void showMowenDecomposeWnd();                                // breaks runes down, to make room
void showMowenCompareWnd(Ref<MowenInfo> rune, int heroTid);  // with the one that this hero wears

// Other players
void showHeroShare(int hero);       // asks, then shows that hero in the world's chat
void showRankOfType(int rankType);  // fetches the list of an ERankType and shows it
