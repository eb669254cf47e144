// The bag: everything the player owns except heroes and runes, sorted by kind
#include "game/common/foundation/holdings.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/child.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/news.h"
#include "game/heroes/bag/bag_entry.h"
#include "game/heroes/bag/item_handler.h"
#include "game/heroes/bag/selling.h"
#include "game/heroes/equipment/equip_frag_handler.h"
#include "game/heroes/equipment/filters.h"

using namespace g_Self;

constexpr int ItemsTab = 0, EquipTab = 1;
constexpr int EquipRoom = 200;  // for pieces that no hero wears

// Texts of the sub-tabs: boxes, materials, gems, moneys, props; all, weapons, armour, fragments
constexpr int ItemTitles[] = {11680, 11681, 11682, 11683, 11684}, EquipTitles[] = {10489, 11686, 11688, 11689};

// Used for both the main tab and its fragments sub-tab, so the two badges agree.
static bool hasFragmentsReady() { return kEquipFragHandler->hasRedPoint(); }

// Titles go to the children by position, so their order must be that of the tabs in the layout.
static void nameTabs(const Panel& row, std::span<const int> titles) {
    for (std::size_t i = 0; i < titles.size(); ++i) childOf(row, i).say("name", titles[i]);
}

namespace {
// Two main tabs each have their own row of sub-tabs. Choosing a main tab selects a sub-tab in its
// row, whose callback fills the list from the top. Changes to the holdings call refreshList
// directly, so the player's place in the list isn't reset.
class tzBagWnd : public qnBaseWnd {
public:
    tzBagWnd()
        : qnBaseWnd(
              "heroes/bag",
              {.full = true, .retain = Retain::Lv3, .outside = "", .begins = true, .newTag = ENewTagType::BagBox}) {
        // Both rows are members with initialisers, so they already exist when this body runs.
        nameTabs(itemTabs_, ItemTitles);
        nameTabs(equipTabs_, EquipTitles);
        tabs({"items", "equip"}, [this](int tab) { doSelectTab(tab); });
        money({EMoneyType::Diamond, EMoneyType::Gold});
        onTap("btnFilter", [this] { onFilter(); });
        onTap("btnFastSell", showBagItemFastSellWnd);
        badge("items", [] { return kItemHandler->hasRedPoint(); });
        badge("boxes", [] { return kItemHandler->hasBox(); });
        badge("props", [] { return kItemHandler->hasLookNotify(); });
        badge("equip", hasFragmentsReady);
        badge("fragments", hasFragmentsReady);
        for (auto* event : {&Event_Update_Item, &Event_Update_Equip, &Event_Update_Hero, &Event_Update_Money})
            onEvent(*event, [this] { refreshList(); });
    }

    void refresh() {
        expiredShowed = false;
        gemFilter_ = {};
        equipFilter_ = {};
        // While equipment is locked both main tabs are hidden and the items tab is forced.
        bool hasEquip = !isLockNoTip(EFuncType::EquipLevel);
        show("items", hasEquip);
        show("equip", hasEquip);
        // The maximum turns a negative selection, meaning none yet, into the items tab.
        selectTab(hasEquip ? std::max(ItemsTab, selectedTab()) : ItemsTab);
    }

    void onFrameUpdate(float) override {
        if (expiredShowed || !kPropsHandler->bhaveExpireTmProps()) return;
        // Set before the notice is queued, so later frames return at the check above and don't
        // queue it again.
        expiredShowed = true;
        news(showBagItemExpireTmWnd);
    }

    bool expiredShowed = false;  // asks once per visit

private:
    bool showsEquip() const { return selectedTab() == EquipTab; }
    const Panel& subTabs() const { return showsEquip() ? equipTabs_ : itemTabs_; }
    bool showsItems(int subTab) const { return !showsEquip() && itemTabs_.selectedTab() == subTab; }

    void doSelectTab(int tab) {
        // The filter of the tab being left is cleared. refreshList relies on this: its filter
        // picture tests both filters, and the other tab's would make it look set.
        if (tab == EquipTab) gemFilter_ = {};
        else equipFilter_ = {};
        // The sub-tab is selected again even if it hasn't changed, because its callback is what
        // fills the list.
        subTabs().selectTab(std::max(0, subTabs().selectedTab()));
    }

    BagList entries() const {
        int subTab = subTabs().selectedTab();
        // Equipment sub-tabs are numbered from EEquipTab::All, so their order must follow that
        // enumeration.
        BagList all = showsEquip() ? kEquipHandler->getBagEquipList(EEquipTab::All + subTab) : getBagItemList(subTab);
        std::erase_if(all, [this](const BagEntry& entry) {
            if (showsEquip()) return !equipFilter_.passes(entry.quality());
            // The gem filter applies to gems alone; entries of other types always stay.
            return entry.type == EResourceType::Gem && !gemFilter_.passes(qnGemTable[entry.stack.Id]);
        });
        return all;
    }

    void refreshList() {
        BagList shown = entries();
        int title = (showsEquip() ? EquipTitles : ItemTitles)[subTabs().selectedTab()];
        text("title", "%s-%s", getLayoutTable(showsEquip() ? "Equipment" : "Things"), getStringTable(title));
        // This counts the whole equipment list, whatever the sub-tab and filter show.
        if (showsEquip()) text("count", "%d/%d", g_GameData::EquipList->size(), EquipRoom);
        else text("count", shown.size());
        show("empty", shown.empty());
        show("btnFastSell", showsItems(EBagItemTab::Items) || showsItems(EBagItemTab::Props));
        show("btnFilter", showsEquip() || showsItems(EBagItemTab::Gems));
        // One button serves both filters and looks active if either is set.
        picture("btnFilter", getFilterPicture(equipFilter_.isSet() || gemFilter_.isSet()));
        list("things").fill(std::move(shown), [](Panel cell, const BagEntry& entry) {
            // The tap function keeps its own copy of the entry, since the reference belongs to the
            // list being filled.
            showBagItem(cell, entry, [entry] { showBagItemDetailWnd(entry); });
        });
    }

    // Used when the tab or filter changes, since the old scroll position means nothing in a
    // different list.
    void refreshFromTop() {
        refreshList();
        list("things").scrollTo(0);
    }

    template <class Filter>
    std::function<void(const Filter&)> refreshFilter(Filter& filter) {
        // The result holds this window and a reference to one of its filters, so it must not be
        // called once the window is gone.
        return [this, &filter](const Filter& chosen) {
            filter = chosen;
            refreshFromTop();
        };
    }
    void onFilter() {
        if (showsEquip()) showEquipFilterWnd(equipFilter_, refreshFilter(equipFilter_));
        else showGemFilterWnd(gemFilter_, refreshFilter(gemFilter_));
    }

    const Panel itemTabs_ = tabRow("items_page", [this](int) { refreshFromTop(); });
    const Panel equipTabs_ = tabRow("equip_page", [this](int) { refreshFromTop(); });
    GemFilter gemFilter_;
    EquipFilter equipFilter_;
};
}

void showBagWnd() { openWnd<tzBagWnd>(); }

static void sample(int tab) {
    showBagWnd();
    // This must follow showBagWnd, because refresh() clears the flag on opening. Setting it keeps
    // the expiry notice from covering the sample.
    findWnd<tzBagWnd>()->expiredShowed = true;
    findWnd<tzBagWnd>()->selectTab(tab);
}
WINDOW(tzBagWnd, [] { sample(ItemsTab); })
WINDOW(tzBagWnd__Equip, [] { sample(EquipTab); })
