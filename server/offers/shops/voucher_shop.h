// The shop that sells for premium points.
#pragma once
#include "protocol/voucher_shop.h"
#include "server/common/player.h"

void addCoupons(Player& player, int couponId, std::int64_t count);

// Brings the shop up to date: today's goods, the valid coupons and the price of the cart.
VoucherShopInfo& stockVoucherShop(Player& player);
