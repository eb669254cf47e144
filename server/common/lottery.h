// Drawing lots, and heroes.
#pragma once
#include "engine/base/random.h"
#include "game/common/tables/hero_tables.h"
#include "protocol/bar.h"
#include "server/common/serve.h"

// Draws one of the lots, weighted by `weightOf`. Refuses if none has a weight.
template <class Lots, class Weight>
const auto& drawLot(const Lots& lots, Weight weightOf) {
    int all = 0;
    for (auto& lot : lots) all += std::invoke(weightOf, lot);
    need(all > 0);
    int at = random(1, all);
    return *std::ranges::find_if(lots, [&](auto& lot) { return (at -= std::invoke(weightOf, lot)) <= 0; });
}

// At least one hero in ten is above rarity R, whether drawn singly or at once. `draw` is told when one is due.
inline const Kept<std::map<int, int>> plainDraws{"PlainDraws"};  // since the last such hero, by EBarType
int drawHero(Player& player, int barType, const auto& draw) {
    const int before = player[plainDraws][barType];
    const int hero = draw(before >= ManyDraws - 1);
    player[plainDraws][barType] = qnHeroTable[hero].rarity > ERarityType::R ? 0 : before + 1;
    return hero;
}
