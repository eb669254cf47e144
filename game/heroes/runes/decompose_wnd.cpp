// Breaking down runes from the bag into dust
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/message_box.h"
#include "game/common/window/openers.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/equipment/equip_messages.h"
#include "game/heroes/runes/mowen_filter.h"
#include "game/heroes/runes/mowen_handler.h"
#include "game/heroes/runes/mowen_item.h"
#include "protocol/rune.h"
#include "protocol/smelt.h"

using Runes = std::vector<Ref<MowenInfo>>;

static const MowenRow& rowOf(const Ref<MowenInfo>& rune) { return qnMowenTable[rune->TemplateId]; }
// Dust depends on the level as well as the kind of rune: upId and level together pick the row that
// holds it.
static int dustOf(const Ref<MowenInfo>& rune) { return mowenLevelRecords(rowOf(rune).upId, rune->Level).deExp; }

// Lowest quality first, locked runes last
static Runes spareRunes(int mowenType) {
    // Works on a copy, so erasing and sorting leave the bag's own list alone.
    Runes runes = *g_GameData::MowenList;
    std::erase_if(runes, [=](auto& rune) { return rowOf(rune).type != mowenType; });
    // Tuples compare from left to right and false comes before true, so an unlocked rune of
    // quality 5 still precedes a locked one of quality 4. Runes equal in all four keep their order
    // in the bag.
    std::ranges::stable_sort(runes, {}, [](auto& rune) {
        return std::tuple(rune->Collected, rowOf(rune).quality, rowOf(rune).suitId, rune->Level);
    });
    return runes;
}

// True if at least one working hero wears a rune of strictly lower quality in the same slot. An
// empty slot or equal quality does not count.
static bool beatsWornRune(const Ref<MowenInfo>& rune) {
    return std::ranges::any_of(g_Self::kHeroHandler->getWorkHeros(), [&](auto& hero) {
        auto worn = getWornMowen(*hero, rowOf(rune).type);
        return worn && rowOf(worn).quality < rowOf(rune).quality;
    });
}

// Text id of the first reason to ask before these are broken down; 0: none
static int warningFor(const Runes& runes) {
    constexpr int ManyExcellent = 3, HighLevel = 10;
    // Goes rune by rune in the order of selection, and the first hit decides the text. With a
    // level 10 rune first and one with three excellent attributes second, the answer is 11817. The
    // comparison with worn runes runs only if no rune was hit here.
    for (auto& rune : runes) {
        if (countExcellent(*rune) >= ManyExcellent) return 11816;  // "... has three excellent attributes."
        if (rune->Level >= HighLevel) return 11817;                // "... has a high level."
    }
    return std::ranges::any_of(runes, beatsWornRune) ? 11815 : 0;  // "... better than those your heroes use."
}

// The ids are gathered before any question is asked and the box holds its own copy of the request,
// so a later change of the selection does not alter what is sent.
static void decompose(const Runes& runes) {
    GS_Bag_MowenDecompose_Req request;
    for (auto& rune : runes) request.MowenList.push_back(rune->MowenId);
    if (int text = warningFor(runes)) showMessageBoxWnd(getStringTable(text), [=] { send(request); });
    else send(request);
}

namespace {
class tzMowenDecomposeWnd : public qnBaseWnd {
public:
    tzMowenDecomposeWnd()
        : qnBaseWnd("heroes/mowen_decompose", {.full = true, .begins = true}), kinds_(tabRow("kind", [this](int) {
              rebuild();
              list("runes").scrollTo(0);
          })) {
        money({EMoneyType::Mochen});
        picture("dustIcon", getAwardIconPath(EResourceType::Money, EMoneyType::Mochen));
        for (int type = EMowenType::Type1; type <= EMowenType::Type6; ++type)
            kinds_.text(format("kind%d", type), changeRoman(type));
        onTap("select", [this] { showMowenFilterWnd(filter_, [this](auto& chosen) { refreshSelectList(chosen); }); });
        onTap("clear", [this] { select({}); });
        onEvent(Event_Update_Mowen, [this] {
            if (!isChangedBy<GS_Mowen_RemoveNew_Ack>()) rebuild();  // looking at a new rune keeps the selection
        });
        onEvent(Event_MowenDecompose_Ack, [this] {
            refresh();
            run("burst").act("", ::show(true)).play("", "animation").act("", ::show(false));
        });
    }
    void refresh() {
        filter_.filterList.clear();
        kinds_.selectTab("");
    }

private:
    // Starts over for the chosen tab and drops the selection, which could otherwise hold runes of
    // another slot or runes that are gone. select also fills the list, so it has to come after
    // runes_ is set.
    void rebuild() {
        // The slot type is the tab index plus one: index 2 lists type 3.
        runes_ = spareRunes(kinds_.selectedTab() + 1);
        show("empty", runes_.empty());
        // Counts the whole bag, not just the runes of this tab.
        text("count", "%d/%d", g_GameData::MowenList->size(), MaxBagRunes);
        select({});
    }
    // Replaces the selection with the fitting runes of the current tab. Locked runes are left out
    // here, as onTouch also refuses them.
    void refreshSelectList(const MowenFilter& filter) {
        filter_ = filter;
        Runes fitting = runes_;
        std::erase_if(fitting, [&](auto& rune) { return rune->Collected || !filter.isFIt(*rune); });
        select(fitting);
    }
    // The one place that changes selection_. The total, the button and the ticks are all redone
    // from it here, so they cannot disagree. The button's closure gets its own copy of the
    // selection.
    void select(Runes runes) {
        selection_ = std::move(runes);
        std::int64_t total = 0;
        for (auto& rune : selection_) total += dustOf(rune);
        text("total", total);
        // "Choose something first."
        onTap("decompose", selection_.empty() ? 10696 : 0, [runes = selection_] { decompose(runes); });
        list("runes").fill(runes_, [this](Panel cell, auto& rune, int index) { showCell(cell, rune, index); });
    }
    void showCell(Panel cell, const Ref<MowenInfo>& rune, int index) {
        cell.root().id = format("spare%d", index + 1);
        showMowenItem(cell, *rune);
        // showMowenItem has just set this mark from the rune, so hiding it must come afterwards.
        cell.show("new", false);
        cell.text("dust", dustOf(rune));
        // Locked runes get no tick box at all, since they cannot be selected.
        cell.show("tick", !rune->Collected);
        cell.picture("tick", std::ranges::count(selection_, rune) ? "ui/check_on" : "ui/check");
        cell.onTap("rune", [=, this] { onTouch(rune); });
        auto& button = cell.part<Button>("rune");
        button.longPressTime = 1;
        button.onLongPress = [=] { showMowenTipsWnd({.rune = rune, .isBag = true}); };
    }
    // Takes its own Ref because select refills the list, and with it the cell whose tap handler
    // passed the rune in.
    void onTouch(Ref<MowenInfo> rune) {
        if (rune->Collected) return g_Bubble.bubbleInfo(11813);  // "This rune is locked. Unlock it first."
        Runes next = selection_;
        // erase returns how many it removed; 0 means the rune was not selected yet, so it is added
        // at the end. Tapping A, B and then A again leaves only B.
        if (!std::erase(next, rune)) next.push_back(rune);
        select(next);
    }

    Panel kinds_;
    Runes runes_, selection_;  // the selection in the order of the player's taps
    MowenFilter filter_;       // selects runes, never hides them
};
}

void showMowenDecomposeWnd() { openWnd<tzMowenDecomposeWnd>(); }
WINDOW(tzMowenDecomposeWnd, showMowenDecomposeWnd)
