// The ranking of a mode that brings its own list, on the layout social/mode_ranks: a podium, the list, and the player's row.
#pragma once
#include "game/common/window/base_wnd.h"
#include "protocol/rank.h"

class ModeRankWnd : public qnBaseWnd {
public:
    ModeRankWnd(int titleText, int valueText);
    void onHide() override;

protected:
    void showRanks(const std::vector<RankDetail>& entries) const;

    // Buttons that are there only if the mode says what they do.
    void offerAwards(std::function<void()> open) const;
    std::function<void(std::int64_t roleId)> onFormation;  // in each row, in place of its time

private:
    void showFormationButton(Panel row, std::int64_t roleId) const;
};
