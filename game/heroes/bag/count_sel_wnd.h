// The player chooses how many of a stack he means. Closing answers 0; the back key answers nothing.
#pragma once
#include "protocol/holdings.h"

using CountAnswer = std::function<void(int count)>;
void showBagItemCountSelWnd(const AwardInfo& owned, CountAnswer answer);                // starts at one
void showDecomposeHeroCountSelWnd(const StackInfo& heroFragments, CountAnswer answer);  // starts at all
