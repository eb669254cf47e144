// The players whose homeland can be visited: friends, guild members, the player's own visitors, and random players.
#pragma once
#include "game/common/foundation/event.h"
#include "protocol/friends.h"

void showHomeLandVisitListWnd();
