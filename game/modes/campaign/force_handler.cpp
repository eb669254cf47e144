#include "game/modes/campaign/force_handler.h"

#include "engine/base/log.h"
#include "game/common/tables/force_tables.h"
#include "game/common/window/function_lock.h"

qnForceHandler::qnForceHandler() {
    g_Progress.isChapterPass = [](int chapter) {
        return g_Self::kForceHandler && g_Self::kForceHandler->isForcePass(chapter);
    };
    g_Progress.getCurForceId = [] { return g_Self::kForceHandler ? g_Self::kForceHandler->getCurForceId() : 1; };
}

qnForceHandler::Place qnForceHandler::getCurForceLevelId() const {
    if (!g_GameData::present()) return {};
    int passed = g_GameData::ForceInfo->LevelId;
    int next = getNextForceLevelId(passed);
    auto& level = qnForceLevelTable[next ? next : passed];
    if (!level.id) warning("the campaign has no level %d", passed);
    return {level.id, level.fid};
}

bool qnForceHandler::isForcePass(int chapter) const {
    int passed = g_GameData::ForceInfo->LevelId;
    bool all = passed && qnForceLevelTable[passed].id && !getNextForceLevelId(passed);
    return all || chapter < getCurForceId();
}
