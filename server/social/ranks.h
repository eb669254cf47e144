// The rank lists. A mode says beside its rules what its list counts, of real and of invented players:
//
//     RANKING(Pata, {.valueOf = [](const Player& player) -> std::int64_t { return floorOf(player); }})
//
// One that has an order of its own states `ladder` and `placeOf` instead.
#pragma once
#include "protocol/rank.h"
#include "server/common/population.h"

struct Ranking {
    std::int64_t (*valueOf)(const Player&) = nullptr;            // 0: not ranked. It grows with a player's strength.
    std::int64_t (*passValue)(std::int64_t value) = nullptr;     // what its awards count, if not the value itself
    std::vector<Ranked> (*ladder)(World&, int count) = nullptr;  // the best so many
    int (*placeOf)(Player&) = nullptr;                           // on the ladder; 0: he has none
};
bool addRanking(int rankType, const Ranking& ranking);
#define RANKING(Type, ...) [[maybe_unused]] static const bool ranks_##Type = addRanking(ERankType::Type, __VA_ARGS__);

// Those of the players who have at least that value, the best first. Of two equals, he who had it first leads.
std::vector<RankDetail> rankAmong(const std::vector<Player*>& players, int rankType, std::int64_t least = 1);
