/*
 * Applies an answer at once but keeps its awards out of sight, with one shared handler remembering
 * the winnings and the window they belong to. Until showHeldChange runs, getShownMoney subtracts
 * those winnings from the real balance. One change is held at a time, so a new one first releases
 * the one before.
 */
#include "game/common/awards/held_change.h"

#include "game/common/awards/awards.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/money.h"

namespace {

class HeldChange : public Handler {
public:
    std::string wndName;  // empty: nothing is held
    AwardList won;
    std::function<void()> showAwards;

    void update(float) override {
        if (!wndName.empty() && !Windows::shown(wndName)) showHeldChange();
    }
};
HandlerSlot<HeldChange> held;

}

void holdChange(const Changed& answer, const qnBaseWnd* wnd, Awards awards, AwardInfo kept) {
    showHeldChange();  // the previous one, if any
    if (!wnd || !wnd->isShow() || opensNothing()) return applyChange(answer, awards);
    held->wndName = wnd->winName();
    held->won = answer.AwardList.value_or(AwardList{});
    // Planned ahead of applyChange, or a hero just won would already count as owned.
    if (awards == Awards::Show) held->showAwards = planAwards(held->won);
    // Stored as a negative gain: with 950 left after a price of 50, getShownMoney subtracts -50
    // and still shows 1000.
    kept.Count = -kept.Count;
    held->won.push_back(kept);
    applyChange(answer, Awards::Hidden);
}

void showHeldChange() {
    if (!held || std::exchange(held->wndName, "").empty()) return;
    held->won.clear();
    Event_Shown_Money.send();
    fire(std::exchange(held->showAwards, {}));
}

std::int64_t getShownMoney(int money) {
    std::int64_t shown = getResourceMoneyByType(money);
    if (!held) return shown;
    for (const AwardInfo& award : held->won)
        if (award.Type == EResourceType::Money && award.Id == money) shown -= award.Count;
    return std::max<std::int64_t>(0, shown);
}
