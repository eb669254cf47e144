// The elite campaign: a single series of levels, whose chapters the campaign unlocks. Every level won can be swept.
#include "server/common/battles.h"
#include "server/common/function.h"
#include "server/common/players.h"
#include "server/common/tasks.h"
#include "server/modes/campaign.h"

// Progress is the highest level won, so a repeat can't lower it. A chapter gets its entry with its
// first win, and that entry later remembers whether the award was taken.
static void passEliteLevel(Player& player, const ForceEliteLevelRow& level) {
    ForceEliteInfo& elite = player[g_GameData::ForceEliteInfo];
    elite.LevelId = std::max(elite.LevelId, level.id);
    if (!std::ranges::count(elite.ForceEliteList, level.fid, &ForceEliteChapter::ForceId))
        elite.ForceEliteList.push_back({.ForceId = level.fid});
}

static Loot lootOf(const ForceEliteLevelRow& level) {
    // Every elite level costs the same, and unlike in the campaign, a first win has no special
    // drops.
    return {EFuncType::ForceElite, ETaskType::ForceElite, kForceEliteBaseTable->constTili, level.awardList};
}

static const ForceEliteLevelRow& levelToFight(const Player& player, int id) {
    needFunction(player, EFuncType::ForceElite);
    auto& level = need(qnForceEliteLevelTable.getRecord(id));
    int passed = player.read(g_GameData::ForceEliteInfo).LevelId;
    // Any level already won may be fought again, and beyond those only the next one. With 5003
    // passed, 5003 and below are open, and so is the level that follows it.
    need(id <= passed || id == getNextEliteLevelId(passed), EErrorCode::NotCleared);
    // The elite chapter names its campaign chapter in mainId, and that one must be passed to its
    // last level.
    need(hasPassedChapter(player, qnForceEliteTable[level.fid].mainId), EErrorCode::NotCleared);
    needTili(player, kForceEliteBaseTable->constTili);
    return level;
}

static SweepRounds sweep(Player& player, int levelId, int count) {
    auto& level = need(qnForceEliteLevelTable.getRecord(levelId));
    need(count <= MostEliteSweeps);
    // Unlocking isn't checked again, since a level within LevelId was reached by winning.
    need(levelId <= player.read(g_GameData::ForceEliteInfo).LevelId, EErrorCode::NotCleared);
    return takeLoot(player, lootOf(level), count);
}

SERVE(GS_ForceElite_Data) { ack.ForceEliteInfo = player.read(g_GameData::ForceEliteInfo); }

SERVE(GS_ForceElite_FightPreview) {
    ack.LevelId = req.LevelId;
    // Of several waves, the preview shows the last.
    ack.EnemyTeam = enemyWaves(qnForceEliteNpcTable, levelToFight(player, req.LevelId).npcList).back();
    ack.SelfTeam = teamOf(player);
}

SERVE(GS_ForceElite_FightStart) {
    auto& level = levelToFight(player, req.LevelId);
    auto enemy = enemyWaves(qnForceEliteNpcTable, level.npcList);
    ack.LevelId = level.id;
    ack.FightList = {player.id()};
    ack.BattleInfo = openBattle(player, {.type = EFuncType::ForceElite, .subject = level.id, .enemy = enemy});
}

SERVE_RESULT(GS_ForceElite_FightResult, EFuncType::ForceElite) {
    if (battle.won()) {
        // The subject is the level id that the start of the battle stored after its checks, so the
        // row is looked up without another test.
        auto& level = qnForceEliteLevelTable[int(battle.subject)];
        // The order doesn't matter here, because these drops don't depend on progress.
        takeLoot(player, lootOf(level));
        passEliteLevel(player, level);
    }
    ack.ForceEliteInfo = player.read(g_GameData::ForceEliteInfo);
}

SERVE(GS_ForceElite_SaoDang) { ack.SaoDangList = sweep(player, req.LevelId, req.Count); }
SERVE(GS_ForceElite_FastSaoDang) { sweep(player, req.LevelId, req.Count); }

SERVE(GS_ForceElite_LevelAward) {
    auto& row = need(qnForceEliteTable.getRecord(req.ForceId));
    // A chapter has a single award, so 1 is the only valid index.
    need(req.Index == 1);
    ForceEliteInfo& elite = player[g_GameData::ForceEliteInfo];
    auto chapter = std::ranges::find(elite.ForceEliteList, row.id, &ForceEliteChapter::ForceId);
    // The entry alone isn't enough, because it appears with the first win in the chapter. The last
    // level must be won too.
    need(chapter != elite.ForceEliteList.end() && elite.LevelId >= getMaxForceEliteLevelId(row.id),
         EErrorCode::NotCleared);
    // Sets the mark and tests its old value in one step, so a second claim finds it set and is
    // refused.
    need(!std::exchange(chapter->AwardTaken, true), EErrorCode::AwardTaken);
    player.give(row.awardList);
    ack.ForceEliteInfo = elite;
}

// Two wins short of a chapter that is still locked.
RICH_ROLE(elite) {
    constexpr int Passed = 5003;
    for (auto& level : qnForceEliteLevelTable)
        if (level.id <= Passed) passEliteLevel(player, level);
    // This relies on the loop above, which creates the first chapter's entry.
    player[g_GameData::ForceEliteInfo].ForceEliteList.front().AwardTaken = true;
}
