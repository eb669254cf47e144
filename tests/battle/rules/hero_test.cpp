// A unit: its values, turn, death and timing.
#include "tests/battle/rules/teams.h"

using A = EAttrType;

// A hero whom plain hits of about 1000 cannot bring down within a test. With an empty skill list
// he takes his turns without striking, which keeps the log to the other side's hits.
static BattleHeroDetail tough(int slot, std::vector<int> skills = {SkillId_NormalAttack}) {
    return plain(slot, {{A::HP, 1e6}}, std::move(skills));
}
constexpr int BigSkillId = 10011;

TEST(BattleHero, StartsAsItsKindOfBattleSays) {
    struct Case {
        int type;
        double bossHp, leftHp, leftMp, rightMp;
    };
    // A boss doubles or triples his 10000 health, or gets a fixed value, depending on the type; in
    // the arena being a boss changes nothing and both sides start with 20 morale. The carried
    // state, 40 percent health and 25 morale, is found by template and must count in the last type
    // alone.
    for (auto test : {Case{COMBAT_TYPE_FORCE, 20000, 10000, 50, 0},
                      {COMBAT_TYPE_TRIALBOSS2, 30000, 10000, 50, 0},
                      {COMBAT_TYPE_LEGIONBOSS, 2147383647, 10000, 50, 0},
                      {COMBAT_TYPE_ARENA, 10000, 10000, 20, 20},
                      {COMBAT_TYPE_MIRAGE, 10000, 4000, 25, 0}}) {
        Duel duel(record({plain(1)}, {asBoss(plain(1))}),
                  {.combatType = test.type, .carried = {{plain(1).TemplateId, 40, 25}}});
        EXPECT_EQ(std::tuple(duel.right().curHp, duel.left().curHp, duel.left().curMp, duel.right().curMp),
                  std::tuple(test.bossHp, test.leftHp, test.leftMp, test.rightMp));
    }
    BattleInfo info = record({plain(1, {{A::PhysicAttack, 101}})}, {plain(1)});
    info.Self[0].Factor = 2;
    // The factor divides the hero's values: 101 / 2 = 50.5, which becomes 51.
    EXPECT_EQ(Duel(info).left().getAttack(), 51);
}

TEST(BattleHero, ItsMaximumMovesButNotBelowATenth) {
    Duel duel(record({plain(1, {{A::HP, 1000}})}, {plain(1)}));
    qnHero& hero = duel.left();
    hero.curHp = 500;
    hero.addBuffMaxHp(0.2);
    // Raising the maximum by 200 gives the same 200 to the current health, 500 + 200.
    EXPECT_EQ(std::pair(hero.curHp, hero.maxHp), std::pair(700.0, 1200.0));
    hero.changeBuffMaxHp(-1.15);
    // The change would take the maximum far below a tenth of the original 1000, so it stops at
    // 100, and the current health is cut down to it.
    EXPECT_EQ(std::pair(hero.curHp, hero.maxHp), std::pair(100.0, 100.0));
}

TEST(BattleHero, ARevivedHeroHasNoMoreHealthThanItsMaximum) {
    Duel duel(record({tough(1), tough(2)}, {tough(1)}));
    qnHero& hero = duel.left(2);
    hero.changeBuffMaxHp(0.5);
    hero.addHp(nullptr, -1e7);
    // Losing the health does not finish the death at once; it takes battle time. The first hero
    // stays alive, so the battle goes on meanwhile.
    ASSERT_TRUE(duel.until([&] { return hero.isRealDied; }));
    hero.addHp(nullptr, 1e7);
    duel.run(0.1);
    // The bonus of one half ended with the death: the maximum is back at 1e6 and the larger
    // healing is cut to it.
    EXPECT_EQ(std::tuple(hero.curHp, hero.maxHp, hero.isRealDied), std::tuple(1e6, 1e6, false));
    EXPECT_EQ(duel.who(REPORT_TYPE_REVIVE), "L12");
}

TEST(BattleHero, AStunnedHeroBurnsAndGainsMoraleButDoesNotAct) {
    Duel duel(record({ofType(EHeroType::INT, plain(1))}, {tough(1)}));
    duel.left().raiseFlag(BuffId::Stunned);
    duel.left().raiseFlag(BuffId::Burning);
    duel.untilLogged(REPORT_TYPE_HEROEND);
    // Burning takes 15 percent of 10000, and the turn still brings 30 morale on top of the
    // starting 50.
    EXPECT_EQ(std::pair(duel.left().curHp, duel.left().curMp), std::pair(8500.0, 80.0));
    EXPECT_EQ(duel.who(REPORT_TYPE_SKILL), "");
}

TEST(BattleHero, AChargeCostsATurnAndPaysInTheNext) {
    // The opponent has no skills, so both damage lines belong to the hero who charges.
    Duel duel(record({tough(1)}, {tough(1, {})}));
    duel.left().willCharge = true;
    duel.untilLogged(REPORT_TYPE_NORMALDAMAGE, 2);
    // The charge uses up round 1, the strike of round 2 does 2.5 times the damage, and round 3 is
    // plain again.
    EXPECT_EQ(duel.battle.rounds.getCurRound(), 3);
    EXPECT_NEAR(duel.lines(REPORT_TYPE_NORMALDAMAGE)[0].values[0], 2500, 51);
    EXPECT_NEAR(duel.lines(REPORT_TYPE_NORMALDAMAGE)[1].values[0], 1000, 21);
}

TEST(BattleHero, TheLongestFullMoraleFiresFirstAndThePlayersOnlyOnAuto) {
    auto caster = [](int slot) { return tough(slot, {SkillId_NormalAttack, BigSkillId}); };
    Duel duel(record({caster(1)}, {caster(1), caster(2), caster(3)}), {.autoCombat = false});
    // The left hero is as full as the others but must be missing from the log, as the player has
    // not switched auto on.
    duel.left().curMp = duel.right(3).curMp = 100;
    duel.run(0.1);
    // These two fill at the same moment, later than slot 3, so they follow him and go by slot
    // between themselves.
    duel.right(1).curMp = duel.right(2).curMp = 100;
    duel.untilLogged(REPORT_TYPE_HEROBEGIN);
    EXPECT_EQ(duel.who(REPORT_TYPE_MPFULL), "R13 R11 R12");
}

TEST(BattleHero, AStrikeLandsWhereAndWhenItsCueHasSaid) {
    Duel duel(record({tough(1)}, {tough(1)}));
    duel.untilLogged(REPORT_TYPE_SKILL);
    // Throws away the cues so far, so that after one step the first in the list is the swing
    // itself.
    duel.battle.takeCues();
    duel.driver.step();
    auto swing = std::get<cue::Animation>(duel.battle.takeCues().at(0));
    int started = duel.battle.now();
    duel.untilLogged(REPORT_TYPE_NORMALDAMAGE);
    // The damage must fall on the tick that the animation announced, 200 after its start;
    // otherwise picture and battle drift apart.
    EXPECT_EQ(duel.battle.now() - started, 200);
    EXPECT_EQ(swing.blows, std::vector{200.f / TicksPerSecond});
    EXPECT_EQ(duel.left().position(), duel.right().position() - (Point{duel.left().getBeattackOffset(swing.name), 0}));
}

TEST(BattleHero, AFrozenHeroGoesOnWhereHeStoppedAndMeetsNoTimeOut) {
    Duel duel(record({tough(1)}, {tough(1)}));
    duel.untilLogged(REPORT_TYPE_SKILL);
    // Long enough for the hero to have begun his move, short enough that he has not struck.
    duel.run(0.03);
    duel.left().pause();
    Point place = duel.left().position();
    // Well beyond the nine seconds after which an action is ended by force, so the time spent
    // frozen must not count towards that limit.
    duel.run(15);
    EXPECT_EQ(duel.left().position(), place);
    duel.left().resume();
    duel.untilLogged(REPORT_TYPE_HEROEND);
    EXPECT_EQ(duel.who(REPORT_TYPE_NORMALDAMAGE), "R11");
    EXPECT_EQ(duel.battle.timeouts, 0);
}

TEST(BattleHero, ABigSkillInAnothersTurnFreezesHimAndItsFlashIgnoresTheSpeed) {
    Duel duel(record({tough(2, {SkillId_NormalAttack, BigSkillId})}, {tough(1), tough(2, {})}), {.autoCombat = false});
    duel.driver.speedIndex = 3;
    qnHero &caster = duel.left(2), &enemy = duel.right(1);
    // The second skill in the log is the right hero's strike; it has to be under way when the
    // command comes.
    duel.untilLogged(REPORT_TYPE_SKILL, 2);
    // Refused, because his morale is not yet full.
    EXPECT_FALSE(duel.battle.command(Command::BigSkill, caster.serial));
    caster.curMp = 100;
    ASSERT_TRUE(duel.battle.command(Command::BigSkill, caster.serial));
    int frames = 0;
    // Counts frames of real time until the darkness begins. At 60 a second, 11/15 s is 44 frames,
    // although the battle runs at its third speed.
    for (; !duel.battle.dark.isDarking(); ++frames) duel.driver.update(1 / 60.0);
    EXPECT_NEAR(frames, 44, 1);  // 11/15 s

    Point place = enemy.position();
    // Makes sure the enemy has left his place; if he stood at home, the freeze would prove
    // nothing.
    ASSERT_NE(place, enemy.fixPosition);
    duel.run(1);
    EXPECT_EQ(enemy.position(), place);
    duel.untilLogged(REPORT_TYPE_ROUND, 2);
    // Once released he finishes his action and returns home, without the time limit having stepped
    // in.
    EXPECT_EQ(enemy.position(), enemy.fixPosition);
    EXPECT_EQ(duel.battle.timeouts, 0);
}

TEST(BattleHero, AnActionThatNeverEndsIsEndedAfterNineSeconds) {
    Duel duel(record({tough(1)}, {tough(1)}));
    duel.untilLogged(REPORT_TYPE_SKILL);
    int started = duel.battle.now();
    // Removes what would have ended the turn, so only the time limit can.
    duel.left().stopAllActions();
    duel.untilLogged(REPORT_TYPE_HEROEND);
    EXPECT_NEAR(duel.battle.now() - started, 9 * TicksPerRealSecond, 3);
    EXPECT_EQ(duel.battle.timeouts, 1);
}

TEST(BattleMissile, FlightTimes) {
    EXPECT_EQ(straightFlightTime({0, 0}, {900, 0}), 0.6);
    // The time does not grow in step with the distance: 900 takes 0.6 s, but this 600 takes 0.5
    // and not 0.4.
    EXPECT_EQ(straightFlightTime({0, 0}, {360, 480}), 0.5);
    EXPECT_NEAR(*arcFlightTime({300, 0}, {0, 0}, 45), 0.44875, 1e-5);
    // No arc at 45 degrees reaches a point straight above or below, nor, in the next line, one
    // that is 140 off in height at a distance of 100. The function then returns no time, so a
    // caller has to check before using it.
    EXPECT_FALSE(arcFlightTime({0, 140}, {0, 0}, 45));
    EXPECT_FALSE(arcFlightTime({0, 0}, {100, 140}, 45));
}

TEST(BattleMissile, HitsWithoutAPicture) {
    Duel duel(record({tough(1)}, {tough(1)}));
    TestSkill strike(duel.left());
    // The case is worth nothing if the skill gains a picture, hence the check. The missile must
    // fly and strike all the same.
    ASSERT_EQ(strike.skillRecord.flyEffectId, 0);
    createMissileEffect(duel.right(), strike, false);
    duel.run(1);
    EXPECT_EQ(duel.who(REPORT_TYPE_NORMALDAMAGE), "R11");
}
