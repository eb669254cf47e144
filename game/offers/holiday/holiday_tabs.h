// The three pages of the holiday's tasks, and the popup that sells the pass.
#pragma once
#include "game/common/window/panel.h"
#include "protocol/operate.h"

// `choose` receives a day that is open or opens tomorrow.
void showHolidayDays(Panel page, const HolidayTaskEvent& event, int chosen, std::function<void(int)> choose);
void showHolidayLevels(Panel page, const HolidayTaskEvent& event);
void showHolidayExchange(Panel page, const HolidayTaskEvent& event, std::function<void()> remindersChanged);

void showHolidayTaskActiveWnd(const GivenId& event);
