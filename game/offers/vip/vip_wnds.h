// The VIP area's windows that other features open, besides those in city/main_screen/openers.h.
#pragma once
#include "engine/std.h"

enum class VipRules { Purchases, Subscription };
void showVipRuleWnd(VipRules page = VipRules::Purchases);

void showVipCardWnd(std::function<void()> closed = {});  // both cards, outside the VIP shop
void showSubscribeSubWnd();
void showGiftById(int goodsId);  // the growth gifts, starting with this one
