// Premium points: bought with real money, and spent only when the player means it.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/tables/getway.h"
#include "protocol/voucher_shop.h"

EVENT(Event_Update_VoucherShop)
EVENT(Event_CartCheckOut_Ack)

// Runs `action` if the player has the points, after asking him unless he has switched that off. With too few he is asked
// whether he wants more.
void showOlvanePointCostConfirm(std::int64_t cost, std::function<void()> action);

enum class EVoucherTab { Recent = 1, Discount, LimitTime, HotSale };

// The premium shop's goods, cart and coupons, as the server has sent them last.
class tzVoucherShopHandler : public Handler {
public:
    void onAfterEnterGame() override;
    void addVoucherShopGetWay();  // what the shop sells today can be had there, once his VIP level opens it

    const VoucherGoodsInfo* getVoucherShopGoodInfo(int goodsId) const;
    std::vector<VoucherGoodsInfo> getVoucherShopGoodsListByIndex(
        EVoucherTab tab);  // the recent ones get their SaleState

    int getGoodCountInShopCart(int goodsId) const;
    int getCountInShopCart(const std::vector<VoucherGoodsInfo>& goods) const;
    int getCountInShopCart() const;

    bool isHaveCoupon() const { return !g_GameData::VoucherShopInfo->CouponList.empty(); }
    const VoucherCouponInfo* getVoucherCouponInfo(std::string_view uuid) const;
    const CartCouponResult& getDefaultConpon() const;          // that of the last checkout, else the recommended one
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
