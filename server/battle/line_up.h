// For the rules that change the line-up.
#pragma once
#include "protocol/line_up.h"
#include "server/common/player.h"

void tellLineUp(Player& player, LineUpChanged& ack);  // as it is now, and as it would fight
