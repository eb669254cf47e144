// The windows to which the tabs of both hubs lead. Each is given the id of an event that runs.
#pragma once
#include "engine/std.h"

using EventOpener = void (*)(std::string uuid);

void showOperateTargetWnd(int type, std::string uuid);  // and first its EOperateType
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

// What there is only one of.
void showActivityLuckyDiamondWnd();
