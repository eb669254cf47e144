// Shared by the windows of the premium shop.
#pragma once
#include "game/common/window/panel.h"
#include "game/offers/vip/voucher.h"

void showOlvaneShopCartWnd();
void showOlvanePointPayWnd();
void showOlvanePointCouponWnd();
void showOlvanePointCouponSelWnd();

std::string voucherGoodsName(int goodsId);  // "Diamonds x1000"; empty for unknown ones
// Fills an <offers/shops/voucher_goods>: picture, name, price of `count` pieces, discount and time left.
void showVoucherGoods(Panel row, const VoucherGoodsInfo& goods, int count = 1);
void showCartButtons(Panel row, const VoucherGoodsInfo& goods);     // "minus", "number" and "plus"
void showCartBar(Panel wnd);                                        // also shows the number of coupons
void showCouponFace(Panel place, const VoucherCouponInfo& coupon);  // its "icon" and "name"
std::string savedText(std::int64_t points);                         // "You save 20"
void checkOutCart();                                                // with its default coupon

void withSampleCart(void (*open)());  // for the windows' samples: a cart unknown to the server
