// Other players' diamond gains, passing through a few lines: <winners id="winners" lines="3"/>
#pragma once
#include "game/common/window/panel.h"
#include "protocol/activity_messages.h"

class Winners {
public:
    explicit Winners(Panel lines) : lines_(lines) {
        lines_.slots("").fill(records_, [](Panel, auto&) {});
    }
    // Shows them at once, from the current position on. An empty list changes nothing.
    void freshPlayer(const std::vector<DiamondRecord>& records);

private:
    void showNext();

    Panel lines_;
    std::vector<DiamondRecord> records_;
    std::size_t playerNum_ = 0;
};
