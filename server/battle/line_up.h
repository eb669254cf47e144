// For the rules that change the line-up, or show it to others.
#pragma once
#include "protocol/line_up.h"
#include "protocol/player_card.h"
#include "server/common/player.h"

void tellLineUp(Player& player, LineUpChanged& ack);  // as it is now, and as it would fight
TipsInfo lineUpOf(const Player& player);              // he, his heroes, his flag and his legend
