/*
 * Answers questions about season heroes, task texts and the layers of season shops. The shop
 * functions take the goods table as a parameter and so serve several shops; whether a layer is
 * locked follows from the entries of the layer before it.
 */
#include "game/common/tables/season_tables.h"

int getSeasonMonth(int hero) {
    // The first matching row wins, so table order decides if a hero has several.
    for (auto& row : qnSeasonHeroTable)
        if (row.seasonHero == hero) return row.month;
    return 0;
}

std::vector<int> getSeasonHeroes(int upToMonth) {
    std::vector<int> heroes;
    for (auto& row : qnSeasonHeroTable)
        if (row.month <= upToMonth && !std::ranges::count(heroes, row.seasonHero)) heroes.push_back(row.seasonHero);
    // Sorted by the month that getSeasonMonth finds, so a hero who returns keeps the place of that
    // row.
    std::ranges::stable_sort(heroes, std::greater<>(), getSeasonMonth);
    return heroes;
}

std::string SeasonChallengeTypeRow::getTaskDesc(int value, const std::string& heroName) const {
    if (type == ESeasonChallengeType::SeasonBar) return desc(value);
    // For these two types the value is a quality, shown by its name and not as a number.
    bool quality = type == ESeasonChallengeType::HeroFateWeapon || type == ESeasonChallengeType::HeroFateMount;
    return quality ? desc(heroName, qnQualityTable[value].name()) : desc(heroName, value);
}

std::vector<SeasonShopEntry> getSeasonShopList(const SeasonShopInfo& shop, const Table<SeasonShopRow>& goods,
                                               int layer) {
    auto entries = shop.RecordList;
    // Entries whose goods are missing from the table go, too; testing that first keeps the second
    // lookup to known ids.
    std::erase_if(entries, [&](auto& entry) { return !goods.getRecord(entry.Id) || goods[entry.Id].layer != layer; });
    return entries;
}

bool isSeasonShopLayerLock(const SeasonShopInfo& shop, const Table<SeasonShopRow>& goods, int layer) {
    // One unbought entry in the previous layer is enough to lock this one. If that layer has no
    // entries, as before the first, all_of is true and the layer is open.
    return !std::ranges::all_of(getSeasonShopList(shop, goods, layer - 1), &SeasonShopEntry::bought);
}
