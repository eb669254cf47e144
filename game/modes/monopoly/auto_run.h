// The board game's automatic run, for the windows around the board. Like a player, it waits for the server's answers.
#pragma once
#include "game/common/window/base_wnd.h"

bool bCanContinue();          // no window is waiting for an answer
void setMonopolyAutoFalse();  // stops the run

bool countDown(Panel window, double secondsShown);  // moves the window's time bar; true once the run should answer

// Lets a window with an <autoBar/> answer by itself during the run, after a countdown of two seconds.
template <class Wnd>
class AutoAnswering : public Wnd {
public:
    using Wnd::Wnd;
    void onShow() override {
        Wnd::onShow();
        showTm = getGlobalTime();
    }
    void onFrameUpdate(float) override {
        if (countDown(*this, getGlobalTime() - showTm)) onAutoRun();
    }

private:
    virtual void onAutoRun() = 0;
    double showTm = 0;
};
