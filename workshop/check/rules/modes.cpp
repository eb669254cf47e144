/*
 * Holds the tables of fights, chapters, bosses, banners and equipment to rules that span columns
 * or tables: ids must lead to existing rows, lists must have the expected length, and shown awards
 * must agree with their random box. A Rule usually pairs a table with a lambda, which gets one
 * record and a RowCheck that names the row in warnings. A failed must only warns, so the later
 * lines of a lambda still run and have to cope with the same bad record. The constexpr lambdas and
 * inPool hold what several tables share.
 */
#include "game/common/tables/challenge_tables.h"
#include "game/common/tables/draw_tables.h"
#include "game/common/tables/formation_tables.h"
#include "game/common/tables/function_tables.h"
#include "game/common/tables/journey_tables.h"
#include "game/common/tables/legion_tables.h"
#include "game/common/tables/relic_tables.h"
#include "game/common/tables/scene_tables.h"
#include "game/common/tables/season_tables.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/tables/world_tables.h"
#include "workshop/check/rule.h"

// Shared by the campaign, elite and dungeon fights. Ids of 0 or less don't count as enemies, so a
// list of nothing but zeros fails just like an empty one.
static constexpr auto lineUp = [](auto& fight, auto& row) {
    row.hasAll(qnHeroTable, fight.p);
    row.must(std::ranges::any_of(fight.p, [](int hero) { return hero > 0; }), "has no enemies");
    row.must(!fight.boss || fight.bossHero(), "has a boss in an empty slot");
};
static Rule campaignFights(qnForceNpcTable, lineUp);
// Takes no table, because it compares fights with one another and has to walk the records itself.
// Nearness is measured in table order, not by id.
static Rule campaignVariety([] {
    constexpr std::size_t Soon = 9;  // fights: a whole chapter
    auto& fights = qnForceNpcTable.records();
    // The window is cut off at the start of the table: fight 3 is compared with 0 to 2, fight 20
    // with 11 to 19. Without std::min the unsigned subtraction would wrap around and the first
    // fights would be compared with nothing. The order of heroes doesn't matter, so 5, 7, 0
    // repeats 0, 5, 7.
    for (std::size_t n = 0; n < fights.size(); ++n)
        for (std::size_t past = n - std::min(n, Soon); past < n; ++past)
            RowCheck(qnForceNpcTable.base(), &fights[n])
                .must(!std::ranges::is_permutation(fights[n].p, fights[past].p), "brings a recent squad again");
});
static Rule eliteFights(qnForceEliteNpcTable, lineUp);
static Rule dungeonFights(qnDungeonNpcTable, lineUp);

static Rule chapters(qnForceTable, [](auto& chapter, auto& row) {
    row.has(tzSceneTable, chapter.sceneId);
    row.has(qnForceSceneTable, chapter.sceneId);
    row.must(levelsOfForce[chapter.id].size() == 9, "doesn't have nine levels");
    row.has(qnFunctionUnlockTable, chapter.desc_funId);
    // Equal levels pass. Chapter 5 is compared with the row of id 4, so ids have to follow the
    // order of the chapters.
    row.must(chapter.roleLvl >= qnForceTable[chapter.id - 1].roleLvl, "opens before the chapter in front of it");
});

// Levels are numbered consecutively.
static constexpr auto numbered = [](int chapter, int index, auto& level, auto& row) {
    // Chapter 3 and index 4 make 3004. The index has to count from the start of the chapter; a
    // table that counts otherwise must convert it before the call.
    row.must(level.id == chapter * 1000 + index, "has the number of another level");
    row.has(tzSceneTable, level.sceneId);
};

static Rule levels(qnForceLevelTable, [](auto& level, auto& row) {
    numbered(level.fid, level.index, level, row);
    row.has(qnForceTable, level.fid);
    row.hasAll(qnForceNpcTable, level.npcList);
    row.must(!level.npcList.empty(), "has no enemies");
    // The second test for an empty list is needed: the warning above doesn't end the lambda, and
    // back() must not be called on an empty list. Only the last fight has to have the boss.
    row.must(!level.bossShow || level.npcList.empty() || qnForceNpcTable[level.npcList.back()].boss,
             "announces no boss");
});

static Rule eliteChapters(qnForceEliteTable, [](auto& chapter, auto& row) { row.has(qnForceTable, chapter.mainId); });
static Rule eliteLevels(qnForceEliteLevelTable, [](auto& level, auto& row) {
    // The index of elite levels runs on through the chapters, five to each. Level 12 in chapter 3
    // becomes 12 - 10 = 2, which makes the id 3002.
    numbered(level.fid, level.index - (level.fid - 1) * 5, level, row);
    // An elite level has no list of fights; its one fight has the same id as the level.
    row.has(qnForceEliteNpcTable, level.id);
});

static Rule dungeons(qnDungeonChapterTable, [](auto& chapter, auto& row) {
    row.hasAll(qnHeroTable, chapter.idleEnemy);
    row.has(qnWorldMapNodeTable, chapter.bigMapId);
    row.must(!chapter.idleEnemy.empty(), "has no enemies for idle heroes");
    row.must(levelsOfDungeon[chapter.id].size() == 5, "doesn't have five levels");
});
static Rule dungeonLevels(qnDungeonLevelTable, [](auto& level, auto& row) {
    numbered(level.chapterId, level.index, level, row);
    row.hasAll(qnDungeonNpcTable, level.heroSet);
    row.must(!level.heroSet.empty(), "has no enemies");
});
static Rule nodes(qnWorldMapNodeTable, [](auto& node, auto& row) { row.has(qnWorldMapAreaTable, node.aid); });
static Rule randomScenes(qnRandomSceneTable, [](auto& fight, auto& row) { row.hasAll(tzSceneTable, fight.scenelist); });

// For awards that name their box by pid. What the entries of random boxes give is checked by the
// rule for qnRandBoxTable in things.cpp.
static constexpr auto filledPool = [](auto& award, auto& row) {
    row.must(!getRandBoxPool(award.pid).empty(), format("shows the empty box %d", award.pid));
};
static Rule worldBossAwards(qnWorldBossHurtAwardTable, filledPool);
static Rule guildBossAwards(qnLegionBossHurtAwardTable, filledPool);

// Awards shown with a chance must be those of the random box that defines it.
static void inPool(const AwardList& shown, int pool, const RowCheck& row) {
    auto entries = getRandBoxPool(pool);
    // The loop below goes from the shown awards to the box and can't notice an entry that isn't
    // shown. Comparing the sizes does: three awards for a box of four fail here, even if all three
    // are found.
    row.must(shown.size() == entries.size(),
             format("shows %d of the %d awards in the box %d", shown.size(), entries.size(), pool));
    // Type and id have to match. Counts are not compared.
    for (auto& award : shown)
        row.must(std::ranges::any_of(entries,
                                     [&](auto entry) { return entry->type == award.Type && entry->id == award.Id; }),
                 format("shows %d:%d, which the box %d lacks", award.Type, award.Id, pool));
}
static Rule trialAwards(qnTrialBossAwardTable, [](auto& award, auto& row) {
    row.has(qnTrialBossTable, award.id);
    row.has(qnTrialBossLayerTable, award.layer);
    inPool(award.awardshow, award.awardRandid, row);
});
static Rule boards(qnMonopolyTable, [](auto& board, auto& row) {
    row.has(tzSceneTable, board.sceneId);
    inPool(board.eliteAwardShow, board.eliteAwardRandid, row);
    inPool(board.bossAwardShow, board.bossAwardRandid, row);
});
static Rule lands(qnMonopolyLandMapTable,
                  [](auto& land, auto& row) { inPool(land.npcAwardShow, land.npcAwardRandid, row); });

static Rule worldBosses(qnWorldBossTable, [](auto& boss, auto& row) { row.has(qnHeroTable, boss.bossShow); });
static Rule guildBuffs(kLegionBaseTable, [](auto& guild, auto& row) {
    for (auto& buff : guild.boss.combatBuff) row.has(tzTeamBuffTable, buff.buffId);
});
static Rule guildBosses(qnLegionBossTable, [](auto& boss, auto& row) {
    row.has(qnHeroTable, boss.tid);
    // The limit holds for each list by itself, so three and three pass.
    row.must(boss.awardList.size() <= 3 && boss.awardShow.size() <= 3, "has more awards than the three that are shown");
});
static Rule trialBosses(qnTrialBossTable, [](auto& boss, auto& row) {
    row.hasAll(qnHeroTable, boss.p);
    row.must(boss.heroId() > 0, "has a boss in an empty slot");
});

static Rule formations(qnFormationCsvTable, [](auto& formation, auto& row) {
    row.hasAll(qnFormationSkillCsvTable, formation.getAllSkillId());
    // Both ends are included, so a formation needs eight records. Each missing grade gets a
    // warning of its own.
    for (int grade = 0; grade <= 7; ++grade)
        row.must(qnFormationGradeCsvTable.getRecord(formation.id, grade), format("has no grade %d", grade));
});
static Rule formationSkills(qnFormationSkillCsvTable,
                            [](auto& skill, auto& row) { row.hasAll(qnHeroBuffTable, skill.buffList); });

static Rule artifacts(qnArtifactTable, [](auto& artifact, auto& row) {
    row.has(qnArtifactQualityTable, artifact.quality);
    row.has(qnPropsTable, artifact.propsId);
    row.has(qnHeroBuffTable, artifact.buffId);
});
static Rule artifactFates(qnArtifactFateTable, [](auto& fate, auto& row) {
    row.hasAll(qnArtifactTable, fate.setList);
    row.has(qnHeroBuffTable, fate.buffId);
});
static Rule treasures(qnTreasureTable, [](auto& treasure, auto& row) {
    row.has(qnItemTable, treasure.itemId);
    row.has(qnTreasureQualityTable, treasure.quality);
});

static Rule barFigures(kBarBaseTable, [](auto& bar, auto& row) { row.hasAll(qnHeroTable, bar.normal.showHeroId); });
static constexpr auto banner = [](auto& pool, auto& row) {
    row.hasAll(qnHeroTable, pool.getHeroIdList());
    row.has(tzSceneTable, pool.sceneId);
    // Heroes and rates are separate lists, of which only the lengths are compared. The rates
    // themselves are not looked at.
    row.must(pool.getHeroIdList().size() == pool.getHeroRateList().size(), "has not one rate for each hero");
};
static Rule banners(qnBarSpecialHeroTable, banner);
static Rule seasonBanners(qnSeasonHeroListTable, banner);
