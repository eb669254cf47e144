// Checks that the homeland's tables are consistent, fit its windows, and let a player complete the land.
#include "game/common/tables/force_tables.h"
#include "game/common/tables/hero_tables.h"
#include "game/common/tables/home_tables.h"
#include "game/common/tables/resource_tables.h"
#include "game/common/tables/task_tables.h"
#include "game/common/tables/wild_tables.h"
#include "workshop/check/rule.h"

// AnyTower is a tower level meant as no limit: with it, a cost is compared with the best that the
// tables offer at all.
constexpr int MostCosts = 2, MostNeeds = 3, MostScouts = 3, AnyTower = 1000;

// ---- The most that a land can have at a given tower level

// The tower level needed for a research.
static int towerFor(int techId) {
    // A research needs the highest tower level among its own and those of all researches before
    // it: one with level 2 that follows one with level 5 needs 5. The unlock lists must not form a
    // circle, or this would never end.
    int level = homeTechRecords[techId].unlockLvl;
    for (int before : homeTechRecords[techId].unlock) level = std::max(level, towerFor(before));
    return std::max(level, 1);
}

// Climbs level by level and stops before the first that is missing or out of reach, so a gap in
// the table hides the levels above it. If not even level 1 is allowed, the lookup is made with
// level 0.
static const HomeLevelRow& bestLevel(int type, int tower) {
    int level = 0;
    // The tower itself is limited by `tower` directly: with 3, the loop breaks once level is 3.
    // Other buildings stop at the first level whose research needs a higher tower.
    for (const HomeLevelRow* next; (next = homeBuildUpgradeRecords.getRecord(type, level + 1)); ++level)
        if (type == EHomeBuildType::MainTower ? level >= tower : towerFor(next->techId) > tower) break;
    return homeBuildUpgradeRecords(type, level);
}

static int mostBuildings(int type, int tower) {
    int most = 0;
    // Each research states a total, not an increase, so the largest limit within reach counts.
    // Without one the answer is 0.
    for (auto& tech : homeTechRecords)
        if (tech.buildingType == type && towerFor(tech.id) <= tower) most = std::max(most, tech.buildingLimit);
    return most;
}

// Sums over all buildings allowed at that tower level, each at its best level.
static int sumOverLand(int tower, auto worth) {
    int sum = 0;
    // Three houses with 4 places each at their best level add 12. A kind that can't be built yet
    // is multiplied by 0.
    for (auto& kind : homeBuildRecords) sum += mostBuildings(kind.type, tower) * worth(bestLevel(kind.type, tower));
    return sum;
}

// Gives an upper bound for what a player can reach at the task's tower level. Task types without a
// case give 0, so their tasks are reported until one is added here.
static int mostOfTask(const HomeMainTaskRow& task) {
    // heroNum means beds in a house and places to work in the other buildings, so each sum leaves
    // out the other kind.
    auto beds = [](auto& level) { return level.type == EHomeBuildType::House ? level.heroNum : 0; };
    auto jobs = [](auto& level) { return level.type == EHomeBuildType::House ? 0 : level.heroNum; };
    int heroes = int(std::ranges::count_if(qnHeroTable, &HeroRow::released)), tower = task.mainLvl;
    switch (task.type) {
        case ETaskType::HomelandBuildCount: return mostBuildings(task.targetN, tower);
        case ETaskType::HomelandBuildLevel: return bestLevel(task.targetN, tower).level;
        // More beds than released heroes don't help, so the smaller number counts.
        case ETaskType::HomelandHeroHoused: return std::min(sumOverLand(tower, beds), heroes);
        case ETaskType::HomelandHeroAtWork: return std::min(sumOverLand(tower, jobs), heroes);
        case ETaskType::HomelandScore: return sumOverLand(tower, [](auto& level) { return level.score; });
        // Events can be repeated without limit once there is an airship, so the target itself is
        // returned.
        case ETaskType::HomelandWildEventCount: return mostBuildings(EHomeBuildType::Airship, tower) ? task.targetN : 0;
        case ETaskType::ForcePass: return int(qnForceTable.size());
        default: return 0;
    }
}

// `stores`: the best warehouse available by then.
static void mustBePayable(const RowCheck& row, const AwardList& costs, int tower, const HomeLevelRow& stores) {
    for (auto& cost : costs) {
        auto* base = entryOf(kHomeBaseTable->warehouse.capacity, &HomeBase::Capacity::moneyType, cost.Id);
        // Only money with a warehouse capacity is checked; other costs are left to other rules.
        if (cost.Type != EResourceType::Money || !base) continue;
        // A capacity of 1000 and a warehouse value of 1.5 allow costs up to 1500. The factor is at
        // least 1, so the basic capacity holds without a warehouse.
        row.must(double(cost.Count) <= base->baseVar * std::max(stores.value, 1.0),
                 format("costs more of money %d than can be stored by then", cost.Id));
        // The comparison gives 1 or 0, so the sum counts the buildings that can make this money by
        // then.
        row.must(sumOverLand(tower, [&](auto& level) { return level.output[0] == cost.Id; }) > 0,
                 format("costs money %d, which nothing makes by then", cost.Id));
        row.must(qnMoneyExchangeTable.getRecord(cost.Id),
                 format("costs money %d, which has no price in diamonds", cost.Id));
    }
}
static void mustBePayable(const RowCheck& row, const AwardList& costs, int tower) {
    mustBePayable(row, costs, tower, bestLevel(EHomeBuildType::Warehouse, tower));
}

// The cost of a warehouse's next level must fit into its current one.
static void mustPayForLevel(const RowCheck& row, const AwardList& costs, int techId, int type, int level) {
    int tower = towerFor(techId);
    // Level 4 has to be paid from what level 3 can hold, even if the tower would already allow
    // more.
    if (type == EHomeBuildType::Warehouse) mustBePayable(row, costs, tower, homeBuildUpgradeRecords(type, level - 1));
    else mustBePayable(row, costs, tower);
    row.must(!costs.empty() && costs.size() <= MostCosts, "has not one cost or two");
}

// ---- The rules

static Rule levels(homeBuildUpgradeRecords, [](auto& level, auto& row) {
    row.has(homeBuildRecords, level.type);
    row.must(homeTechRecords.getRecord(level.techId), "has no research");
    // Together with bestLevel's climb this demands levels without gaps.
    row.must(level.level == 1 || homeBuildUpgradeRecords.getRecord(level.type, level.level - 1), "follows no level");
    row.must(level.level > 1 || (level.time == 0 && level.costList.size() == 1), "is new, but takes time or two costs");
    row.must(level.heroNum <= (level.type == EHomeBuildType::Airship ? MostScouts : MostHomeHeroPlaces),
             "has too many places");
    // True if exactly one of the two is set; both or neither is reported.
    row.must((level.value > 0) != (level.output[1] > 0), "has not either a value or an output");
    // The tower is still one level lower while its next level is researched, so level 5 may need
    // at most 4. Level 1 is compared with 2, as towerFor never gives less than 1.
    if (level.type == EHomeBuildType::MainTower)
        row.must(towerFor(level.techId) < std::max(level.level, 2), "needs a research that needs it");
    mustPayForLevel(row, level.costList, level.techId, level.type, level.level);
});

static Rule research(homeTechRecords, [](auto& tech, auto& row) {
    row.hasAll(homeTechRecords, tech.unlock);
    // A required tower level takes up one place in the list, like a research: two researches and a
    // level make 3, which just fits.
    row.must(tech.unlock.size() + (tech.unlockLvl > 0) <= MostNeeds, "needs more than its window shows");
    row.must(homeBuildUpgradeRecords.getRecord(EHomeBuildType::MainTower, towerFor(tech.id)), "needs too high a tower");
    // The last two digits of a research's id are taken as its level, so 1203 counts as level 3.
    // This matters for the warehouse, whose level before is looked up.
    mustPayForLevel(row, tech.costList, tech.id, tech.buildingType, tech.id % 100);
});

static Rule tasks(homeMainTaskRecords, [](auto& task, auto& row) {
    row.has(qnTaskTypeTable, task.type);
    // With a targetM, that is the amount, and targetN may name the building; without one, targetN
    // is the amount.
    row.must(mostOfTask(task) >= (task.targetM ? task.targetM : task.targetN),
             "can't be met at its level of the tower");
});

static Rule targets(homeHandBookRecords, [](auto& target, auto& row) {
    int points = 0;
    // Counts each level of each kind of building once, weighted by the kind, however many of them
    // can stand on the land.
    for (auto& level : homeBuildUpgradeRecords) points += level.handBook * homeBuildRecords[level.type].handBook;
    row.must(target.score <= points, "asks for more points than there are");
});

static Rule speedItems(homeSpeedItemRecords, [](auto& item, auto& row) { row.has(qnItemTable, item.id); });
static Rule bosses(homeForceBossRecords, [](auto& boss, auto& row) { row.hasAll(qnHeroTable, boss.p); });
static Rule invasions(homeForceRecords, [](auto& invasion, auto& row) {
    row.must(getBossTemplateId(invasion.bossId) > 0, "has no boss");
    row.must(invasion.darkIn >= 1 && invasion.darkIn <= MostInvaders, "has too few or too many invaders");
    // The first invasion must be payable with a tower of level 1, later ones at some level.
    mustBePayable(row, {invasion.fightCost}, invasion.id == 1 ? 1 : AnyTower);
});

static constexpr auto fromTheAirshipOn = [](auto& event, auto& row) {
    // Events begin with the airship, so their costs must be within reach at the tower level that
    // its first level needs.
    mustBePayable(row, event.costList, towerFor(homeBuildUpgradeRecords(EHomeBuildType::Airship, 1).techId));
};
static Rule wildEvents(wildEventAwardRecords, fromTheAirshipOn);
static Rule wildFights(wildEventFightRecords, fromTheAirshipOn);
static Rule villages(wildVillageUpgradeRecords, [](auto& level, auto& row) {
    mustBePayable(row, {level.cost}, AnyTower);
    // buildCost pays for the step to the next level, so it is ignored on a village's last one.
    if (wildVillageUpgradeRecords.getRecord(level.id, level.lv + 1)) mustBePayable(row, level.buildCost, AnyTower);
});

static Rule settings(kHomeBaseTable, [](auto& base, auto& row) {
    row.hasAll(homeTechRecords, base.initMap.techList);
    // The tower's buff is there from the start, so its cost must be payable at level 1.
    mustBePayable(row, {base.mainTower.buff.cost}, 1);
});
