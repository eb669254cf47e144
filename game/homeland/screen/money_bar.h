// The four moneys of the home-land, each with how full its store is. A tap tells where it comes from.
//
//     <use layout="homeland/money"/>
//     showHomeMoney(*this);
#pragma once
#include "game/common/window/panel.h"

void showHomeMoney(Panel window);  // it keeps itself up to date
