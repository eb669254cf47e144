// Tooltips and celebrations that the features open. Those that every icon needs (showAwardTip, showTextTip,
// showGetWayWnd...) stand a floor lower, in game/common/window/openers.h.
#pragma once
#include "game/battle/line_up/openers.h"
#include "game/heroes/growth/openers.h"

// Tooltips
struct GemTip {
    int heroTid = 0;  // who wears the piece; 0: it lies in the bag
    EquipInfo equip;
    int index = 0;  // of the hole
    bool viewOnly = false;
};
void showGemTipsWnd(GemTip tip);
void showOwnHeroTip(const HeroInfo& hero, bool detail);  // with all that he wears; `detail`: a way to his own window

// What has grown
void showEquipStarWnd(const EquipInfo& before, const EquipInfo& now);
void showChatHole5InfoWnd(const EquipInfo& piece);  // all its holes have one shape now
void showShowTechStarWnd(int level, int legend);    // the new level of its skill, and the legend
void checkShowLevelUpWnd();                         // if a level-up waits, and no guide runs
void checkShowHomeLevelUpWnd(int level);            // the main tower's new level

// What is new
void showNewBossWnd(int templateId, Next next);       // `next` follows his introduction
void showNewForceChapterWnd(int chapter, Next next);  // `next` isn't run for chapter 1
void showBgzPassWnd();                                // ends with Event_BalanceOver_Win
