#pragma once
#include "protocol/holdings.h"

// Turns enough fragments into the whole. `kind`: EEquipSlotType::Hero for a hero's, Bag for those of a piece.
void showFragComposeWnd(const StackInfo& fragments, int kind);
