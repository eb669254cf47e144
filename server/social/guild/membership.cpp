// Finding, founding, joining and leaving a guild, and what its officers decide.
#include "engine/base/random.h"
#include "game/common/foundation/version.h"
#include "game/common/tables/legion_rules.h"
#include "game/common/text/comment.h"
#include "server/common/function.h"
#include "server/common/names.h"
#include "server/common/players.h"
#include "server/common/population.h"
#include "server/social/guild/guild.h"
#include "server/social/marquee.h"

using Office = ELegionOfficial;

static Player& playerOf(World& world, std::int64_t roleId) {
    return need(world.find(roleId), EErrorCode::PlayerNotFound);
}

// A single member whom the world can't find refuses the whole list.
static LegionMembers membersOf(World& world, const Guild& guild) {
    LegionMembers members;
    for (auto& member : guild.members) {
        const Player& player = playerOf(world, member.roleId);
        members.push_back({player.read(g_GameData::RoleBaseInfo), stateOf(player), member.active});
    }
    return members;
}

static void tellGuild(Player& player, LegionDetailChanged& ack) {
    // Copies just the LegionDetail part of the guild. Members, applications and the log stay
    // behind and are sent by their own requests.
    if (guildOf(player)) ack.LegionDetail = LegionDetail(ownGuild(player));
    // Sent without a guild too, since JoinTm tells when the player may join again.
    ack.LegionInfo = player.read(g_GameData::LegionInfo);
}

static void tellOfApplications(const Guild& guild, Player& player) {
    if (guild.officeOf(player.id()) > Office::Member && !guild.applications.empty())
        player.sync<GS_Legion_ApplyList_Req>();
}

ENTERS(guild) {
    constexpr std::int64_t Absence = 5 * Minute;
    if (!guildOf(player)) return;
    const Guild& guild = ownGuild(player);
    tellOfApplications(guild, player);
    // Only the announcement depends on the absence. A player who is back within five minutes still
    // gets the waiting applications.
    if (serverTime() - lastSeen(player) < Absence) return;
    for (Player* other : player.world().online())
        if (guild.findMember(other->id())) announceTo(*other, EScrollTemplate::MemberOnline, {nameOf(player)});
}

SERVE(GS_Legion_Data) {
    // Goes first because it brings the guild up to date through ownGuild(). The guildOf() below
    // merely looks it up, and the activity in the member list then matches the detail.
    tellGuild(player, ack);
    const Guild* guild = guildOf(player);
    if (!guild) return;
    ack.MemberList = membersOf(player.world(), *guild);
    tellOfApplications(*guild, player);
}

SERVE(GS_Legion_Members) {
    const Guild& guild = ownGuild(player);
    ack.MemberList = membersOf(player.world(), guild);
    ack.LegionBaseInfo = guild.LegionBaseInfo;
}

// ---- Finding one

SERVE(GS_Legion_Recommend) {
    constexpr int Shown = 10;
    auto all = allGuilds(player.world());
    auto& list = ack.RecommendList.emplace();
    // The numbers start at 1, hence the minus one below. A world with fewer than ten guilds is
    // asked for as many as it has.
    for (int number : getRandomIndex(int(all.size()), std::min(Shown, int(all.size()))))
        list.push_back(all[number - 1]->LegionBaseInfo);
}

SERVE(GS_Legion_Search) {
    const std::string wanted = lowerCase(req.Content);
    // An empty text is part of every name and would list all guilds.
    need(!wanted.empty());
    // An id must match in full, a name only in part: "12" finds guild 12 and any name containing
    // 12, but not guild 123 by its id.
    for (const Guild* guild : allGuilds(player.world()))
        if (std::to_string(guild->id()) == wanted ||
            lowerCase(guild->LegionBaseInfo.LegionName).find(wanted) != std::string::npos)
            ack.SearchList.push_back(guild->LegionBaseInfo);
}

LegionTipsInfo guildCard(World& world, std::int64_t id) {
    const Guild& guild = need(findGuild(world, id), EErrorCode::LegionGone);
    LegionTipsInfo card{guild.LegionBaseInfo, guild.LegionSetInfo};
    for (auto& member : membersOf(world, guild)) card.MemberList.push_back(member.RoleBaseInfo);
    // Highest office first. The sort is stable, so equals keep the guild's order: member A, leader
    // B, member C become B, A, C.
    std::ranges::stable_sort(card.MemberList, std::greater(), [&](auto& role) { return guild.officeOf(role.RoleId); });
    return card;
}

SERVE(GS_Legion_TipsInfo) { ack.LegionTipsInfo = guildCard(player.world(), req.LegionId); }

// ---- Coming and going

static void needNoGuild(Player& player) {
    needFunction(player, EFuncType::Legion);
    need(!guildOf(player), EErrorCode::InLegion);
}

// The wait after quitting applies to joining alone. Founding a guild asks just for needNoGuild().
static void needFreeToJoin(Player& player) {
    needNoGuild(player);
    need(player.read(g_GameData::LegionInfo).JoinTm <= serverTime(), EErrorCode::JoinCooling);
}

// Names that differ only in case count as the same. `ownId` exempts the guild being renamed, so it
// may turn "Wolves" into "wolves"; the default 0 exempts none, as ids start at 1.
static void needFreeName(World& world, const std::string& name, int ownId = 0) {
    needName(name, legionNameFault);
    for (const Guild* guild : allGuilds(world))
        need(guild->id() == ownId || lowerCase(guild->LegionBaseInfo.LegionName) != lowerCase(name),
             EErrorCode::NameTaken);
}

static void needEmblem(int icon) { need(std::ranges::count(kLegionBaseTable->icon.iconList, icon) > 0); }

static void setJoinTerms(LegionBaseInfo& guild, int level, int confirm) {
    // Both values are checked before either is stored, so a refused request leaves the old terms
    // whole.
    need(level >= 0 && level <= MAX_ROLE_LEVEL && (confirm == 0 || confirm == 1));
    guild.JoinLvl = level;
    guild.Confirm = confirm;
}

SERVE(GS_Legion_Create) {
    needNoGuild(player);
    needFreeName(player.world(), req.LegionName);
    needEmblem(req.Icon);
    LegionBaseInfo base{{.LegionName = req.LegionName, .Icon = req.Icon, .Level = 1}};
    setJoinTerms(base, req.JoinLvl, req.Confirm);
    // All checks and the payment precede foundGuild(), so a refusal uses up no id and leaves no
    // guild without members.
    player.pay(EMoneyType::Diamond, kLegionBaseTable->createDiamond);
    Guild& guild = foundGuild(player.world(), base);
    // admit() adds the founder as a plain member, and it is this line that makes them leader.
    guild.LegionSetInfo.LeaderId = player.id();
    admit(guild, player);
    writeLog(guild, ELegionLog::Founded, player, {req.LegionName});
    tellGuild(player, ack);
}

SERVE(GS_Legion_Apply) {
    needFreeToJoin(player);
    Guild& guild = editGuild(player.world(), req.LegionId);
    need(player.level() >= guild.LegionBaseInfo.JoinLvl, EErrorCode::LevelTooLow);
    // A full guild takes no applications either, even if an officer would have to approve them.
    need(!guild.isFull(), EErrorCode::LegionFull);
    if (guild.LegionBaseInfo.Confirm) addApplication(guild, player);
    else admit(guild, player);
}

// Joins the most active guild that needs no approval.
SERVE(GS_Legion_JoinQuick) {
    needFreeToJoin(player);
    auto open = allGuilds(player.world());
    std::erase_if(open, [&](const Guild* guild) {
        return guild->LegionBaseInfo.Confirm || guild->isFull() || player.level() < guild->LegionBaseInfo.JoinLvl;
    });
    // Among equally active guilds the first in the register wins. If none is open, nobody is
    // admitted and the answer carries the player's LegionInfo without a guild.
    auto best = std::ranges::max_element(open, {}, [](const Guild* guild) { return guild->LegionBaseInfo.Active; });
    if (best != open.end()) admit(editGuild(player.world(), (*best)->id()), player);
    tellGuild(player, ack);
}

SERVE(GS_Legion_ClearJoinCD) {
    auto& own = player[g_GameData::LegionInfo];
    // Refuses once the wait is over, so nobody pays for nothing.
    need(own.JoinTm > serverTime(), EErrorCode::DataChanged);
    player.pay(EMoneyType::Diamond, kLegionBaseTable->clearCDDiamond);
    own.JoinTm = 0;
    ack.LegionInfo = own;
}

SERVE(GS_Legion_Quit) {
    Guild& guild = ownGuild(player);
    // dismiss() would leave the guild with a leader who is gone, so a leader can quit only when
    // nobody else remains.
    need(guild.officeOf(player.id()) != Office::Leader || guild.members.size() == 1, EErrorCode::OfficeTooLow);
    dismiss(guild, player);
    // The guild is blank after this and must not be used further down.
    if (guild.members.empty()) disband(player.world(), guild);
    // dismiss() clears only the LegionId, so the wait is set here. With a quitCDHour of 24, the
    // player may join again a day from now.
    player[g_GameData::LegionInfo].JoinTm = serverTime() + kLegionBaseTable->quitCDHour * Hour;
    ack.LegionInfo = player.read(g_GameData::LegionInfo);
}

// ---- Applications

static LegionApplications applicationsTo(World& world, const Guild& guild) {
    // Times go out with the zone's offset taken off: with a TimeZone of 8, a stored 10:00 is sent
    // as 02:00. The stored time doesn't change.
    const auto zone = std::int64_t(GameEnv{}.TimeZone * Hour);
    LegionApplications list;
    for (auto [roleId, time] : guild.applications)
        list.push_back({playerOf(world, roleId).read(g_GameData::RoleBaseInfo), time - zone});
    return list;
}

// The number of erased entries becomes the result, so false means that the application was already
// answered or withdrawn.
static bool takeApplication(Guild& guild, std::int64_t roleId) {
    return std::erase_if(guild.applications, [=](auto& one) { return one.roleId == roleId; });
}

// Time passes between applying and being accepted, so guild and wait are looked at again. It
// answers instead of refusing, which lets ApplyPassAll skip one applicant and go on.
static bool mayBeAdmitted(Player& applicant) {
    return !guildOf(applicant) && applicant.read(g_GameData::LegionInfo).JoinTm <= serverTime();
}

SERVE(GS_Legion_ApplyList) { ack.ApplyList = applicationsTo(player.world(), ownGuild(player, Office::Adviser)); }

SERVE(GS_Legion_ApplyPass) {
    Guild& guild = ownGuild(player, Office::Adviser);
    need(takeApplication(guild, req.PlayerId), EErrorCode::DataChanged);
    Player& applicant = playerOf(player.world(), req.PlayerId);
    need(mayBeAdmitted(applicant), EErrorCode::DataChanged);
    need(!guild.isFull(), EErrorCode::LegionFull);
    admit(guild, applicant);
    // admit() alerts only officers of guilds that still hold an application from this player. The
    // one here was taken out above, so these officers have to be told separately.
    tellOfficers(player.world(), guild);
    ack.PlayerId = req.PlayerId;
    ack.LegionBaseInfo = guild.LegionBaseInfo;
}

// Admits as many as there is room for. The others keep waiting.
SERVE(GS_Legion_ApplyPassAll) {
    Guild& guild = ownGuild(player, Office::Adviser);
    need(!guild.isFull(), EErrorCode::LegionFull);
    // Walks over a copy, because admit() erases the applicant's entry from guild.applications.
    // Room is checked anew for each: with two seats and five suitable applicants, the first two
    // get in and three stay on the list.
    for (auto& application : applicationsTo(player.world(), guild))
        if (Player& applicant = playerOf(player.world(), application.id()); !guild.isFull() && mayBeAdmitted(applicant))
            admit(guild, applicant);
    ack.ApplyList = applicationsTo(player.world(), guild);
    ack.LegionBaseInfo = guild.LegionBaseInfo;
}

SERVE(GS_Legion_ApplyRefuse) {
    Guild& guild = ownGuild(player, Office::Adviser);
    // The result is ignored: if another officer was faster, the application is gone all the same.
    takeApplication(guild, req.PlayerId);
    tellOfficers(player.world(), guild);
    ack.PlayerId = req.PlayerId;
}

SERVE(GS_Legion_ApplyRefuseAll) {
    Guild& guild = ownGuild(player, Office::Adviser);
    guild.applications.clear();
    tellOfficers(player.world(), guild);
    // Sends an empty list, as opposed to none.
    ack.ApplyList.emplace();
}

// ---- Offices

static Player& subordinate(Player& officer, const Guild& guild, std::int64_t roleId) {
    need(guild.findMember(roleId), EErrorCode::PlayerNotFound);
    // Strictly lower, so advisers can't act on each other or on the leader, and nobody can act on
    // themselves.
    need(guild.officeOf(roleId) < guild.officeOf(officer.id()), EErrorCode::OfficeTooLow);
    return playerOf(officer.world(), roleId);
}

// Expelled members may join another guild at once.
SERVE(GS_Legion_Kick) {
    Guild& guild = ownGuild(player, Office::Adviser);
    Player& member = subordinate(player, guild, req.PlayerId);
    // Compares the count before raising it: with a limit of 3, the counts 0, 1 and 2 pass and the
    // fourth attempt is refused. A wrong target is refused above and uses up nothing. ownGuild()
    // has already begun the new day, which sets the count to 0.
    need(guild.LegionSetInfo.KickCount++ < kLegionBaseTable->dailyKickLimit, EErrorCode::LimitReached);
    dismiss(guild, member);
    // Needed because dismiss() doesn't tell the player.
    member.sync<GS_Legion_Data_Req>();
    ack.PlayerId = req.PlayerId;
    ack.LegionBaseInfo = guild.LegionBaseInfo;
    ack.LegionSetInfo = guild.LegionSetInfo;
}

SERVE(GS_Legion_OfficialSet) {
    Guild& guild = ownGuild(player, Office::Leader);
    Player& member = subordinate(player, guild, req.PlayerId);
    // Naming the office a member already holds is refused, as appoint() would wipe their merit for
    // no change.
    need(req.Official >= Office::Member && req.Official <= Office::Leader &&
         req.Official != guild.officeOf(member.id()));
    // The wait protects a new leadership only; advisers can be named or demoted meanwhile.
    need(req.Official != Office::Leader || guild.LegionSetInfo.LeaderChangeCD <= serverTime(), EErrorCode::Cooling);
    appoint(guild, member, req.Official);
    ack.LegionSetInfo = guild.LegionSetInfo;
}

// ---- Name, emblem and settings

SERVE(GS_Legion_NameChange) {
    Guild& guild = ownGuild(player, Office::Adviser);
    needFreeName(player.world(), req.LegionName, guild.id());
    // needFreeName() lets the guild's own name through, so an unchanged one is caught here, ahead
    // of the payment. std::exchange returns the old name for the comparison.
    need(std::exchange(guild.LegionBaseInfo.LegionName, req.LegionName) != req.LegionName, EErrorCode::NameTaken);
    player.pay(EMoneyType::Diamond, kLegionBaseTable->nameChangeDiamond);
    writeLog(guild, ELegionLog::Renamed, player, {req.LegionName});
    ack.LegionBaseInfo = guild.LegionBaseInfo;
}

SERVE(GS_Legion_IconChange) {
    auto& base = ownGuild(player, Office::Adviser).LegionBaseInfo;
    needEmblem(req.Icon);
    // The same emblem again is refused before it costs anything.
    need(std::exchange(base.Icon, req.Icon) != req.Icon);
    player.pay(EMoneyType::Diamond, kLegionBaseTable->iconChangeDiamond);
    ack.LegionBaseInfo = base;
}

SERVE(GS_Legion_SignChange) {
    auto& settings = ownGuild(player, Office::Adviser).LegionSetInfo;
    need(letterCount(req.LegionSign) <= MAX_CHAT_LEN && !legionSignFault(req.LegionSign));
    settings.LegionSign = req.LegionSign;
    ack.LegionSetInfo = settings;
}

SERVE(GS_Legion_JoinSet) {
    auto& base = ownGuild(player, Office::Adviser).LegionBaseInfo;
    // Applies to later applicants. Those already waiting stay on the list, even below the new
    // level or when approval is switched off, and accepting them doesn't ask for the level again.
    setJoinTerms(base, req.JoinLvl, req.Confirm);
    ack.LegionBaseInfo = base;
}

// Any member may read it, and ownGuild() first adds what invented members have done until now.
SERVE(GS_LegionAux_LogList) { ack.LogList = ownGuild(player).log; }
