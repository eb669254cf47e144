// A guild's bosses, one after another. All members' damage adds up, and the next boss comes the day after a victory.
#include "game/common/tables/legion_rules.h"
#include "game/common/tables/skill_tables.h"
#include "server/battle/big_boss.h"
#include "server/common/attempts.h"
#include "server/common/battles.h"
#include "server/common/grown_team.h"
#include "server/common/players.h"
#include "server/common/tasks.h"
#include "server/common/things.h"
#include "server/social/guild/guild.h"

// Runs the boss that a guild's members fight together, from summoning it to fights, sweeps, awards
// and lists. FightStart only checks for an attempt and notes the guild; FightResult spends the
// attempt and pays the player. Damage from fights and sweeps goes through hitBoss, which adds it
// both to the guild's boss and to the member's own total, the number the rank list sorts by.
// Awards for damage are paid at once by payHurt, while the award for a beaten boss waits until the
// player claims it.
constexpr int DailyFights = 2, FightActivity = 20;
constexpr std::size_t RecordsShown = 20;

static const Kept<std::int64_t> bestHurt{"GuildBossBest"};           // the player's best damage today
static const Kept<std::int64_t> fightsFor{"GuildBossFor"};           // the guild of the player's latest fight
static const Kept<std::vector<BossRecord>> records{"GuildRecords"};  // real members only, by guild

NEW_DAY(guildBoss) {
    renew(player[g_GameData::LegionInfo].BossInfo, {.dailyNum = DailyFights});
    // A sweep refuses a best of 0, so each day needs a real fight before the first sweep.
    player[bestHurt] = 0;
}

void summonBoss(Guild& guild, int bossId) {
    // The seed comes from the boss id alone, so the draws below give each guild the same awards
    // for the same boss.
    Seeded forAllGuilds(std::uint64_t(bossId + 1));
    // Replacing the whole struct also drops the old boss's damage, pass state and award list, so
    // the new list is filled from empty.
    guild.LegionBossInfo = {.BossId = bossId};
    for (auto& box : qnLegionBossHurtAwardTable)
        guild.LegionBossInfo.HurtList.push_back({box.hurt, drawFromBox(box.pid)});
    // Member totals count for one boss only. The rank list leaves out zeros, so it starts empty
    // again.
    for (auto& member : guild.members) member.hurt = 0;
}

void hitBoss(Guild& guild, const Player& who, std::int64_t hurt, int label, std::int64_t time) {
    auto& boss = guild.LegionBossInfo;
    boss.HurtCount += hurt;
    // Reaching passHurt exactly is enough. Later hits still add to HurtCount, and the state stays
    // set until summonBoss replaces the boss.
    if (boss.HurtCount >= qnLegionBossTable[boss.BossId].passHurt) boss.PassState = ECommonState::YES;
    GuildMember& member = guild.member(who.id());
    member.hurt += hurt;
    member.hurtAt = time;
    addActivity(guild, who, FightActivity);
    writeLog(guild, label, who, {std::to_string(boss.BossId), std::to_string(hurt)}, time);
}

static Guild& bossGuild(Player& player) { return ownGuildWith(player, ElegionFuncType::Boss); }

static BattleTeam bossTeam(const Guild& guild, const Player& fighter) {
    return bigBossTeam(qnLegionBossTable[guild.LegionBossInfo.BossId].tid, fighter.level());
}

static void payHurt(Player& player, const Guild& guild, std::int64_t hurt) {
    // Measured by the damage of this one fight or sweep, not by the guild's total.
    player.give(awardsUpTo(guild.LegionBossInfo.HurtList, hurt));
    did(player, ETaskType::LegionBoss);
}

// Goes through the offers rather than the chosen ids, so prices and effects come from the tables
// and the request only selects.
static void addBuffs(BattlePlan& fight, const std::vector<int>& chosen) {
    std::int64_t diamonds = 0;
    for (auto& offer : kLegionBaseTable->boss.combatBuff) {
        if (!std::ranges::count(chosen, offer.buffId)) continue;
        diamonds += offer.costDiamond;
        fight.buffs.push_back({offer.buffId, tzTeamBuffTable[offer.buffId].param1});
    }
    // An unknown or repeated id finds no offer of its own and makes the sizes differ: choosing {3,
    // 3} adds one buff for two ids and is refused.
    need(fight.buffs.size() == chosen.size());
    fight.cost = {{EResourceType::Money, EMoneyType::Diamond, diamonds}};
}

// ---- Fights

SERVE(GS_LegionBoss_FightPreview) {
    const Guild& guild = bossGuild(player);
    needAttempt(player.read(g_GameData::LegionInfo).BossInfo);
    ack = {guild.LegionBossInfo.BossId, bossTeam(guild, player)};
}

SERVE(GS_LegionBoss_FightStart) {
    const Guild& guild = bossGuild(player);
    needAttempt(player.read(g_GameData::LegionInfo).BossInfo);
    ack.BossId = guild.LegionBossInfo.BossId;
    ack.BuffList = req.BuffList;
    ack.LegionBossInfo = guild.LegionBossInfo;
    BattlePlan fight{.type = EFuncType::LegionBoss, .subject = ack.BossId, .enemy = {bossTeam(guild, player)}};
    addBuffs(fight, req.BuffList);
    // The result is settled with this guild, whichever guild the player is in by then.
    player[fightsFor] = guild.id();
    ack.BattleInfo = openBattle(player, std::move(fight));
}

// Players who were expelled during the fight still get what they have paid and fought for.
SERVE_RESULT(GS_LegionBoss_FightResult, EFuncType::LegionBoss) {
    // Spent before the guild is looked up, so a fight whose guild no longer exists still uses up
    // an attempt.
    spendAttempt(player[g_GameData::LegionInfo].BossInfo);
    ack.LegionInfo = player.read(g_GameData::LegionInfo);
    const Guild* attacker = findGuild(player.world(), player.read(fightsFor));
    if (!attacker) return;
    const std::int64_t hurt = provenHurt(req.Hurt, ack.ResultInfo);
    payHurt(player, *attacker, hurt);
    player[bestHurt] = std::max(player.read(bestHurt), hurt);
    // Past this line the player's own guild is the one that was fought for, so ownGuild gives the
    // same guild in a form that can be changed.
    if (player.read(g_GameData::LegionInfo).LegionId != attacker->id()) return;
    Guild& guild = ownGuild(player);
    // If the next boss has come during the fight, the damage isn't added to it. The player's
    // awards and the record below don't depend on this.
    if (battle.subject == guild.LegionBossInfo.BossId) hitBoss(guild, player, hurt, ELegionLog::HitBoss);
    auto& latest = player.world()[records(guild.id())];
    latest.insert(latest.begin(), {player.read(g_GameData::RoleBaseInfo), hurt, serverTime(), ack.ResultInfo});
    // Records are added one at a time at the front, so removing one from the back is enough to
    // keep the limit.
    if (latest.size() > RecordsShown) latest.pop_back();
    ack.LegionBossInfo = guild.LegionBossInfo;
}

// Repeats today's best fight. Needs both cards.
SERVE(GS_LegionBoss_SaoDang) {
    Guild& guild = bossGuild(player);
    need(isDailyTwoCardActive(player.read(g_GameData::VipShopInfo)), EErrorCode::FunctionLocked);
    spendAttempt(player[g_GameData::LegionInfo].BossInfo);
    // The best damage isn't tied to a boss: a best of 5000 against yesterday's successor counts as
    // 5000 against whichever boss stands now. Unlike a fight, a sweep adds no record.
    const std::int64_t hurt = player.read(bestHurt);
    need(hurt > 0, NoFightYet);
    payHurt(player, guild, hurt);
    hitBoss(guild, player, hurt, ELegionLog::SweptBoss);
    ack.LegionInfo = player.read(g_GameData::LegionInfo);
    ack.LegionBossInfo = guild.LegionBossInfo;
}

SERVE(GS_LegionBoss_BuyCombat) {
    // Called only for its checks; the guild itself isn't needed.
    bossGuild(player);
    auto& own = player[g_GameData::LegionInfo];
    buyAttempts(player, own.BossInfo, req.Count, kLegionBaseTable->boss.buyDiamond, kLegionBaseTable->boss.dailyBuyNum);
    ack.LegionInfo = own;
}

// Once per boss, even if the player changes guilds.
SERVE(GS_LegionBoss_PassAward) {
    auto& boss = need(qnLegionBossTable.getRecord(req.BossId));
    // Ids are compared by size, so bosses must be numbered in the order in which guilds meet them.
    need(boss.id <= bossGuild(player).LegionBossInfo.passed(), EErrorCode::NotCleared);
    auto& own = player[g_GameData::LegionInfo];
    need(!std::ranges::count(own.BossInfo.PassAward, boss.id), EErrorCode::AwardTaken);
    own.BossInfo.PassAward.push_back(boss.id);
    player.give(boss.awardList);
    ack.LegionInfo = own;
}

// ---- Lists

SERVE(GS_LegionBoss_RankList) {
    // A copy, because filtering and sorting must not touch the guild's own member list.
    auto members = bossGuild(player).members;
    std::erase_if(members, [](auto& member) { return !member.hurt; });
    std::ranges::stable_sort(members, std::greater(), &GuildMember::hurt);
    // Ranks start at 1, and members with equal damage get different ranks, in the order of the
    // guild's list.
    for (int rank = 0; auto& member : members)
        ack.RankList.push_back({need(player.world().find(member.roleId)).read(g_GameData::RoleBaseInfo),
                                {++rank, member.hurt, member.hurtAt}});
}

SERVE(GS_LegionBoss_RecordList) {
    const Guild& guild = bossGuild(player);
    ack.RecordList = player.world().read(records(guild.id()));
    // Hits held by the guild aren't among the kept records, so they are turned into records for
    // each request and added to the copy.
    for (auto& hit : guild.hits)
        ack.RecordList.push_back(inventRecord(need(player.world().find(hit.roleId)), qnLegionBossTable[hit.bossId].tid,
                                              EFuncType::LegionBoss, hit.hurt, hit.time));
    // Both sources are mixed here, so the list must be sorted newest first before it is cut, or
    // recent records could be lost.
    std::ranges::stable_sort(ack.RecordList, std::greater(), &BossRecord::Time);
    if (ack.RecordList.size() > RecordsShown) ack.RecordList.resize(RecordsShown);
}
