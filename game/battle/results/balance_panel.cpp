/*
 * Shows the figures of the player's heroes and the awards on a result screen, and returns the best
 * hero's avatar id. refresh() does all of this; refreshAwardList() can replace the awards alone.
 */
#include "game/battle/results/balance_panel.h"

#include "game/battle/results/balance_rows.h"
#include "game/common/window/item.h"

constexpr std::size_t FixedAwards = 6;  // with more than these, the list scrolls
constexpr std::size_t FewAwards = 4;    // up to here, there is room for them to be larger
constexpr float AwardsAppear = 0.8f;    // seconds after the trophy

qnBalancePanel::qnBalancePanel(Panel window) : panel_(window.panel("balancePanel")) { explainHeadings(panel_); }

int qnBalancePanel::refresh(const AwardList& awards) const {
    refreshAwardList(awards);
    auto battle = ownFigures();
    showRows(panel_, battle, 0, FiguresView::Bars);
    return mvpAvatarId(battle);
}

static void showAward(Panel place, const AwardInfo& award) {
    place.item("award").refreshAward(award, {.name = false});
    place.show("eventTag", award.Type == EResourceType::Props && qnPropsTable[award.Id].isOperateProps());
}

// Up to 4 awards take the fixed places in the "few" state, 5 or 6 the same places without it, and
// 7 or more the scrolling strip. Without awards the whole area is hidden.
void qnBalancePanel::refreshAwardList(const AwardList& awards) const {
    bool few = awards.size() <= FixedAwards;
    panel_.show("awardArea", !awards.empty());
    panel_.state("awardArea", awards.size() <= FewAwards ? "few" : "");
    panel_.show("awards", few);
    panel_.show("awardStrip", !few);
    // Goes back to the start, in case an earlier list was scrolled. Only the fixed places appear
    // one by one.
    if (!few) return void(panel_.list("awardStrip").fill(awards, showAward).scrollTo(0));
    panel_.slots("awards").fill(awards, showAward);
    panel_.slots("awards").appear(0.12f, AwardsAppear);
}
