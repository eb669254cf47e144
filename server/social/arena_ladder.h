// The arena's ladder. It begins with the invented players in order of strength. Real players join at the bottom.
// Everybody's rank is also in their ArenaInfo.
#pragma once
#include "server/common/player.h"

int lastArenaRank(const World& world);
Player* arenaHolder(World& world, int rank);  // null outside the ladder
void joinArena(Player& player);               // does nothing if the player has a rank
void swapArenaRanks(Player& one, Player& other);

// Five ranks to fight for: four better ones, each further away, and a worse one. Near the ends, the closest ones.
std::set<int> pickArenaRanks(int own, int last);
