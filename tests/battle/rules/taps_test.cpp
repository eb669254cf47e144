// What the player does by hand in a battle: timed taps, the focus and energy balls.
#include "tests/battle/rules/teams.h"

using A = EAttrType;

namespace {
// One hero against a wounded boss of the type that the hero beats, so every other hit offers a ring.
struct Tapping : Duel {
    // The enemies have no skills, so the damage in the log comes from the hero's hits, or from
    // thorns where a case adds them.
    explicit Tapping(int skillId = SkillId_NormalAttack, int level = 5, int type = COMBAT_TYPE_PATA)
        : Duel(record({plain(1, {}, {skillId})},
                      {asBoss(ofType(EHeroType::AGI, plain(1, {{A::HP, 1e6}}, {}))), plain(2, {{A::HP, 1e6}}, {})}),
               {.combatType = type, .playerLevel = level}) {
        // Wounds the boss, which the high ring rate depends on.
        right().curHp = 4e5;
    }
    // A ring that has been graded may still be shown, so both conditions are needed. The result is
    // false if the battle ends without a ring.
    bool untilRing() {
        return until([this] { return battle.qte.ring().shown && !battle.qte.ring().graded; });
    }
    // Succeeds only if a ring appears, its progress reaches the wanted share before running out,
    // and the driver accepts the tap.
    bool tapAt(double progress) {
        return untilRing() && until([&] { return driver.ringProgress() >= progress && driver.ringProgress() < 1; }) &&
               driver.tapRing();
    }
};
}

TEST(BattleTaps, Grades) {
    using enum EQTEEval;
    // Later is better up to a point: the grade rises at half a second and at one second, and
    // somewhere between 1.22 and 1.26 it drops straight from the best to the worst.
    for (auto [seconds, grade] : {std::pair{0.0, Good},
                                  {0.49, Good},
                                  {0.51, Great},
                                  {0.99, Great},
                                  {1.01, Perfect},
                                  {1.22, Perfect},
                                  {1.26, Bad}})
        EXPECT_EQ(gradeTap(seconds), grade) << seconds;
}

TEST(BattleTaps, Rates) {
    Tapping tapping;
    // Per thousand: one hit in two against the wounded boss of the beaten type, but 20 against the
    // ordinary hero beside him and 10 for the enemy's own hits.
    EXPECT_EQ(calcTriggerRate(tapping.left(), tapping.right()), 500);
    EXPECT_EQ(calcTriggerRate(tapping.left(), tapping.right(2)), 20);
    EXPECT_EQ(calcTriggerRate(tapping.right(), tapping.left()), 10);
}

TEST(BattleTaps, FourInARowGiveFourHarderHitsAndNoFifthRing) {
    for (int skillId : {SkillId_NormalAttack, SkillId_MissileAttack}) {
        Tapping tapping(skillId);
        ASSERT_TRUE(tapping.untilRing());
        // Hits made before the first ring; it later serves as the index of the first extra hit.
        std::size_t hits = tapping.lines(REPORT_TYPE_NORMALDAMAGE).size();
        int round = tapping.battle.rounds.getCurRound();
        // The four taps earn Good, Great, Perfect and Perfect, which give the factors 1.1, 1.3,
        // 1.5 and 1.5 checked below.
        for (double progress : {0.0, 0.6, 0.9, 0.9}) {
            ASSERT_TRUE(tapping.untilRing());
            tapping.driver.step();
            ASSERT_TRUE(tapping.tapAt(progress));
        }
        tapping.untilLogged(REPORT_TYPE_QTEXIT);
        // Four rings and no fifth, with all the extra hits in the round of the first ring.
        EXPECT_EQ(std::pair(tapping.battle.qte.ring().serial, tapping.battle.rounds.getCurRound()),
                  std::pair(4, round));
        auto lines = tapping.lines(REPORT_TYPE_NORMALDAMAGE);
        ASSERT_EQ(lines.size(), hits + 4);
        // Both the extra hit and the first one shake by 2 percent, so 1.5 may come out as 1.5 x
        // 1.02 / 0.98 = 1.56, which 0.07 allows for.
        for (double factor : {1.1, 1.3, 1.5, 1.5})
            EXPECT_NEAR(double(lines[hits++].values[0]) / double(lines[0].values[0]), factor, 0.07);

        ASSERT_TRUE(tapping.untilRing());
        // After a chain the next ring keeps away for at least three rounds.
        EXPECT_GE(tapping.battle.rounds.getCurRound(), round + 3);
    }
}

TEST(BattleTaps, AnUntouchedRingHoldsTheBattleForItsTimeAndIsBad) {
    // The time is in real seconds: at the third speed the ring stays 0.572 s instead of 2.2.
    // Dividing the ticks by the battle's speed gives it back.
    for (auto [speed, realSeconds] : {std::pair{1, 2.2}, {3, 0.572}}) {
        Tapping tapping;
        tapping.driver.speedIndex = speed;
        ASSERT_TRUE(tapping.untilRing());
        int started = tapping.battle.now();
        std::size_t turns = tapping.lines(REPORT_TYPE_HEROEND).size();
        tapping.untilLogged(REPORT_TYPE_QTEXIT);
        EXPECT_NEAR((tapping.battle.now() - started) / (TicksPerSecond * COMBAT_SPEED[speed]), realSeconds, 0.01);
        // No turn may end while the ring waits, and the darkness must be lifted afterwards.
        EXPECT_EQ(tapping.lines(REPORT_TYPE_HEROEND).size(), turns);
        EXPECT_FALSE(tapping.battle.dark.isDarking());
    }
}

TEST(BattleTaps, NoneForANewPlayerNorAgainstATrialsBoss) {
    // Level 4 is one short of the level used by the other cases, where rings do appear.
    EXPECT_FALSE(Tapping(SkillId_NormalAttack, 4).untilRing());
    EXPECT_FALSE(Tapping(SkillId_NormalAttack, 5, COMBAT_TYPE_TRIALBOSS1).untilRing());
}

TEST(BattleTaps, AChainEndsWhenAGuardTakesTheExtraHit) {
    Tapping tapping;
    ASSERT_TRUE(tapping.tapAt(0.5));
    int round = tapping.battle.rounds.getCurRound();
    // The guard is set after the tap and before its extra hit lands, so that hit strikes him
    // instead of the boss.
    tapping.right().protectedBy = &tapping.right(2);
    tapping.right(2).protects = &tapping.right();
    tapping.run(6);
    EXPECT_EQ(tapping.who(REPORT_TYPE_QTEXIT), "L11");
    // The chain is closed and the battle moves on; without that it would wait for the next ring.
    EXPECT_GT(tapping.battle.rounds.getCurRound(), round);
}

TEST(BattleTaps, AChainEndsWhenThornsKillItsHero) {
    Tapping tapping;
    ASSERT_TRUE(tapping.tapAt(0.5));
    // The thorns answer the extra hit. Their victim is the only hero on the left, so his death in
    // the middle of a chain must also finish the battle, and not through the time limit.
    tapping.right().raiseFlag(BuffId::ThornShield);
    tapping.run(8);
    EXPECT_TRUE(tapping.battle.isFinished());
    EXPECT_EQ(tapping.battle.timeouts, 0);
}

TEST(BattleFocus, LastsUntilItsHeroFallsAndMayChangeAfterTwoRounds) {
    // The far hero stands behind and would not be chosen by default. With 2500 health he lasts
    // three hits of about 1000.
    Duel duel(record({plain(1)}, {plain(1, {{A::HP, 1e6}}, {}), plain(5, {{A::HP, 2500}}, {})}));
    int far = duel.right(5).serial, near = duel.right(1).serial;
    EXPECT_FALSE(duel.battle.command(Command::Focus, far));  // they are still running in
    duel.untilLogged(REPORT_TYPE_ROUND);
    // One's own hero cannot be the focus.
    EXPECT_FALSE(duel.battle.command(Command::Focus, duel.left().serial));
    EXPECT_TRUE(duel.battle.command(Command::Focus, far));
    duel.untilLogged(REPORT_TYPE_ROUND, 2);
    // The focus was set in round 1, so one round later it cannot yet be moved.
    EXPECT_FALSE(duel.battle.command(Command::Focus, near));
    duel.untilLogged(REPORT_TYPE_ROUND, 6);
    // Three hits follow the focus until its hero falls, then the default target takes over. The
    // focus has cleared itself, so a new one is accepted at once.
    EXPECT_EQ(duel.who(REPORT_TYPE_NORMALDAMAGE), "R15 R15 R15 R11 R11");
    EXPECT_EQ(duel.battle.focus.target, nullptr);
    EXPECT_TRUE(duel.battle.command(Command::Focus, near));
}

TEST(BattleBalls, GiveTheirEnergyOnceWhenTappedOrAtTheEnd) {
    Wave enemies;
    // One point of health each, so many enemies fall and balls get their chance to drop.
    for (int slot = 1; slot <= SlotCount; ++slot) enemies.push_back(plain(slot, {{A::HP, 1}}, {}));
    BattleInfo info = wavesRecord({{plain(1), plain(2), plain(3)}}, {enemies, enemies});
    Duel without(info);
    // Played to the end without a formation, the same battle drops no balls.
    without.outcome();
    EXPECT_TRUE(without.battle.balls.list().empty());

    info.Self[0].Formation.FormationId = 1;
    Duel duel(info, {.autoCombat = false});
    const qnCombatLegend& legend = duel.battle.left.legend;
    // What the rounds alone bring: 10 for each, less one round per section counted. Energy above
    // this comes from balls.
    auto fromRounds = [&] { return 10 * (duel.battle.rounds.getAccumRound() - duel.battle.right.curSection); };
    ASSERT_TRUE(duel.until([&] { return !duel.battle.balls.list().empty(); }));
    EXPECT_TRUE(duel.battle.command(Command::Ball, 1));
    // A ball can be tapped once; the second command is refused even before its energy has arrived.
    EXPECT_FALSE(duel.battle.command(Command::Ball, 1));
    // The energy is on its way for between 1.7 and 1.8 seconds.
    duel.run(1.7);
    EXPECT_EQ(legend.getEnergy(), fromRounds());
    duel.run(0.1);
    EXPECT_EQ(legend.getEnergy(), fromRounds() + 10);

    int dropped = 1;
    // The condition is false throughout, so this plays to the end and notes the highest number
    // seen. Balls are numbered from 1, so that is how many dropped.
    duel.until([&] {
        for (auto& ball : duel.battle.balls.list()) dropped = std::max(dropped, ball.id);
        return false;
    });
    EXPECT_GT(dropped, 1);
    // The ball tapped above is counted once, and those left lying give their 10 at the end.
    EXPECT_EQ(duel.battle.result().Energy, fromRounds() + 10 * dropped);
}
