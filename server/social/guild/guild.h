// The guilds of a world, and what real and invented members do in them.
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
    int active = 0, merit = 0;          // activity in total, and since the member's last change of office
    std::int64_t hurt = 0, hurtAt = 0;  // damage to the current boss, and when the last hit was
    FIELDS(GuildMember, roleId, active, merit, hurt, hurtAt)
};
struct GuildApplication {
    std::int64_t roleId = 0, time = 0;
    FIELDS(GuildApplication, roleId, time)
};
struct GuildHit {  // by an invented member; the record of the fight is made when somebody asks for it
    std::int64_t roleId = 0, hurt = 0, time = 0;
    int bossId = 0;
    FIELDS(GuildHit, roleId, hurt, time, bossId)
};
struct Guild : LegionDetail {
    std::vector<GuildMember> members;
    std::vector<GuildApplication> applications;
    std::vector<LegionLog> log;                      // newest first
    std::vector<GuildHit> hits;                      // newest first
    int day = 0, donations = 0;                      // the guild's current day, and its donations
    std::int64_t livedUntil = 0, lastApplicant = 0;  // last deed of an invented member, and last applicant
    FIELDS_OF(LegionDetail, Guild, members, applications, log, hits, day, donations, livedUntil, lastApplicant)

    std::int64_t id() const { return LegionBaseInfo.LegionId; }
    int officeOf(std::int64_t roleId) const { return LegionSetInfo.officeOf(roleId); }
    bool isFull() const { return LegionBaseInfo.MemberCount >= LegionBaseInfo.MemberMax; }
    const GuildMember* findMember(std::int64_t roleId) const;
    GuildMember& member(std::int64_t roleId);  // refuses if there is no such member
};

// ---- Finding a guild. Null: there is none.

std::vector<const Guild*> allGuilds(World& world);
const Guild* findGuild(World& world, std::int64_t id);
const Guild* guildOf(Player& player);
Guild& editGuild(World& world, std::int64_t id);          // refuses if it no longer exists
LegionTipsInfo guildCard(World& world, std::int64_t id);  // refuses if it no longer exists
// The player's own guild, with all that its members have done until now. Refuses players of a lower office.
Guild& ownGuild(Player& player, int office = ELegionOfficial::Member);
Guild& ownGuildWith(Player& player, int part);  // `part`: an ElegionFuncType that the guild must have unlocked

Guild& foundGuild(World& world, const LegionBaseInfo& base);  // without members
void disband(World& world, Guild& guild);

// ---- Members. Real players are told when their membership or office changes.

void admit(Guild& guild, Player& player);
void dismiss(Guild& guild, Player& player);
void appoint(Guild& guild, Player& player, int office);  // a new leader makes the old one an ordinary member
void addApplication(Guild& guild, Player& player);
void tellOfficers(World& world, const Guild& guild);  // when the applications have changed
Player* anyInventedMember(World& world, const Guild& guild);

// ---- What members do. Invented ones catch up later, with a `time` in the past.

void writeLog(Guild& guild, int label, const Player& who, std::vector<std::string> more = {},
              std::int64_t time = serverTime());
void addActivity(Guild& guild, const Player& who, int points);
void donate(Guild& guild, Player& who, int money, std::int64_t time = serverTime());
bool isDishServed(std::int64_t time);
void dine(Guild& guild, const Player& who, bool paid, std::int64_t time = serverTime());
void hitBoss(Guild& guild, const Player& who, std::int64_t hurt, int label, std::int64_t time = serverTime());

void summonBoss(Guild& guild, int bossId);
void reachDay(Guild& guild, std::int64_t time);  // begins the day of that time, unless it has begun
void catchUp(World& world, Guild& guild);        // lets invented members do what they have done since the last look
