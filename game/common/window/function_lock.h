// Whether the player can use a function of the game (EFuncType) yet. Every way into a feature checks this first.
#pragma once
#include "engine/std.h"

bool isLockNoTip(int function);   // functions without a row in the table stay locked
bool isLockAndTip(int function);  // also opens a window that says what unlocks it
void showLockTipWnd(int function);

// Whether the player can skip battles of this type yet. With `showTip`, says when that will be.
bool combatSkip(int combatType, bool showTip = false);

// Parts of the guild (ElegionFuncType) open with its level.
bool isLegionLockNoTip(int part);
bool isLegionLockAndTip(int part);

// The player's progress. The campaign and the guild set these functions.
struct Progress {
    std::function<bool(int chapter)> isChapterPass = [](int) { return false; };
    std::function<int()> getCurForceId = [] { return 1; };     // the current chapter
    std::function<int()> getCurForceLevel = [] { return 0; };  // the next level
    std::function<int()> getMyLegionLevel = [] { return 0; };  // 0: in no guild
};
inline Progress g_Progress;
