// A quick sideways stroke over a node. Taps and slow drags still reach what lies there.
//
//     onSwipe(part("portrait"), [this](int step) { showHero(index + step); });
#pragma once
#include "engine/scene/node.h"

void onSwipe(Node&, std::function<void(int step)> swiped);  // 1 to the left (the next), -1 to the right
