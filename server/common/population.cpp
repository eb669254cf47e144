/*
 * Invents players from their place in a ranking, and answers questions about real and invented
 * players together. The place gives id, level and name by arithmetic, so searches can put off
 * making a whole Player until they need one. `invent` seeds the random numbers from server and
 * place before it draws team, looks and campaign, so the same player comes out again. Whether an
 * invented player is in the game follows from the clock, the place and a kept time.
 */
#include "server/common/population.h"

#include "engine/base/random.h"
#include "game/common/foundation/any_of.h"
#include "game/common/tables/force_tables.h"
#include "game/common/tables/legion_tables.h"
#include "game/common/tables/player_tables.h"
#include "game/common/tables/progress_tables.h"
#include "protocol/force.h"
#include "protocol/formation.h"
#include "protocol/legion.h"
#include "protocol/task.h"
#include "server/common/calendar.h"
#include "server/common/grown_team.h"
#include "server/common/hero_values.h"
#include "server/common/players.h"

constexpr std::int64_t FirstId = 1'000'000;  // real players have eight-digit ids
constexpr int LowestLevel = 2, HighestLevel = 100;

namespace {
struct NameRow {
    std::string firstName, lastName;
    FIELDS(NameRow, firstName, lastName)
};
}  // namespace

// Places 1 to 5000 become ids 1,000,001 to 1,005,000. FirstId itself isn't an invented id, which
// leaves place 0 free to mean a real player.
std::int64_t inventedId(int place) { return FirstId + place; }
bool isInvented(std::int64_t roleId) { return roleId > FirstId && roleId <= FirstId + InventedPlayers; }
int placeOf(std::int64_t roleId) { return isInvented(roleId) ? int(roleId - FirstId) : 0; }

// From 0 for the last place to 1 for the first: many beginners, and few at the top.
static double progressAt(int place) { return std::pow(1 - double(place - 1) / InventedPlayers, 3); }

// Place 1 gets level 100. Place 2501 has progress 0.5 cubed, or 0.125, so level 2 + 12 = 14.
// Levels never rise with the place, which playersNear relies on.
int levelAtPlace(int place) { return LowestLevel + int(std::lround((HighestLevel - LowestLevel) * progressAt(place))); }

// The step shares no divisor with the number of pairs, so each pair comes up once. The names that real players draw
// contain a blank, so they stay free.
static std::string nameAt(int serverId, int place) {
    // `pair` is split like a two-digit number: with 100 rows, 7919 takes the first name of row 19
    // and the last name of row 79. Each server has its own 5000 places in the sequence.
    constexpr std::size_t Step = 7919;
    static TableData<NameRow> file("config/language/random_name_english", {.keys = 0});
    auto& parts = Table<NameRow>(file).records();
    std::size_t pair = std::size_t(place + serverId * InventedPlayers) * Step % (parts.size() * parts.size());
    return parts[pair % parts.size()].firstName + parts[pair / parts.size()].lastName;
}

const std::vector<InventedGuild>& inventedGuilds() {
    static const auto guilds = [] {
        struct Plan {
            const char* name;
            int level, freeSeats;
        };
        constexpr Plan Plans[] = {{"Dawn Guard", 5, 6},  {"Iron Crown", 10, 0},  {"Red Cliff", 8, 5},
                                  {"Jade Wolves", 7, 9}, {"Stormborn", 6, 7},    {"Peach Garden", 4, 4},
                                  {"Night Owls", 4, 10}, {"Silk Road", 3, 6},    {"Tea House", 3, 11},
                                  {"Wild Geese", 2, 8},  {"Lantern Club", 1, 7}, {"Fresh Start", 1, 12}};
        std::vector<InventedGuild> made;
        for (auto& plan : Plans) {
            // With `before` at 2, guild 3 takes places 51, 87, 123 and so on. Divided by 12, a
            // place leaves the same remainder as its guild's id, so nobody is in two guilds. A new
            // row in Plans changes the twelve, and with it the members.
            int before = int(made.size()), seats = qnLegionLevelTable[plan.level].member;
            auto& guild = made.emplace_back(InventedGuild{before + 1, plan.level, plan.name});
            // Each guild picks from every twelfth place, later guilds from further down.
            for (int member = 0; member < seats - plan.freeSeats; ++member)
                guild.members.push_back(
                    inventedId(guild.id + int(std::size(Plans)) * (before * before + member * guild.id)));
        }
        return made;
    }();
    return guilds;
}

static void chooseLooks(Player& player) {
    constexpr int LevelsPerVip = 8, FramedFrom = 30;
    RoleBaseInfo& role = player.role();
    role.VipLevel = random(0, role.Level / LevelsPerVip);
    // The face is the hero of the line-up with the highest FV, which is why workOut has to come
    // first. Empty slots hold 0 and count as 0.
    role.AvatarId = role.HeadId = std::ranges::max(player.read(g_GameData::BattleLayout).Layout, {}, [&](int hero) {
        return hero ? player.findHero(hero)->HeroBaseInfo.FV : 0;
    });
    role.SloganId = anyOf(qnSloganTable.records()).id;
    if (role.Level < FramedFrom) return;
    role.HeadFrameId = anyOf(qnHeadFrameTable.records()).id;
    role.StyleId = anyOf(qnPlayerStyleTable.records()).id;
}

// The last row that the level exceeds by more than four wins: level 20 reaches chapter 15 at most,
// as 16 + 4 isn't below 20. Beginners stay in chapter 1.
static void passCampaign(Player& player) {
    constexpr int Behind = 4;  // role levels: their heroes are less cared for than those of a real player
    int chapter = 1;
    for (auto& row : qnForceTable)
        if (std::max(row.roleLvl, row.id) + Behind < player.level()) chapter = row.id;
    // Behind one of its captains, as some fights between need another line-up than theirs
    auto captains = std::vector(levelsOfForce[chapter].begin(), levelsOfForce[chapter].end());
    std::erase_if(captains, [](auto* level) { return !level->isBig(); });
    player[g_GameData::ForceInfo].LevelId = anyOf(captains)->id;
    // Multiplies before dividing, as these are whole numbers. With 21 peerages, level 50 gives 1 +
    // 1000 / 101 = 10 and level 100 gives 20, one short of the top.
    player[g_GameData::PeerageInfo].BaseInfo.PeerageId =
        1 + (int(qnPeerageTable.size()) - 1) * player.level() / (HighestLevel + 1);
}

void invent(Player& player, std::int64_t roleId) {
    const int place = placeOf(roleId), server = player.world().serverId;
    // Places stay far below FirstId, so each server and place have a seed of their own. A draw
    // added or moved below changes what the later ones give, and so the invented players.
    Seeded seeded(std::uint64_t(server) * FirstId + std::uint64_t(place));
    RoleBaseInfo& role = player.role();
    role.RoleId = roleId;
    role.RoleName = nameAt(server, place);
    role.Level = levelAtPlace(place);
    role.ServerId = server;
    // One hero after another: a suit doubles a hero's strength, but the next in a ranking is only a little stronger.
    growTeam(player, pickHeroes(role.Level), progressAt(place), {0, 2, 4, 6, 8, 10});
    workOut(player);
    chooseLooks(player);
    passCampaign(player);
    for (auto& guild : inventedGuilds())
        if (std::ranges::count(guild.members, roleId)) player[g_GameData::LegionInfo].LegionId = guild.id;
    // Level, team, campaign and guild are set by now, so the rules can build on them.
    runRoleRules(Moment::InventedRole, player);
    workOut(player);
}

std::vector<Player*> playersNear(World& world, int level, int count) {
    constexpr int LeastChoice = 100;
    int middle = 1;
    while (middle < InventedPlayers && levelAtPlace(middle) > level) ++middle;
    // For 10 players around place 1000, 100 places are in the draw, from about 25 ahead of it to
    // 75 behind. Near either end of the ranking, the clamp on `before` shifts the whole choice
    // inwards.
    int choice = std::clamp(2 * count, LeastChoice, InventedPlayers);
    int before = std::clamp(middle - choice / 4, 0, InventedPlayers - choice);
    std::vector<Player*> players;
    for (int index : getRandomIndex(choice, count)) players.push_back(world.find(inventedId(before + index)));
    return players;
}

Player* playerNamed(World& world, std::string_view name) {
    const std::string wanted = lowerCase(name);
    for (Player* player : world.realPlayers())
        if (lowerCase(player->read(g_GameData::RoleBaseInfo).RoleName) == wanted) return player;
    // Only names are computed here; a Player is asked for once one matches.
    for (int place = 1; place <= InventedPlayers; ++place)
        if (lowerCase(nameAt(world.serverId, place)) == wanted) return world.find(inventedId(place));
    return nullptr;
}

std::vector<Ranked> bestPlayers(World& world, int count, const std::function<std::int64_t(const Player&)>& valueOf) {
    std::vector<Player*> players = world.realPlayers();
    for (int place = 1; place <= std::min(count, InventedPlayers); ++place)  // inventing one takes time
        players.push_back(world.find(inventedId(place)));
    std::vector<Ranked> best;
    for (Player* player : players)
        if (std::int64_t value = valueOf(*player)) best.push_back({player, value});
    // Stable, so among equal values real players stay ahead of invented ones, and those keep the
    // order of their places.
    std::ranges::stable_sort(best, std::greater(), &Ranked::value);
    if (std::ssize(best) > count) best.resize(std::max(count, 0));
    return best;
}

static const Kept<std::int64_t> seenAt{"SeenAt"};

// Not as they enter: the ENTERS rules still ask how long they have been away.
TIME_PASSES(seen) {
    if (player.online && serverTime() - player.read(seenAt) >= Minute) player[seenAt] = serverTime();
}

std::int64_t lastSeen(const Player& player) {
    const int place = placeOf(player.id());
    if (!place) return player.online ? serverTime() : player.read(seenAt);
    // Visits of three hours come every 8, 16 or 24 hours, and 37 minutes per place spread them
    // out.
    Cycle hours{.every = (1 + place % 3) * 8 * Hour, .begins = place * 37 * Minute, .lasts = 3 * Hour};
    Period next = hours.current();
    // The end of the last regular visit or the kept time, whichever is later. Outside regular
    // hours, a comeIn at 13:00 makes this 13:10: at 13:05 the `min` below turns it into the
    // present, and at 15:00 it stays 13:10.
    const std::int64_t until = std::max(next.end - hours.every, player.read(seenAt));
    return next.isOpen() ? serverTime() : std::min(until, serverTime());
}

void comeIn(Player& invented) { invented[seenAt] = serverTime() + 10 * Minute; }

RoleStateInfo stateOf(const Player& player) {
    const std::int64_t seen = lastSeen(player);
    return {seen >= serverTime() ? ERoleState::Online : ERoleState::Offline, seen};
}
