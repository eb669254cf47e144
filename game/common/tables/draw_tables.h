// The hero draw: its contents, and the chances shown to players. The draw itself happens on the server.
#pragma once
#include "game/common/tables/hero_tables.h"

struct BarPoolRow {
    int type = 0, id = 0, count = 1, poolType = 0, weight = 0, vipLimit = 0;
    FIELDS(BarPoolRow, type, id, count, poolType, weight, vipLimit)
    void ways() const { obtainable(EItemGetWayType::GetWay_Bar, {type, id, count}); }
};
TABLE(BarPoolRow, qnBarPoolNormalTable, "config/bar/tz_barPoolNormalCsv", {.keys = 0})
TABLE(BarPoolRow, qnBarSpecialPoolTable, "config/bar/tz_barSpecialPoolCsv", {.keys = 0})

// The heroes of a pool, without duplicates and in display order. Works for any rows with a type and an id.
template <class Pool>
std::vector<int> getIdListByRarity(const Pool& pool, int rarity) {
    std::vector<int> heroes;
    for (auto& entry : pool)
        if (entry.type == EResourceType::Hero && !std::ranges::count(heroes, entry.id))
            if (auto hero = qnHeroTable.getRecord(entry.id); hero && hero->rarity == rarity) heroes.push_back(entry.id);
    std::ranges::stable_sort(heroes, {}, [](int id) { return qnHeroTable[id].index; });
    return heroes;
}

struct BarProbabilityRow {
    int barType = 0;                                                     // EBarType
    std::string probability1, probability2, probability3, probability4;  // of SSR, SR and R: "3.26%"
    FIELDS(BarProbabilityRow, barType, probability1, probability2, probability3, probability4)
};
TABLE(BarProbabilityRow, qnBarProbabilityTable, "config/bar/tz_barProbabilityCsv")

struct BarProbabilityDetailRow {
    int barType = 0, heroId = 0, rarity = 0;
    double probability = 0;  // per cent
    FIELDS(BarProbabilityDetailRow, barType, heroId, rarity, probability)
};
TABLE(BarProbabilityDetailRow, qnBarProbabilityDetailTable, "config/bar/tz_barProbabilityDetailCsv", {.keys = 2})

// A pool in which some heroes are more likely for a while: limited draws and seasons.
struct BarSpecialHeroRow {
    int id = 0, mainHero = -1, otherHero1 = 0, otherHero2 = 0, otherHero3 = 0, sceneId = -1;
    std::optional<double> heroRate1, heroRate2, heroRate3, heroRate4;  // per cent, in the order of the heroes
    TextKey name;
    PicturePath bartabbg = "image/tz_icon/season/season_bartab1.png";
    FIELDS(BarSpecialHeroRow, id, mainHero, otherHero1, otherHero2, otherHero3, sceneId, heroRate1, heroRate2,
           heroRate3, heroRate4, name, bartabbg)
    std::vector<int> getHeroIdList() const;
    std::vector<double> getHeroRateList() const;
    double getHeroRateCount() const;
};
TABLE(BarSpecialHeroRow, qnBarSpecialHeroTable, "config/bar/tz_barSpecialHeroCsv")

struct BarKind {
    std::string desc;
    int targetNum = 0;
    AwardList targetAwardList;
    std::vector<int> rareRate, mainHeroRate, showHeroId;
    FIELDS(BarKind, desc, targetNum, targetAwardList, rareRate, mainHeroRate, showHeroId)
};
struct BarBase {
    BarKind normal, special;
    FIELDS(BarBase, normal, special)
};
SETTINGS(BarBase, kBarBaseTable, "config/bar/tz_barBaseJson")
