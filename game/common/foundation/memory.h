// Frees what nothing uses any more, once at the end of a frame in which somebody asked for it: a change of state or a
// large window knows that a short stall goes unnoticed now.
#pragma once
#include "engine/std.h"

void testUnusedMem();                        // asks for it
void onPurge(std::function<void()> purger);  // pools first, then the caches that they hold on to
void updateMemory();                         // the last manager of each frame
