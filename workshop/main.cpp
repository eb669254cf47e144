/*
 * Reads the options, runs the one command they choose and returns its exit code; options that
 * can't be understood print the fault and the usage, and return 2.
 */
#include <iostream>

#include "app/heap.h"
#include "workshop/commands.h"
#include "workshop/options.h"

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
        // Help leaves the switch and returns 0.
        case Options::Help: std::cout << Usage;
    }
    return 0;
}
