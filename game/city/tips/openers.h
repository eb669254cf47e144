// Tooltips and celebrations opened by the features. Those that every icon needs (showAwardTip, showTextTip,
// showGetWayWnd...) are in game/common/window/openers.h.
#pragma once
#include "game/battle/line_up/openers.h"
#include "game/heroes/growth/openers.h"

// Tooltips
struct GemTip {
    int heroTid = 0;  // wearer of the piece; 0: in the bag
    EquipInfo equip;
    int index = 0;  // of the hole
    bool viewOnly = false;
};
void showGemTipsWnd(GemTip tip);
void showOwnHeroTip(const HeroInfo& hero, bool detail);  // `detail`: adds a button to the hero's own window

// Growth
void showEquipStarWnd(const EquipInfo& before, const EquipInfo& now);
void showChatHole5InfoWnd(const EquipInfo& piece);  // all its holes now have the same shape
void showShowTechStarWnd(int level, int legend);    // the new level of its skill, and the legend
void checkShowLevelUpWnd();                         // if a level-up is waiting and no tutorial is running
void checkShowHomeLevelUpWnd(int level);            // the main tower's new level

// New content
void showNewBossWnd(int templateId, Next next);       // `next` follows the introduction
void showNewForceChapterWnd(int chapter, Next next);  // `next` isn't run for chapter 1
void showBgzPassWnd();                                // ends with Event_BalanceOver_Win
