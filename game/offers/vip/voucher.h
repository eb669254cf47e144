// Premium points: bought with real money, and spent only after a confirmation.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/tables/getway.h"
#include "protocol/voucher_shop.h"

EVENT(Event_Update_VoucherShop)
EVENT(Event_CartCheckOut_Ack)

// Runs `action` if the player has enough points, after asking for confirmation unless that is switched off. Without
// enough points, offers to buy more.
void showOlvanePointCostConfirm(std::int64_t cost, std::function<void()> action);

enum class EVoucherTab { Recent = 1, Discount, LimitTime, HotSale };

// The premium shop's goods, cart and coupons, as last sent by the server.
class tzVoucherShopHandler : public Handler {
public:
    void onAfterEnterGame() override;
    // Lists today's goods among the ways to get things, if the player's VIP level opens the shop.
    void addVoucherShopGetWay();

    const VoucherGoodsInfo* getVoucherShopGoodInfo(int goodsId) const;
    std::vector<VoucherGoodsInfo> getVoucherShopGoodsListByIndex(
        EVoucherTab tab);  // sets the SaleState of the recent ones

    int getGoodCountInShopCart(int goodsId) const;
    int getCountInShopCart(const std::vector<VoucherGoodsInfo>& goods) const;
    int getCountInShopCart() const;

    bool isHaveCoupon() const { return !g_GameData::VoucherShopInfo->CouponList.empty(); }
    const VoucherCouponInfo* getVoucherCouponInfo(std::string_view uuid) const;
    const CartCouponResult& getDefaultConpon() const;  // the one of the last checkout, or else the recommended one
    bool isVoucherCouponEnabeld(std::string_view uuid) const;  // it applies to the cart
    std::int64_t getShopCartCouponOffInfo(std::string_view uuid) const;

private:
    PlayerWays ways_;
    Listeners listeners_;
};
HANDLER(kVoucherShopHandler, tzVoucherShopHandler)

namespace ENewTagType {
inline constexpr int VoucherShop = 40;
}
