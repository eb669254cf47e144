#include "game/heroes/runes/mowen_handler.h"

#include "game/common/foundation/holdings.h"
#include "game/common/tables/hero_rules.h"
#include "game/heroes/collection/hero_handler.h"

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

std::vector<Ref<MowenInfo>> qnMowenHandler::getBagMowenList(int mowenType, int heroTid) const {
    int heroType = qnHeroTable[heroTid].heroType;
    std::vector<Ref<MowenInfo>> runes;
    for (auto& other : g_Self::kHeroHandler->getSortedHeros()) {
        auto rune = other->HeroBaseInfo.TemplateId != heroTid ? getWornMowen(*other, mowenType) : nullptr;
        if (rune && qnMowenTable[rune->TemplateId].fits(heroType)) runes.push_back(rune);
    }
    std::ranges::copy(getUnHeroMowenList(mowenType, heroType), std::back_inserter(runes));
    return runes;
}

std::map<int, int> qnMowenHandler::caclHeroMowenSuit(const HeroInfo& hero) const {
    std::map<int, int> counts;
    for (auto& worn : hero.MowenList)
        if (auto row = worn.Mowen ? qnMowenTable.getRecord(worn.Mowen->TemplateId) : nullptr) ++counts[row->suitId];
    return counts;
}

bool qnMowenHandler::getMowenCanUpgrade(const MowenInfo& rune) const {
    auto next = mowenLevelRecords.getRecord(qnMowenTable[rune.TemplateId].upId, rune.Level + 1);
    return next && hasEnoughMoney(EMoneyType::Mochen, next->exp);
}
