// What the event calendar needs from the small games.
#pragma once
#include "server/common/player.h"

void layOutChains(Player& player);  // gives each gift chain the stretch that the player has reached
