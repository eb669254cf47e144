// How heroes grow: levels, qualities, stars, souls, training, abilities and fates.
#pragma once
#include "game/common/tables/hero_tables.h"

struct HeroLevelRow {
    int lvl = 0, exp = 0;  // exp: from the previous level
    FIELDS(HeroLevelRow, lvl, exp)
};
TABLE(HeroLevelRow, qnHeroLevelUpgradeTable, "config/hero/tz_heroLevelUpgradeCsv")

// The cost of raising something by up to `count` levels, but no further than the player's own level. The next level
// always counts, even above that, because screens show its price.
std::int64_t levelCost(const std::function<const int*(int level)>& cost, int level, int count, int roleLevel);
struct Affordable {
    std::int64_t cost = 0;
    int levels = 0;
};
// As many of the next ten levels as the player can pay for with something left over.
Affordable affordableLevels(const std::function<const int*(int level)>& cost, int level, std::int64_t owned,
                            int roleLevel);
const int* heroLevelCost(int level);  // null above the last level

// A hero climbs 40 steps, which run through the colours, on the track that its template names.
struct HeroQualityRow {
    int id = 0, lvl = 0, quality = 3, heroLvl = 0;  // heroLvl: hero level needed for the step
    double mainAttrRate = 1;
    AwardList costList;
    FIELDS(HeroQualityRow, id, lvl, quality, heroLvl, mainAttrRate, costList)
};
TABLE(HeroQualityRow, qnHeroQualityTable, "config/hero/tz_heroQualityCsv", {.keys = 2, .fallback = {3, 1}})
struct HeroQuality {
    int quality = 3, step = 0;
};
HeroQuality exchangeHeroQuality(int qualityLevel);  // the colour of a step, and its position within that colour
std::string getHeroQualityName(int qualityLevel);   // "Purple+2"
inline bool changeColor(int qualityLevel) {
    return qualityLevel > 1 &&
           exchangeHeroQuality(qualityLevel).quality > exchangeHeroQuality(qualityLevel - 1).quality;
}

struct HeroRarityRow {
    int rarity = 0, star = 1, starMax = 5, qualityLvl = 1, qualityMax = 40, soul = 0;  // star: of a new hero
    double rate = 1;
    FIELDS(HeroRarityRow, rarity, star, starMax, qualityLvl, qualityMax, soul, rate)
};
TABLE(HeroRarityRow, qnHeroRarityTable, "config/hero/tz_heroRarityCsv")

// Seven steps lead from each star to the next, and each raises one attribute a little.
struct HeroStarRow {
    int star = 0, starLvl = 0, costFrag = 0, costSoul = 0;
    double mainAttrRate = 1;
    std::array<int, 2> attr{};  // attribute and amount, before the rarity's rate
    FIELDS(HeroStarRow, star, starLvl, costFrag, costSoul, mainAttrRate, attr)
};
TABLE(HeroStarRow, qnHeroStarUpgradeTable, "config/hero/tz_heroStarUpgradeCsv", {.keys = 2})
struct StarCost {
    int frag = 0, soul = 0;
};
StarCost getHeroStarNeed(int star, int starLevel);  // for the next step
StarCost getHeroComposeNeed(int heroId);            // for a new hero

struct HeroSoulRow {  // a place in the hall of a hero type
    int heroType = 0, id = 0, index = 0;
    FIELDS(HeroSoulRow, heroType, id, index)
    bool kept() const;
};
TABLE(HeroSoulRow, qnHeroSoulTable, "config/hero/tz_heroSoulCsv", {.keys = 2})
inline Group heroSoulHalls{qnHeroSoulTable, &HeroSoulRow::heroType, &HeroSoulRow::index};

struct HeroSoulLevelRow {
    int heroType = 0, lvl = 0, roleLvl = 0, heroStar = 0, costFrag = 0;
    AwardList costList;
    std::array<int, 5> attr{};  // totals for attributes 4 to 8
    FIELDS(HeroSoulLevelRow, heroType, lvl, roleLvl, heroStar, costFrag, costList, attr)
    int pointsOf(int attrType) const { return attr.at(attrType - EAttrType::HP); }
    AwardList costFor(int heroId) const {  // the currencies, then the hero's own fragments
        AwardList cost = costList;
        if (costFrag) cost.push_back({EResourceType::HeroFrag, heroId, costFrag});
        return cost;
    }
};
TABLE(HeroSoulLevelRow, qnHeroSoulUpgradeTable, "config/hero/tz_heroSoulUpgradeCsv", {.keys = 2})
inline Group heroSoulLevels{qnHeroSoulUpgradeTable, &HeroSoulLevelRow::heroType, &HeroSoulLevelRow::lvl};

struct HeroXiulianRow {
    int rarity = 0, lvl = 0, attrMax = 0, cost = 0, heroLvl = 0;  // attrMax: twice as much for the hero's own attribute
    FIELDS(HeroXiulianRow, rarity, lvl, attrMax, cost, heroLvl)
};
TABLE(HeroXiulianRow, qnHeroXiulianUpgradeTable, "config/hero/tz_heroXiulianUpgradeCsv", {.keys = 2})

struct HeroAbilityRow {
    int id = 0, quality = 1, buffId = 0, param = 0, showbuff = 0;
    TextKey name, desc;
    PicturePath icon;
    FIELDS(HeroAbilityRow, id, quality, buffId, param, showbuff, name, desc, icon)
};
TABLE(HeroAbilityRow, qnHeroAbilityOtherTable, "config/hero/tz_heroAbilityCsv")

// Two heroes who strengthen each other: `hid` gains an attribute while the player also has `tid`.
struct HeroFateRow {
    int id = 0, hid = 0, tid = 0, attrType = 0;
    FIELDS(HeroFateRow, id, hid, tid, attrType)
};
TABLE(HeroFateRow, qnFateHeroTable, "config/hero/tz_heroFateCsv")
std::vector<const HeroFateRow*> getHeroFateRecord(int heroId);  // last one first

struct HeroBase {
    std::string desc;
    std::vector<double> fateHeroGrowth;  // by fate star, from 1
    FIELDS(HeroBase, desc, fateHeroGrowth)
};
SETTINGS(HeroBase, kHeroBaseTable, "config/hero/tz_heroBaseJson")
