// The cards along the lower edge of the homeland. As cells of a list: <use layout="homeland/tb_buildcard"/>
#pragma once
#include "game/common/window/panel.h"

void showBuildCard(Panel card, int type);      // tb_buildcard: a type that can be built; a tap starts to place one
void showBuildCard2(Panel card, int buildId);  // tb_buildcard2: an existing building; a tap leads to it
