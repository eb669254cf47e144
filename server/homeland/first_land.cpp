// Ready-made lands: for beginners, the rich account and the invented players.
#include "engine/base/random.h"
#include "server/common/calendar.h"
#include "server/common/players.h"
#include "server/common/population.h"
#include "server/homeland/land.h"

constexpr int TopTower = 10, RichTower = 5;
constexpr int PlotSide = 10, PlotsFromTower = 6;  // the largest footprint and a street; plots to each side

static Land beginnersLand() {
    Land land;
    for (auto& first : kHomeBaseTable->initMap.buildingList) addBuild(land, first.type, first.position);
    for (int tech : kHomeBaseTable->initMap.techList) land.info.TechInfo.TechList.push_back({tech});
    return land;
}

// The nearest free plot to a cell.
static std::optional<HomeCell> plotNear(const HomelandInfo& land, int type, HomeCell near) {
    std::multimap<double, HomeCell> plots;
    for (int x = -PlotsFromTower; x <= PlotsFromTower; ++x)
        for (int y = -PlotsFromTower; y <= PlotsFromTower; ++y) {
            HomeCell plot{MainTowerGround.at[0] + x * PlotSide, MainTowerGround.at[1] + y * PlotSide};
            double fromTower = std::hypot(x, y) * PlotSide;
            plots.emplace(std::hypot(plot[0] - near[0], plot[1] - near[1]) + fromTower / 2, plot);
        }
    for (auto& [distance, plot] : plots)
        if (fitsOnLand(land, {.Type = type, .XY = plot})) return plot;
    return {};
}

// Buildings of a kind stand together, boosters beside what they boost. New quarters begin anywhere round the tower.
static HomeCell quarterOf(const HomelandInfo& land, const HomeBuildRow& kind, RandomStream& chance) {
    constexpr int Around = 25;
    if (auto* like = entryOf(land.MapInfo.BuildList, &HomeBuild::Type, kind.addType ? kind.addType : kind.type))
        return like->XY;
    return {MainTowerGround.at[0] + chance.between(-Around, Around),
            MainTowerGround.at[1] + chance.between(-Around, Around)};
}

static int levelAllowed(const HomelandInfo& land, int type) {
    int level = 0;
    while (isResearched(land, homeBuildUpgradeRecords(type, level + 1).techId)) ++level;
    return level;
}

// As normal play would have made it: research below the tower's level is done, but some building is left to do.
static Land grownLand(int tower, std::uint64_t seed) {
    RandomStream chance(seed);
    Land land = beginnersLand();
    for (auto& tech : homeTechRecords)
        if (tech.unlockLvl < tower && !isResearched(land.info, tech.id))
            land.info.TechInfo.TechList.push_back({tech.id});
    deriveLand(land.info);

    auto& builds = land.info.MapInfo.BuildList;
    for (auto [type, limit] : land.info.BuildType.TypeList)
        for (auto count = std::ranges::count(builds, type, &HomeBuild::Type); count < limit - (limit > 2); ++count)
            if (auto plot = plotNear(land.info, type, quarterOf(land.info, homeBuildRecords[type], chance)))
                addBuild(land, type, *plot);

    std::map<int, int> met;
    for (auto& build : builds) build.Level = std::max(levelAllowed(land.info, build.Type) - met[build.Type]++ % 2, 1);
    deriveLand(land.info);
    return land;
}

// Three of four workplaces are filled, one builder and the scholar are busy, and a second builder is free.
static void busyLand(Player& player, Land& land) {
    auto& info = land.info;
    for (int places = 0; auto& build : info.MapInfo.BuildList)
        if (levelOf(build).heroNum && (build.Type == EHomeBuildType::Airship || ++places % 4))
            fillPlaces(player, info, build.BuildId);
    for (auto& entry : info.HandBook.BuildList)
        while (entry.Record + 1 < entry.Reach)
            info.HandBook.TotalScore += homeBuildUpgradeRecords(entry.Type, ++entry.Record).handBook;
    info.BaseInfo.BuyBuildQueue = 1;
    for (auto& build : info.MapInfo.BuildList)
        if (auto* next = nextLevelOf(build);
            next && build.Type != EHomeBuildType::House && isResearched(info, next->techId)) {
            build.EndTm = serverTime() + next->time;
            break;
        }
    for (auto& tech : homeTechRecords)
        if (tech.unlockLvl == RichTower && tech.type != HomeTechRow::MainLine) {
            info.TechInfo.TechList.push_back({tech.id, serverTime() + tech.time});
            break;
        }
}

// The rich account owns more of every money than its stores can hold, so no output would ever arrive.
static void makeRoomInStores(Player& player, const HomelandInfo& land) {
    constexpr double Filled = 0.8;
    for (auto& money : land.MoneyList) {
        auto surplus = player.count(EResourceType::Money, money.MoneyType) - std::llround(money.Limit * Filled);
        if (surplus > 0) player.pay(money.MoneyType, surplus);
    }
}

void foundLand(Player& player) {
    Land& land = player[keptLand];
    if (land.rich) {
        land = grownLand(RichTower, 1);
        land.rich = true;
        busyLand(player, land);
        makeRoomInStores(player, land.info);
    } else {
        land = beginnersLand();
        player.give(kHomeBaseTable->initMap.gift, false);
    }
    land.settledTm = serverTime();
}

RICH_ROLE(homeland) { player[keptLand].rich = true; }

PlayerHomelandInfo lookAtLand(const Player& owner) {
    constexpr int LevelsForATowerLevel = 9;
    Land land = owner.read(keptLand);
    if (isInvented(owner.id())) {
        land = grownLand(std::clamp(owner.level() / LevelsForATowerLevel, 1, TopTower), std::uint64_t(owner.id()));
        land.info.MapInfo.MainTower.Light = int(owner.id() % (MostHomeLight + 1));
    } else if (!land.settledTm) {
        land = beginnersLand();
        deriveLand(land.info);
    }
    return {land.info.BaseInfo.HomeScore, land.info.MapInfo.MainTower.Light, land.info.MapInfo.BuildList};
}
