// The lines of a scratch card, by which client and server recognise a win. Cells count from 0, in reading order.
#pragma once
#include "protocol/operate.h"

inline constexpr int ScratchCells = 9, ScratchSymbols = 6;
using ScratchLine = std::array<int, 3>;
inline constexpr ScratchLine scratchLines[] = {{0, 1, 2}, {3, 4, 5}, {6, 7, 8}, {0, 3, 6},
                                               {1, 4, 7}, {2, 5, 8}, {0, 4, 8}, {2, 4, 6}};

// A line counts in either direction.
inline bool showsTarget(const std::vector<int>& card, const ScratchLine& line, const ScratchTarget& target) {
    if (card.size() != ScratchCells) return false;
    std::vector<int> read{card[line[0]], card[line[1]], card[line[2]]};
    return !std::ranges::count(read, 0) &&
           (read == target.CardList || std::vector(read.rbegin(), read.rend()) == target.CardList);
}
