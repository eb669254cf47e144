// Who a team belongs to, or who speaks: his head, level and name.
#pragma once
#include "game/common/window/panel.h"
#include "protocol/role.h"

void showPlayerHead(Panel place, const RoleBaseInfo& role);  // only its "head" and "frame"
void showPlayer(Panel place, const RoleBaseInfo& role);      // fills its <playerhead/> and its <flagName/>
