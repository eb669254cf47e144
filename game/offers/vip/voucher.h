// Premium points: bought with real money, and spent only when the player means it.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/tables/getway.h"
#include "protocol/voucher_shop.h"

EVENT(Event_Update_VoucherShop)

// Runs `action` if the player has the points, after asking him unless he has switched that off. With too few he is asked
// whether he wants more.
void showOlvanePointCostConfirm(std::int64_t cost, std::function<void()> action);

class tzVoucherShopHandler : public Handler {
public:
    void onAfterEnterGame() override;
    bool isHaveCoupon() const { return !g_GameData::VoucherShopInfo->CouponList.empty(); }
    void addVoucherShopGetWay();  // what the shop sells today can be had there, once his VIP level opens it

private:
    PlayerWays ways_;
    Listeners listeners_;
};
HANDLER(56, kVoucherShopHandler, tzVoucherShopHandler)
