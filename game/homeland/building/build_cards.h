// The cards along the lower edge of the home-land. As cells of a list: <use layout="homeland/tb_buildcard"/>
#pragma once
#include "game/common/window/panel.h"

void showBuildCard(Panel card, int type);      // tb_buildcard: what can be built; a tap begins to place one
void showBuildCard2(Panel card, int buildId);  // tb_buildcard2: one that stands; a tap leads to it
