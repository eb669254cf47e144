// The possible contents of a box, with the odds of a random one. In a layout: <boxPreview id="contents" height="230"/>,
// then showBoxPreview(panel("contents"), boxId).
#pragma once
#include "game/common/window/panel.h"

AwardList getPreItem(int randBox);                   // grouped by kind, heroes first; the best first within a kind
void showBoxPreview(const Panel& place, int boxId);  // an unknown box shows nothing
