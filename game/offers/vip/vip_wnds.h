// The VIP area's windows that other features open, besides showVipWnd and showRechargeWnd of openers.h.
#pragma once
#include "engine/scene/geometry.h"

enum class VipRules { Purchases, Subscription };
void showVipRuleWnd(VipRules page = VipRules::Purchases);

void showVipCardWnd(std::function<void()> closed = {});  // both cards, outside the VIP shop
void showSubscribeSubWnd();
void showGiftById(int goodsId);  // the growth gifts, starting with this one
void showVipRefundWnd();

// Offers. When closed, they fly to `place`, where the button that reopens them is.
void showNoviceRechargeWnd(std::optional<Point> place = {});
void showGrowthGiftWnd(std::optional<Point> place = {});
