// Requests about one rune, wherever it is.
#pragma once
#include "protocol/rune.h"

EquipSlot getMowenSlot(const MowenInfo& rune);  // on its wearer, or in the bag

void toggleMowenLock(const MowenInfo& rune);
void markMowenSeen(const MowenInfo& rune);
void wearMowen(const MowenInfo& rune, int heroTid);  // asks before it is taken from another hero
