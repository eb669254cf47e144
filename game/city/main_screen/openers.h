// Windows to which the main screen and its menu lead. Each stands with its feature, which says there how it opens:
//
//     static const bool opens = showBagWnd.by([] { openWnd<tzBagWnd>(); });
//
// Until it does, the player reads that it comes soon. What has a link keyword is reached by execLink instead.
#pragma once
#include "game/common/window/openers.h"

inline Opener<> showHeroWnd{"showHeroWnd"}, showBagWnd{"showBagWnd"}, showHandbookWnd{"showHandbookWnd"},
    showCodeWnd{"showCodeWnd"}, showCommunityWnd{"showCommunityWnd"}, showCombatCollectWnd{"showCombatCollectWnd"};

// What comes and goes
inline Opener<> showOperateWnd{"showOperateWnd"}, showHolidayWnd{"showHolidayWnd"},
    showOperateSuperCardWnd{"showOperateSuperCardWnd"}, showOpsRankTopWnd{"showOpsRankTopWnd"},
    showLoginAwardWnd{"showLoginAwardWnd"}, showVipRefundWnd{"showVipRefundWnd"};

// Offers. One that closes flies to the place of the screen that brings it back, and lets the next one come.
struct Offer {
    std::optional<Point> place;
    std::function<void()> next;
};
inline Opener<Offer> showNoviceRechargeWnd{"showNoviceRechargeWnd"}, showGrowthGiftWnd{"showGrowthGiftWnd"};
// The tab: rechargeGift, twoCard, upgrade, dailyGift, freeGift, recharge or vip. Empty: the last one.
inline Opener<std::string> showVipWnd{"showVipWnd"};
