// For invented players, who make friends, too.
#pragma once
#include "server/common/player.h"

bool applyTo(Player& asked, Player& applicant);  // false: they are friends already, or the asked player has no room
