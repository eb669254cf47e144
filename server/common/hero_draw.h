// Draws heroes by the chances that the game shows its players.
#pragma once
#include "game/common/tables/draw_tables.h"
#include "server/common/lottery.h"

// One of the heroes that `fits` accepts, from that kind of draw (EBarType).
inline int drawHero(int barType, const std::function<bool(int hero)>& fits = [](int) { return true; }) {
    constexpr int Lots = 1'000'000;  // lots per percentage point
    auto lotsOf = [&](const BarProbabilityDetailRow& row) {
        bool comes = row.barType == barType && qnHeroTable[row.heroId].released() && fits(row.heroId);
        return comes ? int(row.probability * Lots) : 0;
    };
    return drawLot(qnBarProbabilityDetailTable, lotsOf).heroId;
}
