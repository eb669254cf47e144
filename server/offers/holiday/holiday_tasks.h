// What the calendar asks of the holiday's tasks.
#pragma once
#include "server/common/player.h"

void countHolidayTasks(Player& player);
void useSparePasses(Player& player);        // on the rounds that have none
void giveHolidayHeadStart(Player& player);  // to the rich account
