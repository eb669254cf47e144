#include "game/modes/campaign/force_elite_handler.h"

#include "game/common/foundation/holdings.h"
#include "game/common/tables/force_tables.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/red_point.h"
#include "game/modes/campaign/force_handler.h"

int qnForceEliteHandler::getCurForceEliteId() const {
    int passed = g_GameData::ForceEliteInfo->LevelId;
    int next = getNextEliteLevelId(passed);
    return qnForceEliteLevelTable[next ? next : passed].fid;
}

bool qnForceEliteHandler::hasRedPoint() const {
    constexpr int EnoughTili = 21;
    if (isLockNoTip(EFuncType::ForceElite) || !hasEnoughMoney(EMoneyType::Tili, EnoughTili)) return false;
    auto chapter = qnForceEliteTable.getRecord(getCurForceEliteId());
    return chapter && g_Self::kForceHandler->isForcePass(chapter->mainId);
}
RED_POINT(Force) { return g_Self::kForceEliteHandler->hasRedPoint(); }
