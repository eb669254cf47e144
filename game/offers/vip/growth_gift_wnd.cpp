// The growth gifts on offer, shown one at a time.
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/window/item.h"
#include "game/common/window/main_screen.h"
#include "game/common/window/new_tag.h"
#include "game/entry/channel/pay.h"
#include "game/offers/vip/growth_gift.h"
#include "game/offers/vip/offer_wnd.h"
#include "game/offers/vip/vip_handler.h"
#include "game/offers/vip/vip_wnds.h"

using namespace g_Self;

constexpr std::array MaterialGifts{503001, 507001, 507002, 508001, 509001};
constexpr int DiamondGift = 506001;

// The layout's state that sets the background and the figure.
static const char* lookOf(int goodsId) {
    // The diamond gift is tested first, then the list of material gifts; every other id falls
    // through to the heroes' look, including one added later to the shop table alone.
    return goodsId == DiamondGift ? "diamonds" : std::ranges::count(MaterialGifts, goodsId) ? "materials" : "heroes";
}

void showGrowthGift(Panel place, const GiftGoods& gift, Won won) {
    auto& goods = qnVipShopTable[gift.GoodsId];
    // Drawing a gift is what marks it as seen, so turning the pages clears the new tags one by
    // one.
    kNewTagHandler->growth.set(gift.GoodsId, NEWTAG_STATE_OPENED);
    place.state("", lookOf(gift.GoodsId));
    place.text("name", goods.goodsName);
    place.slots("awards").fill(goods.awardList, {.name = false, .effect = true});
    place.text("buy", storePriceText(gift.GoodsId, gift.Price, won));
    // Only the id is copied: the gift itself may belong to a list that ends with the caller, as it
    // does in fill.
    place.onTap("buy", [id = gift.GoodsId] { qnChannelUtil_Pay::onPay(id); });
    // The end time is copied for the same reason. When it has passed, the time label is emptied
    // and buying is turned off, but the gift stays on its page until the data is updated.
    place.everySecond("time", [place, end = double(gift.ExpireTm)] {
        double left = secondsUntil(end);
        place.text("time", left > 0 ? getPassTime1(left) : "");
        place.enable("buy", left > 0);
    });
}

namespace {

class tzGrowthGiftWnd : public OfferWnd {
public:
    tzGrowthGiftWnd() : OfferWnd("offers/vip/growthgift") {
        onTap("previous", [this] { turnTo(page_ - 1); });
        onTap("next", [this] { turnTo(page_ + 1); });
        onTap("rule", [] { showVipRuleWnd(); });
        // Turning to the current page draws it again from the new list, and fill corrects the
        // number if the list has shrunk.
        onEvent(Event_Update_VipShopInfo, [this] { turnTo(page_); });
    }

    // `goodsId`: the gift to show first, if it is on offer.
    void refresh(std::optional<Point> place, int goodsId, bool overMainScreen) {
        place_ = place;
        overMainScreen_ = overMainScreen;
        auto gifts = kVipHandler->getGrowthGiftList();
        auto wanted = std::ranges::find(gifts, goodsId, &GiftGoods::GoodsId);
        // A gift that is not on offer leaves the page as it was when the window was last used.
        if (wanted != gifts.end()) page_ = int(wanted - gifts.begin());
        fill();
    }

    void onTapOutside() override {
        // Without a place of its own the window flies to the gift's button, but only if it was
        // opened with nothing else over the main screen.
        if (!place_ && overMainScreen_) place_ = mainPlace("growthGift");
        flyAway();
    }

private:
    void turnTo(int page) {
        // The given place is dropped once the page is turned or the data changes, so closing then
        // falls back on the main screen's button or on none.
        place_ = {};
        page_ = page;
        fill();
    }

    void fill() {
        auto gifts = kVipHandler->getGrowthGiftList();
        int count = int(gifts.size());
        // When the last gift is gone the window closes, before the index is used on an empty list.
        if (!count) return hide();
        // The pages wrap around: with 3 gifts, -1 becomes 2 and 3 becomes 0.
        page_ = page_ < 0 ? count - 1 : page_ >= count ? 0 : page_;
        showGrowthGift(panel("panel"), gifts[page_], Won::Signed);
        for (auto part : {"previous", "next", "dots"}) show(part, count > 1);
        slots("dots").fill(
            gifts, [this](Panel dot, auto&, int page) { dot.picture("", page == page_ ? "ui/page_on" : "ui/page"); });
        newTag("isNew", [] { return kVipHandler->isAllGrowthNewTag(); });
    }

    int page_ = 0;
    bool overMainScreen_ = false;
};

}

static void openGifts(std::optional<Point> place, int goodsId) {
    // The check is evaluated before openWnd runs, so this window does not count among those that
    // are open.
    openWnd<tzGrowthGiftWnd>(place, goodsId, Windows::alone("tzMainWnd"));
}

void showGiftById(int goodsId) { openGifts({}, goodsId); }
// The id 0 stands for no particular gift.
void showGrowthGiftWnd(std::optional<Point> place) { openGifts(place, 0); }

WINDOW(tzGrowthGiftWnd, [] { showGrowthGiftWnd(); })
