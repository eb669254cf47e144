// The gifts of the recharge events and the day's free one, below the carousel of growth gifts.
#include "engine/scene/scroll_notify.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/window/openers.h"
#include "game/common/window/pager.h"
#include "game/entry/channel/pay.h"
#include "game/offers/events/operate_handler.h"
#include "game/offers/vip/growth_gift.h"
#include "game/offers/vip/vip_handler.h"
#include "game/offers/vip/vip_pages.h"
#include "game/offers/vip/voucher.h"
#include "protocol/vip_messages.h"

using namespace g_Self;

namespace {
// Brings store goods, direct goods and the free gift into one form, so that showGift() draws them
// alike and buy holds what differs between them.
struct Gift {
    std::string name;
    AwardList awards;
    int limit = 0, bought = 0;
    GivenId uuid{};            // of its event; empty for the free gift
    std::string storePrice{};  // a gift without this and without a cost is free
    std::optional<AwardInfo> cost{};
    std::function<void()> buy;

    // With a limit of 3 and 1 bought, 2 are left. A limit of 0 also gives 0, although it means
    // that there is no limit to show, so showPrice() looks at limit too before it refuses a tap.
    int left() const { return std::max(0, limit - bought); }
    bool isFree() const { return !cost && storePrice.empty(); }
    bool waits() const { return isFree() && left(); }
};
}

static Gift storeGift(const GivenId& uuid, const OperateGoods& goods) {
    // A price of 0 leaves storePrice empty, which is what makes isFree() true. The tap still goes
    // through onPay().
    bool free = goods.Price == 0;
    return {.name = free ? getStringTable(10212) : std::string(qnVipShopTable[goods.GoodsId].goodsName),  // "Free gift"
            .awards = goods.AwardList,
            .limit = goods.LimitNum,
            .bought = goods.BoughtCount,
            .uuid = uuid,
            .storePrice = free ? "" : storePriceText(goods.GoodsId, goods.Price),
            .buy = [id = goods.GoodsId] { qnChannelUtil_Pay::onPay(id); }};
}

// The tap keeps a reference to the row, so the row must outlive the gift; getRechargeGiftList()
// passes one from the table. The uuid is copied, since the event's data may be replaced meanwhile.
static Gift directGift(const GivenId& uuid, const OperateDirect& goods, const VipDirectShopRow& row) {
    auto buy = [uuid, &row] {
        auto ask = [request = GS_Operate_RechargeDirect_Req{uuid, row.id}] { send(request); };
        const bool points = row.cost.Type == EResourceType::Money && row.cost.Id == EMoneyType::Voucher;
        // Checked at the tap and not when the list is built, so it counts what the player holds by
        // then. If that is too little, no request goes out and the ways to get more are shown.
        if (!hasEnoughCount(row.cost.Type, row.cost.Id, row.cost.Count))
            return showGetWayWnd(row.cost.Type, row.cost.Id, row.cost.Count);
        // Paying with vouchers needs a confirmation first; other costs are spent at once.
        if (points) showOlvanePointCostConfirm(row.cost.Count, ask);
        else ask();
    };
    return {.name = row.name,
            .awards = row.awardList,
            .limit = goods.LimitNum,
            .bought = goods.BoughtCount,
            .uuid = uuid,
            .cost = row.cost,
            .buy = buy};
}

static std::vector<Gift> getRechargeGiftList() {
    std::vector<Gift> gifts;
    for (const RechargeGiftEvent& event : g_GameData::OperateInfo->RechargeGiftList) {
        // Events outside their show time are left out with all their goods.
        if (!kOperateHandler->isShowTime(event.BaseInfo)) continue;
        for (auto& goods : event.GoodsList) gifts.push_back(storeGift(event.BaseInfo.UUID, goods));
        // Goods whose id has no row in the table are dropped, since the name, the awards and the
        // cost come from there.
        for (auto& goods : event.DirectList)
            if (auto* row = qnVipDirectShopTable.getRecord(goods.DirectId))
                gifts.push_back(directGift(event.BaseInfo.UUID, goods, *row));
    }
    // Comes last, if there is one. A State other than 0 counts as 1 bought of 1, so nothing is
    // left and the gift no longer waits.
    if (auto& free = g_GameData::OperateInfo->RechargeGiftFreeAward)
        gifts.push_back({.name = getStringTable(10212),  // "Free gift"
                         .awards = free->AwardList,
                         .limit = 1,
                         .bought = free->State != 0,
                         .buy = [] { send(GS_Operate_RechargeGiftFree_Req{}); }});
    return gifts;
}

static void showPrice(Panel row, const Gift& gift) {
    bool free = gift.isFree();
    row.show("cost", gift.cost.has_value());
    row.show("price", !gift.cost);
    if (gift.cost) row.cost("cost", *gift.cost);
    row.text("price", free ? getStringTable(gift.left() ? 10245 : 10213) : gift.storePrice);  // "Free", "Claimed"
    row.picture("buy", free ? "ui/button_green" : "ui/button_orange");
    // A free gift that is used up gets disabled, while a sold-out paid one can still be tapped.
    row.enable("buy", !free || gift.left());
    row.badge("buy", [waits = gift.waits()] { return waits; });
    // That tap then gives the reason instead of buying. 0 means no objection, and gifts without a
    // limit always get it.
    row.onTap("buy", gift.limit && !gift.left() ? 10741 : 0, gift.buy);  // "You have bought all of these."
}

static void showGift(Panel row, const Gift& gift, int index) {
    // The picture goes by the place in the list, not by the gift: the first row shows parcel 1.
    row.picture("parcel", format("vip/parcel/%d", index + 1));
    row.text("name", gift.name);
    row.slots("awards").fill(gift.awards);
    row.show("limit", gift.limit != 0);
    row.say("limit", 10211, gift.left(), gift.limit);  // "Left: %d/%d"
    showPrice(row, gift);
    // The free gift has no event and so no end to count down to.
    row.show("clock", !gift.uuid.empty());
    row.everySecond("time", [row, uuid = gift.uuid] {
        double left = kOperateHandler->getDirectGiftLeftTime(uuid);
        row.text("time", left > 0 ? getPassTime1(left) : getStringTable(10225));  // "Ended"
    });
}

void showRechargeGiftPage(Panel page) {
    auto growth = kVipHandler->getGrowthGiftList();
    page.show("growth", !growth.empty());
    // The pager may ask for a banner after this call is over, so the callback owns a copy of the
    // list.
    page.part<Pager>("growth").fill(
        int(growth.size()), [growth](Panel banner, int index) { showGrowthGift(banner, growth[index], Won::Bare); });
    auto gifts = getRechargeGiftList();
    page.show("empty", gifts.empty() && growth.empty());
    page.list("gifts").fill(gifts, showGift);
    // Points to gifts that are free and not yet taken. The indexes fit because the list was filled
    // from the same vector.
    scrollNotify(page.list("gifts").view, "icon/arrow_up", [gifts](int index) { return gifts[index].waits(); });
}
