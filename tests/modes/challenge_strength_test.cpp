// The team that has unlocked a challenge must be able to begin it, but only a good one may reach its end. All battles
// are really fought.
#include "game/battle/system/driver.h"
#include "game/common/tables/function_tables.h"
#include "game/common/tables/legion_tables.h"
#include "game/common/tables/progress_tables.h"
#include "game/common/tables/relic_tables.h"
#include "game/common/tables/task_tables.h"
#include "game/common/tables/world_tables.h"
#include "protocol/artifact.h"
#include "protocol/expedition.h"
#include "protocol/tower.h"
#include "protocol/trial.h"
#include "server/battle/big_boss.h"
#include "server/common/battles.h"
#include "server/common/calendar.h"
#include "server/common/grown_team.h"
#include "tests/server/ask.h"

// Measures how hard the challenges are by fighting them to the end and counting the wins. The
// first tests let the server start each fight for a player raised only as far as the unlock
// demands; the later ones set strong players against the last enemies, with and without artifacts.
// The counting loops use the team's number as the seed as well, and 6 wins of 8 mean that a
// challenge can be won. A player needs its level first, then its team, then workOut, and only then
// a battle.
constexpr int Teams = 8, MostOfThem = 6;

// The player has just unlocked the function, and has raised the heroes no further than necessary.
static void bringTo(Player& player, int function) {
    constexpr int HeroesOfFirstChapter = 5;
    // The unlock value is used as a chapter number: the player stands at that chapter's last level
    // and has the role level that the next chapter asks for. The table must have a row for chapter
    // + 1.
    int chapter = qnFunctionUnlockTable[function].unlockVal;
    player[g_GameData::ForceInfo].LevelId = levelsOfForce[chapter].back()->id;
    player.role().Level = qnForceTable[chapter + 1].roleLvl;
    growTeam(player, pickHeroes(std::max(player.level(), HeroesOfFirstChapter)), 0);
    player.give(EResourceType::Money, EMoneyType::Tili, 100);
    workOut(player);
}

// Takes the setup by value, because each round writes the player's level into it. The start
// function runs after bringTo, so it can still change the player's progress before it asks the
// server for the fight.
static int winners(int function, BattleSetup setup, const std::function<BattleInfo(Player&)>& start) {
    int wins = 0;
    for (int team = 1; team <= Teams; ++team) {
        Seeded seeded(team);
        TestPlayer player;
        bringTo(player, function);
        setup.playerLevel = player.level();
        Battle battle(start(player), setup);
        BattleDriver(battle).runToEnd();
        wins += battle.result().Result >= EBattleResult::Win1;
    }
    return wins;
}

TEST(FirstChallenges, TheTowersFirstFloors) {
    for (int floor : {1, 4, 9})
        EXPECT_GE(winners(EFuncType::Pata, {.combatType = COMBAT_TYPE_PATA},
                          [=](Player& player) {
                              // The fight is for the floor above Level, so floor 4 needs Level 3.
                              player[g_GameData::PataInfo].Level = floor - 1;
                              return ask<GS_Pata_FightStart_Ack>(player, GS_Pata_FightStart_Req{}).BattleInfo;
                          }),
                  MostOfThem)
            << floor;
}

TEST(FirstChallenges, EachTrialsFirstLevels) {
    for (int type = 1; type <= TrialKinds; ++type)
        for (int level : {1, 2}) {
            auto start = [=](Player& player) {
                // Types count from 1, the list from 0: type 3 uses TrialList[2], and its combat
                // type is COMBAT_TYPE_TRIAL1 + 2.
                player[g_GameData::TrialInfo].TrialList[type - 1].Level = level;
                return ask<GS_Trial_FightStart_Ack>(player, GS_Trial_FightStart_Req{type}).BattleInfo;
            };
            BattleSetup setup{.combatType = COMBAT_TYPE_TRIAL1 + type - 1, .trialType = type};
            EXPECT_GE(winners(trialFunction(type), setup, start), MostOfThem)
                << "trial " << type << ", level " << level;
        }
}

TEST(FirstChallenges, TheFirstExpedition) {
    // The remainder keeps the road between 1 and BgzRoads, whatever the step; step 0 takes road 1.
    for (int step : {0, 3, BgzSteps - 1}) {
        auto start = [=](Player& player) {
            player[g_GameData::BgzInfo].MapStep = step;
            return ask<GS_Bgz_FightStart_Ack>(player, GS_Bgz_FightStart_Req{1 + step % BgzRoads}).BattleInfo;
        };
        EXPECT_GE(winners(EFuncType::Bgz, {.combatType = COMBAT_TYPE_BGZ}, start), MostOfThem) << step;
    }
}

TEST(FirstChallenges, EachBossesFirstLayer) {
    constexpr int DayOfAllBosses = 6, Fox = 2;
    TestClock clock;
    while (weekday() != DayOfAllBosses) clock.advance(Day);
    for (int boss : {1, 2, 3}) {
        auto start = [=](Player& player) {
            return ask<GS_TrialBoss_FightStart_Ack>(player, GS_TrialBoss_FightStart_Req{boss, 1}).BattleInfo;
        };
        // Boss 2 needs 8 / 2 = 4 wins, the others 6.
        int wanted = boss == Fox ? Teams / 2 : MostOfThem;  // nobody here aims at the boss's mirror images
        EXPECT_GE(winners(EFuncType::TrialBoss, {.combatType = COMBAT_TYPE_TRIALBOSS1 + boss - 1}, start), wanted)
            << boss;
    }
}

// Checks each level from both sides: every seed must end in Win3, yet some hero must lose more
// than a tenth of its health. The second check fails when the enemies become too weak to be
// noticed.
TEST(FirstChallenges, TheTutorialIsWonWithoutATouchButNotWithoutAScratch) {
    constexpr int Gladiator = 1092, Catapulter = 1192, Gaul = 1491, Ninja = 1891, Axeman = 1591, Priest = 1791;
    constexpr double Scratched = 0.9;  // share of health left
    struct Case {
        int level, heroLevel;
        std::vector<int> lineUp;
    };
    const std::vector<int> two{0, Gladiator, 0, 0, Catapulter, 0}, three{Gladiator, Gaul, 0, 0, Catapulter, 0},
        four{Gladiator, Gaul, Ninja, 0, Catapulter, 0}, six{Gladiator, Gaul, Ninja, Axeman, Catapulter, Priest};
    // Only the first entry spells out Case, which fixes the list's element type for the others. In
    // the line-ups, 0 is an empty place.
    for (auto& [level, heroLevel, lineUp] : {Case{1002, 1, {0, Gladiator, 0, 0, 0, 0}},
                                             {1003, 1, two},
                                             {1004, 1, two},
                                             {1005, 1, three},
                                             {1006, 3, four},
                                             {1007, 3, four},
                                             {1009, 2, six}}) {
        TestPlayer player;
        player.role().Level = heroLevel;
        growTeam(player, lineUp, 0);
        workOut(player);
        // Kept over all seeds of a level: one hero at 0.85 in a single fight is enough for the
        // check after the loop.
        double least = 1;
        for (int seed = 1; seed <= Teams; ++seed) {
            Seeded seeded(seed);
            auto enemy = enemyWaves(qnForceNpcTable, qnForceLevelTable[level].npcList);
            Battle battle(openBattle(player, {.enemy = enemy}), {.combatType = COMBAT_TYPE_FORCE, .autoCombat = false});
            BattleDriver(battle).runToEnd();
            EXPECT_EQ(battle.result().Result, EBattleResult::Win3) << level << ", seed " << seed;
            for (auto& hero : battle.left.heros) least = std::min(least, hero->curHp / hero->maxHp);
        }
        EXPECT_LT(least, Scratched) << level;
    }
}

// ---- The last challenges

constexpr int LastLevel = 80;  // role level at which everything is unlocked

// The level is set before the heroes are picked and grown, and workOut comes last. Anything else
// that should count for the team, such as artifacts, has to be given before this call.
static void grow(Player& player, double polish, int level = LastLevel) {
    player.role().Level = level;
    growTeam(player, pickHeroes(level), polish);
    workOut(player);
}

// Level 0 gives no artifacts, so callers can use the same code with and without them.
static void giveArtifacts(Player& player, int level) {
    for (auto& artifact : qnArtifactTable)
        if (level) player[g_GameData::ArtifactInfo].ArtifactList.push_back({artifact.id, level});
}

// Opens the battle directly, without the server request that winners relies on. The first hero of
// the last wave sets the player's level, so there must be a last wave with a hero in it.
static int winnersAgainst(const std::vector<BattleTeam>& enemy, int combatType, double polish, int artifacts = 0) {
    int wins = 0;
    for (int team = 1; team <= Teams; ++team) {
        Seeded seeded(team);
        TestPlayer player;
        giveArtifacts(player, artifacts);
        grow(player, polish, enemy.back().HeroList.front().Level);
        Battle battle(openBattle(player, {.enemy = enemy}), {.combatType = combatType});
        BattleDriver(battle).runToEnd();
        wins += battle.result().Result >= EBattleResult::Win1;
    }
    return wins;
}

constexpr double Careless = 0, Thorough = 0.9;  // how far the heroes have been raised
constexpr int GrownArtifacts = 19;              // artifact level after months of play

TEST(LastChallenges, TheLastChapterAsksForAThoroughTeam) {
    // Chapters count from 1, so the table's size is the last chapter's number.
    auto last = enemyWaves(qnForceNpcTable, levelsOfForce[int(qnForceTable.size())].back()->npcList);
    // The bounds leave no gap: at most 5 wins for the careless team, at least 6 for the thorough
    // one.
    EXPECT_LT(winnersAgainst(last, COMBAT_TYPE_FORCE, Careless), MostOfThem);
    EXPECT_GE(winnersAgainst(last, COMBAT_TYPE_FORCE, Thorough), MostOfThem);
}

TEST(LastChallenges, TheLastEliteAndDungeonAskForArtifacts) {
    constexpr int LastEliteFight = 26005, LastDungeonFight = 12405;
    for (auto& [enemy, type] : {std::pair{enemyTeam(qnForceEliteNpcTable[LastEliteFight]), COMBAT_TYPE_FORCEELITE},
                                {enemyTeam(qnDungeonNpcTable[LastDungeonFight]), COMBAT_TYPE_WORLDDUNGEON}}) {
        EXPECT_LT(winnersAgainst({enemy}, type, Thorough), MostOfThem) << type;
        EXPECT_GE(winnersAgainst({enemy}, type, Thorough, GrownArtifacts), MostOfThem) << type;
    }
}

TEST(LastChallenges, TheTopOfTheTowerAsksForArtifacts) {
    constexpr int Top = 199;  // the floor above it is a box
    for (int level : {0, GrownArtifacts}) {
        int wins = 0;
        for (int team = 1; team <= Teams; ++team) {
            Seeded seeded(team);
            TestPlayer player;
            player[g_GameData::ForceInfo].LevelId = levelsOfForce[int(qnForceTable.size())].back()->id;
            // The server picks the floor from the progress, so Level 198 leads to the fight on
            // floor 199.
            player[g_GameData::PataInfo].Level = Top - 1;
            giveArtifacts(player, level);
            grow(player, Thorough);
            auto info = ask<GS_Pata_FightStart_Ack>(player, GS_Pata_FightStart_Req{}).BattleInfo;
            wins += fightUnseen(info, {.combatType = COMBAT_TYPE_PATA}).Result >= EBattleResult::Win1;
        }
        // One check serves both rounds: without artifacts at most 5 wins, with them at least 6.
        EXPECT_EQ(wins >= MostOfThem, level > 0) << wins << " of " << Teams << " win";
    }
}

// A thorough team at LastLevel must reach the FV that each title's task asks for; tasks of other
// types are skipped.
TEST(LastChallenges, EveryTitlesPowerCanBeHad) {
    Seeded seeded(1);
    TestPlayer player;
    grow(player, Thorough);
    for (auto& task : qnPeerageUpgradeTaskTable) {
        if (task.type != ETaskType::FightValue) continue;
        EXPECT_LE(task.targetN, player.role().FV) << task.id;
    }
}

// The same team does some bosses far less damage than others.
TEST(GuildBosses, NoneHoldsItsGuildUp) {
    Seeded seeded(1);
    TestPlayer player;
    grow(player, Thorough);
    double usual = 0;  // fights; they grow with the cube of the boss's number
    for (auto& boss : qnLegionBossTable) {
        Battle battle(openBattle(player, {.enemy = {bigBossTeam(boss.tid, player.level())}}),
                      {.combatType = COMBAT_TYPE_LEGIONBOSS});
        BattleDriver(battle).runToEnd();
        // The damage needed, divided by the damage of one battle, gives the battles that a boss
        // lasts, and the cube makes bosses comparable. If the first boss has id 1 and lasts 2
        // battles, boss 3 may last between 2 * 27 / 3 = 18 and 2 * 27 * 3 = 162.
        double fights = double(boss.passHurt) / double(battle.left.getBigBossHitHpStat()) / std::pow(boss.id, 3);
        if (!usual) usual = fights;
        EXPECT_THAT(fights / usual, testing::AllOf(testing::Gt(1. / 3), testing::Lt(3))) << boss.id;
    }
}
