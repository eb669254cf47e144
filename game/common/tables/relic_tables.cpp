/*
 * Derives the strength, costs and level limits of artifacts and treasures from their tables.
 * Artifacts combine the quality row with a factor for the star, while treasures get their cap from
 * their quality. The player's own state isn't stored here: callers pass in levels, the role level
 * and a function that tells a treasure's state.
 */
#include "game/common/tables/relic_tables.h"

// Growth counts from level 2, so level 1 gives the bare base. With attack 100, growth 10, level 3
// and rate 1.5 the result is (100 + 20) * 1.5 = 180, used for both physical and magic attack.
std::array<double, 5> getArtifactAttributes(const ArtifactRow& artifact, int level, int star) {
    auto& base = qnArtifactQualityTable[artifact.quality];
    double rate = qnArtifactStarTable[star].attrRate;
    double attack = (base.atk + base.atkGrowth * (level - 1)) * rate,
           defence = (base.def + base.defGrowth * (level - 1)) * rate;
    return {attack, defence, attack, defence, (base.hp + base.hpGrowth * (level - 1)) * rate};
}

std::vector<const TreasureRow*> getTreasureListByType(int heroType, const std::function<TreasureState(int)>& stateOf) {
    std::vector<const TreasureRow*> hall;
    for (auto& treasure : qnTreasureTable)
        if (treasure.heroType == heroType && g_VersionMgr::isReleased(treasure.preShow)) hall.push_back(&treasure);
    // Sorts by state in the order of the enum, then by falling quality; the id settles ties. The
    // sort calls stateOf many times, so it must give the same answer for an id throughout.
    std::ranges::sort(hall, {}, [&](auto row) { return std::tuple(stateOf(row->id), -row->quality, row->id); });
    return hall;
}

AwardList getArtifactCosts(const ArtifactRow& artifact, int level) {
    auto& step = qnArtifactUpgradeTable[level];
    AwardList costs = step.costList;
    // The artifact's own props go in front of the listed costs. They are added to a copy, as the
    // table holds only their number.
    if (step.costSelf > 0) costs.insert(costs.begin(), {EResourceType::Props, artifact.propsId, step.costSelf});
    return costs;
}

int getTreasureMaxLv(int treasureId) {
    auto treasure = qnTreasureTable.getRecord(treasureId);
    // Either lookup can fail, and both failures end in a cap of 1.
    auto quality = treasure ? qnTreasureQualityTable.getRecord(treasure->quality) : nullptr;
    return quality ? quality->maxLvl : 1;
}

const TreasureLevelRow* getTreasureStep(const TreasureRow& treasure, int level, int roleLevel) {
    // The row of the next level holds the price: at level 4 with a cap of 5, row 5 is used, and at
    // level 5 there is none.
    auto step = level < getTreasureMaxLv(treasure.id) ? qnTreasureUpgradeTable.getRecord(level + 1) : nullptr;
    // Awakening from level 0 ignores the role level, which matters only for further levels.
    return step && (level == 0 || step->roleLvl <= roleLevel) ? step : nullptr;
}
