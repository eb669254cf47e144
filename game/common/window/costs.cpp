/*
 * Compares each cost with what the player holds; an empty list passes, and affordAll stops at the
 * first shortage to show its window.
 */
#include "game/common/window/costs.h"

#include "game/common/foundation/holdings.h"
#include "game/common/window/openers.h"

bool ownsAll(const AwardList& costs) {
    return std::ranges::all_of(costs, [](auto& cost) { return getResourceByType(cost.Type, cost.Id) >= cost.Count; });
}

bool affordAll(const AwardList& costs) {
    for (auto& cost : costs) {
        if (getResourceByType(cost.Type, cost.Id) >= cost.Count) continue;
        showGetWayWnd(cost.Type, cost.Id, cost.Count);
        return false;
    }
    return true;
}
