// Tooltips about heroes and what they wear, and the celebrations of their growth. Those that every icon needs
// (showAwardTip, showTextTip, showHeroTip...) are in game/common/window/openers.h.
#pragma once
#include "protocol/hero.h"
#include "protocol/hero_soul.h"

// Tooltips
struct GemTip {
    int heroTid = 0;  // wearer of the piece; 0: in the bag
    EquipInfo equip;
    int index = 0;  // of the hole
    bool viewOnly = false;
};
void showGemTipsWnd(GemTip tip);
void showOwnHeroTip(const HeroInfo& hero, bool detail);  // `detail`: adds a button to the hero's own window
void showTipHeroSkillWnd(int id);                        // the skills of a hero's template
void showTipSkillWnd(HeroSkillInfo slot, int heroTid);
void showTipBuffWnd(int buffId);
void showTipMowenSuitWnd(int buffId, int suitId);  // a bonus, and the rune suit that gives it

// Growth
void showShowHeroJinjieWnd(int templateId);                            // new colour
void showHeroStarWnd(const HeroBaseInfo& hero);                        // new star
void showShowHeroFateWnd(const FateHeroInfo& grown);                   // the bond as it was before it grew
void showHeroSoulLevelUpWnd(const HeroSoulEntry& soul, int heroType);  // an awakened soul, and its hall
void showEquipStarWnd(const EquipInfo& before, const EquipInfo& now);
void showChatHole5InfoWnd(const EquipInfo& piece);  // all its holes now have the same shape
void showShowTechStarWnd(int level, int legend);    // the new level of its skill, and the legend
void checkShowLevelUpWnd();                         // if a level-up is waiting and no tutorial is running
void checkShowHomeLevelUpWnd(int level);            // the main tower's new level
