// The windows that open from the tabs of both hubs. Each takes the id of a running event.
#pragma once
#include "engine/std.h"

using EventOpener = void (*)(std::string uuid);

void showOperateTargetWnd(int type, std::string uuid);  // takes its EOperateType first
void showOperateDailyActiveWnd(std::string uuid);
void showOperateDoubleDropWnd(std::string uuid);
void showOperateLimitHeroWnd(std::string uuid);
void showOperateTimeShopWnd(std::string uuid);
void showOperateExchangeWnd(std::string uuid);
void showOperateJiZiWnd(std::string uuid);
void showOperateResourceExchangeWnd(std::string uuid);

// The games
void showOperateVipHeroWnd(std::string uuid);
void showTimeRouletteWnd(std::string uuid);
void showOperateScratchWnd(std::string uuid);
void showOperateCipherBoxWnd(std::string uuid);
void showOperateTimeCatcherWnd(std::string uuid);
void showOperateRedBagWnd(std::string uuid);
void showOperatePrayLanternWnd(std::string uuid);
void showHolidayTaskWnd(std::string uuid);
void showOperateInfiniteGiftWnd(std::string uuid);

// Activities that exist only once.
void showActivityLuckyDiamondWnd();
