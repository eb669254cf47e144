// Shared parts of the flag windows
#pragma once
#include "game/common/window/panel.h"

void showFlagItem(Panel cell, const FlagInfo& flag);  // a <flagItem/>, not selected or ticked
// A <flagStand/>: the flag in its own look, with its name and skill. With `nextStar`, also what the skill will be.
void showFlagStand(Panel stand, const FlagInfo& flag, int nextStar = 0);

void showFlagDetailWnd();                             // the player's own
void showFlagDetailWndOf(const std::string& flagId);  // selects the first flag if the player doesn't have this one
void showFlagStarDetailWnd(const Ref<FlagInfo>& flag);
