/*
 * Works out an artifact's five attributes from its quality, level and star.
 */
#include "game/tables/relic_tables.h"

std::array<double, 5> getArtifactAttributes(const ArtifactRow& artifact, int level, int star) {
    auto& base = qnArtifactQualityTable[artifact.quality];
    double rate = qnArtifactStarTable[star].attrRate;
    // Level 1 has no growth yet: atk 100, atkGrowth 10, level 5 and attrRate 1.5 give (100 + 40) *
    // 1.5 = 210.
    double attack = (base.atk + base.atkGrowth * (level - 1)) * rate,
           defence = (base.def + base.defGrowth * (level - 1)) * rate;
    return {attack, defence, attack, defence, (base.hp + base.hpGrowth * (level - 1)) * rate};
}
