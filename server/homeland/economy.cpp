// What follows from a land's buildings, heroes and research: rates, output, storage, limits, score and handbook.
#include "server/homeland/land.h"

// Recomputes everything about a land that follows from its buildings, housed heroes and finished
// research. Boosts from nearby buildings feed the houses, a house's rate feeds the heroes who
// work, and the rates of the workplaces feed the hourly output of each money. Lists are rebuilt
// from the buildings, while what can't be derived, such as which heroes are placed where, is
// carried over by building id. Rates are rounded to hundredths at each stage, so later sums start
// from the rounded figures.
static double inWholePercent(double rate) { return std::round(rate * 100) / 100; }

Footprint footprintOf(const HomeBuild& build) { return {build.XY, homeBuildRecords[build.Type].length}; }

// Adds the level values of all buildings that boost this type and have it in range. Only the sum
// is rounded, not each part.
static double boostOf(const HomelandInfo& land, const HomeBuild& helped) {
    double boost = 0;
    for (auto& build : land.MapInfo.BuildList) {
        auto& kind = homeBuildRecords[build.Type];
        if (kind.addType == helped.Type && getBuildAddition(footprintOf(build), kind.range, footprintOf(helped)))
            boost += levelOf(build).value;
    }
    return inWholePercent(boost);
}

// Carries an entry over from the list being replaced, or starts a blank one for a new building.
// Entries of buildings that are gone are never asked for and so disappear.
template <class Entry>
static Entry keptEntry(const std::vector<Entry>& before, int buildId) {
    auto* entry = entryOf(before, &Entry::BuildId, buildId);
    return entry ? *entry : Entry{.BuildId = buildId};
}

static void deriveHouses(HomelandInfo& land) {
    auto before = std::exchange(land.MapInfo.HouseList, {});
    for (auto& build : land.MapInfo.BuildList) {
        if (build.Type != EHomeBuildType::House) continue;
        auto& house = land.MapInfo.HouseList.emplace_back(keptEntry(before, build.BuildId));
        house.BuildRate = levelOf(build).value;
        house.EffectRate = boostOf(land, build);
        house.TotalRate = inWholePercent(house.BuildRate + house.EffectRate);
    }
}

// The better a hero's house, the better the hero works.
static double rateOf(const HomelandInfo& land, int heroTid) {
    // A hero without a house adds 0, but still counts as a worker.
    for (auto& house : land.MapInfo.HouseList)
        if (std::ranges::count(house.HeroList, heroTid)) return house.TotalRate;
    return 0;
}

// A workplace without heroes produces nothing.
static void deriveWorkplaces(HomelandInfo& land) {
    auto before = std::exchange(land.MapInfo.ProduceList, {});
    for (auto& build : land.MapInfo.BuildList) {
        auto& level = levelOf(build);
        if (build.Type == EHomeBuildType::House || !level.heroNum) continue;
        auto& place = land.MapInfo.ProduceList.emplace_back(keptEntry(before, build.BuildId));
        if (auto [money, count] = level.output; money) place.Output = {money, count};
        double heroes = 0;
        // Stores the rate with the worker and adds it to the sum in one go.
        for (auto& worker : place.HeroList) heroes += worker.Rate = rateOf(land, worker.HeroTid);
        place.HeroRate = inWholePercent(heroes);
        place.EffectRate = boostOf(land, build);
        // Heroes at 0.2 and 0.15 with a boost of 0.1 give 1.45. Without heroes the base of 1 falls
        // away too.
        place.TotalRate = place.HeroList.empty() ? 0 : inWholePercent(1 + place.HeroRate + place.EffectRate);
    }
}

static void deriveMoneys(HomelandInfo& land) {
    auto* warehouse = entryOf(land.MapInfo.BuildList, &HomeBuild::Type, EHomeBuildType::Warehouse);
    // The warehouse multiplies each money's base capacity: 1000 at a value of 1.5 holds 1500.
    // Without one the base applies as it is.
    double room = warehouse ? levelOf(*warehouse).value : 1;
    land.MoneyList.clear();
    for (auto [money, base] : kHomeBaseTable->warehouse.capacity) {
        HomeMoney entry{.MoneyType = money, .Limit = std::llround(base * room)};
        for (auto& place : land.MapInfo.ProduceList)
            if (place.Output && place.Output->MoneyType == money) entry.OutNum += place.perHour();
        land.MoneyList.push_back(entry);
    }
}

static void deriveLimits(HomelandInfo& land) {
    std::map<int, int> limits;
    // Research with an end time is still running and doesn't count. Limits replace each other and
    // don't add up: 2 and 3 for the same type allow 3.
    for (auto& tech : land.TechInfo.TechList)
        if (auto& row = homeTechRecords[tech.TechId]; !tech.EndTm)
            limits[row.buildingType] = std::max(limits[row.buildingType], row.buildingLimit);
    land.BuildType.TypeList.clear();
    for (auto [type, limit] : limits) land.BuildType.TypeList.push_back({type, limit});
}

// The handbook also keeps buildings that have been torn down.
static void deriveScores(HomelandInfo& land) {
    land.BaseInfo.HomeScore = 0;
    for (auto& build : land.MapInfo.BuildList) {
        land.BaseInfo.HomeScore += levelOf(build).score;
        int& reach = entryFor(land.HandBook.BuildList, &HomeBookEntry::Type, build.Type).Reach;
        // Only ever rises: a type that once reached level 3 stays at 3 when it is rebuilt at level
        // 1.
        reach = std::max(reach, build.Level);
    }
}

// The first three steps must keep this order, as each reads what the one before it wrote. Call
// this after any change to buildings, placed heroes or research.
void deriveLand(HomelandInfo& land) {
    deriveHouses(land);
    deriveWorkplaces(land);
    deriveMoneys(land);
    deriveLimits(land);
    deriveScores(land);
}
