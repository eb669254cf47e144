/*
 * Turns equipment and gem rows into numbers: main attributes by level and star, links between gem
 * holes, the worth of gems, and the refunds of smelting. The functions keep no state and work from
 * their arguments and the loaded tables. Refunds are collected through insertAward, which merges
 * equal awards.
 */
#include "game/common/tables/equip_rules.h"

#include "game/common/tables/hero_growth_tables.h"

std::map<int, double> calEquipMainList(const EquipInfo& piece, int level, int star) {
    // The piece's own addition and the star's rate are summed before multiplying, so they don't
    // compound: 0.1 and 0.2 give 1.3, not 1.32.
    double factor = 1 + piece.AttrInfo.Addition + qnEquipStarUpgradeTable[star].addRate;
    std::map<int, double> values;
    for (auto& growth : qnEquipTable[piece.TemplateId].mainAttr) values[growth.attr] = growth.at(level) * factor;
    return values;
}

std::int64_t roundedUp(double value) {
    // Without this, 100 * 1.1, which is slightly above 110 as a double, would become 111.
    constexpr double Noise = 1e-6;
    return std::int64_t(std::ceil(value - Noise));
}

int isAddition(const std::vector<GemHole>& holes) {
    int links = 0;
    for (std::size_t i = 0; i < holes.size(); ++i) {
        // The ring closes only with all five holes: with three, the last one's neighbour would be
        // 3, which is out of range, so at most two links count.
        std::size_t next = (i + 1) % MaxHoles;
        links += next < holes.size() && holes[i].Shape == holes[next].Shape;
    }
    return links;
}

int mostLinks(const std::vector<GemHole>& holes) { return isAddition(std::vector<GemHole>(holes.size())); }

std::int64_t gemWorth(int level) { return level > 1 ? GemsPerLevel * gemWorth(level - 1) : 1; }

bool gemSuits(const GemRow& gem, const EquipRow& piece) {
    if (piece.heroType.empty() || gem.attr.empty()) return true;
    bool magic = piece.heroType.front() == EHeroType::INT;
    return gem.attr.front().Attr != (magic ? EAttrType::PhysicAttack : EAttrType::MagicAttack);
}

void insertAward(AwardList& awards, const AwardInfo& award) {
    auto same = std::ranges::find_if(awards, [&](auto& has) { return has.Type == award.Type && has.Id == award.Id; });
    if (same != awards.end()) same->Count += award.Count;
    else if (award.Count > 0) awards.push_back(award);
}

AwardList getFragSmeltReturns(int equipId, std::int64_t count) {
    auto& equip = qnEquipTable[equipId];
    auto& row = qnEquipQualityTable[equip.quality];
    bool fated = equip.type == EEquipType::Weapon || equip.type == EEquipType::Helmet;
    AwardList returns;
    // If the quality refunds none of the item, insertAward gets a count of 0 and adds no entry.
    if (fated) insertAward(returns, {EResourceType::Item, row.fateItem, row.fateItemNum * count});
    else insertAward(returns, {EResourceType::Item, row.suitItem, row.suitItemNum * count});
    insertAward(returns, {EResourceType::Money, EMoneyType::EquipSoul, row.smeltEquipSoul * count});
    return returns;
}

int getHeroFragSoul(int heroId) {
    auto hero = qnHeroTable.getRecord(heroId);
    auto rarity = hero ? qnHeroRarityTable.getRecord(hero->rarity) : nullptr;
    return rarity ? rarity->soul : 0;
}
