// The windows of the treasures, and what they share.
#pragma once
#include "game/common/tables/relic_tables.h"
#include "game/common/window/panel.h"

void showTreasureUpWnd(int treasureId);
void showTreasureAttrTipWnd(int heroType);  // what a hall gives
void showTreasureFastUpWnd();               // what the last upgrade has changed
void showTreasureSmeltWnd();

void showTreasureIcon(Panel cell, const TreasureRow& treasure);  // in its "treasure" frame
// His copies against the cost of the next level, as "count" and "copies".
void showTreasureCopies(Panel panel, const TreasureRow& treasure);
