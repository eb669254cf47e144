// Drawing lots.
#pragma once
#include "engine/base/random.h"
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
