// The legends and the flags.
#include "game/common/tables/formation_tables.h"
#include "tests/battle/sparring.h"

// powerOf divides FightValue by 100 in ints before the table value comes in, so a legend's power
// is 1000 times that value. A FightValue that is no multiple of 100 would lose its remainder
// there.
constexpr int FightValue = 100000, SkillLevel = 10;
// The row is the one withLegend gives as the active skill: legend 4 takes row 401 at level 10.
// Both sides of the comparison must use the same level.
static double powerOf(int formationId) {
    return FightValue / 100 * qnFormationSkillCsvTable[formationId * 100 + 1].valueAt(SkillLevel);
}

// Passives are given as places within the legend's hundred, so withLegend(2, {3, 5}) adds 203 and
// 205 to the active 201. Only the left side gets the legend.
static BattleInfo withLegend(int formationId, std::vector<int> places = {}, int seed = 1) {
    BattleInfo info = recordOf(fullSide({1, {SkillId_NormalAttack}}), fullSide({1, {SkillId_NormalAttack}}));
    info.RandomSeed = seed;
    // powerOf computes with this same number, so the expected damage holds only while the two
    // agree.
    info.Self[0].RoleBaseInfo.FV = FightValue;
    BattleFormation& legend = info.Self[0].Formation;
    // Energy starts at 100 because fire() gives its command at once and expects it to be accepted.
    legend = {.FormationId = formationId,
              .SkillList = {{formationId * 100 + 1, ESkillType::Active, SkillLevel}},
              .Energy = 100};
    for (int place : places) legend.SkillList.push_back({formationId * 100 + place});
    return info;
}

// Returns the number of frames it took.
static int fire(Sparring& fight) {
    // The command needs one tick before darkness and frozen heroes can be seen. The loop then ends
    // with the firing, and by that moment nobody on either side may still be frozen.
    Battle& battle = fight.battle;
    int start = battle.now();
    EXPECT_TRUE(battle.command(Command::Legend));
    battle.tick();
    EXPECT_TRUE(battle.isLegendDarkening() && fight.left().isFrozen());
    while (battle.isLegendFiring()) battle.tick();
    EXPECT_FALSE(battle.isLegendDarkening() || std::ranges::any_of(battle.everybody(), &qnHero::isFrozen));
    // The clock counts ten to a frame, so a firing of 970 ticks is returned as 97.
    return (battle.now() - start) / 10;
}

TEST(Legends, EachFiresInItsOwnWay) {
    struct Case {
        int id, frames;
        double damage;
        int buffOfFriends = 0;
    };
    // The damage is the sum over the whole right team, compared exactly. A normal attack landing
    // during the firing would therefore break it, as would a foe dying early.
    for (auto test : {Case{1, 97, 18 * powerOf(1)},
                      {2, 85, 5 * powerOf(2)},
                      {3, 70, 0, BuffId::PlainShield},
                      {4, 155, 6 * powerOf(4), BuffId::FireShield},
                      {5, 70, powerOf(5)},
                      {6, 100, 0}}) {
        SCOPED_TRACE(test.id);
        Sparring fight(withLegend(test.id));
        // Slot 3 is killed first to tell the sixth legend from the others: it must bring him back
        // with powerOf(6) health, while after the other five he stays at 0.
        fight.left(3).addHp(nullptr, -FullHp);
        EXPECT_EQ(fire(fight), test.frames);
        EXPECT_EQ(lost(fight.battle.right), test.damage);
        EXPECT_EQ(fight.battle.left.legend.legender->damageStat, test.damage);
        EXPECT_EQ(fight.left(3).curHp, test.id == 6 ? powerOf(6) : 0);
        // A buffOfFriends of 0 means that no shield is expected, and the check passes without
        // looking.
        EXPECT_TRUE(!test.buffOfFriends || fight.left(6).has(test.buffOfFriends));
    }
}

TEST(Legends, OnlyTheFifthGoesThroughShieldsAndImmunity) {
    // The setup differs from a plain firing by passive 9, by foes at 40 percent health and by
    // their buff. Together they must stop legends 1 and 4 entirely and leave the fifth with 1.3
    // times its power.
    for (auto [id, damage] : {std::pair{1, 0.0}, {4, 0.0}, {5, powerOf(5) * 1.3}}) {
        Sparring fight(withLegend(id, {9}));
        for (qnHero* enemy : fight.battle.right.heros) {
            enemy->curHp = FullHp * 0.4;
            fight.give(*enemy, BuffId::Invincible);
        }
        fire(fight);
        EXPECT_EQ(6 * FullHp * 0.4 - fight.battle.right.getCurTotalHp(), damage) << id;
    }
}

TEST(Legends, TheirPassivesAddToAFiringOnlyWhenTheyAreOn) {
    // The returned function outlives this call, so it has to capture buffId by value.
    auto leaves = [](int buffId) {
        return [buffId](Sparring& fight) {
            return std::ranges::any_of(fight.battle.everybody(), [&](qnHero* hero) { return hero->has(buffId); });
        };
    };
    auto takesMoreThan = [](double damage) {
        return [damage](Sparring& fight) { return lost(fight.battle.right) > damage; };
    };
    // Keys are legend times 100 plus place: 409 is fired as legend 4 with place 9. Each sign must
    // be something the bare legend never leaves behind, since it is also tested with the passive
    // off.
    const std::map<int, std::function<bool(Sparring&)>> signs = {
        {104, leaves(BuffId::Torn)},
        {109, takesMoreThan(18 * powerOf(1))},
        {204, leaves(BuffId::Dazed)},
        {209, takesMoreThan(5 * powerOf(2))},
        {304, leaves(BuffId::Strengthened)},
        {309, leaves(BuffId::IceShield)},
        {404, leaves(BuffId::Burning)},
        {409, leaves(BuffId::Melting)},
        {504, leaves(BuffId::LockedOn)},
        {609, leaves(BuffId::Invincible)},
        {604, [](Sparring& fight) { return fight.battle.left.getLivedHeroCount() == SlotCount; }},
    };
    for (auto& [passive, shows] : signs)
        for (bool on : {false, true}) {
            bool seen = false;
            // Some signs may need luck. With the passive on, one of 60 seeds has to show it and
            // the search stops there; with it off, five seeds must all pass without it.
            for (int seed = 1; seed <= (on ? 60 : 5) && !seen; ++seed) {
                Sparring fight(withLegend(passive / 100, on ? std::vector{passive % 100} : std::vector<int>{}, seed));
                // Two friends are dead before the firing, which gives 604 its meaning: all six
                // alive afterwards is more than legend 6 may manage without that passive.
                for (int slot : {2, 3}) fight.left(slot).addHp(nullptr, -FullHp);
                fire(fight);
                seen = shows(fight);
            }
            EXPECT_EQ(seen, on) << passive;
        }
}

TEST(Legends, TheirPassivesChangeFriendsAndFoesAndAreLoggedOnce) {
    Sparring fight(withLegend(2, {3, 5, 7, 8}));
    // Nothing has been fired or ticked yet, so the four entries, one for each place given, and the
    // changed attributes below come from setting up the fight alone.
    EXPECT_EQ(fight.logged(REPORT_TYPE_LEGENDPASSIVE), 4);
    EXPECT_NEAR(fight.left(6).curHp, FullHp * 1.1, 1);
    EXPECT_EQ(fight.left(6).attr(EAttrType::Hit), 115);
    EXPECT_EQ(fight.right(6).attr(EAttrType::PhysicAttack), 900);
    EXPECT_EQ(fight.right(6).attr(EAttrType::Hit), 100);

    // Health is put to 1 so that the expected 1101 is plainly a gain of 1100 from a single hit.
    fight.left().curHp = 1;
    fight.hit(fight.left(), fight.right());
    EXPECT_NEAR(fight.left().curHp, 1101, 1);  // each hit heals
}

TEST(Legends, BothFireByThemselvesBetweenPlayers) {
    BattleInfo info = withLegend(1);
    // withLegend arms the left side only, so the enemy borrows the formation from a second record.
    // No command is given in this test.
    info.Enemy[0].Formation = withLegend(3).Self[0].Formation;
    Sparring fight(info, COMBAT_TYPE_ARENA);
    fight.runToRound(7);
    EXPECT_EQ(fight.logged(REPORT_TYPE_LEGENDLEFT), 1);
    EXPECT_EQ(fight.logged(REPORT_TYPE_LEGENDRIGHT), 1);
}

static BattleInfo withFlag(int skillId) {
    BattleInfo info = recordOf(fullSide({1, {SkillId_NormalAttack}}), fullSide({1, {SkillId_NormalAttack}}));
    // The search result is used unchecked: a skill passed in must have a flag row without a
    // change.
    const FlagRow& flag =
        *std::ranges::find_if(qnFlagTable, [=](auto& row) { return row.skillid == skillId && !row.change; });
    // Two stars above the initial ones make the expected bonus baseVar + 2 * growthVar.
    info.Self[0].Flag = {flag.id, flag.initStar + 2};
    return info;
}

TEST(Flags, TheirBonusesGrowWithTheirStars) {
    constexpr std::array AgainstThisHit = {11, 12, 13, 14, 16,
                                           18, 21, 22, 24};  // against strength, single, physical, normal hits
    for (int skillId = 10; skillId <= 24; ++skillId) {
        SCOPED_TRACE(skillId);
        BattleInfo info = withFlag(skillId);
        const FlagRow& flag = qnFlagTable[info.Self[0].Flag.TemplateId];
        double value = flag.baseVar + 2 * flag.growthVar;
        // The fight without a flag gets the same seed, and both fights deal their hits in the same
        // order, so the random part cancels out in the ratio.
        Sparring fight(info), without(withLegend(0, {}, int(info.RandomSeed)));
        auto share = [&](auto measure) { return measure(fight) / measure(without); };
        // Flag 10 raises the hits dealt, those in AgainstThisHit lower the hits taken, and the
        // rest must leave both ratios at 1. A value of 0.1 would give 1.1 or 0.9.
        EXPECT_NEAR(share([](Sparring& it) { return it.hit(it.left(), it.right()); }), skillId == 10 ? 1 + value : 1,
                    0.002);
        EXPECT_NEAR(share([](Sparring& it) { return it.hit(it.right(), it.left()); }),
                    std::ranges::count(AgainstThisHit, skillId) ? 1 - value : 1, 0.002);
    }
}

TEST(Flags, FiveActOnceInTheirRound) {
    struct Case {
        int skillId, round;
        bool (*hasActed)(Sparring&);
    };
    const Case cases[] = {
        {10, 1, [](Sparring& fight) { return fight.left(6).curMp == 60; }},
        {11, 3, [](Sparring& fight) { return fight.right(4).has(BuffId::Stunned); }},
        {12, 2, [](Sparring& fight) { return fight.right(5).curMp == 0; }},
        {13, 3, [](Sparring& fight) { return fight.left(2).curHp == FullHp; }},
        {14, 1, [](Sparring& fight) { return fight.left(6).curHp == FullHp * 1.2; }},
    };
    for (auto& test : cases) {
        SCOPED_TRACE(test.skillId);
        BattleInfo info = withFlag(test.skillId);
        info.Enemy[0].HeroList[3].FV = info.Enemy[0].HeroList[4].FV = 50;
        Sparring fight(info);
        // Gives flag 12 something to take away, or an mp of 0 could prove nothing.
        fight.right(5).curMp = 40;
        // Flag 13 acts in round 3 and needs someone to revive. The first hero dies earlier but is
        // marked as replaced, so the flag has to pass over him and choose the second.
        if (test.skillId == 13) {
            fight.runToRound(1);
            fight.left(1).asModel = Mirror::Over;  // whom the fox's mirror has replaced, nothing brings back
            fight.left(1).addHp(nullptr, -FullHp);
            fight.runToRound(2);
            fight.left(2).addHp(nullptr, -FullHp);
        }
        ASSERT_TRUE(fight.until([&] { return fight.logged(REPORT_TYPE_FLAGSKILL); }));
        EXPECT_EQ(fight.battle.rounds.getCurRound(), test.round);
        EXPECT_TRUE(test.hasActed(fight));
        // A fresh death tempts the reviving flag to act again. Twice FullHp is enough even where
        // flag 14 has raised health to 1.2 times that, and round 5 lies beyond every round in the
        // table.
        fight.left(3).addHp(nullptr, -2 * FullHp);
        fight.runToRound(5);
        EXPECT_EQ(fight.logged(REPORT_TYPE_FLAGSKILL), 1);
    }
}
