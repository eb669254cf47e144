// A row of an event in which something is given for something else: the layout's <exchangeRow/>.
#pragma once
#include "game/common/window/panel.h"

struct Exchange {
    int index = 0;
    AwardList cost, gain;
    int limit = 0, taken = 0;
    bool letters = false;     // one of each is paid, so no counts are shown; and its red point ignores the reminder
    bool greysLack = true;    // what he has too little of is grey
    bool countsCost = false;  // the dialog that asks how often shows what is paid, not what is gained
    std::function<bool()> reminds;
    std::function<void(bool on)> remind;
    std::function<void(int count)> confirm;

    int most() const;  // that he can take now
};
void showExchangeRow(Panel row, const Exchange& exchange);
void showTimesLeft(Panel row, int limit, int taken);  // "Left: 3/5" in its label "left", where there is a limit
