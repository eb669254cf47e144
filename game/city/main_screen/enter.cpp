// What players see first when they enter the game
#include "game/battle/system/combat_system.h"
#include "game/city/main_screen/main_wnd.h"
#include "game/city/main_screen/news_wnd.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/foundation/version.h"
#include "game/common/window/link.h"
#include "game/common/window/main_screen.h"
#include "game/entry/tutorial/guide.h"
#include "game/modes/campaign/force_handler.h"
#include "game/offers/vip/vip_wnds.h"
#include "protocol/vip.h"

constexpr int FirstWithSpeeds = 1008;  // earlier levels have no button to undo a saved battle speed
constexpr int SecondChapter = 2001;    // its first level

// True for a chargeback in the Warning or Danger state up to and including its ExpireTm. The null
// test stands first because the rest dereferences the record.
static bool mustRepay() {
    auto& refund = g_GameData::VipShopInfo->ChargebackInfo;
    return refund && (refund->State == EChargebackState::Warning || refund->State == EChargebackState::Danger) &&
           double(refund->ExpireTm) >= serverNow();
}

void enterMain() {
    int level = g_Self::kForceHandler->getCurForceLevelId().level;
    // Level 1007 still resets the speed to 1, while 1008 keeps the saved one.
    if (level < FirstWithSpeeds) g_CombatSystem->setSpeed(1);
    g_Guide->stopCurGuideStep();
    if (level < SecondChapter) execLink("force");
    else showMain();
    // At most one of these opens. The guide comes first, so a player still at or below its step
    // sees neither the refund window nor the news.
    if (level <= GUIDE_STEP_Force009) g_Guide->execGuide(level, true);
    else if (mustRepay()) showVipRefundWnd();
    else if (!g_IOSTSCheck) showSubjectWnd();
}
