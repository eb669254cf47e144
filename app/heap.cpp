#include "app/heap.h"

#include <malloc.h>

#include <future>

#include "engine/scene/node.h"

// By default the allocator learns to keep even a backdrop's megabytes once they are freed, separately for each thread,
// and gives every painter thread a heap of its own, with gaps of its own.
void giveLargeBlocksBack() {
    constexpr int Large = 512 << 10, KeptAtHand = 4 << 20;
    mallopt(M_MMAP_THRESHOLD, Large);
    mallopt(M_TRIM_THRESHOLD, KeptAtHand);
    mallopt(M_ARENA_MAX, 2);
}

// Closed windows leave gaps between the blocks in use, which the allocator only returns on request.
void giveGapsBack() {
    constexpr int ManyNodes = 2000;
    static int nodes = 0, gone = 0;
    static std::future<int> trimming;  // in the background, as it takes a few milliseconds
    gone += std::max(0, std::exchange(nodes, Node::living) - Node::living);
    if (gone < ManyNodes) return;
    gone = 0;
    trimming = std::async(std::launch::async, malloc_trim, 0);
}
