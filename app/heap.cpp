#include "app/heap.h"

#include <malloc.h>

#include <future>

#include "engine/scene/node.h"

// Left to itself the allocator learns to keep even a backdrop's megabytes when they are freed, once for each thread.
void giveLargeBlocksBack() {
    constexpr int Large = 512 << 10, KeptAtHand = 4 << 20;
    mallopt(M_MMAP_THRESHOLD, Large);
    mallopt(M_TRIM_THRESHOLD, KeptAtHand);
}

// Windows that have gone leave gaps between the blocks in use, which the allocator gives back only when it is asked.
void giveGapsBack() {
    constexpr int ManyNodes = 1000;
    static int mostNodes = 0;
    static std::future<int> trimming;  // it takes a few milliseconds
    mostNodes = std::max(mostNodes, Node::living);
    if (mostNodes - Node::living < ManyNodes) return;
    mostNodes = Node::living;
    trimming = std::async(std::launch::async, malloc_trim, 0);
}
