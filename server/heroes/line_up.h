// For rules that change the line-up or show it to others.
#pragma once
#include "protocol/line_up.h"
#include "protocol/player_card.h"
#include "server/common/player.h"

void tellLineUp(Player& player, LineUpChanged& ack);  // the line-up, and the team as it would fight
TipsInfo lineUpOf(const Player& player);              // the player with their heroes, flag and legend
