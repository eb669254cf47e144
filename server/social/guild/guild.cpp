/*
 * Stores guilds under numeric ids and changes their members, offices, log and activity. Lookups go
 * through guildIds(), which fills a new world with invented guilds before anything else is found
 * or founded. A member's request normally takes the guild from ownGuild(), which checks the office
 * and then lets invented members catch up, so the caller works on the present state. Joining and
 * leaving touch two places, the guild's member list and the player's LegionId, and admit() and
 * dismiss() keep them in step.
 */
#include "server/social/guild/guild.h"

#include "engine/base/random.h"
#include "game/common/foundation/any_of.h"
#include "game/common/tables/legion_rules.h"
#include "protocol/entry_of.h"
#include "server/common/grown_team.h"
#include "server/common/local_language.h"
#include "server/common/population.h"
#include "server/social/marquee.h"

namespace {
struct GuildRegister {
    // Only grows, so the id of a disbanded guild isn't given out again.
    int lastId = 0;  // 0: the world doesn't have its first guilds yet
    std::vector<int> ids;
    FIELDS(GuildRegister, lastId, ids)
};
}
static const Kept<GuildRegister> guildRegister{"Guilds"};
static const Kept<Guild> guilds{"Guild"};

const GuildMember* Guild::findMember(std::int64_t roleId) const {
    return entryOf(members, &GuildMember::roleId, roleId);
}

GuildMember& Guild::member(std::int64_t roleId) {
    auto found = std::ranges::find(members, roleId, &GuildMember::roleId);
    need(found != members.end(), EErrorCode::PlayerNotFound);
    return *found;
}

// Rebuilds both totals from the member list, so it has to run after each change to members or
// their activity. isFull() and the quick join rely on the results.
static void recount(Guild& guild) {
    auto& base = guild.LegionBaseInfo;
    base.MemberCount = int(guild.members.size());
    base.Active = 0;
    for (auto& member : guild.members) base.Active += member.active;
}

// ---- The register

static Guild& enrol(World& world, const LegionBaseInfo& base) {
    auto& known = world[guildRegister];
    known.ids.push_back(++known.lastId);
    Guild& guild = world[guilds(known.lastId)];
    guild.LegionBaseInfo = base;
    guild.LegionBaseInfo.LegionId = known.lastId;
    guild.LegionBaseInfo.MemberMax = qnLegionLevelTable[base.Level].member;
    guild.day = today().number;
    // catchUp() starts from livedUntil. Left at 0, it would give a new guild two days of deeds
    // from before its founding.
    guild.livedUntil = guild.lastApplicant = serverTime();
    summonBoss(guild, 1);
    return guild;
}

// One in three guilds approves its members. The strongest member is the leader, the next two are advisers.
static void inventGuild(World& world, const InventedGuild& plan) {
    constexpr int Notices = 4;  // the last one is empty
    constexpr int JoinLevelsPerLevel = 5, ActivityPerLevel = 60;
    constexpr std::int64_t Past = 10 * Hour;  // how far back its log goes
    Seeded always(std::uint64_t(plan.id));
    auto& emblems = kLegionBaseTable->icon.iconList;
    LegionBaseInfo base;
    base.LegionName = plan.name;
    base.Icon = emblems[(plan.id - 1) % emblems.size()];
    base.Level = plan.level;
    // Level 4 asks for 3 * 5 = 15, while levels 1 and 2 both ask for 5.
    base.JoinLvl = std::max(1, plan.level - 1) * JoinLevelsPerLevel;  // nobody is asked to reach Lv.0
    base.Confirm = plan.id % 3 == 1;
    Guild& guild = enrol(world, base);
    for (std::int64_t roleId : plan.members)
        guild.members.push_back({roleId, random(10, plan.level * ActivityPerLevel)});
    recount(guild);
    // The plan must name at least three members, strongest first, as the offices go by position.
    // The level table needs a row above plan.level too.
    guild.LegionSetInfo = {
        .LeaderId = plan.members[0],
        .Adviser = {plan.members[1], plan.members[2]},
        .LegionSign = inLocalLanguage(format("language.legionNotice.text.%d", (plan.id - 1) % Notices + 1)),
        .LegionExp = qnLegionLevelTable[plan.level + 1].exp / 3};
    // The first catchUp() plays these hours through and so fills the log. Ten members act every 36
    // minutes between them, which makes 16 turns.
    guild.livedUntil -= Past;
    if (plan.level >= qnLegionUnlockTable[ElegionFuncType::Boss].legionLvl) summonBoss(guild, plan.level);
}

// Asks lastId and not whether ids is empty: disbanding can empty the list, and the invented guilds
// must not be made twice.
static const std::vector<int>& guildIds(World& world) {
    if (!world.read(guildRegister).lastId)
        for (auto& plan : inventedGuilds()) inventGuild(world, plan);
    return world.read(guildRegister).ids;
}

const Guild* findGuild(World& world, std::int64_t id) {
    return id && std::ranges::count(guildIds(world), id) ? &world.read(guilds(id)) : nullptr;
}

std::vector<const Guild*> allGuilds(World& world) {
    std::vector<const Guild*> all;
    for (int id : guildIds(world)) all.push_back(&world.read(guilds(id)));
    return all;
}

const Guild* guildOf(Player& player) { return findGuild(player.world(), player.read(g_GameData::LegionInfo).LegionId); }

// The register decides whether a guild exists, since disband() leaves a blank one in the store.
Guild& editGuild(World& world, std::int64_t id) {
    need(findGuild(world, id), EErrorCode::LegionGone);
    return world[guilds(id)];
}

Guild& ownGuild(Player& player, int office) {
    Guild& guild = editGuild(player.world(), need(guildOf(player), EErrorCode::NotInLegion).id());
    need(guild.officeOf(player.id()) >= office, EErrorCode::OfficeTooLow);
    // Comes after the checks, so a refused request doesn't move the guild on.
    catchUp(player.world(), guild);
    return guild;
}

Guild& ownGuildWith(Player& player, int part) {
    Guild& guild = ownGuild(player);
    need(guild.LegionBaseInfo.Level >= qnLegionUnlockTable[part].legionLvl, EErrorCode::FunctionLocked);
    return guild;
}

// Without the call below, this founding would raise lastId from 0, and guildIds() would then take
// the world as already filled.
Guild& foundGuild(World& world, const LegionBaseInfo& base) {
    guildIds(world);  // gives the first ids to the invented guilds
    return enrol(world, base);
}

void disband(World& world, Guild& guild) {
    // Has to precede the reset, which sets the id to 0.
    std::erase(world[guildRegister].ids, guild.id());
    guild = {};
}

// ---- Members

static void tell(Player& player) {
    if (!isInvented(player.id())) player.sync<GS_Legion_Data_Req>();
}

// Otherwise another guild could admit the player much later, as soon as they are free again.
static void withdrawApplications(Player& player) {
    auto isTheirs = [&](const GuildApplication& one) { return one.roleId == player.id(); };
    for (const Guild* asked : allGuilds(player.world()))
        if (std::ranges::any_of(asked->applications, isTheirs)) {
            std::erase_if(editGuild(player.world(), asked->id()).applications, isTheirs);
            tellOfficers(player.world(), *asked);
        }
}

// Checks nothing itself: room, level and a player without a guild are up to the caller.
void admit(Guild& guild, Player& player) {
    withdrawApplications(player);
    guild.members.push_back({player.id()});
    recount(guild);
    player[g_GameData::LegionInfo].LegionId = guild.id();
    // A founder is alone at this point and gets a Founded line from the caller instead.
    if (guild.members.size() > 1) writeLog(guild, ELegionLog::Joined, player);
    tell(player);
}

// Names no successor, so a leader may only be dismissed as the last member. Telling the player and
// setting a wait before the next guild are left to the caller.
void dismiss(Guild& guild, Player& player) {
    std::erase_if(guild.members, [&](auto& member) { return member.roleId == player.id(); });
    std::erase(guild.LegionSetInfo.Adviser, player.id());
    recount(guild);
    player[g_GameData::LegionInfo].LegionId = 0;
    writeLog(guild, ELegionLog::Left, player);
}

void appoint(Guild& guild, Player& player, int office) {
    constexpr std::int64_t LeaderStays = Day;
    auto& offices = guild.LegionSetInfo;
    // Merit starts again with each office: what made a member an adviser doesn't count towards
    // becoming leader.
    guild.member(player.id()).merit = 0;
    // Right for each outcome: an adviser is added once below, a leader isn't listed twice, and an
    // ordinary member needs nothing more.
    std::erase(offices.Adviser, player.id());
    if (office == ELegionOfficial::Adviser) {
        offices.Adviser.push_back(player.id());
        writeLog(guild, ELegionLog::NewAdviser, player);
    } else if (office == ELegionOfficial::Leader) {
        // Must run while LeaderId still names the old leader.
        guild.member(offices.LeaderId).merit = 0;
        offices.LeaderId = player.id();
        offices.LeaderChangeCD = serverTime() + LeaderStays;
        writeLog(guild, ELegionLog::NewLeader, player);
    }
    tell(player);
}

void addApplication(Guild& guild, Player& player) {
    // A repeated application keeps its first time and doesn't alert the officers again.
    if (std::ranges::count(guild.applications, player.id(), &GuildApplication::roleId)) return;
    guild.applications.push_back({player.id(), serverTime()});
    tellOfficers(player.world(), guild);
}

void tellOfficers(World& world, const Guild& guild) {
    for (Player* player : world.online())
        if (guild.officeOf(player->id()) > ELegionOfficial::Member) player->sync<GS_Legion_ApplyList_Req>();
}

// Null if the guild has no invented members; catchUp() then lets the time pass without a deed.
Player* anyInventedMember(World& world, const Guild& guild) {
    std::vector<std::int64_t> ids;
    for (auto& member : guild.members)
        if (isInvented(member.roleId)) ids.push_back(member.roleId);
    return ids.empty() ? nullptr : world.find(anyOf(ids));
}

void addActivity(Guild& guild, const Player& who, int points) {
    GuildMember& member = guild.member(who.id());
    member.active += points;
    member.merit += points;
    recount(guild);
}

void writeLog(Guild& guild, int label, const Player& who, std::vector<std::string> more, std::int64_t time) {
    constexpr std::size_t LinesKept = 60;
    more.insert(more.begin(), nameOf(who));
    // Deeds of invented members can arrive late, so the line is placed by time. With lines at 50,
    // 30 and 10, one of 40 goes in before 30.
    auto older = std::ranges::find_if(guild.log, [=](auto& line) { return line.LogTm <= time; });
    guild.log.insert(older, {time, {label, more}});
    if (guild.log.size() > LinesKept) guild.log.pop_back();
}

void reachDay(Guild& guild, std::int64_t time) {
    const int day = dayAt(time).number;
    // An earlier time changes nothing, so the day never runs backwards.
    if (day <= guild.day) return;
    guild.day = day;
    guild.donations = guild.LegionSetInfo.KickCount = 0;
    auto& boss = guild.LegionBossInfo;
    // Moves on by one boss at most, however many days have passed. Without PassState or a next
    // record, the current boss stays.
    if (boss.PassState && qnLegionBossTable.getRecord(boss.BossId + 1)) summonBoss(guild, boss.BossId + 1);
}
