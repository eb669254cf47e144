/*
 * Gathers a special draw's separate hero and rate columns into lists, leaving out the unused ones.
 */
#include "game/common/tables/draw_tables.h"

std::vector<int> BarSpecialHeroRow::getHeroIdList() const {
    std::vector<int> heroes;
    for (int hero : {mainHero, otherHero1, otherHero2, otherHero3})
        if (hero > 0) heroes.push_back(hero);
    return heroes;
}

std::vector<double> BarSpecialHeroRow::getHeroRateList() const {
    std::vector<double> rates;
    // A rate set to 0 is kept; only an unset one is skipped.
    for (auto& rate : {heroRate1, heroRate2, heroRate3, heroRate4})
        if (rate) rates.push_back(*rate);
    return rates;
}

double BarSpecialHeroRow::getHeroRateCount() const {
    auto rates = getHeroRateList();
    return std::accumulate(rates.begin(), rates.end(), 0.0);
}
