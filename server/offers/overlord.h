// What other rules have to do with the overlord's track.
#pragma once
#include "server/common/player.h"

void addOverlordExp(Player& player, int exp);  // nothing while the track is locked for him
