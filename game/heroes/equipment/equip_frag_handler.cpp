/*
 * Decides whether a stack of fragments is enough to compose a piece, and lights the bag's red
 * point from that. The price hangs on the quality of the piece's template, so pieces of equal
 * quality cost the same.
 */
#include "game/heroes/equipment/equip_frag_handler.h"

#include "game/common/tables/equip_tables.h"
#include "game/common/window/red_point.h"
#include "game/heroes/bag/item_handler.h"
#include "game/heroes/equipment/equip_handler.h"

EquipComposeNeeds qnEquipFragHandler::getEquipComposeNeeds(int templateId) const {
    auto& row = qnEquipQualityTable[qnEquipTable[templateId].quality];
    return {row.composeFragNum, row.composeGold};
}

bool qnEquipFragHandler::equipFragCanCompose(int templateId, std::int64_t count) const {
    // The template is checked first: an unknown one has needs of zero, which any count would meet.
    return qnEquipTable.getRecord(templateId) && count >= getEquipComposeNeeds(templateId).frag;
}

bool qnEquipFragHandler::hasRedPoint() const {
    return std::ranges::any_of(*g_GameData::EquipFragList, [this](const StackInfo& frags) {
        return qnEquipTable[frags.Id].quality >= EQuality::Purple && equipFragCanCompose(frags.Id, frags.Count) &&
               !g_Self::kEquipHandler->btempIdEquipHave(frags.Id);
    });
}
RED_POINT(Bag) { return g_Self::kEquipFragHandler->hasRedPoint(); }
