// Requests about one rune, whether worn or in the bag
#pragma once
#include "protocol/rune.h"

MowenSlot getMowenSlot(const MowenInfo& rune);  // on its wearer, or in the bag

void toggleMowenLock(const MowenInfo& rune);
void markMowenSeen(const MowenInfo& rune);
void wearMowen(const MowenInfo& rune, int heroTid);  // asks first if another hero wears it
