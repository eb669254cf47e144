// Shared by the cells of all shops.
#pragma once
#include "game/common/window/panel.h"

void showLimit(Panel cell, int limit, int bought,
               int refreshType);                // "Today 3/5" in its "limit"; hidden for a limit of 0
void showDiscount(Panel cell, int tenthsPaid);  // the badge "off"; hidden for 0
