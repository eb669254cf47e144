// The middle of every result screen: what the player's heroes did, who did best, and what the battle brought. In a layout
// <use layout="battle/balance_panel"/>. Its heroes and awards keep their touches, so a window may close on all others.
#pragma once
#include "game/common/window/panel.h"

class qnBalancePanel {
public:
    explicit qnBalancePanel(Panel window);
    int refresh(const AwardList& awards = {}) const;  // gives the avatar of the best hero
    void refreshAwardList(const AwardList& awards) const;

private:
    const Panel panel_;
};
