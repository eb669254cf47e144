// The panel that slides out at the side of the homeland: what its builders, scholars and scouts are doing, one row for
// each, and where to get more of them. A tap on a row leads to what it needs.
#pragma once
#include "game/common/window/panel.h"

class HomeQueuePanel {
public:
    explicit HomeQueuePanel(Panel panel);
    void refreshQueue();
    void slideIn();  // without an animation

private:
    void onTaskMove();
    void showArrow() const;

    Panel panel_;
    bool taskMoveLeft = true;  // it is tucked away
};
