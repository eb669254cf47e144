// What a box can give. In a layout <boxPreview id="contents" height="230"/>, and showBoxPreview(panel("contents"), boxId).
#pragma once
#include "game/common/window/panel.h"

AwardList getPreItem(int randBox);                   // kind by kind, heroes first; within a kind the best first
void showBoxPreview(const Panel& place, int boxId);  // an unknown box shows nothing
