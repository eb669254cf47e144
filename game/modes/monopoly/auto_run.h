// The automatic run, as the windows around the board meet it.
#pragma once
#include "game/common/window/base_wnd.h"

bool bCanContinue();          // no window waits for an answer
void setMonopolyAutoFalse();  // stops the run

bool countDown(Panel window, double secondsShown);  // moves its bar; true: the run answers now

// Makes a window that has an <autoBar/> answer by itself while the run is on: two seconds after it came, under a bar.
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
