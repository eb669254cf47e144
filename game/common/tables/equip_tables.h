// Equipment: templates, levels, stars, qualities, suits and gem holes.
#pragma once
#include "game/common/tables/hero_tables.h"

struct EquipRow : ResourceRow {
    int type = -1;              // EEquipType
    std::vector<int> heroType;  // hero types that can wear it
    std::vector<AttrGrowth> mainAttr;
    std::vector<int> fateHero;  // heroes it suits best
    std::vector<AttrTriple> fateAttr;
    std::string preShow = "v1.0";
    FIELDS_OF(ResourceRow, EquipRow, type, heroType, mainAttr, fateHero, fateAttr, preShow)
    void loaded() {
        std::erase_if(fateHero, [](int hero) { return !qnHeroTable[hero].released(); });
    }
    bool fits(int type) const { return std::ranges::count(heroType, type); }
    bool fits(int slot, int wearerType) const { return type == slot && fits(wearerType); }
};
TABLE(EquipRow, qnEquipTable, "config/resource/tz_equipCsv")

struct EquipLevelRow {
    int lvl = 0, cost = 0;  // gold, from the previous level
    FIELDS(EquipLevelRow, lvl, cost)
};
TABLE(EquipLevelRow, qnEquipLevelUpgradeTable, "config/equip/tz_equipLevelUpgradeCsv")
inline const int* equipLevelCost(int level) {  // for levelCost and affordableLevels
    auto row = qnEquipLevelUpgradeTable.getRecord(level);
    return row ? &row->cost : nullptr;
}

// A star upgrade may fail. Each failure adds luck, and at luckyValue the next try succeeds.
struct EquipStarRow {
    int lvl = 0, equipLvl = 0, rate = 0, luckyValue = 0;
    double addRate = 0;
    AwardList costList1, costList2, costList3, costList4, costList5, costList6;
    FIELDS(EquipStarRow, lvl, equipLvl, rate, luckyValue, addRate, costList1, costList2, costList3, costList4,
           costList5, costList6)
    const AwardList& costList(int equipType) const {
        static const AwardList none;
        const AwardList* lists[] = {&costList1, &costList2, &costList3, &costList4, &costList5, &costList6};
        return equipType >= 1 && equipType <= 6 ? *lists[equipType - 1] : none;
    }
};
TABLE(EquipStarRow, qnEquipStarUpgradeTable, "config/equip/tz_equipStarUpgradeCsv")
inline int getStarUpLimitLevel() { return qnEquipStarUpgradeTable[1].equipLvl; }

struct EquipQualityRow {
    int quality = 0, composeFragNum = 0, composeGold = 0, smeltEquipSoul = 0;
    int fateItem = 0, fateItemNum = 0, suitItem = 0, suitItemNum = 0;  // smelting refunds: fate for weapons and helmets
    FIELDS(EquipQualityRow, quality, composeFragNum, composeGold, smeltEquipSoul, fateItem, fateItemNum, suitItem,
           suitItemNum)
};
TABLE(EquipQualityRow, qnEquipQualityTable, "config/equip/tz_equipQualityCsv")

struct EquipSuitRow {  // bonus for six pieces of a quality
    int heroType = 0, quality = 0;
    std::vector<AttrTriple> effect;
    FIELDS(EquipSuitRow, heroType, quality, effect)
};
TABLE(EquipSuitRow, qnEquipSuitTable, "config/equip/tz_equipSuitCsv", {.keys = 2})

struct EquipHoleRow {
    int id = 0, index = 0, lvl = 0, shape = 0;  // lvl: equipment level that opens the hole; the same in every layout
    int cost = 0;                               // in EMoneyType::EquipHole, to open it; also the same in every layout
    FIELDS(EquipHoleRow, id, index, lvl, shape, cost)
};
TABLE(EquipHoleRow, qnEquipHoleTable, "config/equip/tz_equipHoleCsv", {.keys = 2})

struct EquipCastRow {
    int lvl = 0;
    AwardList costList;
    FIELDS(EquipCastRow, lvl, costList)
};
TABLE(EquipCastRow, qnEquipCastTable, "config/equip/tz_gemCastCsv")

// Pieces worth aiming for in a slot: up to one quality above the player's best, those with the most fragments first.
std::vector<const EquipRow*> getNeedShowEquipList(int equipType, int heroType, int bestQuality,
                                                  const std::function<std::int64_t(int id)>& ownedFragments);
