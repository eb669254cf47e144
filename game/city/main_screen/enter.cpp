// What a player sees first when he enters the game.
#include "engine/base/settings.h"
#include "game/battle/system/combat_system.h"
#include "game/city/main_screen/main_wnd.h"
#include "game/city/main_screen/news_wnd.h"
#include "game/city/main_screen/openers.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/settings_keys.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/foundation/version.h"
#include "game/common/window/message_box.h"
#include "game/modes/campaign/force_handler.h"
#include "protocol/guide.h"
#include "protocol/vip.h"

constexpr int FirstLevel = 1001, LastGuided = 1009;  // the levels that lead a new player by the hand
constexpr int FirstWithSpeeds = 1008;  // before it, no button takes back the speed that his account has left

static bool mustRepay() {
    auto& refund = g_GameData::VipShopInfo->ChargebackInfo;
    return refund && (refund->State == EChargebackState::Warning || refund->State == EChargebackState::Danger) &&
           double(refund->ExpireTm) >= g_Self::kTimeHandler->getServerTime();
}

static void refreshSkip() {
    int level = g_Self::kForceHandler->getCurForceLevelId().level;
    if (level < FirstWithSpeeds) g_CombatSystem->setSpeed(1);
    if (level <= LastGuided) return;
    if (showVipRefundWnd && mustRepay()) showVipRefundWnd();
    else if (!g_IOSTSCheck) showSubjectWnd();
}

void enterMain() {
    showMain();
    bool knowsTheGame = qnGameCore::getConfigValue(CONFIG_KEY_SKIP_GUIDE) == "1";
    if (!knowsTheGame || g_Self::kForceHandler->getCurForceLevelId().level != FirstLevel) return refreshSkip();
    showMessageNewBoxWnd(
        getStringTable(11317), "", [] { send(GS_Game_SkipGuide_Req{}); }, getStringTable(10442), refreshSkip,
        getStringTable(10443));
}
