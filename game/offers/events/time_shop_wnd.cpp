// A shop that is open for a few days and sells for diamonds.
#include "game/common/foundation/message.h"
#include "game/common/tables/world_tables.h"
#include "game/common/window/count_dialog.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/quality.h"
#include "game/offers/events/event_rules.h"
#include "game/offers/events/event_wnd.h"
#include "game/offers/events/exchange_row.h"
#include "game/offers/shops/buy_confirm.h"
#include "protocol/event_messages.h"

static void buy(const GivenId& uuid, const TimeShopItem& goods) {
    // Checked here as well as in showGoods, so that no dialog opens for goods that have run out.
    int left = timesLeft(goods.LimitNum, goods.Count);
    if (!left) return g_Bubble.bubbleInfo(10789);  // "You can't buy any more."
    // The price is widened to 64 bits before it is multiplied, so a large count can't overflow an
    // int. The dialog calls this for whatever count is chosen.
    auto price = [each = std::int64_t(goods.SalePrice)](int count) {
        return AwardInfo{EResourceType::Money, EMoneyType::Diamond, each * count};
    };
    // Asks how often the price of a single piece can be paid. With five left and diamonds for
    // three, the dialog's limit is three.
    int affordable = getResourceExchangeCount({price(1)});
    // The confirm function holds copies of the id and the goods, because it runs only when the
    // player confirms, after this function has returned.
    showItemBatchWnd({.most = std::min(left, affordable),
                      .awards = {goods.AwardDetail},
                      .grows = true,
                      .price = price,
                      .confirm = [=](int count) { send(GS_Operate_LimitTimeShop_Req{uuid, goods.Index, count}); }});
}

// Sold out is worked out once and drives the grey card, the white name, the button's title and
// whether it can be tapped, so these can't disagree.
static void showGoods(Panel card, const GivenId& uuid, const TimeShopItem& goods) {
    bool soldOut = !timesLeft(goods.LimitNum, goods.Count);
    card.root().id = format("goods%d", goods.Index);
    card.root().grey = soldOut;
    card.item("icon").refreshAward(goods.AwardDetail, {.name = false});
    card.text("name", getAwardName(goods.AwardDetail.Type, goods.AwardDetail.Id));
    setColorName(card.part<Label>("name"), soldOut ? EQuality::White : nameQuality(goods.AwardDetail));
    card.show("off", goods.Discount != 0);
    // The picture's path is asked for only with a discount; 0 means that there is none and the
    // mark is hidden.
    if (goods.Discount) card.picture("off", getOffPath(goods.Discount));
    showTimesLeft(card, goods.LimitNum, goods.Count);
    card.cost("buy", EMoneyType::Diamond, goods.SalePrice);
    card.panel("buy").say("title", soldOut ? 11590 : 10236);  // "Sold out", "Buy"
    card.enable("buy", !soldOut);
    // Keeps a copy of the goods as they were at this fill; the next fill replaces it with the new
    // count and price.
    card.onTap("buy", [=] { buy(uuid, goods); });
}

namespace {
class tzOperateWnd_TimeShop : public EventWnd<TimeShopEvent> {
public:
    tzOperateWnd_TimeShop() : EventWnd("offers/events/time_shop", &OperateInfo::LimitTimeShopList) {}

private:
    void fill(const TimeShopEvent& event) override {
        showEventHead(*this, EOperateType::LimitTimeShop, event);
        show("strip", false);
        // Each card gets its own copy of the id, so its tap doesn't depend on the window's member.
        list("goods").fill(event.ItemList, [uuid = uuid](Panel card, auto& goods) { showGoods(card, uuid, goods); });
    }
};
}

void showOperateTimeShopWnd(GivenId uuid) { openEvent<tzOperateWnd_TimeShop>(uuid); }
WINDOW(tzOperateWnd_TimeShop, [] { showOperateTimeShopWnd(firstOf(&OperateInfo::LimitTimeShopList)); })
