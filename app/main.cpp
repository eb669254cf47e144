#include <malloc.h>

#include <iostream>

#include "app/commands.h"
#include "app/options.h"

// Left to itself the allocator learns to keep even a backdrop's megabytes when they are freed, once for each thread.
static void giveLargeBlocksBack() {
    constexpr int Large = 512 << 10, KeptAtHand = 4 << 20;
    mallopt(M_MMAP_THRESHOLD, Large);
    mallopt(M_TRIM_THRESHOLD, KeptAtHand);
}

int main(int count, char** words) {
    giveLargeBlocksBack();
    Options options = readOptions(count, words);
    if (!options.fault.empty()) {
        std::cerr << options.fault << "\n\n" << Usage;
        return 2;
    }
    switch (options.command) {
        case Options::Play: return play(options);
        case Options::Shots: return shoot(options);
        case Options::Check: return check();
        case Options::Bench: return bench(options);
        case Options::Help: std::cout << Usage;
    }
    return 0;
}
