// The guilds of a world, and what happens in one whoever does it: a real member or an invented one.
#pragma once
#include "protocol/legion_messages.h"
#include "server/common/calendar.h"
#include "server/common/serve.h"
#include "server/common/world.h"

struct ELegionLog {  // the texts of config/language/*/logTemp.txt
    static constexpr int Founded = 1, NewLeader = 2, NewAdviser = 3, Joined = 4, Left = 5, Renamed = 6, GaveGold = 7,
                         GaveDiamonds = 8, GaveGoldLate = 9, GaveDiamondsLate = 10, GuestOfHonour = 11, Guest = 12,
                         HitBoss = 13, SweptBoss = 14;
};

struct GuildMember {
    std::int64_t roleId = 0;
    int active = 0, merit = 0;          // his activity in all, and since he has held his office
    std::int64_t hurt = 0, hurtAt = 0;  // to the present boss, and when he last hit him
    FIELDS(GuildMember, roleId, active, merit, hurt, hurtAt)
};
struct GuildApplication {
    std::int64_t roleId = 0, time = 0;
    FIELDS(GuildApplication, roleId, time)
};
struct GuildHit {  // of an invented member; the record of his fight is made when somebody asks for it
    std::int64_t roleId = 0, hurt = 0, time = 0;
    int bossId = 0;
    FIELDS(GuildHit, roleId, hurt, time, bossId)
};
struct Guild : LegionDetail {
    std::vector<GuildMember> members;
    std::vector<GuildApplication> applications;
    std::vector<LegionLog> log;                      // the newest first
    std::vector<GuildHit> hits;                      // likewise
    int day = 0, donations = 0;                      // the day that it has come to, and the donations of that day
    std::int64_t livedUntil = 0, lastApplicant = 0;  // of its invented members and applicants
    FIELDS_OF(LegionDetail, Guild, members, applications, log, hits, day, donations, livedUntil, lastApplicant)

    int id() const { return LegionBaseInfo.LegionId; }
    int officeOf(std::int64_t roleId) const { return LegionSetInfo.officeOf(roleId); }
    bool isFull() const { return LegionBaseInfo.MemberCount >= LegionBaseInfo.MemberMax; }
    const GuildMember* findMember(std::int64_t roleId) const;
    GuildMember& member(std::int64_t roleId);  // refuses one who isn't
};

// ---- Finding one. Null: there is none.

std::vector<const Guild*> allGuilds(World& world);
const Guild* findGuild(World& world, std::int64_t id);
const Guild* guildOf(Player& player);
Guild& editGuild(World& world, int id);                   // refuses one that is gone
LegionTipsInfo guildCard(World& world, std::int64_t id);  // likewise
// For a rule: his own, in which he holds at least that office, with all that its members have done until now.
Guild& ownGuild(Player& player, int office = ELegionOfficial::Member);
Guild& ownGuildWith(Player& player, int part);  // ElegionFuncType: which its level must have opened

Guild& foundGuild(World& world, const LegionBaseInfo& base);  // without members
void disband(World& world, Guild& guild);

// ---- Its members. A real one whose membership or office changes is told.

void admit(Guild& guild, Player& player);
void dismiss(Guild& guild, Player& player);
void appoint(Guild& guild, Player& player, int office);  // a new leader makes the old one a member
void addApplication(Guild& guild, Player& player);
void tellOfficers(World& world, const Guild& guild);  // of a change among the applications
Player* anyInventedMember(World& world, const Guild& guild);

// ---- What they do. `time`: invented members did it while nobody looked.

void writeLog(Guild& guild, int label, const Player& who, std::vector<std::string> more = {},
              std::int64_t time = serverTime());
void addActivity(Guild& guild, const Player& who, int points);
void donate(Guild& guild, Player& who, int money, std::int64_t time = serverTime());
void dine(Guild& guild, const Player& who, bool paid, std::int64_t time = serverTime());
void hitBoss(Guild& guild, const Player& who, std::int64_t hurt, int label, std::int64_t time = serverTime());

void summonBoss(Guild& guild, int bossId);
void reachDay(Guild& guild, std::int64_t time);  // the day of that time begins for it, unless it has
void catchUp(World& world, Guild& guild);        // its invented members do what they have done since somebody looked
