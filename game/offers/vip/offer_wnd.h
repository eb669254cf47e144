// An offer. When it closes, it flies into the button that reopens it.
#pragma once
#include "game/common/window/base_wnd.h"

class OfferWnd : public qnBaseWnd {
public:
    using qnBaseWnd::qnBaseWnd;
    void onShow() override;
    void onHide() override;

protected:
    void flyAway();  // without a place, it just closes

    std::optional<Point> place_;  // of that button

private:
    bool flying_ = false;
};
