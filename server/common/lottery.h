// Drawing lots, and heroes.
#pragma once
#include "engine/base/random.h"
#include "game/common/tables/hero_tables.h"
#include "protocol/bar.h"
#include "server/common/serve.h"

// One of the lots, each as often as `weightOf` says. Refuses when none has a weight.
template <class Lots, class Weight>
const auto& drawLot(const Lots& lots, Weight weightOf) {
    int all = 0;
    for (auto& lot : lots) all += std::invoke(weightOf, lot);
    need(all > 0);
    int at = random(1, all);
    return *std::ranges::find_if(lots, [&](auto& lot) { return (at -= std::invoke(weightOf, lot)) <= 0; });
}

// Every ten heroes bring at least one fine one, whether they are drawn singly or at once. `draw` gets told when one is due.
inline const Kept<std::map<int, int>> plainDraws{"PlainDraws"};  // since the latest fine one, by EBarType
int drawHero(Player& player, int barType, const auto& draw) {
    const int before = player[plainDraws][barType];
    const int hero = draw(before >= ManyDraws - 1);
    player[plainDraws][barType] = qnHeroTable[hero].rarity > ERarityType::R ? 0 : before + 1;
    return hero;
}
