// Selling items and props back for money.
#pragma once
#include "game/heroes/bag/bag_entry.h"

void showBagItemSellWnd(const BagEntry& entry);  // a part of one stack
void showBagItemFastSellWnd();                   // whole stacks that he marks
void showBagItemExpireTmWnd();                   // all props whose time is up
