// The player who owns a team or is speaking: portrait, level and name.
#pragma once
#include "game/common/window/panel.h"
#include "protocol/role.h"

void showPlayerHead(Panel place, const RoleBaseInfo& role);  // only its "head" and "frame"
void showPlayer(Panel place, const RoleBaseInfo& role);      // fills its <playerhead/> and its <flagName/>
