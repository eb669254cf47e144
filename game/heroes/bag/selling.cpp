/*
 * Three windows sell from the bag: part of one stack, whole stacks that the player marks, or
 * everything expired. Each turns bag entries into AwardInfo values, shows their price through the
 * sale tables and sends them in the same GS_Bag_ItemSale request. Nothing is taken from the bag
 * here. The two windows with lists rebuild them when an item update arrives.
 */
#include "game/heroes/bag/selling.h"

#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/sale.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/message_box.h"
#include "game/common/window/stepper.h"
#include "game/heroes/bag/item_handler.h"
#include "protocol/bag.h"

ON_ACK(GS_Bag_ItemSale, change)

static AwardInfo wholeStack(const BagEntry& entry) { return {entry.type, entry.stack.Id, entry.stack.Count}; }
static int qualityOf(const BagEntry& entry) { return getAwardQuality(entry.type, entry.stack.Id); }

static void showSum(Panel place, const AwardInfo& sum) {
    place.picture("icon", getAwardIconPath(sum.Type, sum.Id));
    place.text("num", sum.Count);
}

// Drops props that are still valid, and also expired ones without a table record.
static BagList getExpiredProps() {
    BagList props = getBagItemList(EBagItemTab::Props);
    std::erase_if(props,
                  [](auto& entry) { return !isExpired(entry.stack) || !qnPropsTable.getRecord(entry.stack.Id); });
    return props;
}

// `quality` 0: any
static BagList getSellables(int quality) {
    // Items come first and props after them. The sort puts higher quality in front and, being
    // stable, keeps this order among equals.
    BagList all = getBagItemList(EBagItemTab::Items);
    std::ranges::copy(getBagItemList(EBagItemTab::Props), std::back_inserter(all));
    // With quality 0 the second test is skipped and everything sellable stays; otherwise the
    // quality must match exactly, not merely reach it.
    std::erase_if(all, [=](const BagEntry& entry) {
        return !isSellable(entry.type, entry.stack.Id) || (quality && qualityOf(entry) != quality);
    });
    std::ranges::stable_sort(all, std::greater(), qualityOf);
    return all;
}

namespace {
class tzBagItemSell : public qnBaseWnd {
public:
    tzBagItemSell() : qnBaseWnd("heroes/sale_selectNum") {
        onTap("btnSell", [this] {
            hide();
            // The request takes a list, so the one sale is wrapped in a list of its own.
            send(GS_Bag_ItemSale_Req{{sale_}});
        });
    }

    // sale_ starts as the whole stack, and refreshNum later overwrites its count with the chosen
    // number. The owned text and the maximum are therefore taken before the stepper is set up.
    void refresh(const BagEntry& entry) {
        sale_ = wholeStack(entry);
        item("thing").refreshAward(sale_, {.name = false});
        text("name", getAwardName(sale_.Type, sale_.Id));
        text("owned", getStringTable(11053) + std::to_string(sale_.Count));  // "Owned: "
        // A count of 1 gives the price of a single piece; the total below it follows the stepper.
        showSum(panel("price"), getSalePrice({sale_.Type, sale_.Id, 1}));
        // Counts have 64 bits but the stepper works with int. A stack of 3,000,000,000 is limited
        // to 2,147,483,646, one below the largest int, so that adding one still fits.
        int numMax = int(std::min<std::int64_t>(sale_.Count, std::numeric_limits<int>::max() - 1));
        showStepper(panel("count"), {.most = numMax, .changed = [this](int count) { refreshNum(count); }});
    }

private:
    void refreshNum(int count) {
        sale_.Count = count;
        showSum(panel("total"), getSalePrice(sale_));
    }

    AwardInfo sale_;
};

// Offers no choice: what the list shows is exactly what the button sells.
class tzBagItemExpireTmSell : public qnBaseWnd {
public:
    tzBagItemExpireTmSell() : qnBaseWnd("heroes/bagitem_expiretm_sell") {
        onEvent(Event_Update_Item, [this] { refresh(); });
        onTap("btnSell", [this] { onFastSell(); });
    }

    // Starts from an empty list, since this runs again on each item update and would otherwise add
    // the same stacks twice.
    void refresh() {
        saleList_.clear();
        for (auto& entry : getExpiredProps()) saleList_.push_back(wholeStack(entry));
        list("things").fill(
            saleList_, [](Panel cell, const AwardInfo& props) { cell.item("").refreshAward(props, {.name = false}); });
        slots("sums").fill(getSaleSums(saleList_), showSum);
    }

private:
    // With nothing expired the player gets a message and the window stays open, so no empty
    // request is sent.
    void onFastSell() {
        if (saleList_.empty()) return g_Bubble.bubbleInfo(10695);  // "There is nothing to sell."
        send(GS_Bag_ItemSale_Req{saleList_});
        hide();
    }

    AwardList saleList_;
};

// The marks live in fastSellItemList and not in the cells, which are redrawn from it. Switching
// tabs or an item update clears them, so a sale covers marks made on one tab.
class qnBagItemFastSell : public qnBaseWnd {
public:
    qnBagItemFastSell() : qnBaseWnd("heroes/sale_select", {.outside = "", .begins = true}) {
        std::vector<std::string> ids{"all"};
        say("all", 10489);  // "All"
        // The order of the ids matters, because refreshList computes the quality from the tab's
        // index: 0 is "all" and 1 is Green.
        for (int quality = EQuality::Green; quality <= EQuality::Max; ++quality) {
            ids.push_back(format("quality%d", quality));
            text(ids.back(), qnQualityTable[quality].name);
        }
        tabs(ids, [this](int) { refreshList().scrollTo(0); });
        onEvent(Event_Update_Item, [this] { refreshList(); });
    }

    // A negative index, meaning no tab yet, becomes 0; otherwise the tab chosen earlier stays.
    void refresh() { selectTab(std::max(0, selectedTab())); }

private:
    // Clears the marks before filling, because the cells ask findMarked and a marked stack may
    // have changed or gone. Tab 0 asks for any quality, and tab 2 for White + 2.
    qnTableViewHelper refreshList() {
        fastSellItemList.clear();
        setTotalPrice();
        BagList stacks = getSellables(selectedTab() ? EQuality::White + selectedTab() : 0);
        show("empty", stacks.empty());
        return list("things").fill(stacks, [this](Panel cell, const BagEntry& entry) { showCell(cell, entry); });
    }

    // Compares the type as well as the id, since the list mixes items and props. The count is left
    // out, so a mark stands for the stack and not for its size.
    AwardList::iterator findMarked(const BagEntry& entry) {
        return std::ranges::find_if(fastSellItemList, [&](const AwardInfo& marked) {
            return marked.Type == entry.type && marked.Id == entry.stack.Id;
        });
    }

    void showCell(Panel cell, const BagEntry& entry) {
        showBagItem(cell, entry, [this, entry] { toggle(entry); });
        cell.show("dot", false);
        cell.show("chosen", findMarked(entry) != fastSellItemList.end());
    }

    // A second tap takes the mark away. The view is only redrawn here; refreshList would clear the
    // marks just made.
    void toggle(const BagEntry& entry) {
        if (auto marked = findMarked(entry); marked != fastSellItemList.end()) fastSellItemList.erase(marked);
        else fastSellItemList.push_back(wholeStack(entry));
        list("things").view.refresh();
        setTotalPrice();
    }

    // Runs after each change of the marks, because the button's action holds its own copy of the
    // list. A question already on screen thus sells what was marked when it was asked.
    void setTotalPrice() {
        // "Choose something first.", "Sell what you have chosen?"
        onTap("btnSell", fastSellItemList.empty() ? 10696 : 0, [sale = fastSellItemList] {
            showMessageBoxWnd(getStringTable(10833), [sale] { send(GS_Bag_ItemSale_Req{sale}); });
        });
        AwardList sums = getSaleSums(fastSellItemList);
        // Without marks there are no sums, so a zero amount of gold is shown in their place.
        if (sums.empty()) sums.push_back({EResourceType::Money, EMoneyType::Gold, 0});
        slots("sums").fill(sums, showSum);
    }

    AwardList fastSellItemList;  // in the order of selection
};
}

void showBagItemSellWnd(const BagEntry& entry) { openWnd<tzBagItemSell>(entry); }
void showBagItemFastSellWnd() { openWnd<qnBagItemFastSell>(); }
void showBagItemExpireTmWnd() { openWnd<tzBagItemExpireTmSell>(); }

WINDOW(tzBagItemSell, [] { showBagItemSellWnd(getSellables(0).at(0)); })
WINDOW(qnBagItemFastSell, showBagItemFastSellWnd)
WINDOW(tzBagItemExpireTmSell, showBagItemExpireTmWnd)
