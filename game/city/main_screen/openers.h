// Windows opened from the main screen and its menu, each defined by its feature. For those with a link, use execLink.
#pragma once
#include "game/common/window/openers.h"

void showHeroWnd();
void showBagWnd();
void showHandbookWnd();
void showCodeWnd();
void showCommunityWnd();
void showCombatCollectWnd();

// Temporary ones
void showOperateWnd();
void showHolidayWnd();
void showOperateSuperCardWnd();
void showOpsRankTopWnd();
void showLoginAwardWnd();
void showVipRefundWnd();

// Offers. When closed, they fly to `place`, where the button that reopens them is.
void showNoviceRechargeWnd(std::optional<Point> place = {});
void showGrowthGiftWnd(std::optional<Point> place = {});
// `tab`: rechargeGift, twoCard, upgrade, dailyGift, freeGift, recharge or vip. Empty: the last one.
void showVipWnd(std::string tab);
