// Prices made up of several things.
#pragma once
#include "protocol/holdings.h"

bool ownsAll(const AwardList& costs);
// Whether the player can pay. If not, shows where to get the first thing that is missing.
bool affordAll(const AwardList& costs);
