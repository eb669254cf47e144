// The overlord's track, for other rules.
#pragma once
#include "server/common/player.h"

void addOverlordExp(Player& player, int exp);  // does nothing while the track is locked for the player
