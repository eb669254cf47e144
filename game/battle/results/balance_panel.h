// The middle of every result screen: what the player's heroes did, who did best, and the awards. In a layout: <use
// layout="battle/balance_panel"/>. Its heroes and awards handle their own touches, so a window may close on all others.
#pragma once
#include "game/common/window/panel.h"

class qnBalancePanel {
public:
    explicit qnBalancePanel(Panel window);
    int refresh(const AwardList& awards = {}) const;  // returns the avatar id of the best hero
    void refreshAwardList(const AwardList& awards) const;

private:
    const Panel panel_;
};
