#include "game/heroes/equipment/equip_frag_handler.h"

#include "game/common/tables/equip_tables.h"
#include "game/common/window/red_point.h"

bool qnEquipFragHandler::hasRedPoint() const {
    return std::ranges::any_of(*g_GameData::EquipFragList, [](const StackInfo& frags) {
        auto equip = qnEquipTable.getRecord(frags.Id);
        auto owned = [&](auto& piece) { return piece->TemplateId == frags.Id; };
        return equip && equip->quality >= EQuality::Purple &&
               frags.Count >= qnEquipQualityTable[equip->quality].composeFragNum &&
               std::ranges::none_of(*g_GameData::EquipList, owned);
    });
}
RED_POINT(Bag) { return g_Self::kEquipFragHandler->hasRedPoint(); }
