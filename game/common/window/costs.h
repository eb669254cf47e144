// Prices that are made of several things.
#pragma once
#include "protocol/holdings.h"

bool ownsAll(const AwardList& costs);
// Whether the player has all of it. If not, he is led to where he can get the first thing that is short.
bool affordAll(const AwardList& costs);
