// What the event calendar needs from the holiday's tasks.
#pragma once
#include "server/common/player.h"

void countHolidayTasks(Player& player);
void giveHolidayHeadStart(Player& player);  // for the rich account
