/*
 * Keeps a ladder as long as a fixed block of invented players plus a stored count of newcomers.
 * The world stores who holds each rank and each player stores their own rank. Joining and swapping
 * write both through the same helper, so the two stay in step. A rank without a stored holder
 * falls back to the invented player who began there. The same ladder supplies the ranks offered as
 * opponents and the arena's ranking.
 */
#include "server/social/arena_ladder.h"

#include "engine/base/random.h"
#include "protocol/arena.h"
#include "server/common/players.h"
#include "server/common/population.h"
#include "server/common/world.h"
#include "server/social/ranks.h"

static const Kept<std::int64_t> holders{"ArenaHolder"};  // by rank; 0: still the invented player who began there
static const Kept<int> newcomers{"ArenaNewcomers"};

int lastArenaRank(const World& world) { return InventedPlayers + world.read(newcomers); }

Player* arenaHolder(World& world, int rank) {
    if (rank < 1 || rank > lastArenaRank(world)) return nullptr;
    std::int64_t holder = world.read(holders(rank));
    return world.find(holder ? holder : inventedId(rank));
}

static void seat(Player& player, int rank) {
    ArenaInfo& arena = player[g_GameData::ArenaInfo];
    arena.Rank = rank;
    // 0 means no rank so far; a plain minimum would keep it at 0 for ever.
    arena.BestRank = arena.BestRank ? std::min(arena.BestRank, rank) : rank;
    player.world()[holders(rank)] = player.id();
}

void joinArena(Player& player) {
    if (!player.read(g_GameData::ArenaInfo).Rank) seat(player, InventedPlayers + ++player.world()[newcomers]);
}

void swapArenaRanks(Player& one, Player& other) {
    // Saved first, because seating one overwrites it.
    const int rank = one.read(g_GameData::ArenaInfo).Rank;
    seat(one, other.read(g_GameData::ArenaInfo).Rank);
    seat(other, rank);
}

std::set<int> pickArenaRanks(int own, int last) {
    constexpr std::size_t Offered = 5;
    const int stride = std::max(own / 10, 1);
    std::set<int> ranks;
    auto offer = [&](int rank) {
        if (rank >= 1 && rank <= last && ranks.size() < Offered) ranks.insert(rank);
    };
    offer(std::min(own + random(1, stride), std::max(last, own + 1)));
    // From rank 50 the stride is 5, so these fall in 45-49, 40-44, 35-39 and 30-34. From rank 1
    // all four are refused, and the loop below fills up with 3, 4, 5 and 6.
    for (int strides = 0; strides < int(Offered) - 1; ++strides) offer(own - strides * stride - random(1, stride));
    for (int distance = 1; distance <= int(Offered); ++distance) {
        offer(own - distance);
        offer(own + distance);
    }
    return ranks;
}

static std::vector<Ranked> arenaTop(World& world, int count) {
    std::vector<Ranked> top;
    for (int rank = 1; rank <= std::min(count, lastArenaRank(world)); ++rank)
        top.push_back({arenaHolder(world, rank), rank});
    return top;
}
RANKING(Arena, {.ladder = arenaTop, .placeOf = [](Player& player) { return player.read(g_GameData::ArenaInfo).Rank; }})

INVENTED_ROLE(arena) {
    ArenaInfo& arena = player[g_GameData::ArenaInfo];
    arena.Rank = arena.BestRank = placeOf(player.id());
}
