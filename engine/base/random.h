// Random numbers, the same on every machine for the same seed: one general stream for quick choices, and separate
// streams for battles, so that a battle can be replayed from its seed.
#pragma once
#include "engine/std.h"

class RandomStream {
public:
    explicit constexpr RandomStream(std::uint64_t seed) : state_(seed) {}
    int between(int low, int high);  // inclusive

private:
    std::uint64_t state_;
};

int random(int low, int high);  // inclusive
void seedRandom(std::uint64_t seed);
std::vector<int> getRandomIndex(int n, int k);  // k different numbers from 1 to n, in random order

// The game's test of a chance per mille, using a draw from 0 to 100. Certain and impossible chances draw nothing.
template <class Draw>
bool isSucceedRate(double perMille, Draw draw) {
    if (perMille <= 0 || perMille >= 1000) return perMille > 0;
    return draw() * 10 % 1000 <= perMille;
}
bool isSucceedRate(double perMille);  // for use outside battles
