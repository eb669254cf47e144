// A quick stroke to the side over a node. Taps and slow drags stay with what lies there.
//
//     onSwipe(part("portrait"), [this](int step) { showHero(index + step); });
#pragma once
#include "engine/scene/node.h"

void onSwipe(Node&, std::function<void(int step)> swiped);  // to the left 1: the next; to the right -1
