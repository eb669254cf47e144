// The shop that sells for premium points.
#pragma once
#include "protocol/voucher_shop.h"
#include "server/common/player.h"

void addCoupons(Player& player, int couponId, std::int64_t count);

// As it is now: today's goods, the coupons that are still good, and the cart priced.
VoucherShopInfo& stockVoucherShop(Player& player);
