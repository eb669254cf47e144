// Drawing heroes by the chances that players read.
#pragma once
#include "game/common/tables/draw_tables.h"
#include "server/common/lottery.h"

// One of those whom `fits` takes, in a draw of that kind (EBarType).
inline int drawHero(int barType, const std::function<bool(int hero)>& fits = [](int) { return true; }) {
    constexpr int Lots = 1'000'000;  // of one per cent
    auto lotsOf = [&](const BarProbabilityDetailRow& row) {
        bool comes = row.barType == barType && qnHeroTable[row.heroId].released() && fits(row.heroId);
        return comes ? int(row.probability * Lots) : 0;
    };
    return drawLot(qnBarProbabilityDetailTable, lotsOf).heroId;
}
