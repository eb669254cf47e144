// Tooltips of a team's legend and its flag
#pragma once
#include "protocol/combat.h"

void showTipTechWnd(BattleFormation formation);
void showTipFlagWnd(BattleFlag flag);  // a running battle waits meanwhile
