// Windows to which the main screen and its menu lead. Each stands with its feature. What has a link keyword is reached by execLink instead.
#pragma once
#include "game/common/window/openers.h"

void showHeroWnd();
void showBagWnd();
void showHandbookWnd();
void showCodeWnd();
void showCommunityWnd();
void showCombatCollectWnd();

// What comes and goes
void showOperateWnd();
void showHolidayWnd();
void showOperateSuperCardWnd();
void showOpsRankTopWnd();
void showLoginAwardWnd();
void showVipRefundWnd();

// Offers. One that closes flies to the place of the screen that brings it back.
void showNoviceRechargeWnd(std::optional<Point> place = {});
void showGrowthGiftWnd(std::optional<Point> place = {});
// The tab: rechargeGift, twoCard, upgrade, dailyGift, freeGift, recharge or vip. Empty: the last one.
void showVipWnd(std::string tab);
