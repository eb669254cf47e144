// Frees unused memory, at the end of a frame and only on request. Changes of state and large windows request it, as
// nobody notices a short stall then.
#pragma once
#include "engine/std.h"

void testUnusedMem();                        // requests it
void onPurge(std::function<void()> purger);  // runs in order: pools first, then the caches that they hold on to
void updateMemory();                         // runs last in each frame
