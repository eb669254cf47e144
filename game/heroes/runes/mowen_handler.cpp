#include "game/heroes/runes/mowen_handler.h"

#include "game/common/foundation/holdings.h"
#include "game/common/tables/resource_tables.h"

std::vector<Ref<MowenInfo>> qnMowenHandler::getUnHeroMowenList(int mowenType, int heroType) const {
    std::vector<Ref<MowenInfo>> runes;
    for (auto& rune : *g_GameData::MowenList)
        if (auto& row = qnMowenTable[rune->TemplateId]; row.type == mowenType && (!heroType || row.fits(heroType)))
            runes.push_back(rune);
    std::ranges::stable_sort(runes, std::greater{}, [](auto& rune) {
        auto& row = qnMowenTable[rune->TemplateId];
        return std::tuple(row.quality, -row.suitId, rune->SubAttrList.empty() ? 0 : rune->SubAttrList[0].SubAttr.Value);
    });
    return runes;
}

bool qnMowenHandler::getMowenCanUpgrade(const MowenInfo& rune) const {
    auto next = mowenLevelRecords.getRecord(qnMowenTable[rune.TemplateId].upId, rune.Level + 1);
    return next && hasEnoughMoney(EMoneyType::Mochen, next->exp);
}
