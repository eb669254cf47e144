// Good files and messages, damaged at random, and the same way in every run.
#pragma once
#include "engine/base/record.h"

class Damage {
public:
    explicit Damage(std::uint32_t seed) : chance_(seed * 2654435761u + 1) {}

    std::string operator()(std::string text);  // one to four faults
    // What might come instead of such a record: mostly right, with wrong kinds, odd values and gaps.
    std::string jsonFor(const Codec& codec, int depth = 0);

private:
    std::size_t upTo(std::size_t most) { return chance_() % (most + 1); }
    template <class T, std::size_t N>
    const T& oneOf(const T (&list)[N]) { return list[upTo(N - 1)]; }
    std::pair<std::size_t, std::size_t> word(const std::string& text, bool (*belongs)(char));

    std::minstd_rand chance_;
};
