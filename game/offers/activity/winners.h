// Who else has gained diamonds: a few lines, <winners id="winners" lines="3"/>, through which the records pass.
#pragma once
#include "game/common/window/panel.h"
#include "protocol/activity_messages.h"

class Winners {
public:
    explicit Winners(Panel lines) : lines_(lines) {
        lines_.slots("").fill(records_, [](Panel, auto&) {});
    }
    void freshPlayer(const std::vector<DiamondRecord>& records);  // at once, and from where it was; none: it runs on

private:
    void showNext();

    Panel lines_;
    std::vector<DiamondRecord> records_;
    std::size_t playerNum_ = 0;
};
