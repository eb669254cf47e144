// What the calendar asks of the small games.
#pragma once
#include "server/common/player.h"

void layOutChains(Player& player);  // gives each chain of gifts the stretch that he has come to
