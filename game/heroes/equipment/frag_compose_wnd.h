#pragma once
#include "protocol/holdings.h"

// Combines enough fragments. `kind`: EEquipSlotType::Hero for a hero, Bag for a piece of equipment.
void showFragComposeWnd(const StackInfo& fragments, int kind);
