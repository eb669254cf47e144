/*
 * Queues the newcomer's offer as news and marks it in a setting under the player's id, so that it
 * isn't queued for that player again.
 */
#include "game/offers/vip/novice_offer.h"

#include "engine/base/settings.h"
#include "game/common/foundation/self_role.h"
#include "game/common/window/news.h"
#include "game/offers/vip/vip_handler.h"
#include "game/offers/vip/vip_wnds.h"

void offerNoviceRecharge() {
    std::string offered = format("%d_ChapterId_7", g_Self::getPlayerId());
    if (g_Self::kVipHandler->isNoviceRecharge()) return;
    if (!qnGameCore::getConfigValue(offered).empty()) return;
    news([] { showNoviceRechargeWnd(); });
    // Marked on queuing, not when the window opens.
    qnGameCore::setConfigValue(offered, 1);
}
