/*
 * Answers what the player's treasures can do by joining the stored TreasureInfo, which holds the
 * levels, with the table rows and the item counts. Nothing is cached: each question walks the
 * current data again, so the answers follow a new reply or a changed item count at once. Replies
 * to upgrades go through takeUpgrade, which notes the differences, stores the new data and then
 * tells the windows. The windows call renewHeroes when they close.
 */
#include "game/heroes/treasure/treasure_handler.h"

#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/red_point.h"
#include "protocol/hero_growth.h"

std::int64_t countCopies(const TreasureRow& treasure) {
    return getResourceByType(EResourceType::Item, treasure.itemId);
}

int tzTreasureHandler::getTreasureLevel(int id) const {
    for (auto& hall : g_GameData::TreasureInfo->HallList)
        for (auto& treasure : hall.TreasureList)
            if (treasure.Id == id) return treasure.Level;
    return 0;
}

const TreasureHallInfo& tzTreasureHandler::getHall(int heroType) const {
    // Static, because the caller gets a reference that must stay valid after the return.
    static const TreasureHallInfo none;
    for (auto& hall : g_GameData::TreasureInfo->HallList)
        if (hall.HallType == heroType) return hall;
    return none;
}

std::vector<const TreasureRow*> tzTreasureHandler::getTreasureListByType(int heroType) const {
    // The leading colons are needed: the member hides the free function of the same name, which
    // does the listing and asks back for the state of each id.
    return ::getTreasureListByType(heroType, [this](int id) {
        return isTreasureActived(id)              ? TreasureState::Awake
               : isCanActive(qnTreasureTable[id]) ? TreasureState::CanWake
                                                  : TreasureState::Asleep;
    });
}

std::vector<const TreasureRow*> tzTreasureHandler::getSurplusTreasures() const {
    std::vector<const TreasureRow*> surplus;
    for (auto& hall : g_GameData::TreasureInfo->HallList)
        for (auto& own : hall.TreasureList) {
            auto row = qnTreasureTable.getRecord(own.Id);
            // Copies count as surplus once the cap is reached, since no further level can use
            // them. Ids without a table row are skipped.
            if (row && own.Level == getTreasureMaxLv(own.Id) && countCopies(*row) > 0) surplus.push_back(row);
        }
    return surplus;
}

// One test serves awakening and raising, as awakening is the step up from level 0. Without a step
// from the current level at the player's level, copies don't matter.
bool tzTreasureHandler::canRise(const TreasureRow& treasure) const {
    auto step = getTreasureStep(treasure, getTreasureLevel(treasure.id), g_Self::getLevel());
    return step && countCopies(treasure) >= step->cost;
}
bool tzTreasureHandler::isCanActive(const TreasureRow& treasure) const {
    return !isTreasureActived(treasure.id) && canRise(treasure);
}
bool tzTreasureHandler::isCanUp(const TreasureRow& treasure) const {
    return isTreasureActived(treasure.id) && canRise(treasure);
}
bool tzTreasureHandler::isHaveCanAvtiveTreasure() const {
    return std::ranges::any_of(qnTreasureTable, [this](auto& treasure) { return isCanActive(treasure); });
}
bool tzTreasureHandler::isHaveCanUpTreasure() const {
    return std::ranges::any_of(qnTreasureTable, [this](auto& treasure) { return isCanUp(treasure); });
}

bool tzTreasureHandler::hasRedPoint() const {
    return !isLockNoTip(EFuncType::Treasure) && (isHaveCanAvtiveTreasure() || isHaveCanUpTreasure());
}
RED_POINT(Treasure) { return g_Self::kTreasureHandler->hasRedPoint(); }

void tzTreasureHandler::takeUpgrade(TreasuresChanged& ack) {
    hasRisen_ = true;
    change(ack);
    updateTreasureList.clear();
    // Must run before the new data is stored, because getTreasureLevel still reads the old levels
    // here. A treasure missing there counts as 0, so an awakened one is noted as 0 to 1.
    for (auto& hall : ack.TreasureInfo.HallList)
        for (auto& [id, level] : hall.TreasureList)
            if (int before = getTreasureLevel(id); before != level) updateTreasureList.push_back({id, before, level});
    // Empties the reply's info, so this is its last use. The event follows because its listeners
    // read the stored levels.
    g_GameData::TreasureInfo.edit() = std::move(ack.TreasureInfo);
    Event_Treasure_Data_Ack.send();
}

void tzTreasureHandler::renewHeroes() {
    // The flag is cleared as it is read, so several upgrades lead to one reload, and closing
    // another window sends nothing.
    if (std::exchange(hasRisen_, false)) send(GS_Hero_Data_Req{});
}
