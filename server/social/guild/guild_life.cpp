// Invented players in guilds: they donate, dine and fight, apply to real officers, and as leaders accept and promote.
#include "engine/base/random.h"
#include "game/common/tables/legion_rules.h"
#include "server/battle/big_boss.h"
#include "server/common/function.h"
#include "server/common/grown_team.h"
#include "server/common/players.h"
#include "server/common/population.h"
#include "server/social/guild/guild.h"

using Office = ELegionOfficial;

// ---- As members

static void fight(Guild& guild, const Player& member, std::int64_t time) {
    constexpr std::size_t HitsKept = 8;
    const int boss = qnLegionBossTable[guild.LegionBossInfo.BossId].tid;
    const bool isWorldBoss = std::ranges::count(qnWorldBossTable, boss, &WorldBossRow::bossShow);
    const int weakness = isWorldBoss ? 1 : 5;  // any other boss takes so many times as much damage
    const std::int64_t hurt = hurtAtPlace(placeOf(member.id())) * weakness * random(30, 70) / 100;
    hitBoss(guild, member, hurt, ELegionLog::HitBoss, time);
    guild.hits.insert(guild.hits.begin(), {member.id(), hurt, time, guild.LegionBossInfo.BossId});
    if (guild.hits.size() > HitsKept) guild.hits.pop_back();
}

// The constants are cumulative percentages.
static void doSomething(Guild& guild, Player& member, std::int64_t time) {
    constexpr int Fights = 30, Meals = Fights + 15, Feasts = Meals + 5, Diamonds = Feasts + 15;
    const bool hasBoss = guild.LegionBaseInfo.Level >= qnLegionUnlockTable[ElegionFuncType::Boss].legionLvl;
    const int deed = random(hasBoss ? 1 : Fights + 1, 100);
    if (deed <= Fights) fight(guild, member, time);
    else if (deed <= Feasts && isDishServed(time)) dine(guild, member, deed > Meals, time);
    else donate(guild, member, deed <= Diamonds ? EMoneyType::Diamond : EMoneyType::Gold, time);
}

// Each member does something about four times a day. Anything more than two days ago is skipped.
void catchUp(World& world, Guild& guild) {
    constexpr std::int64_t Rest = 6 * Hour, Remembered = 2 * Day;
    const std::int64_t now = serverTime(), every = Rest / std::max<std::int64_t>(1, std::ssize(guild.members));
    guild.livedUntil = std::max(guild.livedUntil, now - Remembered);
    while (guild.livedUntil + every <= now) {
        const std::int64_t time = guild.livedUntil += every;
        Seeded then(std::uint64_t(time + guild.id()));
        reachDay(guild, time);
        if (Player* member = anyInventedMember(world, guild)) doSomething(guild, *member, time);
    }
    reachDay(guild, now);
}

// ---- As applicants

static Player* findApplicant(Player& officer, const Guild& guild) {
    constexpr int Asked = 8;
    const int least = guild.LegionBaseInfo.JoinLvl;
    for (Player* other : playersNear(officer.world(), std::max(officer.level(), least), Asked))
        if (other->level() >= least && !guildOf(*other)) return other;
    return nullptr;
}

static void attractApplicant(Player& officer, Guild& guild) {
    guild.lastApplicant = serverTime();
    Seeded now(std::uint64_t(serverTime() + std::ssize(guild.applications)));
    Player* applicant = findApplicant(officer, guild);
    if (!applicant) return;
    if (guild.LegionBaseInfo.Confirm) addApplication(guild, *applicant);
    else admit(guild, *applicant);
}

// A young guild gets applicants within seconds, a large one rarely. The last seats stay free for real players.
static bool isApplicantDue(const Guild& guild) {
    constexpr std::int64_t MostWaiting = 5, FreeSeats = 2, Pause = 5;
    const std::int64_t waiting = std::ssize(guild.applications), crowd = std::ssize(guild.members) + waiting;
    return waiting < MostWaiting && crowd + FreeSeats < guild.LegionBaseInfo.MemberMax &&
           serverTime() >= guild.lastApplicant + Pause * crowd * crowd;
}

// ---- As leaders

static void answerApplications(Player& player) {
    constexpr std::int64_t Thinking = 3;
    auto isTheirs = [&](const GuildApplication& one) { return one.roleId == player.id(); };
    for (const Guild* asked : allGuilds(player.world())) {
        auto application = std::ranges::find_if(asked->applications, isTheirs);
        if (application == asked->applications.end() || !isInvented(asked->LegionSetInfo.LeaderId)) continue;
        if (serverTime() < application->time + Thinking) continue;
        Guild& guild = editGuild(player.world(), asked->id());
        std::erase_if(guild.applications, isTheirs);
        if (!guild.isFull() && player.read(g_GameData::LegionInfo).JoinTm <= serverTime()) return admit(guild, player);
    }
}

// It takes a busy day to become an adviser, and several more to become the leader.
static bool deservesPromotion(const Guild& guild, const Player& player) {
    constexpr int MeritOfAdviser = 100, MeritOfLeader = 400;
    const GuildMember* member = guild.findMember(player.id());
    if (!member || !isInvented(guild.LegionSetInfo.LeaderId)) return false;
    if (guild.officeOf(player.id()) == Office::Member) return member->merit >= MeritOfAdviser;
    return member->merit >= MeritOfLeader && guild.LegionSetInfo.LeaderChangeCD <= serverTime();
}

TIME_PASSES(guild) {
    if (!player.online || !hasFunction(player, EFuncType::Legion)) return;
    const Guild* guild = guildOf(player);
    if (!guild) return answerApplications(player);
    const int office = guild->officeOf(player.id());
    if (deservesPromotion(*guild, player)) appoint(ownGuild(player), player, office + 1);
    else if (office > Office::Member && isApplicantDue(*guild)) attractApplicant(player, ownGuild(player));
}

// An adviser of the first guild, with a few applications to answer.
RICH_ROLE(guild) {
    constexpr int Applicants = 3;
    Guild& guild = editGuild(player.world(), inventedGuilds().front().id);
    admit(guild, player);
    for (int i = 0; i < Applicants; ++i) attractApplicant(player, guild);
    appoint(guild, player, Office::Adviser);
}
