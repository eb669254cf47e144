// The three bosses, each on certain days of the week. A layer pays its fixed awards and a rune from its pool.
#include "game/common/tables/challenge_tables.h"
#include "protocol/entry_of.h"
#include "protocol/rune.h"
#include "protocol/trial.h"
#include "server/common/battles.h"
#include "server/common/calendar.h"
#include "server/common/function.h"
#include "server/common/players.h"
#include "server/common/tasks.h"
#include "server/common/things.h"
#include "server/modes/campaign.h"

// From today on, if the boss is there. Days in a row are one stay.
static Period nextStayOf(const TrialBossRow& boss) {
    // The remainder wraps the week, so a search begun late in the week goes on with its first
    // days.
    auto isThere = [&](int ahead) { return boss.openWeek[(weekday() + ahead) % 7] != 0; };
    int first = 0;
    while (first < 7 && !isThere(first)) ++first;
    // `end` is the first day after the stay. If the boss comes in two days and remains for two,
    // first is 2 and end is 4. A boss who is there daily gets a stay of seven days, and one with
    // no days at all gets a period starting a week ahead, which is never open today.
    int end = first + 1;
    while (end < first + 7 && isThere(end)) ++end;
    return {today().start + first * Day, today().start + end * Day};
}

static TrialBossEntry& progressAt(Player& player, const TrialBossRow& boss) {
    auto& bosses = player[g_GameData::TrialBossInfo].BossList;
    auto* entry = entryOf(bosses, &TrialBossEntry::BossId, boss.id);
    // The first use adds an entry with nothing beaten. That can move the list, so a reference from
    // an earlier call must not be kept across the call for another boss.
    return entry ? *entry : bosses.emplace_back(TrialBossEntry{.BossId = boss.id, .Level = 0});
}

static const TrialBossInfo& updatedBosses(Player& player) {
    for (auto& boss : qnTrialBossTable) {
        TrialBossEntry& entry = progressAt(player, boss);
        Period stay = nextStayOf(boss);
        // Cost and stay are written anew, since the stay is counted from today. The beaten level
        // is carried over.
        entry = {boss.id, entry.Level, boss.costTili, stay.start, stay.end};
    }
    return player.read(g_GameData::TrialBossInfo);
}
NEW_DAY(trialBosses) { updatedBosses(player); }
RICH_ROLE(trialBosses) {
    for (auto& boss : qnTrialBossTable) progressAt(player, boss).Level = 4 * boss.id;
}

static const TrialBossRow& openBoss(const Player& player, int id) {
    needFunction(player, EFuncType::TrialBoss);
    auto& boss = need(qnTrialBossTable.getRecord(id));
    need(nextStayOf(boss).isOpen(), EErrorCode::NotInOpenTime);
    // Each win pays a rune, so a full bag is refused before the fight rather than at the awards.
    need(std::ssize(player.read(g_GameData::MowenList)) < MaxBagRunes, EErrorCode::BagMowenLimit);
    return boss;
}

static BattleTeam lairOf(Player& player, int id, int level) {
    auto& boss = openBoss(player, id);
    auto& layer = need(qnTrialBossLayerTable.getRecord(level));
    // Any beaten level may be fought again, and one above the best is open. With level 6 beaten, 7
    // is allowed and 8 isn't.
    need(level <= progressAt(player, boss).Level + 1, EErrorCode::NotCleared);
    need(player.level() >= layer.roleLvl, EErrorCode::LevelTooLow);
    needTili(player, boss.costTili);
    BattleTeam lair = enemyTeam({.boss = boss.boss, .lv = layer.roleLvl, .diff = layer.diff, .p = boss.p});
    // What a boss can do isn't in the sum of powers. So whoever has as much as this wins about half of the fights.
    constexpr std::array Might{1.3, 2.5, 0.9};
    // Changes the stated power and not the heroes: for boss 2, 100000 is shown as 250000. Might
    // needs an entry for each boss id, since `at` throws beyond the last.
    lair.RoleBaseInfo.FV = std::llround(double(lair.RoleBaseInfo.FV) * Might.at(boss.id - 1));
    return lair;
}

static SweepRounds takeAwards(Player& player, const TrialBossRow& boss, int level, int count) {
    auto& layer = need(qnTrialBossAwardTable.getRecord(boss.id, level));
    SweepRounds rounds;
    for (int round = 0; round < count; ++round) {
        // A fresh copy for each round, so that a rune drawn in one round isn't paid again in the
        // next.
        AwardList awards = layer.awardList;
        awards.push_back(drawFromBox(layer.awardRandid));
        rounds.push_back(
            takeLoot(player, {EFuncType::TrialBoss, ETaskType::TrialBoss, boss.costTili, sureDrops(awards)}).front());
    }
    return rounds;
}

static SweepRounds sweep(Player& player, const auto& req) {
    auto& boss = openBoss(player, req.BossId);
    need(req.Count <= MostTrialBossSweeps);
    need(req.Level <= progressAt(player, boss).Level, EErrorCode::NotCleared);
    return takeAwards(player, boss, req.Level, req.Count);
}

SERVE(GS_TrialBoss_Data) { ack.TrialBossInfo = updatedBosses(player); }
SERVE(GS_TrialBoss_FightPreview) { ack = {req.BossId, req.Level, lairOf(player, req.BossId, req.Level)}; }

constexpr int LayersOfABoss = 1000;  // a battle's subject holds boss and layer
SERVE(GS_TrialBoss_FightStart) {
    BattleTeam lair = lairOf(player, req.BossId, req.Level);
    ack.BossId = req.BossId;
    ack.Level = req.Level;
    ack.BattleInfo = openBattle(
        player, {.type = EFuncType::TrialBoss, .subject = req.BossId * LayersOfABoss + req.Level, .enemy = {lair}});
}

SERVE_RESULT(GS_TrialBoss_FightResult, EFuncType::TrialBoss) {
    // A subject of 2015 is boss 2, layer 15. This works as long as layer numbers stay below
    // LayersOfABoss. The opening days aren't asked again, so a fight begun before midnight still
    // counts.
    auto& boss = qnTrialBossTable[int(battle.subject / LayersOfABoss)];
    if (int level = int(battle.subject % LayersOfABoss); battle.won()) {
        takeAwards(player, boss, level, 1);
        int& beaten = progressAt(player, boss).Level;
        // Winning a lower layer again must not take back progress.
        beaten = std::max(beaten, level);
    }
    ack.TrialBossInfo = updatedBosses(player);
}

SERVE(GS_TrialBoss_SaoDang) {
    ack.SaoDangList = sweep(player, req);
    ack.TrialBossInfo = updatedBosses(player);
}
SERVE(GS_TrialBoss_FastSaoDang) {
    // The same sweep and awards; the list of rounds is just not sent.
    sweep(player, req);
    ack.TrialBossInfo = updatedBosses(player);
}
