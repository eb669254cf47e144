// The VIP area's windows that others open, beside those of city/main_screen/openers.h.
#pragma once
#include "engine/std.h"

enum class VipRules { Purchases, Subscription };
void showVipRuleWnd(VipRules page = VipRules::Purchases);

void showVipCardWnd(std::function<void()> closed = {});  // both cards, outside the VIP shop
void showSubscribeSubWnd();
void showGiftById(int goodsId);  // the growth gifts, with this one in front
