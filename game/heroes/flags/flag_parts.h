// What the windows of the flags share.
#pragma once
#include "game/common/window/panel.h"

void showFlagItem(Panel cell, const FlagInfo& flag);  // a <flagItem/>, neither chosen nor ticked
// A <flagStand/>: the flag in its own look, with its name and skill. With `nextStar`, also what the skill will be.
void showFlagStand(Panel stand, const FlagInfo& flag, int nextStar = 0);

void showFlagDetailWndOf(const std::string& flagId);  // one that he hasn't: the first of the list
void showFlagStarDetailWnd(const Ref<FlagInfo>& flag);
