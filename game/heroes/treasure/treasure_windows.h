// The windows of the treasures, and their shared parts
#pragma once
#include "game/common/tables/relic_tables.h"
#include "game/common/window/panel.h"

void showTreasureUpWnd(int treasureId);
void showTreasureAttrTipWnd(int heroType);  // a hall's bonus
void showTreasureFastUpWnd();               // what the last upgrade has changed
void showTreasureSmeltWnd();

void showTreasureIcon(Panel cell, const TreasureRow& treasure);  // in its "treasure" frame
// Shows the copies owned and needed for the next level, as "count" and "copies".
void showTreasureCopies(Panel panel, const TreasureRow& treasure);
