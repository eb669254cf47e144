// A row of an event that exchanges one thing for another: the layout's <exchangeRow/>.
#pragma once
#include "game/common/window/panel.h"

struct Exchange {
    int index = 0;
    AwardList cost, gain;
    int limit = 0, taken = 0;
    bool letters = false;     // costs one of each letter, so no counts are shown; the red point ignores the reminder
    bool greysLack = true;    // what the player lacks is grey
    bool countsCost = false;  // the dialog for the count shows the cost instead of the gain
    std::function<bool()> reminds;
    std::function<void(bool on)> remind;
    std::function<void(int count)> confirm;

    int most() const;  // how many times the player can exchange now
};
void showExchangeRow(Panel row, const Exchange& exchange);
void showTimesLeft(Panel row, int limit, int taken);  // "Left: 3/5" in its label "left", if there is a limit
