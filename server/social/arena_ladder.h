// The arena's ladder. It begins with the invented players in the order of their strength; real ones join at its foot.
// Everybody's rank also stands in his ArenaInfo.
#pragma once
#include "server/common/player.h"

int lastArenaRank(const World& world);
Player* arenaHolder(World& world, int rank);  // null beyond the ladder's ends
void joinArena(Player& player);               // unless he has a rank
void swapArenaRanks(Player& one, Player& other);

// Five ranks to fight for: four better ones, each further away, and a worse one. At the ends, the nearest that there are.
std::set<int> pickArenaRanks(int own, int last);
