#include "game/offers/vip/voucher.h"

#include "game/city/settings/set_handler.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/text/language.h"
#include "game/common/window/bubble.h"
#include "game/common/window/message_box.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/openers.h"
#include "protocol/bag.h"

namespace {
class tzOlvanePointConfirmWnd : public qnBaseWnd {
public:
    tzOlvanePointConfirmWnd() : qnBaseWnd("offers/olvanepoint_confirm") {
        part<Toggle>("notify").onChange = [](bool on) { g_Self::kSetHandler->setOlvanePointNotifyState(on); };
    }
    void refresh(std::int64_t cost, const Do& action) {
        text("text", getStringTable(13051, cost));  // "Spend %s premium points?"
        part<Toggle>("notify").setSelected(g_Self::kSetHandler->getOlvanePointNotifyState());
        onTap("ok", [this, action] { closeAfter(action); });
    }
};
}
WINDOW(tzOlvanePointConfirmWnd, [] { openWnd<tzOlvanePointConfirmWnd>(300, Do{}); })

void showOlvanePointCostConfirm(std::int64_t cost, Do action) {
    if (cost > 0 && !hasEnoughMoney(EMoneyType::Voucher, cost))
        showMessageNewBoxWnd(
            getStringTable(13075), "", [] { showRechargeWnd(); }, getStringTable(10134), {}, getStringTable(10443));
    else if (cost > 0 && g_Self::kSetHandler->getOlvanePointNotifyState())
        openWnd<tzOlvanePointConfirmWnd>(cost, action);
    else if (action) action();
}

void tzVoucherShopHandler::onAfterEnterGame() {
    listeners_.on(Event_Role_VipLevelUp, [this] { addVoucherShopGetWay(); });
    addVoucherShopGetWay();
}

void tzVoucherShopHandler::addVoucherShopGetWay() {
    ways_.clear();
    if (g_Self::getVipLevel() < kVipBaseTable->voucherShop.vipOpen) return;
    for (auto* goods : {&g_GameData::VoucherShopInfo->HotSale, &g_GameData::VoucherShopInfo->LimitTime})
        for (const VoucherGoodsInfo& one : *goods)
            for (const AwardInfo& award : one.AwardList) ways_.add(EItemGetWayType::GetWay_VoucherShop, award);
}

NEW_TAG(VoucherShop) { return g_Self::kVoucherShopHandler->isHaveCoupon(); }
ON_ACK(GS_Bag_VoucherCouponActive, change, PUT(VoucherShopInfo), Event_Update_VoucherShop, [] {
    g_Bubble.bubbleInfo(13041);  // "The coupon is yours. Happy shopping!"
    g_Self::kNewTagHandler->tags.set(ENewTagType::VoucherShop, NEWTAG_STATE_OPEN);  // even if he has looked before
})
