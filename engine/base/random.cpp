/*
 * Advances a 64-bit state for each draw and scales the upper half of the result to the range. The
 * free functions share one stream, so each draw changes what later callers get.
 */
#include "engine/base/random.h"

// SplitMix64: three lines of integer arithmetic, and any seed will do.
static std::uint64_t draw(std::uint64_t& state) {
    std::uint64_t z = (state += 0x9E3779B97F4A7C15);
    z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
    z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
    return z ^ (z >> 31);
}

int RandomStream::between(int low, int high) {
    // A high below low counts as low. 64 bits hold the width of even the full int range.
    std::uint64_t count = std::max(std::int64_t(high) - low, std::int64_t(0)) + 1;
    // For 1 to 6, upper bits of 2^31 give 2^31 * 6 >> 32 = 3, so 4.
    return int(low + std::int64_t((draw(state_) >> 32) * count >> 32));
}

static constinit RandomStream g_general{1};

int random(int low, int high) { return g_general.between(low, high); }
void seedRandom(std::uint64_t seed) { g_general = RandomStream(seed); }

std::vector<int> getRandomIndex(int n, int k) {
    std::vector<int> all(std::max(n, 0));
    std::iota(all.begin(), all.end(), 1);
    k = std::clamp(k, 0, int(all.size()));
    // Places before i are settled; drawing from i on keeps the numbers different.
    for (int i = 0; i < k; ++i) std::swap(all[i], all[random(i, n - 1)]);
    all.resize(k);
    return all;
}

bool isSucceedRate(double perMille) {
    return isSucceedRate(perMille, [] { return random(0, 100); });
}
