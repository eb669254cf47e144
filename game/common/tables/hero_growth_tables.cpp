/*
 * Answers questions of price and colour about a hero's growth from the growth tables. The two
 * level functions take the price lookup as a parameter, so one calculation serves anything that
 * has levels; `heroLevelCost` is the lookup for heroes. The rest read the quality, star, soul and
 * fate tables directly and keep no state but the fate index.
 */
#include "game/common/tables/hero_growth_tables.h"

std::int64_t levelCost(const std::function<const int*(int)>& cost, int level, int count, int roleLevel) {
    auto first = cost(level + 1);
    std::int64_t sum = first ? *first : 0;
    // From level 5 with count 3 and role level 7, this adds level 7 to the price of level 6 and
    // stops.
    for (int next = level + 2; first && next <= std::min(level + count, roleLevel); ++next)
        if (auto one = cost(next)) sum += *one;
    return sum;
}

Affordable affordableLevels(const std::function<const int*(int)>& cost, int level, std::int64_t owned, int roleLevel) {
    Affordable can;
    for (int next = level + 1; next <= std::min(level + 10, roleLevel); ++next) {
        auto one = cost(next);
        // With 100 owned and prices 40 and 60, only one level counts, since the second would leave
        // nothing.
        if (!one || *one >= owned - can.cost) break;
        can.cost += *one;
        ++can.levels;
    }
    return can;
}

const int* heroLevelCost(int level) {
    auto row = qnHeroLevelUpgradeTable.getRecord(level);
    return row ? &row->exp : nullptr;
}

HeroQuality exchangeHeroQuality(int qualityLevel) {
    auto row = qnHeroQualityTable.getRecord(1, qualityLevel);
    if (!row) return {};
    int first = qualityLevel;
    // Walks down until the colour changes or the track ends. If steps 6 to 10 share a colour, step
    // 8 gives position 2.
    while (auto before = qnHeroQualityTable.getRecord(1, first - 1)) {
        if (before->quality != row->quality) break;
        --first;
    }
    return {row->quality, qualityLevel - first};
}

std::string getHeroQualityName(int qualityLevel) {
    std::string name = qnQualityTable[qnHeroQualityTable(2, qualityLevel).quality].name;
    // Colours span five steps up to step 10 and ten steps after it: 8 gives +2, 11 gives the bare
    // name, 13 gives +2.
    int step = (qualityLevel - 1) % (qualityLevel <= 10 ? 5 : 10);
    return step > 0 ? name + "+" + std::to_string(step) : name;
}

StarCost getHeroStarNeed(int star, int starLevel) {
    // From star 3, step 2 leads to row (3, 3), but step 7 leads to row (4, 0).
    auto& next = starLevel >= 7 ? qnHeroStarUpgradeTable(star + 1, 0) : qnHeroStarUpgradeTable(star, starLevel + 1);
    return {next.costFrag, next.costSoul};
}

StarCost getHeroComposeNeed(int heroId) {
    StarCost sum;
    auto hero = qnHeroTable.getRecord(heroId);
    int star = hero ? qnHeroRarityTable[hero->rarity].star : 0;
    for (auto& step : qnHeroStarUpgradeTable) {
        // For a hero that starts with 3 stars, this sums every row of lower stars plus row (3, 0).
        if (step.star > star || (step.star == star && step.starLvl)) continue;
        sum.frag += step.costFrag;
        sum.soul += step.costSoul;
    }
    return sum;
}

bool HeroSoulRow::kept() const {
    auto hero = qnHeroTable.getRecord(id);
    // Only a known hero that is unreleased fails; an id without a template passes.
    return !hero || hero->released();
}

std::vector<const HeroFateRow*> getHeroFateRecord(int heroId) {
    static const Group fates{qnFateHeroTable, &HeroFateRow::hid};
    auto& rows = fates[heroId];
    return {rows.rbegin(), rows.rend()};
}
