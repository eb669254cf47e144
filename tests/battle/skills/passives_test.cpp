// Learned skills that are always active.
#include "tests/battle/sparring.h"

// A normal attack for each element, which does 1000 damage from any slot.
constexpr int Lightning = 12110, Blood = 10100, Fire = 10010, Poison = 11120, Water = 10030;

// Percent from the table as a factor: 20 becomes 0.2.
static double ratioOf(int skillId) { return qnHeroSkillTable[skillId].baseRatio / 100.0; }

namespace {

// A hero with chosen passives in slot 2 faces a full side whose slot 2 has the Fire attack. Tests
// strike with hit() for one blow, or takeTurn() when cooldowns and active skills matter.
struct Passives : Sparring {
    Passives(int attack, std::vector<int> passives)
        : Sparring({{2, skillsOf(attack, passives)}}, fullSide({2, {Fire}})) {}
    // The attack goes in twice, as normal attack and as big skill, so both do the same damage and
    // any difference comes from the passives. Blood with {203, 205} becomes {Blood, Blood, 203,
    // 205}.
    static std::vector<int> skillsOf(int attack, std::vector<int> passives) {
        passives.insert(passives.begin(), {attack, attack});
        return passives;
    }
    qnHero &hero = left(2), &enemy = right(2);
};

}

TEST(PassiveSkills, ThoseOfHitsNeedTheirElementAndTheirCondition) {
    constexpr bool Raises = true;
    // The conditions are negative so that they cannot be mistaken for buff ids, which are
    // positive.
    enum Needs { Nothing, BigSkill = -1, Critical = -2 };  // or a buff on the target
    // A skill that raises must multiply the damage by 1 + ratio; leaves is the buff that the
    // target must then have, or 0.
    struct Case {
        int skillId, attack;
        std::vector<int> needs;
        bool raises;
        int leaves = 0;
    };
    const Case cases[] = {
        {108, Lightning, {}, Raises, 113},
        {206, Blood, {}, Raises, 104},
        {207, Blood, {Critical}, Raises},
        {209, Blood, {Critical}, false, 123},
        {305, Fire, {}, Raises, 105},
        {306, Fire, {401}, Raises},
        {307, Fire, {BigSkill}, Raises},
        {308, Fire, {BigSkill}, Raises},
        {309, Fire, {BigSkill, 105}, false, 122},
        {405, Poison, {}, Raises, 106},
        {406, Poison, {106}, false, 102},
        {407, Poison, {106}, false, 120},
        {506, Water, {}, Raises, 125},
        {507, Water, {BigSkill, 125}, false, 126},
    };
    // Each skill is tried once with everything it needs and once for each thing it could lack: 309
    // runs four times, without the element, the big skill and buff 105 in turn. The cast to int
    // matters, since compared with an unsigned size -2 would be huge and the loop would not run.
    for (auto& test : cases)
        for (int lacking = -2; lacking < int(test.needs.size()); ++lacking) {  // -2: nothing; -1: the element
            SCOPED_TRACE(format("skill %d, lacking %d", test.skillId, lacking));
            // Without its element, a skill gets a Fire attack, or Water if Fire is its own.
            Passives fight(lacking != -1 ? test.attack : test.attack == Fire ? Water : Fire, {test.skillId});
            std::vector<int> needs = test.needs;
            if (lacking >= 0) needs.erase(needs.begin() + lacking);
            for (int need : needs)
                if (need > 0) fight.give(fight.enemy, need, 9);
            bool critical = std::ranges::count(needs, Critical), acts = lacking == -2;
            if (critical) fight.hero.mods.add(Mod::AttackViolentRate, 1000);

            double damage = fight.hit(fight.hero, fight.enemy, std::ranges::count(needs, BigSkill));
            // A skill that leaves its target frozen brings the damage of that hit down to 0.7.
            double frost = acts && test.leaves == BuffId::Frozen ? 0.7 : 1;
            // For a skill that needs a critical hit and has a ratio of 0.5, the damage is 2 * 1.5
            // = 3 times Attack. Without its element it is 2 times, and without the critical hit 1
            // time.
            EXPECT_ABOUT(damage,
                         Attack * (critical ? 2 : 1) * (acts && test.raises ? 1 + ratioOf(test.skillId) : 1) * frost);
            EXPECT_EQ(fight.enemy.has(test.leaves), acts && test.leaves);
            // Counts the call as well, so a passive that acts without visible effect is still
            // caught.
            EXPECT_EQ(fight.hero.getSkillById(test.skillId)->callNumber, acts);
        }
}

TEST(PassiveSkills, OneFiresWithEveryHitOfATurnAndThenCoolsDown) {
    Sparring fight({{2, {Blood, 0, 202, 206}}}, fullSide());  // Blood Curse with Open Wounds
    qnBaseSkill& wounds = *fight.left(2).getSkillById(206);
    fight.runToRound(3);
    // Skill 202 hits six slots three times, and each of these 18 hits sets off skill 206. Up to
    // the next round only one more follows.
    EXPECT_EQ(wounds.callNumber, 18);
    fight.runToRound(4);
    EXPECT_EQ(wounds.callNumber, 19);
}

TEST(PassiveSkills, TheirOrderCounts) {
    // Skill 206 leaves a buff on the target. If 208 comes after it in the list, the same hit
    // already heals; if it comes before, it heals nothing.
    for (auto [order, healed] : {std::pair{std::vector{206, 208}, 1120}, {{208, 206}, 0}}) {  // Open Wounds and Drain
        Passives fight(Blood, order);
        fight.hero.curHp = 1;
        fight.hit(fight.hero, fight.enemy);
        EXPECT_ABOUT(fight.hero.curHp - 1, healed);
    }
}

TEST(PassiveSkills, BloodBreaksShieldsAndSplashesBehind) {
    Passives fight(Blood, {203, 205});
    // The shield could absorb the whole hit, so the full loss below proves that it was broken.
    fight.give(fight.enemy, BuffId::PlainShield, FullHp);
    fight.hit(fight.hero, fight.enemy);
    EXPECT_ABOUT(lost(fight.enemy), Attack);
    EXPECT_ABOUT(lost(fight.right(5)), Attack * ratioOf(205));
}

TEST(PassiveSkills, BoltsSetOffNoFurtherBolts) {
    for (bool highVoltage : {false, true}) {
        // A skill id of 0 leaves the place empty.
        Passives fight(Lightning, {106, 107, highVoltage ? 109 : 0});
        fight.takeTurn(fight.hero);
        double bolts = Attack * (ratioOf(106) + ratioOf(107)) * (highVoltage ? 1 + ratioOf(109) : 1);
        // The sum over the whole side, since it does not matter here whom the bolts strike. Bolts
        // that set off others would push it above the attack and its two bolts.
        EXPECT_ABOUT(lost(fight.battle.right), Attack + bolts);
        EXPECT_EQ(fight.logged(REPORT_TYPE_BUFFENTER), highVoltage ? 2 : 0);
    }
}

TEST(PassiveSkills, EachCrystalCarriesTheValueOfItsOwnThrow) {
    Passives fight(Water, {508, 509});
    double weak = fight.hit(fight.hero, fight.right(1));
    // Raised between the two throws, while the first is still to land. If the value were read on
    // landing, slot 4 would suffer the strong share as well.
    fight.hero.mods.add(Mod::PhysicAttack, 9 * Attack);
    double strong = fight.hit(fight.hero, fight.right(3));
    fight.wait(2);
    double share = ratioOf(508) * (1 + ratioOf(509));
    EXPECT_ABOUT(lost(fight.right(4)), weak * share);
    EXPECT_ABOUT(lost(fight.right(6)), strong * share);
    // Slot 5 is next to both slots behind the targets and gets a share of each throw.
    EXPECT_ABOUT(lost(fight.right(5)), (weak + strong) * share);
    EXPECT_TRUE(fight.right(4).has(BuffId::Slowed));
}

TEST(PassiveSkills, AViciousBrewMakesEveryDoseCountOneMore) {
    Passives fight(Poison, {405, 406, 408, 409});
    auto layers = [&](int slot) { return fight.buffs.layersOf(fight.right(slot), BuffId::Poisoned); };
    // Each hit adds 2 layers. The fifth would make 10, but the count stops at 9 and 3 are then
    // taken off, which leaves 6.
    for (int expected : {2, 4, 6, 8, 9 - 3}) {
        fight.hit(fight.hero, fight.enemy);
        EXPECT_EQ(layers(2), expected);
    }
    // The slot behind the target fills up to 9 and loses none, and slot 4 stays clear.
    EXPECT_EQ(layers(5), 9);
    EXPECT_EQ(layers(4), 0);
}

TEST(PassiveSkills, APoisonedBladeChangesTheElement) {
    // Skill 405 acts only with a Poison hit, and the hero's attack is Fire, so any poison proves
    // that 403 changed the element.
    Passives fight(Fire, {403, 405});
    fight.takeTurn(fight.hero);
    fight.takeTurn(fight.hero);
    EXPECT_TRUE(fight.enemy.has(BuffId::Poisoned));
}

TEST(PassiveSkills, FasterThanLightReadiesTheOtherLightningSkills) {
    Passives fight(Lightning, {102, 501, 104});
    for (int turn = 0; turn < 3; ++turn) fight.takeTurn(fight.hero);
    // Skill 102 is ready again; 501 is of another element and 104 does not ready itself, so both
    // still cool down.
    for (auto [skillId, cooling] : {std::pair{102, false}, {501, true}, {104, true}})
        EXPECT_EQ(fight.hero.getSkillById(skillId)->isCoolDowning(), cooling) << skillId;
}

TEST(PassiveSkills, ALightningRodUndoesOneDeath) {
    Passives fight(Lightning, {105});
    // Less than the 1000 of one hit, so each of the two hits below would kill. The first is undone
    // and stuns the attacker; the second is not.
    fight.hero.curHp = 500;
    fight.hit(fight.enemy, fight.hero);
    EXPECT_EQ(fight.hero.curHp, 500);
    EXPECT_TRUE(fight.enemy.has(BuffId::Stunned));
    fight.hit(fight.enemy, fight.hero);
    EXPECT_TRUE(fight.hero.isDie());
}

TEST(PassiveSkills, WardsAndThirstKeepTheirHeroAlive) {
    Passives fight(Water, {204, 210, 505, 510});
    EXPECT_ABOUT(fight.hit(fight.enemy, fight.hero), Attack * (1 - ratioOf(204)));
    // What the ward keeps from the hit comes back as a shield of the same size.
    EXPECT_ABOUT(fight.buffs.absorbOf(fight.hero, BuffId::BloodShield).left, Attack * ratioOf(204));

    // With 1 health the enemy dies of the next hit, and the hero's own health afterwards is
    // practically the heal alone.
    fight.hero.curHp = fight.enemy.curHp = 1;
    fight.use(fight.hero, qnBaseSkill::NormalAttack);
    EXPECT_NEAR(fight.hero.curHp, FullHp * ratioOf(210) * (1 + ratioOf(510)), 3);
    EXPECT_EQ(fight.buffs.absorbOf(fight.hero, BuffId::PlainShield).left, FullHp * ratioOf(505));
}

TEST(PassiveSkills, SomeChangeTheirHeroAsHeComesIn) {
    Passives fight(Fire, {110, 310, 410});
    EXPECT_ABOUT(fight.hit(fight.hero, fight.enemy), Attack * (1 + ratioOf(110)));
    // Both directions are measured: 110 raises what the hero deals, and 410 lowers what he takes.
    EXPECT_ABOUT(fight.hit(fight.enemy, fight.hero), Attack * (1 - ratioOf(410)));
}

TEST(PassiveSkills, TheLastSparkAnswersOnlyCloseToDeath) {
    Passives fight(Fire, {304});
    fight.hero.curHp = 31000;
    fight.takeTurn(fight.enemy);
    EXPECT_EQ(lost(fight.enemy), 0);
    // The enemy's hit takes 1000 and leaves 20000. The answer costs the hero all but the last
    // point and does the same 20000 to the enemy. At 31000 above, 30000 were left and nothing
    // happened.
    fight.hero.curHp = 21000;
    fight.takeTurn(fight.enemy);
    EXPECT_ABOUT(lost(fight.enemy), 20000);
    EXPECT_EQ(fight.hero.curHp, 1);
    EXPECT_TRUE(fight.hero.has(BuffId::Soul));
    EXPECT_EQ(fight.logged(REPORT_TYPE_HEROEND), 2);
}
