#include "game/common/tables/relic_tables.h"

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
    std::ranges::sort(hall, {}, [&](auto row) { return std::tuple(stateOf(row->id), -row->quality, row->id); });
    return hall;
}
