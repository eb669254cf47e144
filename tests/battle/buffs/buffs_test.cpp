// What buffs do to hits and turns, and how they begin and end.
#include "tests/battle/sparring.h"

namespace {

// Slot 1 of each side attacks at close range, slot 2 shoots, slot 3 casts.
struct Buffs : testing::Test, Sparring {
    // Static, so that the table test below can build a fresh fight from it without the fixture.
    // Slots 4 and 5 name no skills.
    static Fighters side() {
        return {{1, {SkillId_NormalAttack, SkillId_NormalAttack}},
                {2, {SkillId_MissileAttack}},
                {3, {SkillId_MagicAttack}},
                {4},
                {5}};
    }
    Buffs() : Sparring(side(), side()) {}

    // Subtracts what was lost before, so that a test can measure several turns one after another.
    double dealtInATurn() {
        double before = lost(right());
        takeTurn(left());
        return lost(right()) - before;
    }
};

}

// Each case gives one buff to the attacker or the target and measures a single hit. A hit without
// buffs deals 1000, so a case that expects 1000 shows where a buff must not work: 201 lifts a
// close attack to 1250 but leaves a spell at 1000.
TEST(BuffOutcomes, EachChangesAHitAsItSays) {
    constexpr int Near = 1, Shot = 2, Spell = 3;
    constexpr bool Own = true, Targets = false;
    struct Case {
        int buffId;
        bool onAttacker;
        int attacker;
        double damage;
        BuffValues values{};
        // What the attacker loses by making the hit.
        double thrownBack = 0;
        // The debuff that the attacker must carry after the hit; 0: none.
        int leftOnAttacker = 0;
    };
    const Case cases[] = {
        {109, Own, Near, 1100},
        {119, Own, Near, 1500},
        {120, Own, Near, 500},
        {124, Targets, Near, 1300},
        {126, Targets, Near, 700},
        {201, Own, Near, 1250, {0.2, 50}},
        {201, Own, Spell, 1000, {0.2, 50}},
        {209, Own, Spell, 800, {-0.2}},
        {204, Targets, Near, 750, {0.2, 50}},
        {213, Targets, Spell, 1300, {-0.3}},
        {216, Own, Near, 2000, {1000}},
        {301, Targets, Near, 0},
        {301, Targets, Spell, 1000},
        {302, Targets, Spell, 0},
        {303, Targets, Shot, 0},
        {305, Targets, Spell, 0},
        {402, Targets, Near, 700, {}, 0, BuffId::Burning},
        {402, Targets, Shot, 1000},
        {403, Targets, Shot, 700},
        {404, Targets, Near, 700, {}, 2000},
        {405, Targets, Shot, 1000, {300}, 0, BuffId::Slowed},
        {406, Targets, Shot, 1000, {}, 2000},
        {408, Targets, Near, 500, {}, 500, BuffId::Poisoned},
        {1001, Own, Spell, 1100, {0.1}},
        {1002, Own, Near, 1100, {0.1}},
        {1003, Own, Near, 1000, {0.1}},  // only for the big skill
        {1007, Own, Near, 1100, {0.1}},
        {1012, Own, Near, 1000, {0.1}},  // only in the back row
        {1016, Own, Near, 1000, {0.1}},  // only against heroes of agility
        {1026, Own, Near, 1100, {0.1}},
        {2001, Targets, Spell, 900, {0.1}},
        {2024, Targets, Near, 900, {0.1}},
        {20010, Targets, Spell, 850, {0, 3}},
        {20017, Targets, Near, 800, {0, 2}},
        {20027, Own, Near, 1300, {0, 3}},
        {20022, Own, Near, 1000, {0, 4}},  // this level doesn't exist
        {20056, Own, Near, 600, {0, 2}},
        {40001, Own, Near, 1200},
        {40009, Own, Spell, 1200},
        {40011, Targets, Spell, 800},
    };
    for (auto& test : cases) {
        SCOPED_TRACE(test.buffId);
        // A new fight for each case, or the buffs and losses of the earlier ones would count too.
        Sparring fight(Buffs::side(), Buffs::side());
        qnHero &attacker = fight.left(test.attacker), &target = fight.right();
        fight.buffs.createCommonBuff(nullptr, test.onAttacker ? attacker : target, test.buffId, test.values);
        EXPECT_ABOUT(fight.hit(attacker, target), test.damage);
        EXPECT_ABOUT(lost(attacker), test.thrownBack);
        // A buff given to the attacker may itself be a debuff, so only cases that put it on the
        // target are asked what came back.
        EXPECT_EQ(fight.buffs.heroHasDebuff(attacker) && !test.onAttacker, test.leftOnAttacker != 0);
        EXPECT_TRUE(!test.leftOnAttacker || attacker.has(test.leftOnAttacker));
    }
}

// A snapshot to compare before and after a buff. The modifiers are rounded to a billionth, because
// adding and taking away leaves traces in floating point: 0.1 + 0.2 - 0.2 isn't exactly 0.1.
static std::vector<double> numbersOf(const qnHero& hero) {
    std::vector<double> numbers = {hero.maxHp, double(hero.skill0TargetType), double(hero.skill0TargetSelfType)};
    for (int mod = int(Mod::PhysicAttack); mod < int(Mod::Count); ++mod)
        for (int type = 0; type <= EHeroType::STR; ++type)
            numbers.push_back(std::round(hero.mods(Mod(mod), type) * 1e9));
    return numbers;
}

// Goes through the whole buff table instead of a chosen list. Each buff that can be made must
// leave some trace on its hero, and must be gone once it is removed.
TEST(BuffOutcomes, AllChangeTheirHeroAndOnlyGemsOutlastThemselves) {
    int known = 0;
    for (auto& row : qnHeroBuffTable) {
        // Rows without a maker are passed over; the count at the end notices if their number
        // changes.
        if (!findBuffMaker(row.id)) continue;
        SCOPED_TRACE(row.id);
        ++known;
        // Some buffs work only in the back row, so their hero has to stand there. 1012 leaves 12
        // and puts him in slot 4, while 1016 leaves 16 and puts him in slot 1.
        bool inTheBack = row.id % 1000 > 10 && row.id % 1000 <= 15;
        Sparring fight({{inTheBack ? 4 : 1}}, {{1}});
        qnHero& hero = *fight.battle.left.heros[0];
        auto before = numbersOf(hero);
        // Buffs with layers get one whole layer, the others a share of 0.2.
        fight.buffs.createCommonBuff(nullptr, hero, row.id, {row.layer ? 1 : 0.2, 3});
        // Buffs from arms may show only in the hero's list of arms, not in his numbers or among
        // his buffs.
        bool listed = row.id >= BuffId::ArmsAtHalfHealth && row.id <= BuffId::ArmsOnNeighbourInRounds1And2 &&
                      !hero.armsList(row.id).empty();
        // Two more exceptions: one buff is accepted by its id alone, the other shows as a mirror
        // that the hero holds.
        bool elsewhere = row.id == BuffId::RunesAlliesDamage || hero.isMirror(Mirror::Held);
        EXPECT_TRUE(numbersOf(hero) != before || hero.has(row.id) || listed || elsewhere);

        fight.buffs.removeHeroBuffById(hero, row.id);
        EXPECT_FALSE(hero.has(row.id));
        // Gems must leave the numbers changed after their removal; every other type must restore
        // them exactly.
        EXPECT_EQ(numbersOf(hero) != before, row.buffType == EBuffType::Gem);
    }
    // Has to be adjusted whenever a buff gains or loses its maker, or a row with one comes or
    // goes.
    EXPECT_EQ(known, 180);
}

// The enemy's turn must not use up the silence. It is still there after the hero's first own turn
// and ends with the second.
TEST_F(Buffs, LastForTheirHerosOwnTurns) {
    give(left(), BuffId::Silenced);
    takeTurn(right());
    takeTurn(left());
    EXPECT_EQ(buffs.iconsOf(left()), (std::vector<BuffIcon>{{BuffId::Silenced, 0, true}}));
    // With full morale, only the silence can hold the big skill back.
    left().curMp = qnHero::maxMp;
    EXPECT_FALSE(left().isCanExecBigSkill());
    takeTurn(left());
    EXPECT_TRUE(left().isCanExecBigSkill());
    EXPECT_EQ(logged(REPORT_TYPE_BUFFEXIT), 1);
}

// The same hero takes all three in a row. The full 1000 after each shows that the buff has ended
// before the next one is given.
TEST_F(Buffs, StunAndFrostCostATurnAndAFullDazeTwo) {
    for (auto [buffId, turns] : {std::pair{BuffId::Stunned, 1}, {BuffId::Frozen, 1}, {BuffId::Dazed, 2}}) {
        give(left(), buffId, 3);
        for (int turn = 0; turn < turns; ++turn) EXPECT_EQ(dealtInATurn(), 0) << buffId;
        EXPECT_ABOUT(dealtInATurn(), 1000);
    }
}

// The first turn only gathers strength, the second strikes for 2500 and the third is back to 1000.
// Giving the charge again in between neither restarts nor doubles it.
TEST_F(Buffs, AChargeRestsATurnAndIsLostToAStun) {
    give(left(), BuffId::Charging);
    EXPECT_EQ(dealtInATurn(), 0);
    give(left(), BuffId::Charging);  // changes nothing
    EXPECT_ABOUT(dealtInATurn(), 2500);
    EXPECT_ABOUT(dealtInATurn(), 1000);

    give(left(), BuffId::Charging);
    takeTurn(left());
    // Takes away the very turn in which the charged blow was due. The turn after it deals a plain
    // 1000, so the charge hasn't waited.
    give(left(), BuffId::Stunned);
    takeTurn(left());
    EXPECT_ABOUT(dealtInATurn(), 1000);
}

TEST_F(Buffs, ATauntComesBeforeALock) {
    give(right(5), BuffId::LockedOn);
    // The taunt needs its giver, since that is the hero whom the taunted one must attack. The lock
    // stands on its target and draws everybody else, here the shooter in slot 2.
    buffs.createCommonBuff(&right(3), left(), BuffId::Taunted);
    takeTurn(left());
    takeTurn(left(2));
    EXPECT_ABOUT(lost(right(3)), 1000);
    EXPECT_ABOUT(lost(right(5)), 1000);
}

TEST_F(Buffs, MeltingFireAndPoisonWorkOnWhatTheOthersLeave) {
    left(4).curHp = 1000;
    give(left(4), BuffId::PlainShield, 5000);
    give(left(4), BuffId::Melting);
    give(left(4), BuffId::Burning);
    give(left(4), BuffId::Poisoned, 3);
    takeTurn(left(4));
    // The three take 349 in all, although a shield of 5000 was given before them.
    EXPECT_EQ(left(4).curHp, 651);
}

// Twelve doses stop at nine layers. When slot 2 dies, slots 1, 3 and 5 get all nine, slot 4 gets
// none and the dead hero keeps none.
TEST_F(Buffs, PoisonStacksToNineAndPassesToTheNeighboursOfTheDead) {
    for (int dose = 0; dose < 12; ++dose) give(right(2), BuffId::Poisoned);
    EXPECT_EQ(buffs.iconsOf(right(2)), (std::vector<BuffIcon>{{BuffId::Poisoned, 9, false}}));
    right(2).addHp(nullptr, -FullHp);
    // The poison passes on in the tick that follows the death, not in addHp itself.
    battle.tick();
    for (auto [slot, layers] : {std::pair{1, 9}, {2, 0}, {3, 9}, {4, 0}, {5, 9}})
        EXPECT_EQ(buffs.layersOf(right(slot), BuffId::Poisoned), layers) << slot;
    // The dead hero's poison goes without an exit in the log.
    EXPECT_EQ(logged(REPORT_TYPE_BUFFEXIT), 0);
}

// Five layers make the tear full. The first hit is doubled and uses it up, so the second is plain
// again.
TEST_F(Buffs, AFullTearMakesOneHitCritical) {
    give(right(), BuffId::Torn, 5);
    EXPECT_ABOUT(hit(left(), right()), 2000);
    EXPECT_ABOUT(hit(left(), right()), 1000);
}

TEST_F(Buffs, MendingHealsOnceForEachLayerUnlessHealsAreBanned) {
    // Half health leaves room for the healing to show.
    right().curHp = right(2).curHp = FullHp / 2;
    give(right(2), BuffId::BeyondHealing);
    for (int slot : {1, 2}) {
        give(right(slot), BuffId::Mending, 2);
        double dealt = 0;
        // Three hits against two layers: the third must heal nothing. Slot 1 gets back 4000 in
        // all, slot 2 nothing because of its ban.
        for (int i = 0; i < 3; ++i) dealt += hit(left(), right(slot));
        EXPECT_EQ(right(slot).curHp, FullHp / 2 - dealt + (slot == 1 ? 4000 : 0));
    }
    // The used-up buff is looked for only after a tick.
    battle.tick();
    EXPECT_FALSE(right().has(BuffId::Mending));
}

TEST_F(Buffs, PiercingReachesBehindAndDestinyCapsAHit) {
    give(left(), BuffId::Piercing);
    give(right(), BuffId::Destiny);
    // Makes the blow far stronger than the cap, so that the cap decides the result.
    left().mods.add(Mod::PhysicAttack, FullHp);
    EXPECT_EQ(hit(left(), right()), FullHp / 5);
    // Half of the capped hit. The share for the hero behind is thus taken after the cap, not from
    // the full blow.
    EXPECT_EQ(lost(right(4)), FullHp / 10);
}

// The plain shield gives its 300 first and the ice shield the other 200, which leaves 200 of its
// 400. Another 100 tops it up to 300 and raises its full size to 500.
TEST_F(Buffs, ShieldsDrainInTheirOrderAndAreToppedUp) {
    give(right(), BuffId::PlainShield, 300);
    give(right(), BuffId::IceShield, 400);
    calcOnlyShieldValue(nullptr, right(), 500);
    battle.tick();
    // Even a blow that the shields absorb completely costs one point of health.
    EXPECT_EQ(lost(right()), 1);
    EXPECT_FALSE(right().has(BuffId::PlainShield));
    give(right(), BuffId::IceShield, 100);
    EXPECT_EQ(right().getMsPercent(), 60);  // 300 of 500
    // The ice shield is still up here, and fire doesn't take hold.
    give(right(), BuffId::Burning);
    EXPECT_FALSE(right().has(BuffId::Burning));
}

// Nothing hits the shield, so all 80 are left when it ends with its hero's turn, and they become
// health.
TEST_F(Buffs, WhatIsLeftOfABloodShieldHeals) {
    left(4).curHp = 1000;
    give(left(4), BuffId::BloodShield, 80);
    takeTurn(left(4));
    EXPECT_EQ(left(4).curHp, 1080);
    EXPECT_FALSE(buffs.heroHasShield(left(4)));
}

// Two buffs grant the same immunity. Removing one must not clear what the other still gives.
TEST_F(Buffs, AnImmunityThatEndsLeavesTheOthersOn) {
    give(right(), BuffId::InvincibleAfterRebirth);
    give(right(), BuffId::Invincible);
    buffs.removeHeroBuffById(right(), BuffId::Invincible);
    EXPECT_EQ(hit(left(), right()), 0);
}

TEST_F(Buffs, ADebuffBreaksAllChainsAndReachesAllWhoWereChained) {
    // Slot 3 is chained twice, which must count as one chain; the log at the end shows three
    // exits, not four.
    for (int slot : {1, 3, 3, 5}) give(right(slot), BuffId::Chained);
    // A helpful buff neither breaks the chains nor spreads along them.
    give(right(3), BuffId::Strengthened);
    EXPECT_EQ(logged(REPORT_TYPE_BUFFEXIT), 0);
    give(right(3), BuffId::Poisoned, 2);
    for (qnHero* hero : battle.right.heros) {
        // The chained heroes stood in the odd slots, and each gets both layers, not a part of
        // them.
        EXPECT_EQ(buffs.layersOf(*hero, BuffId::Poisoned), hero->slot % 2 ? 2 : 0);
        EXPECT_FALSE(hero->has(BuffId::Chained));
    }
    EXPECT_EQ(logged(REPORT_TYPE_BUFFEXIT), 3);
}

TEST_F(Buffs, ARenewedGuardLastsItsWholeTimeAndAStunEndsIt) {
    // The first hero guards the second and takes the hits meant for him. Linking them again must
    // renew the guard, so that it still holds after the guard's own turn.
    link(right(4), right(1));
    link(right(4), right(1));
    takeTurn(right(4));
    hit(left(), right(1));
    EXPECT_ABOUT(lost(right(4)), 1000);
    EXPECT_EQ(lost(right(1)), 0);

    // A stunned guard protects nobody: the next hit lands on slot 1 himself. The mark on him goes
    // only with his own turn.
    give(right(4), BuffId::Stunned);
    hit(left(), right(1));
    EXPECT_ABOUT(lost(right(1)), 1000);
    takeTurn(right(1));
    EXPECT_FALSE(right(1).has(BuffId::Guarded));
}

TEST_F(Buffs, ASoulTakesNothingAndIsFilledByHits) {
    // Leaves 2500 of health to be filled, enough for the soul to outlast the first hit but not the
    // second.
    right().curHp = FullHp - 2500;
    give(right(), BuffId::Burning);
    give(right(), BuffId::Soul);
    give(right(), BuffId::Strengthened);
    // Only the soul itself remains: it drops the fire that was there before and refuses the buff
    // that comes after.
    EXPECT_EQ(buffs.iconsOf(right()).size(), 1u);
    for (bool stillASoul : {true, false}) {
        hit(left(), right());
        battle.tick();
        EXPECT_EQ(right().has(BuffId::Soul), stillASoul);
    }
    // The hero must be fully visible again once he is no longer a soul.
    EXPECT_EQ(right().look.opacity, 255);
}

// Becoming a soul must not bring back a hero whose health is already 0.
TEST_F(Buffs, TheDeadDoNotBecomeSouls) {
    left().curHp = 0;
    give(left(), BuffId::Soul);
    EXPECT_TRUE(left().isDie());
}

TEST_F(Buffs, CripplingCountsOnceAndItsEndHeals) {
    for (int i = 0; i < 2; ++i) give(left(), BuffId::Crippled);
    // Two doses take 30 per cent once; counted twice, they would leave less than 0.7. Removing the
    // debuff gives that health back.
    EXPECT_EQ(left().curHp, FullHp * 0.7);
    EXPECT_EQ(buffs.removeHeroAllDebuff(left()), 1);
    EXPECT_EQ(left().curHp, FullHp);
}

// The order in which the buffs are given matters, as the removals go by age. The icons list them
// in the same order.
TEST_F(Buffs, CleansingTakesTheNewestAndSparesFatigue) {
    for (int buffId : {199, 102, 113, 125, 109, 119}) give(left(), buffId);
    auto held = [&] {
        std::vector<int> ids;
        for (auto& icon : buffs.iconsOf(left())) ids.push_back(icon.buffId);
        return ids;
    };
    buffs.removeHeroTypebuff(left(), EBuffTag::CanAdd);
    buffs.removeHeroOneDebuff(left());
    buffs.removeHeroOneOkbuff(left());
    // The three calls took 113, 125 and 119, so 109 stays although it is older than 119.
    EXPECT_EQ(held(), (std::vector{199, 102, 109}));
    takeTurn(left());
    // Renews the debuffs between the two turns. That is why 102 outlasts the second turn, while
    // 109, which is not renewed, ends with it.
    buffs.resetHeroAllDebuff(left());
    takeTurn(left());
    EXPECT_EQ(held(), (std::vector{199, 102}));
    buffs.removeHeroAllDebuff(left());
    // 199 is the fatigue, which even the removal of all debuffs leaves in place.
    EXPECT_EQ(held(), std::vector{199});
}

// Both sides are offered the same two buffs. The arms on the left refuse the stun but not the
// poison; the boss on the right refuses the poison but not the stun.
TEST(BuffRefusals, ComeFromArmsAndFromBeingAGreatBoss) {
    BattleInfo info = recordOf({{1}}, {{1}});
    info.Self[0].HeroList[0].Arms.AbilityList = {6041};  // Hardened: Stunned
    info.Enemy[0].HeroList[0].State = EBattleHeroState::Boss;
    Sparring fight(info, COMBAT_TYPE_WORLDBOSS);
    for (qnHero* hero : fight.battle.everybody()) {
        for (int buffId : {BuffId::Stunned, BuffId::Poisoned}) fight.give(*hero, buffId);
        EXPECT_EQ(hero->has(BuffId::Stunned), !hero->isLeft());
        EXPECT_EQ(hero->has(BuffId::Poisoned), hero->isLeft());
    }
    // An id without a buff is only warned about, and the warning has to be announced before it
    // comes.
    expectWarning("buffid is not exist: 7");
    fight.give(fight.left(), 7);
}

// Each round from the fourth takes a tenth of the original defence: 900 in round 4, 700 in round
// 6. The fall stops at a tenth, or round 15 would be below zero.
TEST(BuffOutcomes, FatigueWearsTheDefencesDownFromTheFourthRound) {
    BattleInfo info = recordOf({{1}}, {{1}});
    // Attribute types count from 1, their places in the list from 0.
    info.Self[0].HeroList[0].AttrList[EAttrType::PhysicDefend - 1].Value = 1000;
    Sparring fight(info);
    for (auto [round, defence] : {std::pair{3, 1000}, {4, 900}, {6, 700}, {15, 100}}) {
        ASSERT_TRUE(fight.runToRound(round));
        EXPECT_NEAR(fight.left().attr(EAttrType::PhysicDefend), defence, 0.001) << round;
    }
}

TEST(BuffOutcomes, ArmsGiveWhatTheyListAtTheirMoments) {
    BattleInfo info = recordOf({{1, {SkillId_NormalAttack}}, {2, {SkillId_NormalAttack}}}, {{1}, {2}});
    // Second Wind: Shield. First Blood: Blunt Weapons. First Aid: Destiny. Good Neighbour: Once More.
    info.Self[0].HeroList[0].Arms.AbilityList = {6001, 6021, 6051, 6071};
    Sparring fight(info);
    qnHero &hero = fight.left(1), &neighbour = fight.left(2);
    // The arms that act at the start or in the first rounds must have done so before the next two
    // checks.
    fight.runToRound(2);
    EXPECT_EQ(neighbour.accumRoundCount, 2);
    EXPECT_TRUE(fight.buffs.heroHasBuff(fight.right(1), BuffId::PhysicalDamageDown));

    // Falling to half health is the moment of the shield, which is worth a tenth of full health.
    hero.addHp(nullptr, -FullHp / 2);
    EXPECT_EQ(fight.buffs.caclAbsorbShield(hero), FullHp / 10);
    // The hero heals his neighbour and then himself; only the neighbour may receive Destiny.
    for (qnHero* healed : {&neighbour, &hero}) calcCure2(&hero, *healed, nullptr, 1);
    EXPECT_TRUE(neighbour.has(BuffId::Destiny));
    EXPECT_FALSE(hero.has(BuffId::Destiny));
}

TEST_F(Buffs, RunesActWhereTheySay) {
    for (int rune : {40002, 40003, 40007, 40008, 40010, 40012}) give(left(), rune);
    // The attacker is not the one who carries the runes, which shows that this one helps his
    // allies.
    EXPECT_ABOUT(hit(left(2), right(2)), 1050);  // Tailwind, for the others
    takeTurn(left());
    // 500 more than a plain hit.
    EXPECT_ABOUT(lost(right()), 1500);  // Falling Star, on the healthiest
    right(3).curHp = FullHp * 0.29;
    EXPECT_ABOUT(hit(left(), right(3)), 2000);  // Hunter in the Mist
    left(2).curHp = 1;
    EXPECT_EQ(calcCure2(&left(), left(2), nullptr, 100), 180);  // both healing runes

    // The first great loss brings an invincibility that stops the next hit. The second pass
    // repeats the same loss from full health and gets no rescue. Invincibility is removed after
    // each hit, so that none is carried over.
    for (bool saved : {true, false}) {  // Last Frost, which works once
        left().curHp = FullHp;
        left().addHp(nullptr, -FullHp * 0.8);
        EXPECT_EQ(hit(right(), left()) == 0, saved);
        buffs.removeHeroBuffById(left(), BuffId::Invincible);
    }
}

// A buff from the record's list must reach the left side and leave the enemy's own figures alone.
// The defaults are the results without it, so each case names only what its buff changes.
TEST(TeamBuffs, WorkOnTheirWholeSideAndOnlyThere) {
    struct Case {
        BattleBuff buff;
        double dealt = 1000, taken = 1000, maxHp = FullHp, morale = 100;
    };
    // 704 and 5020 change none of these four figures, and their cases make sure of that.
    const Case cases[] = {
        {.buff = {601}, .taken = 0},
        {.buff = {602}, .dealt = 1200},
        {.buff = {701, 0.5}, .maxHp = FullHp * 1.5},
        {.buff = {702, 0.1}, .dealt = 1100},
        {.buff = {703, 0.2}, .taken = 800},
        {.buff = {704, 0.1}},
        {.buff = {30002}, .dealt = 900},
        {.buff = {5010, 1, 30}, .morale = 130},
        {.buff = {5020, 0.5}},
    };
    for (auto& test : cases) {
        SCOPED_TRACE(test.buff.Id);
        // The enemy needs an attack too, because the last check lets him strike back.
        BattleInfo info = recordOf({{1}, {2, {SkillId_NormalAttack}}}, {{1, {SkillId_NormalAttack}}});
        info.Self[0].BuffList = {test.buff};
        Sparring fight(info);
        // Morale is summed over both heroes, so the 30 of buff 5010 shows as 130 however it is
        // divided.
        EXPECT_EQ(fight.left(1).curMp + fight.left(2).curMp, test.morale);
        // Slot 2 is measured from here on, to show that the buff reaches more than the first hero.
        EXPECT_EQ(fight.left(2).curHp, test.maxHp);
        EXPECT_ABOUT(fight.hit(fight.left(2), fight.right()), test.dealt);
        EXPECT_ABOUT(fight.hit(fight.right(), fight.left(2)), test.taken);
    }
}
