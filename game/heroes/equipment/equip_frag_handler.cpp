#include "game/heroes/equipment/equip_frag_handler.h"

#include "game/common/tables/equip_tables.h"
#include "game/common/window/red_point.h"

bool qnEquipFragHandler::equipFragCanCompose(int templateId, std::int64_t count) const {
    auto equip = qnEquipTable.getRecord(templateId);
    return equip && count >= qnEquipQualityTable[equip->quality].composeFragNum;
}

bool qnEquipFragHandler::hasRedPoint() const {
    return std::ranges::any_of(*g_GameData::EquipFragList, [this](const StackInfo& frags) {
        auto owned = [&](auto& piece) { return piece->TemplateId == frags.Id; };
        return qnEquipTable[frags.Id].quality >= EQuality::Purple && equipFragCanCompose(frags.Id, frags.Count) &&
               std::ranges::none_of(*g_GameData::EquipList, owned);
    });
}
RED_POINT(Bag) { return g_Self::kEquipFragHandler->hasRedPoint(); }
