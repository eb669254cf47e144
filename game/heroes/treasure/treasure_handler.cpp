#include "game/heroes/treasure/treasure_handler.h"

#include "game/common/foundation/holdings.h"
#include "game/common/foundation/self_role.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/red_point.h"

const ActiveTreasureInfo* tzTreasureHandler::getTreasureInfo(int id) const {
    for (auto& hall : g_GameData::TreasureInfo->HallList)
        for (auto& treasure : hall.TreasureList)
            if (treasure.Id == id) return &treasure;
    return nullptr;
}

static bool canPay(const TreasureRow& treasure, const TreasureLevelRow& level) {
    return getResourceByType(EResourceType::Item, treasure.itemId) >= level.cost;
}

bool tzTreasureHandler::isCanActive(const TreasureRow& treasure) const {
    return !isTreasureActived(treasure.id) && canPay(treasure, qnTreasureUpgradeTable[1]);
}

bool tzTreasureHandler::isCanUp(const TreasureRow& treasure) const {
    auto own = getTreasureInfo(treasure.id);
    if (!own || own->Level >= qnTreasureQualityTable[treasure.quality].maxLvl) return false;
    auto& next = qnTreasureUpgradeTable[own->Level + 1];
    return next.roleLvl <= g_Self::getLevel() && canPay(treasure, next);
}

bool tzTreasureHandler::hasRedPoint() const {
    return !isLockNoTip(EFuncType::Treasure) && std::ranges::any_of(qnTreasureTable, [this](auto& treasure) {
        return g_VersionMgr::isReleased(treasure.preShow) && (isCanActive(treasure) || isCanUp(treasure));
    });
}
RED_POINT(Treasure) { return g_Self::kTreasureHandler->hasRedPoint(); }

std::vector<const TreasureRow*> tzTreasureHandler::getTreasureListByType(int heroType) const {
    return ::getTreasureListByType(heroType, [this](int id) {
        return isTreasureActived(id)              ? TreasureState::Awake
               : isCanActive(qnTreasureTable[id]) ? TreasureState::CanWake
                                                  : TreasureState::Asleep;
    });
}
