#pragma once
#include "engine/scene/skeleton.h"

// Puts a soft shadow beneath the hard one that a figure itself has: it follows leaps and lunges, and giants cast larger
// ones. `shadow` lies next to the figure's parent.
void castShadow(Node& shadow, const Skeleton& figure);
