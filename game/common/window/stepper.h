// Chooses a count with buttons that repeat while held. In a layout <stepper id="count"/>, or with
// ends="no" for minus and plus only, and
//
//     showStepper(panel("count"), {.most = owned, .changed = [this](int count) { showPrice(count); }});
#pragma once
#include "game/common/window/panel.h"

struct Stepper {
    int least = 1, most = 1;
    int count = 1;                             // initial count
    bool tens = false;                         // the outer buttons step by ten, instead of going to the ends
    bool showsMost = true;                     // "3/20"
    std::function<void(int count)> changed{};  // also called with the initial count
    std::function<bool()> mayAdd{};            // may refuse one more, and then tells the player why
};
void showStepper(const Panel& place, Stepper stepper);
