// Who a team belongs to, as the screens around a battle show him.
#pragma once
#include "game/common/window/panel.h"
#include "protocol/role.h"

void showPlayer(Panel place, const RoleBaseInfo& role);  // fills its <playerhead/> and its <flagName/>
