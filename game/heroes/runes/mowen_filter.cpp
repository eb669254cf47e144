/*
 * Tests runes against a filter of suits and qualities, and opens the window in which the player
 * edits it. Qualities are ticked as steps above BelowRunes, so purple is step 1; the option's look
 * and the test must use the same offset. The opener's callback is handed on to the window along
 * with the current filter.
 */
#include "game/heroes/runes/mowen_filter.h"

#include "game/heroes/collection/filter_wnd.h"

void showMowenQualityOption(Panel option, int step) {
    option.text("name", qnQualityTable[BelowRunes + step].name);
    option.show("icon");
    option.picture("icon", format("ui/swatch_q%d", BelowRunes + step));
}

// Suit and quality must both pass.
bool MowenFilter::isFIt(const MowenInfo& rune) const {
    auto& row = qnMowenTable[rune.TemplateId];
    return lets(filterList, row.suitId) && lets(qualityList, row.quality - BelowRunes);
}

namespace {
class tzMowenFilterWnd : public FilterWnd<MowenFilter> {
public:
    tzMowenFilterWnd() : FilterWnd("heroes/mowen_filter") {
        group("suits", &MowenFilter::filterList, [](Panel option, int suit) {
            option.show("icon");
            option.picture("icon", mowenSuitRecords[suit].icon);
            option.text("name", mowenSuitRecords[suit].name);
        });
        group("qualities", &MowenFilter::qualityList, showMowenQualityOption);
    }
};
}

void showMowenFilterWnd(const MowenFilter& now, std::function<void(const MowenFilter&)> refreshSelectList) {
    openWnd<tzMowenFilterWnd>(now, std::move(refreshSelectList));
}
WINDOW(tzMowenFilterWnd, [] { showMowenFilterWnd({.filterList = {1, 3}}, [](auto&) {}); })
