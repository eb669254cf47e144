// The two hubs of events, and the windows that open from their tabs
#pragma once
#include "engine/base/record.h"

void showOperateWnd();  // the hubs
void showHolidayWnd();

// Each takes the id of a running event.
using EventOpener = void (*)(GivenId uuid);

void showOperateTargetWnd(int type, GivenId uuid);  // takes its EOperateType first
void showOperateDailyActiveWnd(GivenId uuid);
void showOperateDoubleDropWnd(GivenId uuid);
void showOperateLimitHeroWnd(GivenId uuid);
void showOperateTimeShopWnd(GivenId uuid);
void showOperateExchangeWnd(GivenId uuid);
void showOperateJiZiWnd(GivenId uuid);
void showOperateResourceExchangeWnd(GivenId uuid);

// The games
void showOperateVipHeroWnd(GivenId uuid);
void showTimeRouletteWnd(GivenId uuid);
void showOperateScratchWnd(GivenId uuid);
void showOperateCipherBoxWnd(GivenId uuid);
void showOperateTimeCatcherWnd(GivenId uuid);
void showOperateRedBagWnd(GivenId uuid);
void showOperatePrayLanternWnd(GivenId uuid);
void showHolidayTaskWnd(GivenId uuid);
void showOperateInfiniteGiftWnd(GivenId uuid);

// Activities that exist only once.
void showActivityLuckyDiamondWnd();
void showOperateSuperCardWnd();
