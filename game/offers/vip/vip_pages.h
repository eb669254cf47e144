// The pages of the VIP shop. Each function fills its layout from the player's data, and can be called again.
#pragma once
#include "game/common/tables/vip_tables.h"
#include "game/common/window/panel.h"

void showRechargeGiftPage(Panel page);
void showTwoCardPage(Panel page);
void showLevelFundPage(Panel page);
void showDailyGiftPage(Panel page);
void showFreeGiftPage(Panel page);
void showRechargePage(Panel page);
void goToPoints(Panel page);  // on that page

void showVipInfo(Panel strip);  // an <offers/vip/vipshop_info>: the player's level and the way to the next

// What each VIP level allows, and its pack.
class tzVipShop_VipTequan : public Panel {
public:
    explicit tzVipShop_VipTequan(Panel page);
    void refresh();
    void turnTo(int level, int VipRow::* stressed = nullptr);  // the `stressed` line pulses
    void onTabClose();

private:
    void showPack(int level);
    void markSeen();

    std::optional<int> curLv_;  // empty while the page is closed
    int VipRow::* stressed_ = nullptr;
};
