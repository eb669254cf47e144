// Selling items and props for money
#pragma once
#include "game/heroes/bag/bag_entry.h"

void showBagItemSellWnd(const BagEntry& entry);  // part of one stack
void showBagItemFastSellWnd();                   // whole stacks that the player selects
void showBagItemExpireTmWnd();                   // all expired props
