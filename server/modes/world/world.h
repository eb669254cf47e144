// What the rules of the world map share.
#pragma once
#include "game/common/tables/world_rules.h"
#include "server/common/player.h"

std::int64_t pickRival(Player& player, int level);  // an invented player of about that level

// Called when the fog over them lifts.
void settleNode(Player& player, int nodeId);
void openSite(Player& player, int nodeId);

void tendEvents(Player& player);  // ends, prepares and begins what is due
