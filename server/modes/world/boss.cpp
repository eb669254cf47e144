// The world boss: a different one each day, adapted to the player's level. The day's best fight counts for the ranking.
#include "game/common/tables/challenge_tables.h"
#include "protocol/world_boss.h"
#include "server/battle/big_boss.h"
#include "server/common/attempts.h"
#include "server/common/battles.h"
#include "server/common/calendar.h"
#include "server/common/function.h"
#include "server/common/mail.h"
#include "server/common/players.h"
#include "server/common/population.h"
#include "server/common/tasks.h"
#include "server/common/things.h"
#include "server/social/ranks.h"

namespace {
struct Score {
    std::int64_t roleId = 0, hurt = 0;
    FIELDS(Score, roleId, hurt)
};
struct BossDay {                 // one player's
    std::vector<HurtBox> boxes;  // drawn each day
    std::string fight;           // UUID of the player's last fight
    bool revived = false, ranked = false;
    FIELDS(BossDay, boxes, fight, revived, ranked)
};
}
static const Kept<BossDay> bossDay{"WorldBossDay"};
static const Kept<std::vector<Score>> scores{"WorldBossScores"};  // real players only, by the start of the round
static const Kept<std::vector<BossRecord>> records{"WorldBossRecords"};

constexpr int RanksShown = 50, RecordsShown = 20, InventedRecords = 8;

// ---- Ranks

INVENTED_ROLE(worldBoss) { player[g_GameData::WorldBossInfo].TopHurt = hurtAtPlace(placeOf(player.id())); }

RANKING(WorldBoss, {.valueOf = [](const Player& player) { return player.read(g_GameData::WorldBossInfo).TopHurt; }})

static RankData rankOf(Player& player) {
    auto& boss = player.read(g_GameData::WorldBossInfo);
    // Without a fight today there is no rank, and an empty one is returned.
    if (!boss.BestHurt) return {};
    auto isBetter = [&](std::int64_t hurt) { return hurt > boss.BestHurt; };
    // Counts those who did strictly more, so equal results share a rank. With three real and two
    // invented players ahead, the rank is 6.
    int rank = 1 + int(std::ranges::count_if(player.world().read(scores(boss.StartTm)), isBetter, &Score::hurt));
    // Stops at the first invented player who isn't ahead. This needs hurtAtPlace never to rise
    // from one place to the next.
    for (int place = 1; place <= InventedPlayers && isBetter(hurtAtPlace(place)); ++place) ++rank;
    return {rank, boss.BestHurt};
}

static void mailRankAward(Player& player) {
    // Set even if the rank earns nothing, so that the question is settled for the day.
    player[bossDay].ranked = true;
    RankData own = rankOf(player);
    auto& awards = getWorldBossRankAward(player.read(g_GameData::WorldBossInfo).Bid, own.Rank);
    if (!awards.empty())
        sendMail(player, {EMailTemplate::WorldBossRank, {std::to_string(own.Value), std::to_string(own.Rank)}, awards});
}

static bool awaitsRankAward(const Player& player) {
    return player.read(g_GameData::WorldBossInfo).BestHurt && !player.read(bossDay).ranked;
}

// Leaves time for fights that began in the last minute.
TIME_PASSES(worldBossRank) {
    constexpr std::int64_t LongestFight = 10 * Minute;
    if (awaitsRankAward(player) && serverTime() >= player.read(g_GameData::WorldBossInfo).EndTm + LongestFight)
        mailRankAward(player);
}

// ---- The player's day

NEW_DAY(worldBoss) {
    // Must come before the reset, because the rank is worked out from the old day's BestHurt and
    // StartTm. This reaches players whose award wasn't mailed after the round.
    if (awaitsRankAward(player)) mailRankAward(player);
    auto& base = *kWorldBossBaseTable;
    auto& boss = player[g_GameData::WorldBossInfo];
    Period day = today();
    // The bosses take turns: with five of them, day number 12 gives 12 % 5 + 1 = 3. BestHurt and
    // CombatCount aren't listed and so fall back to their defaults, while TopHurt is carried over.
    boss = {.Bid = day.number % int(qnWorldBossTable.size()) + 1,
            .ShowStart = day.start + base.showHour * Hour,
            .ShowEnd = day.end,
            .StartTm = day.start + base.startHour * Hour,
            .EndTm = day.start + base.endHour * Hour,
            .DailyCount = base.dailyCount,
            .TopHurt = boss.TopHurt};
    // Empties the boxes so that new ones are drawn, and makes the new day's rank award due again.
    player[bossDay] = {};
}

static WorldBossDetail detailOf(Player& player) {
    auto& boxes = player[bossDay].boxes;
    // Drawn when first needed and then kept, so the boxes shown before a fight are the ones paid
    // after it.
    if (boxes.empty())
        for (auto& row : qnWorldBossHurtAwardTable) boxes.push_back({row.hurt, drawFromBox(row.pid)});
    return {boxes};
}

static void tellState(Player& player, auto& ack) {
    ack.WorldBossInfo = player.read(g_GameData::WorldBossInfo);
    ack.SelfRankData = rankOf(player);
    ack.WorldBossDetail = detailOf(player);
}

SERVE(GS_WorldBoss_Data) { tellState(player, ack); }

// ---- Fights

static WorldBossInfo& openBoss(Player& player) {
    needFunction(player, EFuncType::WorldBoss);
    auto& boss = player[g_GameData::WorldBossInfo];
    need(Period{boss.StartTm, boss.EndTm}.isOpen(), EErrorCode::NotInOpenTime);
    return boss;
}

static WorldBossInfo& bossToFight(Player& player, int bossId) {
    auto& boss = openBoss(player);
    // Refuses a request that still names another day's boss.
    need(bossId == boss.Bid, EErrorCode::DataChanged);
    needAttempt(boss);
    return boss;
}

static BattleTeam bossTeam(int bossId, int level) { return bigBossTeam(qnWorldBossTable[bossId].bossShow, level); }

SERVE(GS_WorldBoss_FightPreview) { ack = {req.Bid, bossTeam(bossToFight(player, req.Bid).Bid, player.level())}; }

SERVE(GS_WorldBoss_FightStart) {
    // Called for its checks. The attempt isn't used up here but with the result.
    bossToFight(player, req.Bid);
    ack.Bid = req.Bid;
    ack.WorldBossDetail = detailOf(player);
    ack.BattleInfo = openBattle(player, {.type = EFuncType::WorldBoss, .enemy = {bossTeam(req.Bid, player.level())}});
    auto& day = player[bossDay];
    // A new fight replaces the noted one, so a revival is possible for the latest fight alone.
    day.fight = ack.BattleInfo.UUID;
    day.revived = false;
}

SERVE(GS_WorldBoss_FightReborn) {
    auto& day = player[bossDay];
    // The noted fight is empty once its result is in, and an empty UUID in the request would then
    // match it.
    need(!day.fight.empty() && req.UUID == day.fight, EErrorCode::FightRefused);
    // Marks the revival and refuses it if it was marked before, so there is one for each fight.
    need(!std::exchange(day.revived, true), EErrorCode::LimitReached);
    ack = {day.fight, ECommonState::YES};
}

static void payHurt(Player& player, std::int64_t hurt) {
    player.give(awardsUpTo(detailOf(player).HurtList, hurt));
    did(player, ETaskType::WorldBoss);
    // A fight without any hurt still counts as fought, but adds nothing to the hurt task.
    if (hurt) did(player, ETaskType::WorldBossHurt, hurt);
}

static void noteBest(Player& player, std::int64_t hurt) {
    auto& boss = player[g_GameData::WorldBossInfo];
    if (hurt <= boss.BestHurt) return;
    boss.BestHurt = hurt;
    // BestHurt lasts for the day, TopHurt beyond it.
    boss.TopHurt = std::max(boss.TopHurt, hurt);
    auto& all = player.world()[scores(boss.StartTm)];
    // Each player has at most one score in a round, or rankOf would count the same player twice.
    std::erase_if(all, [&](const Score& score) { return score.roleId == player.id(); });
    all.push_back({player.id(), hurt});
}

SERVE_RESULT(GS_WorldBoss_FightResult, EFuncType::WorldBoss) {
    std::int64_t hurt = provenHurt(req.Hurt, ack.ResultInfo);
    player[bossDay].fight.clear();
    auto& boss = player[g_GameData::WorldBossInfo];
    // Several fights may have been started on one remaining attempt, so it is checked again here.
    // The opening hours aren't, which lets a fight that outlasts EndTm count.
    needAttempt(boss);
    ++boss.CombatCount;
    payHurt(player, hurt);
    noteBest(player, hurt);
    auto& latest = player.world()[records];
    // The newest stands in front, so the one dropped from the back is the oldest. One goes in at a
    // time, so one removal is enough.
    latest.insert(latest.begin(), {player.read(g_GameData::RoleBaseInfo), hurt, serverTime(), ack.ResultInfo});
    if (latest.size() > RecordsShown) latest.pop_back();
    tellState(player, ack);
}

SERVE(GS_WorldBoss_SaoDang) {
    auto& boss = bossToFight(player, req.Bid);
    // A sweep repeats the hurt of today's best fight, so there must have been one. It changes
    // neither the best result nor the records.
    need(boss.BestHurt > 0, NoFightYet);
    ++boss.CombatCount;
    payHurt(player, boss.BestHurt);
    tellState(player, ack);
}

SERVE(GS_WorldBoss_BuyCombat) {
    auto& boss = openBoss(player);
    buyAttempts(player, boss, req.Count, kWorldBossBaseTable->buyCost, kWorldBossBaseTable->buyLimit);
    ack.WorldBossInfo = boss;
}

// ---- Lists

SERVE(GS_WorldBoss_RankList) {
    auto& boss = player.read(g_GameData::WorldBossInfo);
    if (serverTime() < boss.StartTm) return;
    // A copy, so the invented players added below don't get into the kept scores.
    auto best = player.world().read(scores(boss.StartTm));
    // Adds enough invented players to fill the list by themselves, so the resize below can only
    // cut.
    for (int place = 1; place <= RanksShown; ++place) best.push_back({inventedId(place), hurtAtPlace(place)});
    // Real players were put in first, and the stable sort keeps them ahead of invented ones with
    // equal hurt.
    std::ranges::stable_sort(best, std::greater(), &Score::hurt);
    best.resize(RanksShown);
    for (int rank = 0; auto [roleId, hurt] : best)
        ack.RankList.push_back({need(player.world().find(roleId)).read(g_GameData::RoleBaseInfo), {++rank, hurt}});
}

// Invented players fight the boss every seven minutes while it is there.
SERVE(GS_WorldBoss_RecordList) {
    constexpr std::int64_t Every = 7 * Minute, Stride = 397;
    auto& boss = player.read(g_GameData::WorldBossInfo);
    ack.RecordList = player.world().read(records);
    // Turns are numbered by the clock, so each request finds the same fights again. After EndTm
    // the number stands still.
    std::int64_t turn = std::min(serverTime(), boss.EndTm) / Every;
    for (int made = 0; made < InventedRecords && turn * Every >= boss.StartTm; ++made, --turn) {
        // The stride scatters the fighters over the first half of the places. With 200 invented
        // players, turn 3 would give 1191 % 100 + 1 = place 92.
        const Player& fighter = need(player.world().find(inventedId(int(turn * Stride % (InventedPlayers / 2)) + 1)));
        ack.RecordList.push_back(inventRecord(fighter, qnWorldBossTable[boss.Bid].bossShow, EFuncType::WorldBoss,
                                              hurtAtPlace(placeOf(fighter.id())), turn * Every));
    }
    // The real and the invented records were joined one after the other, so they have to be merged
    // by time before the oldest are cut.
    std::ranges::stable_sort(ack.RecordList, std::greater(), &BossRecord::Time);
    if (ack.RecordList.size() > RecordsShown) ack.RecordList.resize(RecordsShown);
}
