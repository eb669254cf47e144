/*
 * Derives the elite campaign's state from one number, the LevelId in ForceEliteInfo, which stands
 * for the last level passed. It is first brought to a level the table knows; the level to fight,
 * its chapter, the access rights and the red point follow from that.
 */
#include "game/modes/campaign/force_elite_handler.h"

#include "engine/base/log.h"
#include "game/common/foundation/holdings.h"
#include "game/common/tables/force_tables.h"
#include "game/common/tables/known_level.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/red_point.h"
#include "game/modes/campaign/force_handler.h"

void qnForceEliteHandler::updateForceEliteInfoData(std::optional<ForceEliteInfo> info) {
    if (!info) return warning("invalid ForceEliteInfo");
    // Stored before the event goes out, so that listeners read the new progress. An empty info
    // leaves the old one in place.
    g_GameData::ForceEliteInfo.edit() = std::move(*info);
    Event_Update_ForceElite.send();
}

static int passedLevel() { return lastKnown(qnForceEliteLevelTable, g_GameData::ForceEliteInfo->LevelId); }

int qnForceEliteHandler::getCurForceEliteLevelId() const {
    int passed = passedLevel();
    // Having passed nothing is no error: 0 goes on to the search for the next level.
    if (passed && !qnForceEliteLevelTable.getRecord(passed)) {
        warning("the elite campaign has no level %d", passed);
        return 0;
    }
    int next = getNextEliteLevelId(passed);
    return next ? next : passed;
}

int qnForceEliteHandler::getCurForceEliteId() const { return qnForceEliteLevelTable[getCurForceEliteLevelId()].fid; }

bool qnForceEliteHandler::isForceUnLock(int chapter) const {
    auto row = qnForceEliteTable.getRecord(chapter);
    return row && g_Self::kForceHandler->isForcePass(row->mainId);
}

qnForceEliteHandler::Access qnForceEliteHandler::getForceEliteCanFightSweep(int levelId) const {
    int next = getNextEliteLevelId(passedLevel());
    // If 8 is next, 7 can be fought and swept, 8 only fought and 9 neither. With no next level
    // everything is open. The chapter's lock is not considered here, so callers check it
    // separately.
    if (next && levelId >= next) return {.canFight = levelId == next};
    return {.canFight = true, .canSweep = true};
}

bool qnForceEliteHandler::hasRedPoint() const {
    constexpr int EnoughTili = 21;
    return !isLockNoTip(EFuncType::ForceElite) && hasEnoughMoney(EMoneyType::Tili, EnoughTili) &&
           isForceUnLock(getCurForceEliteId());
}
RED_POINT(Force) { return g_Self::kForceEliteHandler->hasRedPoint(); }
