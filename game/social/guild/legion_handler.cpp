#include "game/social/guild/legion_handler.h"

#include "game/city/settings/set_handler.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/foundation/sync.h"
#include "game/common/window/function_lock.h"
#include "protocol/enums.h"

SYNC(GS_Legion_Data)
ON_ACK(GS_Legion_Data, PUT(LegionInfo), PUT(LegionDetail))

qnLegionHandler::qnLegionHandler() {
    g_Progress.getMyLegionLevel = [] {
        return g_Self::kLegionHandler ? g_Self::kLegionHandler->getMyLegionLevel() : 0;
    };
}

void qnLegionHandler::update(float) {
    if (g_GameData::present() && g_GameStateMachine->isTenSecondPassed()) refreshSetState();
}

void qnLegionHandler::refreshSetState() {
    if (isLockNoTip(EFuncType::Legion) || !isJoinedLegion()) return;
    for (int i = 0; i < 3; ++i) partyRequireNotify[i] = g_Self::kSetHandler->getLegionPartyRequireRed(i + 1);
}
