/*
 * Plays one-off effects and draws the costs of raising a hero, each against what the player owns.
 */
#include "game/heroes/growth/growth_parts.h"

#include "game/common/foundation/holdings.h"
#include "game/common/window/item.h"

void playEffect(const Panel& panel, std::string_view figure) {
    panel.show(figure);
    panel.run(figure).play("", "animation").act("", show(false));
}

void showNeed(Panel need, const AwardInfo& cost, bool withOwned) {
    std::int64_t owned = getResourceByType(cost.Type, cost.Id);
    // A price in money shows just the amount, say 500; anything else shows both, as 3/5. The red
    // state compares with the owned amount in either case.
    bool priceOnly = cost.Type == EResourceType::Money && !withOwned;
    need.item("thing").refreshAward(cost, {.name = false, .count = false});
    need.item("thing").setShowGetWay(cost.Id, EGetWayType::NormalItem, cost);
    need.text("owned", formatMoney(priceOnly ? cost.Count : owned));
    need.text("needed", priceOnly ? "" : "/" + formatMoney(cost.Count));
    need.state("", owned < cost.Count ? "short" : "");
}

void showNeeds(const PanelSlots& needs, const AwardList& costs, bool withOwned) {
    needs.fill(costs, [=](Panel need, const AwardInfo& cost) { showNeed(need, cost, withOwned); });
}
