// A battle from its start to its end: turns, waves, endings and the result.
#include "game/battle/system/test_battle.h"
#include "protocol/challenge.h"
#include "tests/battle/rules/teams.h"

using A = EAttrType;

// Falls to a single blow of a plain hero and hardly hurts anybody, so a test can count on one
// death per blow.
static BattleHeroDetail weak(int slot) {
    return plain(slot, {{A::HP, 100}, {A::PhysicAttack, 1}, {A::MagicAttack, 1}});
}
// Has far more health than these short battles can take away, so it stands until rounds or time
// run out.
static BattleHeroDetail wall(int slot) {
    return plain(slot, {{A::HP, 1e7}, {A::PhysicAttack, 1}, {A::MagicAttack, 1}});
}

TEST(BattleCourse, TheTestBattleComesToItsEnd) {
    Duel duel(qnCombatTest().levelBattleReadyAck.BattleInfo, {.combatType = COMBAT_TYPE_LOCALTEST});
    duel.outcome();
    // The battle must be decided by a side that has fallen, not by the rounds or the clock.
    EXPECT_TRUE(duel.battle.left.isAllDied() || duel.battle.right.isAllDied());
    EXPECT_FALSE(duel.lines(REPORT_TYPE_MPFULL).empty());
    EXPECT_EQ(duel.battle.timeouts, 0);
}

TEST(BattleCourse, TheLogTellsAShortBattleInOrder) {
    Duel duel(record({plain(1)}, {weak(1)}));
    EXPECT_EQ(duel.outcome(), EBattleResult::Win3);
    // The damage is read from the hero's statistics because the other numbers in the expected log
    // are fixed and this one isn't.
    std::int64_t damage = duel.left().damageStat;
    EXPECT_EQ(toJson(duel.battle.log.codes()),
              format(R"([[101,0],[103,1],[102,1],[13,"L11"],[18,"L11",20],[24,"L11",10001],[5,"R11",%d],[26,"R11"],)"
                     R"([14,"L11"],[22,3]])",
                     damage));
}

TEST(BattleCourse, SpeedOrdersTurnsOnlyWithinPairs) {
    auto fast = [](int slot, double speed) { return plain(slot, {{A::Speed, speed}}); };
    // Heroes are paired by their order among the slots, not by slot number: L1 with R4, L2 with
    // R5, L3 with R6, and L6 alone. The faster of a pair goes first, so R4 (15) precedes L1 (10);
    // L3 and R6 tie at 20, and the left one begins.
    Duel duel(record({fast(1, 10), fast(2, 30), fast(3, 20), fast(6, 7)}, {fast(5, 5), fast(4, 15), fast(6, 20)}));
    duel.untilLogged(REPORT_TYPE_ROUND, 2);
    EXPECT_EQ(duel.who(REPORT_TYPE_HEROEND), "R14 L11 L12 R15 L13 R16 L16");
}

TEST(BattleCourse, StarsGoByTheHeroesLost) {
    for (auto [lost, result] : {std::pair{0, 3}, {1, 2}, {2, 1}, {3, 1}}) {
        Duel duel(record({plain(1), plain(2), plain(3), plain(4)}, {weak(1)}));
        // Heroes without health before the first turn count as lost: none gives three stars, one
        // gives two, and two or more give one.
        for (int slot = 1; slot <= lost; ++slot) duel.left(slot).curHp = 0;
        EXPECT_EQ(duel.outcome(), result) << lost;
    }
}

TEST(BattleCourse, EachEnemyWaveBeginsAtRoundOne) {
    Duel duel(wavesRecord({{plain(1)}}, {{weak(1), weak(2)}, {weak(1)}, {weak(3)}}));
    EXPECT_EQ(duel.outcome(), EBattleResult::Win3);
    std::string course;
    for (auto& line : duel.battle.log.lines())
        if (line.type > REPORT_TYPE_READY)
            course += format(line.type == REPORT_TYPE_ROUND ? "%d" : "|", line.values[0]);
    // A bar marks the start of a wave and the digits are its rounds. Two weak enemies need two
    // rounds and the later waves one each, so the result counts 2 + 1 + 1 = 4 rounds, while its
    // enemy list holds the last wave alone.
    EXPECT_EQ(course, "|12|1|1");
    EXPECT_EQ(duel.battle.result().Round, 4);
    ASSERT_EQ(duel.battle.result().Enemy.size(), 1u);
    EXPECT_EQ(duel.battle.result().Enemy[0].HeroId, "R33");
}

TEST(BattleCourse, AWaveChangeDropsWhatNamedTheOldWave) {
    Duel duel(wavesRecord({{plain(1)}}, {{weak(1)}, {wall(1)}}));
    // Points at a hero of the first wave, who is gone after the change; the pointer must be
    // cleared with him.
    duel.left().taunter = &duel.right();
    duel.until([&] { return duel.battle.right.curSection == 2; });
    EXPECT_EQ(duel.left().taunter, nullptr);
    duel.untilLogged(REPORT_TYPE_NORMALDAMAGE, 2);
    EXPECT_EQ(duel.left().hitedTargetList, Heroes{&duel.right()});
}

TEST(BattleCourse, WhenRoundsRunOutTheNextWaveComesOrTheBattleIsLost) {
    BattleInfo info = wavesRecord({{wall(1)}, {wall(2)}}, {{wall(1)}, {wall(1)}});
    info.MaxRound = 2;
    Duel duel(info);
    EXPECT_EQ(duel.outcome(), EBattleResult::Fail);
    // After two rounds the left side's second wave comes in for two more, against the same enemy
    // R11. With no third wave left, the battle is lost.
    EXPECT_EQ(duel.who(REPORT_TYPE_HEROBEGIN), "L11 R11 L11 R11 L22 R11 L22 R11");
}

TEST(BattleCourse, TheClockEndsABattleAndStandsWhileAWaveRunsIn) {
    Battle battle(wavesRecord({{plain(1)}}, {{weak(1)}, {wall(1)}}), {.combatType = COMBAT_TYPE_FORCE});
    BattleDriver driver(battle, 10);
    while (battle.subState() != FightSubState_NextSection) driver.step();
    double left = driver.getCountdown();
    for (int i = 0; i < 100; ++i) driver.step();
    // The countdown must not move during these 100 steps, while the second wave is still running
    // in.
    EXPECT_EQ(driver.getCountdown(), left);
    // The wall of the second wave can't be felled in time, so the clock decides and the result is
    // a loss.
    driver.runToEnd();
    EXPECT_TRUE(battle.rounds.timeIsUp);
    EXPECT_EQ(battle.result().Result, EBattleResult::Fail);
}

TEST(BattleCourse, TrialsCountRoundsOverAllWaves) {
    BattleInfo info = wavesRecord({{plain(1)}}, {{weak(1)}, {weak(1)}});
    info.MaxRound = 5;
    Duel survive(info, {.combatType = COMBAT_TYPE_TRIAL2, .trialType = ETrialType::RoundLive});
    EXPECT_EQ(survive.outcome(), EBattleResult::Win1);
    // Five rounds bring five deaths, so the two waves are used over and over. The fifth wave opens
    // the third pass, which is the 3 checked below.
    EXPECT_EQ(survive.who(REPORT_TYPE_DIE), "R11 R21 R11 R21 R11");
    EXPECT_EQ(survive.battle.right.curRoundLiveSection, 3);

    // The first wave uses up the single round, and a new wave doesn't bring a new one, so the
    // second is never beaten.
    info.MaxRound = 1;
    Duel kill(info, {.combatType = COMBAT_TYPE_TRIAL1, .trialType = ETrialType::RoundKill});
    EXPECT_EQ(kill.outcome(), EBattleResult::Fail);
    EXPECT_EQ(kill.who(REPORT_TYPE_DIE), "R11");
}

TEST(BattleCourse, GuardsFleeFromTheirDeadBossButNotInATrial) {
    BattleInfo info = record({plain(1)}, {asBoss(weak(1)), wall(2)});
    Duel level(info);
    ASSERT_TRUE(level.until([&] { return level.battle.subState() == FightSubState_GuardsFlee; }));
    EXPECT_EQ(level.driver.timeScale(), 1);
    EXPECT_EQ(level.outcome(), EBattleResult::Win3);
    // The guard runs 500 to the right of his place and is never killed, yet the win has all its
    // stars.
    EXPECT_NEAR(level.right(2).position().x, level.right(2).fixPosition.x + 500, 1);

    // In this trial the guard stays after his boss has died, and the wall can't be beaten, so the
    // same record is lost.
    EXPECT_EQ(Duel(info, {.combatType = COMBAT_TYPE_TRIALBOSS1}).outcome(), EBattleResult::Fail);
}

TEST(BattleCourse, ABossOfAnEarlyWaveEndsOnlyThatWave) {
    Duel duel(wavesRecord({{plain(1)}}, {{asBoss(weak(1)), wall(2)}, {asBoss(weak(1)), wall(2)}}));
    EXPECT_EQ(duel.outcome(), EBattleResult::Win3);
    // Both bosses die and neither guard does, so a boss's death is enough to finish his wave.
    EXPECT_EQ(duel.who(REPORT_TYPE_DIE), "R11 R21");
    EXPECT_NEAR(duel.right(2).position().x, duel.right(2).fixPosition.x + 500, 1) << "the second guards flee as far";
}

TEST(BattleCourse, AWaveThatFallsInItsLastRoundIsBeaten) {
    BattleInfo info = wavesRecord({{plain(1)}}, {{weak(1)}, {weak(1)}});
    info.MaxRound = 1;
    // With one round per wave both waves are beaten in time. In a RoundKill trial the same two
    // waves and limit end in a loss.
    EXPECT_EQ(Duel(info).outcome(), EBattleResult::Win3);
}

TEST(BattleCourse, TheResultHasARowForEachHeroButHelpers) {
    BattleHeroDetail helper = plain(1);
    helper.State = EBattleHeroState::Helper;
    // The speed of -1 lets the own side strike first. The third hero's one blow of about 3000
    // finishes the enemy, so he has the kill and keeps his full health.
    Duel duel(record({helper, plain(2), plain(3, {{A::PhysicAttack, 3000}, {A::MagicAttack, 3000}})},
                     {plain(1, {{A::HP, 4000}, {A::Speed, -1}, {A::PhysicAttack, 1}, {A::MagicAttack, 1}})}));
    duel.outcome();
    auto& rows = duel.battle.result().Self;
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(std::tuple(rows[0].HeroId, rows[0].IsBest, rows[0].Kills), std::tuple("L12", 0, 0));
    EXPECT_EQ(std::tuple(rows[1].HeroId, rows[1].IsBest, rows[1].Kills, rows[1].HPPct), std::tuple("L13", 1, 1, 100));
    EXPECT_NEAR(rows[1].Damage, 3000, 60);
    // Attribute types start at 1 and the list at 0, hence the - 1.
    EXPECT_EQ(rows[1].AttrList[A::PhysicAttack - 1], 3000);
    EXPECT_EQ(duel.battle.result().Enemy[0].IsDie, 1);
}

TEST(BattleCourse, AFallenSideRisesAgainForTenRounds) {
    Duel duel(record({weak(1)}, {asBoss(plain(1))}), {.combatType = COMBAT_TYPE_WORLDBOSS});
    EXPECT_EQ(duel.outcome(), EBattleResult::Fail);
    // The side can rise only after it has fallen, so the battle is first played to its loss.
    ASSERT_TRUE(duel.driver.reborn());
    EXPECT_EQ(std::pair(duel.left().curHp, duel.left().curMp), std::pair(100.0, 90.0));
    EXPECT_EQ(duel.battle.rounds.getMaxRound(), 10);
    std::size_t turns = duel.lines(REPORT_TYPE_HEROEND).size();
    EXPECT_TRUE(duel.untilLogged(REPORT_TYPE_HEROEND, turns + 2));
    duel.outcome();
    // The recording must include the rebirth, or fighting it again would give another checksum.
    EXPECT_EQ(checksumOf(duel.battle.recording()), duel.battle.checksum());
}

TEST(BattleCourse, AHeroKilledAtTheStartOfHisTurnDoesNotAct) {
    Duel duel(record({plain(1), plain(2)}, {wall(1)}));
    // One point of health can't outlast the burning at the start of his turn, so L11 is missing
    // from the skills while R11 and L12 act.
    duel.left().curHp = 1;
    duel.left().raiseFlag(BuffId::Burning);
    duel.untilLogged(REPORT_TYPE_ROUND, 2);
    EXPECT_EQ(duel.who(REPORT_TYPE_SKILL), "R11 L12");
}

TEST(BattleCourse, ASpoiltRecordGivesWarningsAndABattleThatEnds) {
    BattleInfo info = record({plain(1), plain(2), plain(8), plain(3, {{A::PhysicAttack, 1e300}}, {424242})},
                             {plain(1, {{A::HP, 0}}), plain(2), plain(10)});
    Wave& heroes = info.Self[0].HeroList;
    heroes[0].TemplateId = -5;
    // Takes away the last attribute, which one of the expected warnings names by its number.
    heroes[1].AttrList.pop_back();
    heroes[1].Level = 0;
    heroes[1].Arms.AbilityList = {1};
    heroes[1].BuffList = {{2}};
    info.Enemy[0].Factor = 0;
    info.Enemy[0].BuffList = {{3}};
    // The warnings are announced before the Duel is built, because reading the record can already
    // raise them.
    for (auto* fault : {"template -5", "slot 8", "absurd", "unknown skill 424242", "lacks attribute 15", "level 0",
                        "unknown ability", "unknown buff", "no health", "factor 0", "invalid buffId"})
        expectWarning(fault);
    Duel duel(info);
    // Of the seven heroes in the record four are let in, and the battle still has to reach an end
    // with them.
    EXPECT_EQ(duel.battle.everybody().size(), 4u);
    duel.outcome();

    // Without any sides the battle is lost; with an own hero and no enemy waves it is won.
    EXPECT_EQ(fightUnseen({}, {}).Result, EBattleResult::Fail);
    EXPECT_EQ(fightUnseen(wavesRecord({{plain(1)}}, {}), {}).Result, EBattleResult::Win3);
}
