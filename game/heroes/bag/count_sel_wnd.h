// Asks how many of a stack the player means. Closing the window answers 0; the back key doesn't answer.
#pragma once
#include "protocol/holdings.h"

using CountAnswer = std::function<void(int count)>;
void showBagItemCountSelWnd(const AwardInfo& owned, CountAnswer answer);                // starts at one
void showDecomposeHeroCountSelWnd(const StackInfo& heroFragments, CountAnswer answer);  // starts at all
