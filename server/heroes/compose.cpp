// Turns fragments, ingredients and seals into something whole.
#include "game/common/tables/equip_tables.h"
#include "protocol/equip.h"
#include "server/common/players.h"
#include "server/common/things.h"
#include "server/heroes/heroes.h"

// The list may come straight from a request, as in GS_Gem_Compose, so each count is tested before
// it becomes part of a cost.
AwardList costOf(int type, const IdCounts& list) {
    AwardList cost;
    for (auto [id, count] : list) {
        needCount(count);
        cost.push_back({type, id, count});
    }
    return cost;
}

SERVE(GS_Equip_Compose) {
    // The price depends on the quality alone, while the fragments must be those of this very
    // piece.
    auto& row = qnEquipQualityTable[need(qnEquipTable.getRecord(req.TemplateId)).quality];
    player.pay({{EResourceType::EquipFrag, req.TemplateId, row.composeFragNum}});
    player.pay(EMoneyType::Gold, row.composeGold);
    player.give(EResourceType::Equip, req.TemplateId, 1);
}

SERVE(GS_Bag_ItemCompose) {
    AwardList ingredients = costOf(EResourceType::Item, qnItemTable[req.TemplateId].itemCompose);
    // An item without a recipe has an empty list, and without this test it would be made for
    // nothing.
    need(!ingredients.empty());
    for (auto& ingredient : ingredients) ingredient.Count *= req.Count;
    player.pay(ingredients);
    player.give(EResourceType::Item, req.TemplateId, req.Count);
}

SERVE(GS_Bag_ComposeBoxOpen) {
    auto& box = qnBoxTable[req.TemplateId];
    need(box.type == EBoxType::ComposeBox && req.Count <= MostComposeBoxes);
    // One opening uses up boxCost boxes: at a cost of 5, three openings take 15.
    player.pay({{EResourceType::Box, box.id, box.boxCost * req.Count}});
    for (int opened = 0; opened < req.Count; ++opened) player.give({drawFromBox(box.box)});
}

RICH_ROLE(seals) {
    // Enough for three openings of each kind.
    for (auto& box : qnBoxTable)
        if (box.type == EBoxType::ComposeBox) player.give(EResourceType::Box, box.id, 3 * box.boxCost);
}
