// The panel that slides out at the side of the home-land: what its builders, scholars and scouts are doing, one row
// for each, and where more of them can be had. A tap on a row leads to what it needs.
#pragma once
#include "game/common/window/panel.h"

class HomeQueuePanel {
public:
    explicit HomeQueuePanel(Panel panel);
    void refreshQueue();
    void slideIn();  // at once

private:
    void onTaskMove();
    void showArrow() const;

    Panel panel_;
    bool taskMoveLeft = true;  // it is tucked away
};
