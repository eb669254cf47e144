/*
 * Prices the ways to grow from the game's tables and tells how many days a player's earnings take
 * to pay for them. waysToGrow() calls a builder for each way, which totals the costs into needs:
 * an amount, and the things that can pay for it with the worth of each. days() then sets these
 * needs against what was gained in a number of days. The team passed in only matters for the stars
 * and the training of heroes.
 */
#include "tests/whole/ways_to_grow.h"

#include "game/common/tables/equip_rules.h"
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/formation_tables.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/tables/player_tables.h"
#include "game/common/tables/relic_tables.h"
#include "protocol/formation.h"

using R = EResourceType;
namespace M = EMoneyType;

constexpr int LastLevel = 80, Everyday = 76;  // the last four levels cost as much as all the others
// The names of the ways say "six heroes" and "36 pieces" in words, which is only right while
// FieldSlots is 6.
constexpr int Pieces = 6 * FieldSlots, Holes = 5;

// All needs are earned side by side, so the slowest decides. If 300 are needed and 50 things worth
// 2 each came in 30 days, that need takes 300 * 30 / 100 = 90 days.
double WayToGrow::days(const Things& gained, int inDays) const {
    double longest = 0;
    for (auto& need : needs) {
        double sum = 0;
        for (auto [thing, worth] : need.things)
            if (auto found = gained.find(thing); found != gained.end()) sum += worth * double(found->second);
        // If nothing was gained, the division gives infinity. A need of 0 then gives NaN, which
        // std::max drops only because `longest` is its first argument.
        longest = std::max(longest, need.count * inDays / sum);
    }
    return longest;
}

// Total cost of the levels from the second to the last.
static double sum(int last, const auto& cost) {
    double all = 0;
    for (int level = 2; level <= last; ++level) all += double(cost(level));
    return all;
}

// The count may be left at 0 by builders that add it up afterwards.
static Need of(int type, int id, double count = 0) { return {{{{type, id}, 1}}, count}; }
static std::vector<Need> needsOf(const AwardList& costs, double times = 1) {
    std::vector<Need> needs;
    for (auto& cost : costs) needs.push_back(of(cost.Type, cost.Id, double(cost.Count) * times));
    return needs;
}
// The first item of a kind stands for the kind, so there must be at least one.
static Need anItem(int kind) { return of(R::Item, itemsOfType[kind].front()->id); }
// Merges needs that the same things can pay for. days() looks at each need alone, so two separate
// needs of 100 gold would count as 100 instead of 200.
static void add(std::vector<Need>& needs, const std::vector<Need>& more) {
    for (auto& need : more) {
        auto known = std::ranges::find(needs, need.things, &Need::things);
        if (known == needs.end()) needs.push_back(need);
        else known->count += need.count;
    }
}

// Average number of tries, if each failure adds `luck`, and `certain` is enough to succeed.
static double triesFor(double rate, double luck, double certain) {
    // `open` is the chance that all tries so far have failed, which is also how much the next try
    // adds to the average. With a rate of 0.5, a luck of 10 and 30 to be certain: 1 + 0.5 + 0.25 =
    // 1.75 tries, as the third would fill the luck and can't fail.
    double tries = 0, open = 1;
    // Stops at a remainder of one in a thousand, so it also ends without any luck, provided that
    // the rate is above 0.
    for (double have = 0; open > 0.001; have += luck) {
        tries += open;
        open *= have + luck >= certain ? 0 : 1 - rate;
    }
    return tries;
}

static WayToGrow heroLevels(int last) {
    double exp = sum(last, [](int level) { return qnHeroLevelUpgradeTable[level].exp; });
    return {format("six heroes to level %d", last), {of(R::Money, M::HeroExp, FieldSlots * exp)}};
}

// Universal fragments and the heroes' own form one pool of equal worth, so a surplus for one hero
// also pays for another.
static WayToGrow heroStars(const std::vector<int>& team) {
    Need fragments = anItem(EItemType::SSRUniversalFrag), souls = of(R::Money, M::HeroSoul);
    for (int hero : team) {
        fragments.things[{R::HeroFrag, hero}] = 1;
        for (auto& step : qnHeroStarUpgradeTable)
            if (step.star >= ERarityType::SSR) {
                fragments.count += step.costFrag;
                souls.count += step.costSoul;
            }
    }
    return {"stars of six SSR heroes", {fragments, souls}};
}

static WayToGrow training(const std::vector<int>& team) {
    Need pearls = anItem(EItemType::HeroXiulian), stones = anItem(EItemType::HeroTupo);
    for (int hero : team) {
        auto& row = qnHeroTable[hero];
        for (int type : {EHeroType::AGI, EHeroType::INT, EHeroType::STR})
            pearls.count += getXiulianCap(row, LastLevel, type);
        // The cost depends on the hero's rarity, so it is summed for each hero of the team.
        stones.count += sum(LastLevel, [&](int level) { return qnHeroXiulianUpgradeTable(row.rarity, level).cost; });
    }
    return {"training of six heroes", {pearls, stones}, EFuncType::HeroXiulian};
}

// ---- Gear

static WayToGrow equipmentLevels() {
    double gold = sum(Everyday, [](int level) { return qnEquipLevelUpgradeTable[level].cost; });
    return {format("36 pieces to level %d", Everyday), {of(R::Money, M::Gold, Pieces * gold)}};
}

static WayToGrow equipmentStars() {
    // Also added to luckyValue below, because triesFor() counts the luck that the present try
    // would add. With a luckyValue of 30, the tries at 0, 10 and 20 can fail, and the one at 30
    // can't.
    constexpr double LuckPerFailure = 10;
    std::vector<Need> needs;
    for (auto& star : qnEquipStarUpgradeTable)
        for (int type = 1; type <= 6; ++type)
            add(needs, needsOf(star.costList(type), FieldSlots * triesFor(star.rate / 100., LuckPerFailure,
                                                                          star.luckyValue + LuckPerFailure)));
    return {"stars of 36 red pieces", needs, EFuncType::EquipStar};
}

static WayToGrow runes() {
    constexpr int Worn = 30, BestSeries = 3;
    // The records hold equally many levels for each series, so 60 records would mean 20 levels.
    double dust = sum(int(mowenLevelRecords.size()) / BestSeries,
                      [](int level) { return mowenLevelRecords(BestSeries, level).exp; });
    return {"30 red runes to their last level", {of(R::Money, M::Mochen, Worn * dust)}};
}

static WayToGrow gems() {
    // A single need, measured in worth: small gems count towards the big ones according to
    // gemWorth().
    Need worth{{}, Pieces * Holes * double(gemWorth(EGemType::MaxNum))};
    for (auto& gem : qnGemTable) worth.things[{R::Gem, gem.id}] = double(gemWorth(gem.type));
    return {"a gem of the last level in each hole", {worth}, EFuncType::EquipGem};
}

// ---- For the whole team

static double inHonour(int type, int id, double count) {
    // The first matching offer sets the price: 500 things, sold by the 100 for 20 honour, cost
    // 100. What the shop doesn't sell is infinitely dear, which makes the whole way endless.
    for (auto& goods : qnShop3Table)
        if (goods.type == type && goods.id == id) return count * goods.price / goods.count;
    return INFINITY;
}

// In honour, as that buys all of it. How much the player has bought says little: they spend most on other things.
static WayToGrow legendLevels(int last) {
    double honour =
        inHonour(R::Money, M::FormationExp, sum(last, [](int level) { return qnFormationUpgradeCsvTable[level].exp; }));
    // Grades that need a higher level than `last` are left out, so the way to level 60 is not
    // charged for later ones.
    for (auto& grade : qnFormationGradeCsvTable)
        if (grade.id == FirstFormation && grade.grade > 1 && grade.lvl <= last)
            for (auto& cost : grade.costList) honour += inHonour(cost.Type, cost.Id, double(cost.Count));
    return {format("a legend to level %d", last), {of(R::Money, M::Arena, honour)}};
}

static WayToGrow legendSkill() {
    std::vector<Need> needs;
    for (auto& step : qnFormationActSkillUpgradeTable)
        add(needs, needsOf(step.costList, triesFor(step.rate, step.bless, FullBless)));
    return {"a legend's big skill", needs, EFuncType::FormationSkill};
}

static WayToGrow treasures(int quality) {
    Need copies;
    for (auto& treasure : qnTreasureTable) {
        if (treasure.quality != quality) continue;
        copies.things[{R::Item, treasure.itemId}] = 1;
        // Starts at level 1, unlike sum(), so the cost of the first level is included.
        for (int level = 1; level <= qnTreasureQualityTable[quality].maxLvl; ++level)
            copies.count += qnTreasureUpgradeTable[level].cost;
    }
    return {"all treasures of quality " + std::to_string(quality), {copies}};
}

static WayToGrow artifacts() {
    // The first need is kept for the artifacts' own copies, and add() puts the materials behind
    // it. It is reached by index each time, since a reference would not survive the growth of the
    // vector.
    std::vector<Need> needs(1);
    for (auto& artifact : qnArtifactTable) {
        needs[0].things[{R::Props, artifact.propsId}] = 1;
        for (auto& level : qnArtifactUpgradeTable) {
            needs[0].count += level.costSelf;
            add(needs, needsOf(level.costList));
        }
    }
    return {"all artifacts to their last level", needs, EFuncType::Artifact};
}

static WayToGrow soulHalls() {
    std::vector<Need> needs;
    for (auto& place : qnHeroSoulTable)
        for (auto* level : heroSoulLevels[place.heroType]) add(needs, needsOf(level->costList));
    return {"all soul halls", needs, EFuncType::HeroSoul};
}

std::vector<WayToGrow> waysToGrow(const std::vector<int>& team) {
    double role = sum(LastLevel, [](int level) { return qnPlayerUpgradeTable[level].exp; });
    std::vector<WayToGrow> ways{{format("the role to level %d", LastLevel), {of(R::Money, M::RoleExp, role)}},
                                heroLevels(Everyday),
                                heroLevels(LastLevel),
                                heroStars(team),
                                training(team),
                                equipmentLevels(),
                                equipmentStars(),
                                runes(),
                                gems(),
                                legendLevels(60),
                                legendLevels(LastLevel),
                                legendSkill(),
                                artifacts(),
                                soulHalls()};
    for (int quality : {EQuality::Purple, EQuality::Golden, EQuality::Red}) ways.push_back(treasures(quality));
    return ways;
}
