// The four currencies of the homeland, each with how full its store is. A tap shows where it comes from.
//
//     <use layout="homeland/money"/>
//     showHomeMoney(*this);
#pragma once
#include "game/common/window/panel.h"

void showHomeMoney(Panel window);  // updates itself from then on
