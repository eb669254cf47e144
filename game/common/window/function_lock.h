// May the player use a function of the game (EFuncType) yet? Every way into a feature asks first.
#pragma once
#include "engine/std.h"

bool isLockNoTip(int function);   // one without a row in the table of functions stays locked
bool isLockAndTip(int function);  // and a window tells him what opens it
void showLockTipWnd(int function);

// Whether he has come far enough to skip battles of this kind; on request he is told when he will have.
bool combatSkip(int combatType, bool showTip = false);

// Parts of the guild (ElegionFuncType) open with its level.
bool isLegionLockNoTip(int part);
bool isLegionLockAndTip(int part);

// How far the player has come, as the campaign and the guild know it: they answer here.
struct Progress {
    std::function<bool(int chapter)> isChapterPass = [](int) { return false; };
    std::function<int()> getCurForceId = [] { return 1; };     // the chapter that he fights in
    std::function<int()> getMyLegionLevel = [] { return 0; };  // 0: in no guild
};
inline Progress g_Progress;
