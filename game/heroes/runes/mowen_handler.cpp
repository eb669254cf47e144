/*
 * Finds and lists the player's runes from two places, the bag and the slots of the heroes, and
 * works out suit counts and upgrades. The lists are built anew on each call and hold Refs, so
 * callers may erase or reorder entries without touching the bag.
 */
#include "game/heroes/runes/mowen_handler.h"

#include "game/common/foundation/holdings.h"
#include "game/common/tables/hero_rules.h"
#include "game/heroes/collection/hero_handler.h"

// Only a sort key: 0 for a rune without sub-attributes, otherwise the first value, whichever
// attribute it belongs to.
static double firstSubValue(const MowenInfo& rune) {
    return rune.SubAttrList.empty() ? 0 : rune.SubAttrList[0].SubAttr.Value;
}

// The bag is searched first, then each hero; slots without a rune are passed over.
Ref<MowenInfo> qnMowenHandler::getMowenById(std::string_view mowenId) const {
    for (auto& rune : *g_GameData::MowenList)
        if (rune->MowenId == mowenId) return rune;
    for (auto& hero : *g_GameData::HeroList)
        for (auto& worn : hero->MowenList)
            if (worn.Mowen && worn.Mowen->MowenId == mowenId) return worn.Mowen;
    return nullptr;
}

std::vector<Ref<MowenInfo>> qnMowenHandler::getMowenBySuit(int suitId) const {
    std::vector<Ref<MowenInfo>> runes;
    for (auto& hero : g_Self::kHeroHandler->getSortedHeros())
        for (auto& worn : hero->MowenList)
            if (worn.Mowen) runes.push_back(worn.Mowen);
    // insert returns the place of the first bag rune, so the sort below leaves the worn runes in
    // hero order. With 3 worn and 5 in the bag, only indexes 3 to 7 are sorted.
    auto spare = runes.insert(runes.end(), g_GameData::MowenList->begin(), g_GameData::MowenList->end());
    // The order is descending, so the negated type puts lower slot types first among runes of
    // equal quality.
    std::ranges::stable_sort(spare, runes.end(), std::greater{}, [](auto& rune) {
        auto& row = qnMowenTable[rune->TemplateId];
        return std::tuple(row.quality, -row.type, firstSubValue(*rune));
    });
    std::erase_if(runes, [=](auto& rune) { return qnMowenTable[rune->TemplateId].suitId != suitId; });
    return runes;
}

std::vector<Ref<MowenInfo>> qnMowenHandler::getUnHeroMowenList(int mowenType, int heroType) const {
    std::vector<Ref<MowenInfo>> runes;
    for (auto& rune : *g_GameData::MowenList)
        if (auto& row = qnMowenTable[rune->TemplateId]; row.type == mowenType && (!heroType || row.fits(heroType)))
            runes.push_back(rune);
    std::ranges::stable_sort(runes, std::greater{}, [](auto& rune) {
        auto& row = qnMowenTable[rune->TemplateId];
        return std::tuple(row.quality, -row.suitId, firstSubValue(*rune));
    });
    return runes;
}

std::vector<Ref<MowenInfo>> qnMowenHandler::getBagMowenList(int mowenType, int heroTid) const {
    int heroType = qnHeroTable[heroTid].heroType;
    std::vector<Ref<MowenInfo>> runes;
    for (auto& other : g_Self::kHeroHandler->getSortedHeros()) {
        // The hero's own rune is left out, as it already sits in this slot.
        auto rune = other->HeroBaseInfo.TemplateId != heroTid ? getWornMowen(*other, mowenType) : nullptr;
        if (rune && qnMowenTable[rune->TemplateId].fits(heroType)) runes.push_back(rune);
    }
    std::ranges::copy(getUnHeroMowenList(mowenType, heroType), std::back_inserter(runes));
    return runes;
}

// Suits without a worn rune have no entry, and runes missing from the table are not counted.
std::map<int, int> qnMowenHandler::caclHeroMowenSuit(const HeroInfo& hero) const {
    std::map<int, int> counts;
    for (auto& worn : hero.MowenList)
        if (auto row = worn.Mowen ? qnMowenTable.getRecord(worn.Mowen->TemplateId) : nullptr) ++counts[row->suitId];
    return counts;
}

// The price stands in the row of the level to be reached: a rune at level 4 needs the exp of level
// 5. Without such a row there is nothing to upgrade to, and the answer is false.
bool qnMowenHandler::getMowenCanUpgrade(const MowenInfo& rune) const {
    auto next = mowenLevelRecords.getRecord(qnMowenTable[rune.TemplateId].upId, rune.Level + 1);
    return next && hasEnoughMoney(EMoneyType::Mochen, next->exp);
}
