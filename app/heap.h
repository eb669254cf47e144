// Makes the allocator return freed memory to the system.
#pragma once

void giveLargeBlocksBack();  // call once, at the start
void giveGapsBack();         // call once a second
