// The rune suits in a carousel: what each gives, and the player's runes of that suit
#include "game/common/foundation/holdings.h"
#include "game/common/window/carousel.h"
#include "game/common/window/link.h"
#include "game/common/window/new_tag.h"
#include "game/heroes/collection/filter_wnd.h"
#include "game/heroes/runes/mowen_filter.h"
#include "game/heroes/runes/mowen_handler.h"
#include "game/heroes/runes/mowen_item.h"
#include "protocol/rune.h"

namespace {
struct SuitFilter {
    Ticked filtTypeList, filtQualityList;  // slots, and qualities from purple on

    bool isSet() const { return !filtTypeList.empty() || !filtQualityList.empty(); }
    // Slot and quality must both pass. Qualities are steps above BelowRunes, matching the options
    // that showMowenQualityOption draws in the filter window.
    bool fits(const MowenRow& row) const {
        return lets(filtTypeList, row.type) && lets(filtQualityList, row.quality - BelowRunes);
    }
};

class tzMowenSuitFilterWnd : public FilterWnd<SuitFilter> {
public:
    tzMowenSuitFilterWnd() : FilterWnd("heroes/mowensuit_filter") {
        group("types", &SuitFilter::filtTypeList,
              [](Panel option, int type) { option.text("name", changeRoman(type)); });
        group("qualities", &SuitFilter::filtQualityList, showMowenQualityOption);
    }
};

// The carousel drives this screen: a change of suit calls showSuit, which stores the id and then
// calls showRunes. A new filter or a data update calls showRunes alone, so the current suit stays.
class tzMowenSuitWnd : public qnBaseWnd {
public:
    tzMowenSuitWnd() : qnBaseWnd("heroes/mowensuit", {.full = true, .newTag = ENewTagType::Mowen}) {
        money({EMoneyType::Gold});
        bindMowenWays(*this);
        onTap("filter", [this] {
            // The chosen filter is kept in the window, so it goes on applying when the player
            // turns to another suit.
            openWnd<tzMowenSuitFilterWnd>(filter_, [this](const SuitFilter& chosen) {
                filter_ = chosen;
                showRunes();
            });
        });
        // The index counts in suits_, the same order in which refresh fills the carousel, so the
        // two must stay in step.
        part<Carousel>("suits").onChange = [this](int index) { showSuit(*suits_[index]); };
        onEvent(Event_Update_Data, [this] { showRunes(); });
        // Holds pointers to the table's own rows, which must stay in place for as long as the
        // window uses them.
        for (auto& suit : mowenSuitRecords) suits_.push_back(&suit);
        // Highest sort value first; suits with equal values keep the order of the table.
        std::ranges::stable_sort(suits_, std::greater{}, &MowenSuitRow::sort);
    }
    void refresh() {
        part<Carousel>("suits").fill(int(suits_.size()), [this](Panel item, int index) {
            item.root().id = format("suit%d", suits_[index]->id);
            item.picture("sign", suits_[index]->icon_big);
            item.text("name", suits_[index]->name);
        });
    }

private:
    // suitId_ has to be set before showRunes, which reads it to choose the runes.
    void showSuit(const MowenSuitRow& suit) {
        suitId_ = suit.id;
        text("suitName", suit.name);
        // The full count shows what the suit can give, regardless of how many of its runes the
        // player owns.
        showSuitBonuses(slots("bonuses"), {{suit.id, MostForBonus}});
        showRunes();
    }
    // Starts from all runes of the suit, worn ones included, and then drops those the filter
    // rejects. The order of getMowenBySuit is kept. The filter button's picture tells whether a
    // filter is set, which explains a short or empty list.
    void showRunes() {
        auto runes = g_Self::kMowenHandler->getMowenBySuit(suitId_);
        std::erase_if(runes, [this](auto& rune) { return !filter_.fits(qnMowenTable[rune->TemplateId]); });
        picture("filter", getFilterPicture(filter_.isSet()));
        show("empty", runes.empty());
        text("count", "%d/%d", runes.size(), MaxBagRunes);
        list("runes").fill(runes, [](Panel cell, const Ref<MowenInfo>& rune) {
            showMowenItem(cell, *rune);
            // showMowenItem has just written the level, so it is cleared afterwards; this screen
            // shows runes without it.
            cell.text("level", "");
            cell.onTap("rune", [=] {
                cell.show("new", false);
                showMowenTipsWnd({.rune = rune, .isBag = true});
            });
        });
    }

    // Sorted once in the constructor and not changed after that.
    std::vector<const MowenSuitRow*> suits_;
    int suitId_ = 0;
    SuitFilter filter_;
};
}

void showMowenSuitWnd() { openWnd<tzMowenSuitWnd>(); }
LINK(mowen) { showMowenSuitWnd(); }
WINDOW(tzMowenSuitWnd, [] { showMowenSuitWnd(); })
WINDOW(tzMowenSuitFilterWnd, [] { openWnd<tzMowenSuitFilterWnd>(SuitFilter{{1, 4}, {1}}, [](const SuitFilter&) {}); })
