// The campaign: its levels in order, stars, sweeps, and the targets for perfect chapters. A lost fight costs nothing.
#include "server/modes/campaign.h"

#include "protocol/entry_of.h"
#include "server/common/battles.h"
#include "server/common/players.h"
#include "server/common/tasks.h"

static ForceChapter& chapterOf(ForceInfo& force, int id) {
    return entryFor(force.ForceList, &ForceChapter::ForceId, id);
}

// Records a win and can safely be repeated: progress and stars never fall, and a level gets one
// entry.
void passLevel(Player& player, const ForceLevelRow& level, int stars) {
    ForceInfo& force = player[g_GameData::ForceInfo];
    force.LevelId = std::max(force.LevelId, level.id);
    auto& won = chapterOf(force, level.fid).LevelList;
    auto entry = std::ranges::find(won, level.id, &ForceLevelStar::LevelId);
    // Inserting may move the list's storage, so the iterator is taken anew.
    if (entry == won.end()) entry = won.insert(entry, {.LevelId = level.id});
    // The old result is the lower bound, so a best of 2 survives a later win with 1. Only big
    // levels record stars.
    if (level.isBig()) entry->Star = std::clamp(stars, entry->Star, AllStars);
    auto isPerfect = [](auto& chapter) { return chapter.stars() >= qnForceTable[chapter.ForceId].awardStar; };
    // Counted afresh each time, so that replaying a perfect chapter can't add it twice.
    force.ForceTarget.PerfectCount = int(std::ranges::count_if(force.ForceList, isPerfect));
}

bool hasPassedChapter(const Player& player, int chapter) {
    // Level ids rise along the campaign, so reaching a chapter's last id means that the whole
    // chapter is done.
    return player.read(g_GameData::ForceInfo).LevelId >= getMaxForceLevelId(chapter);
}

std::vector<DropInfo> firstDrops(const ForceLevelRow& level) {
    std::vector<DropInfo> drops = level.awardList;
    // Changes a copy, so the table keeps its real chances for later wins and sweeps.
    for (auto& drop : drops)
        if (drop.Type == EResourceType::Equip) drop.Chance = 1;
    return drops;
}

static Loot lootOf(const Player& player, const ForceLevelRow& level) {
    bool first = level.id > player.read(g_GameData::ForceInfo).LevelId;
    return {EFuncType::Force, ETaskType::ForceFight, ForceTili, first ? firstDrops(level) : level.awardList};
}

// The next level, or a big one that the player has already passed.
static const ForceLevelRow& levelToFight(const Player& player, int id) {
    auto& level = need(qnForceLevelTable.getRecord(id));
    int passed = player.read(g_GameData::ForceInfo).LevelId;
    if (id <= passed) {
        need(level.isBig(), EErrorCode::DataChanged);
    } else {
        // Only the very next level will do, so none can be skipped.
        need(id == getNextForceLevelId(passed), EErrorCode::NotCleared);
        need(player.level() >= qnForceTable[level.fid].roleLvl, EErrorCode::LevelTooLow);
    }
    // This only checks that the player could pay. The charge comes with takeLoot after a win,
    // which is why a defeat is free.
    needTili(player, ForceTili);
    return level;
}

static SweepRounds sweep(Player& player, int levelId, int count) {
    auto& level = need(qnForceLevelTable.getRecord(levelId));
    need(count <= MostForceSweeps);
    // Full stars also prove that the level was won before, so a sweep never gets the drops of a
    // first win.
    need(player.read(g_GameData::ForceInfo).starsOf(levelId) == AllStars, EErrorCode::NotCleared);
    return takeLoot(player, lootOf(player, level), count);
}

SERVE(GS_Force_Data) { ack.ForceInfo = player.read(g_GameData::ForceInfo); }

SERVE(GS_Force_FightPreview) {
    ack.LevelId = req.LevelId;
    // Passes the same checks as a real start, but shows only the last wave.
    ack.EnemyTeam = enemyWaves(qnForceNpcTable, levelToFight(player, req.LevelId).npcList).back();
}

SERVE(GS_Force_FightStart) {
    auto& level = levelToFight(player, req.LevelId);
    ack.LevelId = level.id;
    ack.BattleInfo = openBattle(
        player, {.type = EFuncType::Force, .subject = level.id, .enemy = enemyWaves(qnForceNpcTable, level.npcList)});
}

SERVE_RESULT(GS_Force_FightResult, EFuncType::Force) {
    if (battle.won()) {
        auto& level = qnForceLevelTable[int(battle.subject)];
        // The loot must come before passLevel, which raises LevelId. The other way round, the
        // level would no longer look like a first win and its equipment wouldn't be certain.
        takeLoot(player, lootOf(player, level));
        passLevel(player, level, battle.result);
    }
    ack.ForceInfo = player.read(g_GameData::ForceInfo);
}

SERVE(GS_Force_SaoDang) { ack.SaoDangList = sweep(player, req.LevelId, req.Count); }
// Costs and gives the same as the other sweep, but leaves the rounds out of the answer.
SERVE(GS_Force_FastSaoDang) { sweep(player, req.LevelId, req.Count); }

SERVE(GS_Force_TargetAward) {
    ForceTargetInfo& targets = player[g_GameData::ForceInfo].ForceTarget;
    // Targets are claimed in order, each one following the last that was taken. When none is left,
    // the error is AwardTaken.
    auto& next = need(forceTargets.next(targets.TargetAward), EErrorCode::AwardTaken);
    need(next.target <= targets.PerfectCount, EErrorCode::TargetNotReached);
    targets.TargetAward = next.target;
    player.give(next.awardList);
    ack.ForceInfo = player.read(g_GameData::ForceInfo);
}

// Every fourth chapter lacks a star, and one target can be claimed.
RICH_ROLE(campaign) {
    int passed = player.read(g_GameData::ForceInfo).LevelId;
    for (auto& level : qnForceLevelTable) {
        // Chapters 3, 7, 11 and so on lose one star at their last level.
        bool flawed = level.fid % 4 == 3 && level.id == getMaxForceLevelId(level.fid);
        if (level.id <= passed) passLevel(player, level, AllStars - flawed);
    }
    ForceTargetInfo& targets = player[g_GameData::ForceInfo].ForceTarget;
    // The inner call finds the highest target met, and the outer one the target before it. If
    // targets were 3, 6 and 9 with 7 perfect chapters, 3 would count as taken and 6 would be left
    // to claim.
    targets.TargetAward = forceTargets.reached(forceTargets.reached(targets.PerfectCount)->target - 1)->target;
}
