// The ranking of a mode with its own list, on the layout social/mode_ranks: a podium, the list, and the player's row.
#pragma once
#include "game/common/window/base_wnd.h"
#include "protocol/rank.h"

class ModeRankWnd : public qnBaseWnd {
public:
    ModeRankWnd(int titleText, int valueText);
    void onHide() override;

protected:
    void showRanks(const std::vector<RankDetail>& entries) const;

    // These buttons appear only if the mode sets an action.
    void offerAwards(std::function<void()> open) const;
    std::function<void(std::int64_t roleId)> onFormation;  // in each row, instead of the time

private:
    void showFormationButton(Panel row, std::int64_t roleId) const;
};
