// Has the allocator give back to the system what is freed.
#pragma once

void giveLargeBlocksBack();  // from now on
void giveGapsBack();         // once a second
