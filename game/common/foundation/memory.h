// Frees unused memory, at the end of a frame and only on request. Changes of state and large windows request it, as
// nobody notices a short stall then.
#pragma once

void testUnusedMem();  // requests it
void updateMemory();   // runs last in each frame
