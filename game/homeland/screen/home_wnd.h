// The screen of the player's own homeland. Its openers are in state/home_openers.h.
#pragma once
#include "game/common/window/panel.h"
#include "protocol/role.h"

inline constexpr std::string_view HomeCloudsName = "tzHomeLandModelWnd";

// Opens the airship's menu, with a finger on its upgrade or on its heroes.
void pointAtAirship(bool upgrade);

void showLandOwner(Panel window, const RoleBaseInfo& owner, int score);  // fills <use layout="homeland/owner"/>
