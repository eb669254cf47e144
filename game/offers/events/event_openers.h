// The windows to which the tabs of both hubs lead. Each is given the id of an event that runs.
#pragma once
#include "game/common/window/openers.h"

using EventOpener = Opener<std::string>;

inline Opener<int, std::string> showOperateTargetWnd{"showOperateTargetWnd"};  // and first its EOperateType
inline EventOpener showOperateDailyActiveWnd{"showOperateDailyActiveWnd"},
    showOperateDoubleDropWnd{"showOperateDoubleDropWnd"}, showOperateLimitHeroWnd{"showOperateLimitHeroWnd"},
    showOperateTimeShopWnd{"showOperateTimeShopWnd"}, showOperateExchangeWnd{"showOperateExchangeWnd"},
    showOperateJiZiWnd{"showOperateJiZiWnd"}, showOperateResourceExchangeWnd{"showOperateResourceExchangeWnd"};

// The games
inline EventOpener showOperateVipHeroWnd{"showOperateVipHeroWnd"}, showTimeRouletteWnd{"showTimeRouletteWnd"},
    showOperateScratchWnd{"showOperateScratchWnd"}, showOperateCipherBoxWnd{"showOperateCipherBoxWnd"},
    showOperateTimeCatcherWnd{"showOperateTimeCatcherWnd"}, showOperateRedBagWnd{"showOperateRedBagWnd"},
    showOperatePrayLanternWnd{"showOperatePrayLanternWnd"}, showHolidayTaskWnd{"showHolidayTaskWnd"},
    showOperateInfiniteGiftWnd{"showOperateInfiniteGiftWnd"};

// What there is only one of.
inline Opener<> showActivityLuckyDiamondWnd{"showActivityLuckyDiamondWnd"};
