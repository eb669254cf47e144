// A player's card. It leads to other features, which define what it opens.
#pragma once
#include "protocol/player_card.h"

void showTipPlayerWnd(TipsInfo info, int kind, std::int64_t param);  // EFormationTip, and its parameter
void showHomelandVisit(RoleBaseInfo role);
