// A year of the game in figures: how fast a player advances, how hard the fights are, and how long each way to grow
// takes. Run it after changing numbers:
//
//     DAYS=90 build/dev/tests --gtest_filter='Year*'    a line for each day, then the ways to grow
//     MINUTES=20                                        for someone who only has so long a day
//     CARD=1                                            for someone who always has the monthly card
//     THINGS="1:1 3:30101"                              also where gold and pearls came from and went to; "all": all
//     PROBE="Force ForceElite"                          also how many times stronger these modes' enemies could be
#include "tests/whole/ways_to_grow.h"

#include "game/common/tables/function_tables.h"
#include "protocol/force_fights.h"
#include "protocol/tower.h"
#include "protocol/world.h"
#include "server/common/function.h"

static int openFunctions(const Player& player) {
    return int(std::ranges::count_if(qnFunctionUnlockTable, [&](auto& row) { return hasFunction(player, row.id); }));
}

static std::string stage(int level) { return format("%d-%d", level / 1000, level % 1000); }

static void tellDay(const Diligent& player) {
    Fights all;
    std::string modes;
    for (auto& [mode, fights] : player.fights) {
        all.won += fights.won;
        all.lost += fights.lost;
        all.close += fights.close;
        if (!fights.all()) continue;
        modes += format(" %s %d%%", mode, int(100 * fights.healthLeft / fights.all()));
        if (auto probed = player.headroom.find(mode); probed != player.headroom.end())
            modes += format(" x%.4g", probed->second);
    }
    std::cout << format("day %3d: role %d, before %s, elite %s, tower %d, dungeon %s; power %s, %d functions; ",
                        player.day, player.level(), stage(player.nextLevel()),
                        stage(player.read(g_GameData::ForceEliteInfo).LevelId), player.read(g_GameData::PataInfo).Level,
                        stage(player.read(g_GameData::WorldInfo).DungeonInfo.PassLevel),
                        std::to_string(player.read(g_GameData::RoleBaseInfo).FV), openFunctions(player))
              << format("%d won (%d close), %d lost; health left:%s\n", all.won, all.close, all.lost, modes)
              << std::flush;
}

static void tellFlow(const Diligent& player, const Thing& thing) {
    std::multimap<std::int64_t, std::string> flows;  // what the player pays is negative
    for (auto& [request, entry] : player.ledger)
        if (auto found = entry.find(thing); found != entry.end() && found->second)
            flows.emplace(found->second, request);
    auto* row = getResourceRecord(thing.first, thing.second);
    std::cout << format("%d:%d %s: %s left;", thing.first, thing.second, row ? row->name() : "",
                        std::to_string(player.count(thing.first, thing.second)));
    for (auto& [count, request] : flows) std::cout << format(" %s %s,", request, std::to_string(count));
    std::cout << "\n";
}

static void tellFlows(const Diligent& player) {
    useLanguage("en");
    const std::string wanted = std::getenv("THINGS") ? std::getenv("THINGS") : "";
    if (wanted == "all")
        for (auto& [thing, count] : player.gained) tellFlow(player, thing);
    std::istringstream things(wanted);
    char colon;
    for (int type, id; things >> type >> colon >> id;) tellFlow(player, {type, id});
}

// Role level and campaign chapter after some days: something new each day, and no end for months.
static void expectPace(const Diligent& player) {
    struct Bounds {
        int role[2], chapter[2];
    };
    static const std::map<int, Bounds> bounds{
        {1, {{12, 18}, {8, 12}}}, {7, {{24, 34}, {15, 21}}}, {14, {{32, 42}, {19, 25}}}, {30, {{42, 55}, {24, 31}}}};
    auto found = bounds.find(player.day);
    if (found == bounds.end()) return;
    auto within = [](const int* range) { return testing::AllOf(testing::Ge(range[0]), testing::Le(range[1])); };
    EXPECT_THAT(player.level(), within(found->second.role)) << "on day " << player.day;
    EXPECT_THAT(player.nextLevel() / 1000, within(found->second.chapter)) << "on day " << player.day;
}

static Habits wantedHabits() {
    Habits habits{.monthCard = std::getenv("CARD") != nullptr};
    if (const char* minutes = std::getenv("MINUTES")) {
        habits.visits = {8, 20};
        habits.minutes = std::atof(minutes);
    }
    return habits;
}

TEST(Year, IsWorthPlaying) {
    constexpr int FirstWeek = 7, Month = 30, ThreeYears = 3 * 365;
    TestClock clock;
    Diligent player(clock, wantedHabits());
    std::istringstream probes(std::getenv("PROBE") ? std::getenv("PROBE") : "");
    for (std::string mode; probes >> mode;) player.headroom[mode] = 0;
    const char* wanted = std::getenv("DAYS");
    const int days = wanted ? std::atoi(wanted) : FirstWeek;
    Things gainedBefore;         // before the last month, whose pace is projected
    std::set<int> openedLately;  // functions
    while (player.day < days) {
        if (player.day == days - Month) {
            gainedBefore = player.gained;
            for (auto& row : qnFunctionUnlockTable)
                if (!hasFunction(player, row.id)) openedLately.insert(row.id);
        }
        player.playDay();
        tellDay(player);
        if (!std::getenv("MINUTES") && !std::getenv("CARD")) expectPace(player);
    }
    tellFlows(player);
    Things lately = player.gained;
    for (auto& [thing, count] : gainedBefore) lately[thing] -= count;
    for (auto& way : waysToGrow(player.team())) {
        if (way.function && (!hasFunction(player, way.function) || openedLately.contains(way.function))) continue;
        const double length = way.days(lately, std::min(days, Month));
        std::cout << format("%s: %s days\n", way.name, length < 1e6 ? std::to_string(int(length)) : "endless");
        if (days >= Month) {
            EXPECT_LT(length, ThreeYears) << way.name;
        }
    }
}
