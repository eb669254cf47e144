// The premium shop: goods in three tabs, which go into the cart one at a time.
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/link.h"
#include "game/offers/shops/goods_cell.h"
#include "game/offers/shops/shop_handler.h"
#include "game/offers/shops/voucher_cells.h"

using g_Self::kVoucherShopHandler;

// Must keep the order of the tabs in the window's constructor, because selectedTab() is used as an
// index here. The names are also those of the panels that carry the counts.
constexpr std::pair<const char*, EVoucherTab> Tabs[] = {
    {"recent", EVoucherTab::Recent}, {"limited", EVoucherTab::LimitTime}, {"hot", EVoucherTab::HotSale}};

static std::string getVoucherGoodsBgByQuality(int quality) {
    // The conditions are tried in turn: 12 is left for qualities above Blue and up to Orange,
    // except Purple, and 14 for those beyond Orange.
    int picture = quality <= EQuality::Blue     ? 6
                  : quality == EQuality::Purple ? 13
                  : quality <= EQuality::Orange ? 12
                                                : 14;
    return format("image/tz_vip/vip_itembg%d.png", picture);
}

static void showRow(Panel row, const VoucherGoodsInfo& goods) {
    row.picture("", getVoucherGoodsBgByQuality(goods.GoodsQuality));
    showVoucherGoods(row, goods);
    // Has to follow showVoucherGoods, which hides the limit.
    showLimit(row, goods.LimitNum, goods.BoughtCount, goods.RefreshType);
    showCartButtons(row, goods);
    row.state("", goods.SaleState == ETrueORFalse::False ? "gone" : "");
}

namespace {

// Asks for fresh data whenever it is shown, and until the answer arrives displays what is already
// stored. Selecting a tab and Event_Update_VoucherShop both lead to fill, which rebuilds the cart
// bar, the counts on the tabs and the goods.
class tzOlvanePointShopWnd : public qnBaseWnd {
public:
    tzOlvanePointShopWnd()
        : qnBaseWnd("offers/shops/olvanepoint_shop",
                    {.full = true, .outside = "", .newTag = ENewTagType::VoucherShop}) {
        money({EMoneyType::Voucher});
        tabs({"recent", "limited", "hot"}, [this](int) {
            // Before fill, so that its scrolling to the wanted goods has the last word.
            part<ListView>("goods").scrollTo(Point{}, 0);
            fill();
        });
        onTap("pay", checkOutCart);
        onTap("cart", showOlvaneShopCartWnd);
        onTap("coupons", showOlvanePointCouponWnd);
        onEvent(Event_Update_VoucherShop, [this] { fill(); });
        // The coupon selection sends the same checkout request as the "pay" button, so confirming
        // a coupon leads to the payment window as well.
        onEvent(Event_CartCheckOut_Ack, showOlvanePointPayWnd);
    }

    void onShow() override { send(GS_VoucherShop_Data_Req{}); }

    void refresh(const AwardInfo& need) {
        // Set before the tab is selected, because that can fill the list and search it for the
        // wanted goods.
        need_ = need;
        // Starts with the limited goods, or with the hot ones when there are none.
        selectTab(g_GameData::VoucherShopInfo->LimitTime.empty() ? "hot" : "limited");
    }

private:
    void fill() {
        showCartBar(*this);
        for (auto [id, tab] : Tabs) {
            int units =
                kVoucherShopHandler->getCountInShopCart(kVoucherShopHandler->getVoucherShopGoodsListByIndex(tab));
            panel(id).show("inCart", units > 0);
            panel(id).text("count", units);
        }
        EVoucherTab tab = Tabs[selectedTab()].second;
        auto goods = kVoucherShopHandler->getVoucherShopGoodsListByIndex(tab);
        // The order matters beyond display, as scrollToWanted derives a row from SortIndex.
        std::ranges::stable_sort(goods, {}, &VoucherGoodsInfo::SortIndex);
        show("empty", goods.empty());
        list("goods").fill(goods, showRow);
        // Just the hot goods are searched. If the window starts with the limited ones, need_ waits
        // until the player changes to that tab.
        if (tab == EVoucherTab::HotSale) scrollToWanted(goods);
    }

    void scrollToWanted(const std::vector<VoucherGoodsInfo>& all) {
        for (const VoucherGoodsInfo& goods : all)
            for (const AwardInfo& award : goods.AwardList)
                if (award.Type == need_.Type && award.Id == need_.Id) {
                    // SortIndex counts from 1 and rows from 0, so 3 means row 2. The clamp keeps
                    // gaps in the numbering from leading past the end: with 12 goods, a SortIndex
                    // of 40 gives row 11.
                    list("goods").scrollTo(std::clamp(goods.SortIndex, 1, int(all.size())) - 1);
                    // Forgotten once found, so later updates leave the list where the player has
                    // moved it.
                    need_ = {};
                }
    }

    AwardInfo need_;
};

}

void showOlvanePointShopWnd(AwardInfo need) { openWnd<tzOlvanePointShopWnd>(need); }
// The VIP requirement is checked here and not in showOlvanePointShopWnd, so code that calls that
// function directly opens the shop at whatever level.
LINK(vouchershop) {
    const int vip = kVipBaseTable->voucherShop.vipOpen;
    if (g_Self::getVipLevel() < vip) return g_Bubble.bubbleInfo(13039, vip);  // "Opens at VIP %d"
    showOlvanePointShopWnd({});
}

WINDOW(tzOlvanePointShopWnd, [] { showOlvanePointShopWnd({}); })
