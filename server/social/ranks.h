// The rank lists. Each mode declares beside its rules what its list counts, for real and invented players:
//
//     RANKING(Pata, {.valueOf = [](const Player& player) -> std::int64_t { return floorOf(player); }})
//
// A mode with its own order sets `ladder` and `placeOf` instead.
#pragma once
#include "protocol/rank.h"
#include "server/common/population.h"

struct Ranking {
    std::int64_t (*valueOf)(const Player&) = nullptr;            // 0: not ranked. Must grow with a player's strength.
    std::int64_t (*passValue)(std::int64_t value) = nullptr;     // the value that awards go by, if it differs
    std::vector<Ranked> (*ladder)(World&, int count) = nullptr;  // the best `count`
    int (*placeOf)(Player&) = nullptr;                           // on the ladder; 0: none
};
bool addRanking(int rankType, const Ranking& ranking);
#define RANKING(Type, ...) [[maybe_unused]] static const bool ranks_##Type = addRanking(ERankType::Type, __VA_ARGS__);

// Best first, with their ranks. If values are equal, the one who reached it first leads.
void putInOrder(std::vector<RankDetail>& list);
std::vector<RankDetail> rankAmong(const std::vector<Player*>& players, int rankType,
                                  std::int64_t least = 1);  // with at least that value
