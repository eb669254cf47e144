// A season's shop: four shelves and a big gift above them. Each opens when the one below is sold out.
#include "game/common/tables/vip_tables.h"
#include "game/common/tables/world_tables.h"
#include "game/common/window/item.h"
#include "game/entry/channel/pay.h"
#include "game/offers/season/season_handler.h"
#include "game/offers/season/season_wnds.h"
#include "game/offers/shops/buy_confirm.h"
#include "game/offers/vip/store_price.h"

constexpr int BigGift = 5;  // its layer

namespace {
// What a cell needs to show and sell one item. It refers to the table's row, which has to outlive
// the tap handlers, and buy is a plain function pointer, so callers can pass only lambdas without
// captures.
struct Offer {
    const SeasonShopRow& row;
    bool bought, locked;
    void (*buy)(int id);

    AwardInfo goods() const {
        auto& pack = qnVipShopTable[row.goodsId].awardList;
        // An item for real money shows the first award of its pack. Without a store id, or with an
        // empty pack, it is the row's own award.
        return row.goodsId && !pack.empty() ? pack.front() : row.award;
    }
};
}

static void confirm(const Offer& offer) {
    if (offer.bought) return g_Bubble.bubbleInfo(11590);                                // "Sold out"
    // Of the locked offers only the big gift is refused here. Those of a locked shelf still open
    // the dialog, where they can be looked at but not bought.
    if (offer.locked && offer.row.layer == BigGift) return g_Bubble.bubbleInfo(11478);  // "This isn't unlocked yet."
    const SeasonShopRow& row = offer.row;
    // A goodsId leads to payment for real money; otherwise the season's own request is sent with
    // the row's id. The count is ignored.
    showShopBuyConfirm(
        {.type = EBuyConfirmType::SeasonShop,
         .goods = offer.goods(),
         .moneyType = row.cost.Id,
         .price = row.cost.Count,
         .storeGoods = row.goodsId,
         .locked = offer.locked,
         .answered = &seasonChanged(),
         .buy = [&row, buy = offer.buy](int) { row.goodsId ? qnChannelUtil_Pay::onPay(row.goodsId) : buy(row.id); }});
}

static void showOffer(Panel cell, const Offer& offer) {
    const SeasonShopRow& row = offer.row;
    cell.state("", offer.bought ? "sold" : "");
    cell.item("goods").refreshAward(offer.goods(), {.name = false, .effect = row.layer == BigGift});
    cell.say("limit", 19413, getStringTable(11578), offer.bought ? "0/1" : "1/1");  // "%s: %s", "Left this month"
    cell.show("off", row.off != 0);
    if (row.off) cell.picture("off", getOffPath(row.off));
    cell.show("cost", !row.goodsId);
    cell.show("price", row.goodsId != 0);
    if (row.goodsId) cell.text("price", storePriceText(row.goodsId));
    else cell.cost("cost", row.cost);
    // The big gift's button has a name of its own. The handler keeps a copy of the offer, since
    // the list of offers is gone once the cells are filled.
    cell.onTap(row.layer == BigGift ? "buyGift" : "buy", [offer] { confirm(offer); });
}

static void showBigGift(Panel place, const Offer& offer) {
    place.enable("buyGift", !offer.bought);
    if (offer.locked) place.part("buyGift").grey = true;
    // Must come before the lines below: showOffer itself decides whether cost or price is visible,
    // and a bought gift then overrides both.
    showOffer(place, offer);
    if (!offer.bought) return;
    place.show("cost", false);
    place.show("price");
    place.say("price", 10032);  // "Bought"
}

void showSeasonShop(Panel page, const SeasonShopInfo& shop, const Table<SeasonShopRow>& goods, void (*buy)(int id)) {
    auto offersOf = [&](int layer) {
        std::vector<Offer> offers;
        for (auto& entry : getSeasonShopList(shop, goods, layer))
            offers.push_back({goods[entry.Id], entry.bought(), isSeasonShopLayerLock(shop, goods, layer), buy});
        return offers;
    };
    page.slots("shelves").fill(std::vector{4, 3, 2, 1}, [&](Panel shelf, int layer) {
        shelf.picture("layer", format("image/tz_season/season_%d.png", layer));
        shelf.show("lock", isSeasonShopLayerLock(shop, goods, layer));
        shelf.slots("offers").fill(offersOf(layer), showOffer);
    });
    auto gifts = offersOf(BigGift);
    // The layer may have no entries. The gift is then hidden, and front() below is not reached.
    page.show("gift", !gifts.empty());
    page.show("giftLock", isSeasonShopLayerLock(shop, goods, BigGift));
    if (!gifts.empty()) showBigGift(page.panel("gift"), gifts.front());
}
