// Premium points for real money, and below them diamonds for premium points.
#include "game/common/foundation/message.h"
#include "game/entry/channel/pay.h"
#include "game/offers/vip/store_price.h"
#include "game/offers/vip/vip_pages.h"
#include "game/offers/vip/voucher.h"
#include "protocol/vip_messages.h"

namespace {
// words is a key for getLayoutTable(), not the final text.
struct Heading {
    const char* words;
};
using Entry = std::variant<Heading, CommonGoods, DiamondGoods>;
}
// Must follow the order of the types in Entry, because the variant's index picks the cell:
// DiamondGoods is 2 and gets "diamonds". A new type needs a name here and a showEntry() of its
// own.
constexpr const char* CellKinds[] = {"heading", "points", "diamonds"};

static void showEntry(Panel cell, Heading heading) { cell.text("heading", getLayoutTable(heading.words)); }

static void showEntry(Panel cell, const CommonGoods& goods) {
    auto* row = qnVipShopTable.getRecord(goods.GoodsId);
    // Goods without a row in the table lose just their picture; they keep their price and can be
    // bought.
    cell.show("heap", row);
    if (row) cell.picture("heap", row->icon);
    cell.text("amount", goods.Diamond);
    cell.text("price", storePriceText(goods.GoodsId, goods.Price));
    cell.onTap("buy", [id = goods.GoodsId] { qnChannelUtil_Pay::onPay(id); });
}

static void showEntry(Panel cell, const DiamondGoods& goods) {
    auto* row = qnVipDiamondShopTable.getRecord(goods.Id);
    cell.show("heap", row);
    if (row) cell.picture("heap", row->icon);
    cell.text("amount", goods.Diamond);
    // Shown until these goods have been bought once.
    cell.show("first", goods.BoughtCount <= 0);
    cell.text("bonus", "+%d", goods.GiveDiamond);
    cell.cost("price", EMoneyType::Voucher, goods.Price);
    // The request is handed to the confirmation as its callback, so the tap alone doesn't send it.
    cell.onTap("buy", [goods] {
        showOlvanePointCostConfirm(goods.Price, [id = goods.Id] { send(GS_VipShop_DiamondShop_Req{id}); });
    });
}

static void lightSection(Panel page, bool lower) {
    page.part<Button>("toPoints").setSelected(!lower);
    page.part<Button>("toDiamonds").setSelected(lower);
}

static void goToSection(Panel page, bool lower) {
    ListView& view = page.part<ListView>("goods");
    // The lower section is reached by the last cell, not by its heading: with 7 cells it scrolls
    // to index 6.
    view.scrollTo(lower ? view.count() - 1 : 0);
    lightSection(page, lower);
}
void goToPoints(Panel page) { goToSection(page, false); }

// Two buttons jump to the ends of the list, and light up by themselves as it is scrolled.
static void showSectionButtons(Panel page) {
    // The timer below keeps this reference, so the list must last as long as the page that runs
    // the timer.
    ListView& view = page.part<ListView>("goods");
    for (bool lower : {false, true}) page.onTap(lower ? "toDiamonds" : "toPoints", [=] { goToSection(page, lower); });
    // The middle of the scroll range divides the sections. With an end at 800, the diamonds light
    // up beyond 400. If the list fits without scrolling, the end is 0 and the points stay lit.
    page.everySecond("section",
                     [=, &view] { lightSection(page, view.end().y > 0 && view.scrolled().y > view.end().y / 2); });
}

void showRechargePage(Panel page) {
    showVipInfo(page.panel("info"));
    auto& shop = *g_GameData::VipShopInfo;
    std::vector<Entry> entries{Heading{"Premium points"}};
    entries.insert(entries.end(), shop.CommonShop.begin(), shop.CommonShop.end());
    entries.push_back(Heading{"Diamonds"});
    entries.insert(entries.end(), shop.DiamondShop.begin(), shop.DiamondShop.end());
    // Both callbacks can run later, when a cell scrolls into view, so kinds() gets its own copy of
    // the entries.
    page.list("goods")
        .kinds([entries](int index) { return CellKinds[entries[index].index()]; })
        .fill(entries,
              [](Panel cell, const Entry& entry) { std::visit([=](auto& one) { showEntry(cell, one); }, entry); });
    showSectionButtons(page);
}
