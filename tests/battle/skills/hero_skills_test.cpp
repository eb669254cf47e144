// What heroes' skills do to a full field. The hero stands in slot 2, and so faces slots 2 and 5.
#include "tests/battle/sparring.h"

using BySlot = std::array<double, SlotCount>;
// An index into a fighter's skill list, counted from 0: the normal attack is at 0, the hero's big
// skill at 1, and a learned skill goes behind them.
constexpr int Learned = 2;

// The table holds percent, so a baseRatio of 150 becomes 1.5.
static double ratioOf(int skillId) { return qnHeroSkillTable[skillId].baseRatio / 100.0; }
// A hero's skill id is his template id with one more digit: 10131 gives 1013. Ids below 1000 are
// learned skills that belong to no hero, and give 0.
static int ownerOf(int skillId) { return skillId < 1000 ? 0 : skillId / 10; }
// The last digit of a hero's skill is its index in the skill list: 10130 goes to 0 and 10131 to 1.
// It has to stay within 0 to 2, because carrier() makes room for three skills.
static int placeOf(int skillId) { return skillId < 1000 ? Learned : skillId % 10; }

namespace {

// On each side, slot 6 is the weakest, and everybody can still be healed.
struct Field : Sparring {
    // Both sides are full, so a skill that spreads too far or picks the wrong slot shows up on
    // somebody. Health is set after the base has built the battle, and change() later measures
    // against the same startHp(), so the two must go on using one formula.
    explicit Field(int skillId)
        : Sparring(fullSide(carrier(skillId)), fullSide({.templateId = ownerOf(skillId)})), skillId(skillId) {
        // Written straight into curHp, past any healing or damage code, so that nothing is set off
        // before the cast.
        for (qnHero* unit : battle.everybody()) unit->curHp = startHp(unit->slot);
    }
    // A fighter for slot 2 whose skill list is empty but for a normal attack and the tested skill.
    // If the tested skill is itself a normal attack, its place is 0 and it replaces the generic
    // one.
    static Fighter carrier(int skillId) {
        Fighter fighter{2, {SkillId_NormalAttack, 0, 0}, ownerOf(skillId)};
        fighter.skills[placeOf(skillId)] = skillId;
        return fighter;
    }
    // A quarter of FullHp makes slot 6 the clear choice of skills that look for the weakest, and
    // half of it leaves the others room for a heal to be measured.
    static double startHp(int slot) { return slot == 6 ? FullHp / 4 : FullHp / 2; }
    // Positive after healing, negative after damage; what a shield absorbs does not show here.
    static double change(const qnHero& unit) { return unit.curHp - startHp(unit.slot); }

    void cast() { use(hero, placeOf(skillId)); }
    // Health lost, counted in plain hits of the skill. With a ratio of 1.5, a loss of 3 * Attack
    // is 2 hits. This keeps the expected numbers below valid when a ratio in the table changes.
    double hitsOn(int slot) { return -change(right(slot)) / (Attack * ratioOf(skillId)); }
    // Sees only buffs that have an icon, in the order in which iconsOf() gives them. The tests
    // compare whole vectors, so this order counts: skill 23011 must leave 106 before 102.
    std::vector<int> buffsOn(const qnHero& unit) {
        std::vector<int> ids;
        for (auto& icon : buffs.iconsOf(unit)) ids.push_back(icon.buffId);
        return ids;
    }
    const int skillId;
    qnHero& hero = left(2);
};

}

// The tolerance is 2.5% of the expected hits: 6 hits may be off by 0.15. For 0 hits it is 0 as
// well, so a slot that should be spared must not lose a single point.
#define EXPECT_HITS(field, slot, hits) EXPECT_NEAR((field).hitsOn(slot), hits, (hits) * 0.025) << "on slot " << (slot)

TEST(HeroSkills, EveryNormalAttackHitsStraightAheadAndComesHome) {
    int attacks = 0;
    for (auto& row : qnHeroSkillTable) {
        // Takes the heroes' own normal attacks, whose ids end in 0 and therefore go to index 0 of
        // the skill list.
        if (row.type != 1 || row.id > 100000 || row.id % 10) continue;
        SCOPED_TRACE(row.id);
        ++attacks;
        Field field(row.id);
        field.cast();
        // The comparison serves as the number of hits: 1 for slot 2 and 0 for the other slots.
        for (int slot = 1; slot <= SlotCount; ++slot) EXPECT_HITS(field, slot, slot == 2);
        EXPECT_EQ(field.hero.position(), field.hero.fixPosition);
        // A flight must have started exactly when the row names a flying effect. Skill 18010 is
        // the exception and must start none.
        EXPECT_EQ(field.battle.flightCount > 0, row.flyEffectId != 0 && row.id != 18010)
            << "the hero shoots only when idle";
    }
    // Without this, a filter that matches no rows would let the test pass with nothing checked.
    EXPECT_GE(attacks, 60);
}

// Each row gives the hits for slots 1 to 6, then the buffs left on those who were hit, then the
// buffs that the hero himself gains. Skill 12031, for example, hits slots 2 and 5 twice each and
// leaves nothing.
TEST(HeroSkills, AttacksHitWhomTheyShouldAndLeaveTheirBuffs) {
    constexpr BySlot All = {1, 1, 1, 1, 1, 1}, AllThrice = {3, 3, 3, 3, 3, 3}, Weakest = {0, 0, 0, 0, 0, 1};
    // Fills index 1, which is slot 2; the slots not named become 0.
    auto ahead = [](double hits) { return BySlot{0, hits}; };
    struct Case {
        int skillId;
        BySlot hits;
        std::vector<int> leaves{}, gains{};
    };
    // clang-format off
    const Case cases[] = {
        {10101, ahead(6)}, {10121, All}, {10131, ahead(2), {113}}, {10911, Weakest}, {10921, ahead(3)},
        {11021, ahead(1), {101}}, {11071, ahead(1), {105}}, {11111, {0.1, 1, 0.1, 0.1, 0.1, 0.1}}, {11131, ahead(1)},
        {11911, ahead(1), {105}}, {11921, ahead(3)}, {12011, AllThrice, {120}}, {12031, {0, 2, 0, 0, 2, 0}}, {12101, All},
        {12111, ahead(6)}, {12131, {0, 1, 0, 0, 2, 0}}, {12911, ahead(1), {}, {110}}, {12931, All, {120}},
        {13021, All, {117}}, {13041, ahead(3), {106}}, {14021, ahead(3)}, {15911, {0, 1, 0, 0, 2, 0}}, {16021, ahead(1)},
        {16031, All, {105}, {114}}, {17011, All, {105}}, {18021, ahead(1), {120}}, {18041, Weakest},
        {18051, ahead(1), {105}}, {18931, ahead(1)}, {20011, Weakest, {108}}, {20911, {0, 0, 0, 3, 3, 3}},
        {21011, Weakest, {101}}, {22011, {0, 0, 0, 5, 5, 5}}, {23011, {0, 0, 0, 0, 0, 2}, {106, 102}}, {24011, ahead(1)},
        {101, ahead(3)}, {102, ahead(3)}, {201, Weakest}, {202, AllThrice}, {301, ahead(1)}, {302, {1, 1, 1}},
        {401, AllThrice}, {402, {0, 1, 0, 0, 1, 0}}, {501, ahead(1)},
    };
    // clang-format on
    for (auto& test : cases) {
        SCOPED_TRACE(test.skillId);
        // A new field for each case, so that no damage, buff or cooldown carries over.
        Field field(test.skillId);
        field.cast();
        for (int slot = 1; slot <= SlotCount; ++slot) {
            EXPECT_HITS(field, slot, test.hits[slot - 1]);
            // Whoever was hit must have exactly the listed buffs, and whoever was not hit must
            // have none.
            EXPECT_EQ(field.buffsOn(field.right(slot)), test.hits[slot - 1] ? test.leaves : std::vector<int>{}) << slot;
        }
        EXPECT_EQ(field.buffsOn(field.hero), test.gains);
        EXPECT_EQ(field.hero.position(), field.hero.fixPosition);
        // One cast counts as one call, however many blows it deals: 12011 hits six slots three
        // times and still gives 1.
        EXPECT_EQ(field.hero.curSkill->callNumber, 1);
        // Of the skills listed, only the learned ones have a cooldown.
        EXPECT_EQ(field.hero.curSkill->isCoolDowning(), test.skillId < 1000);
    }
}

TEST(HeroSkills, HelpGoesToWhomItShould) {
    // What one group of allies receives. A skill with two groups, such as 10111, lists two gifts:
    // slot 2 is healed and gets buff 115, while slot 6 only gets 116.
    struct Gift {
        std::vector<int> slots;
        double heal = 0, shield = 0;  // multiples of the skill's ratio
        std::vector<int> buffs{};
    };
    // The neighbours of slot 2 are 1 and 3 beside it and 5 behind it.
    const std::vector<int> Self = {2}, Near = {1, 3, 5}, SelfAndNear = {1, 2, 3, 5}, Weakest = {6},
                           All = {1, 2, 3, 4, 5, 6};
    const Gift guarded = {Weakest, 0, 0, {116}};
    const std::map<int, std::vector<Gift>> cases = {
        {10031, {{All, 0, FullHp, {405, 107}}}},
        {10111, {{Self, FullHp, 0, {115}}, guarded}},
        {11061, {{All, 0, 0, {109}}}},
        {11121, {{Self, FullHp, 0, {408}}}},
        {12041, {{SelfAndNear, Attack, 0, {107}}}},
        {12121, {{SelfAndNear, 0, FullHp, {407}}}},
        {14011, {{Self, FullHp, 0, {408, 115}}, guarded}},
        {15011, {{All, 0, FullHp, {407, 119}}}},
        {16041, {{Self, 0, FullHp, {401, 115}}, guarded}},
        {17021, {{Weakest, Attack}}},
        {17911, {{Weakest, Attack, Attack, {401}}}},
        {18011, {{Weakest, Attack, Attack, {401}}}},
        {18031, {{SelfAndNear, 0, FullHp, {401}}}},
        {18921, {{Near, 0, 0, {109}}}},
        {19011, {{Self, FullHp, FullHp, {407}}}},
        {19021, {{Self, 0, FullHp, {405}}}},
        {19031, {{SelfAndNear, Attack}}},
        {303, {{SelfAndNear, 0, 0, {110, 402}}}},
        {403, {{Self, 0, 0, {124}}}},
        {404, {{Self, 0, 0, {408, 115}}, guarded}},
        {502, {{All, 3 * Attack, 1.5 * Attack, {401}}}},
        {503, {{Weakest, Attack, 0, {107}}}},
    };
    for (auto& [skillId, gifts] : cases) {
        Field field(skillId);
        field.cast();
        for (qnHero* ally : field.battle.left.heros) {
            SCOPED_TRACE(format("skill %d, slot %d", skillId, ally->slot));
            auto found =
                std::ranges::find_if(gifts, [&](auto& gift) { return std::ranges::count(gift.slots, ally->slot); });
            // An ally whom no gift names is compared with an empty one, so he must have no heal,
            // no shield and no buff.
            Gift gift = found == gifts.end() ? Gift{} : *found;
            // The gift already contains FullHp or Attack, and the ratio scales it: 502 heals 3 *
            // Attack * ratio and shields half as much. The tolerance is one point of health, not a
            // percentage.
            EXPECT_NEAR(Field::change(*ally), gift.heal * ratioOf(skillId), 1);
            EXPECT_NEAR(field.buffs.caclAbsorbShield(*ally), gift.shield * ratioOf(skillId), 1);
            EXPECT_EQ(field.buffsOn(*ally), gift.buffs);
        }
    }
}

TEST(HeroSkills, ThreeGuardOneNeighbourByChance) {
    for (int skillId : {14911, 23911, 504}) {
        Field field(skillId);
        field.cast();
        // An assertion, because the next lines follow the pointer.
        ASSERT_TRUE(field.hero.protects) << skillId;
        // Chance picks the neighbour, so the test accepts each of them: slots 1, 3 and 5 are the
        // odd ones.
        EXPECT_EQ(field.hero.protects->slot % 2, 1);
        EXPECT_EQ(field.hero.protects->protectedBy, &field.hero);
    }
}

TEST(HeroSkills, SomeHitHarderOnWhatTheTargetHas) {
    // The target has layers of buffId before the blow. Afterwards it must have thenBuff with
    // thenLayers; 0 means that no buff is checked.
    struct Case {
        int skillId, buffId, layers;
        double hits;
        int thenBuff = 0, thenLayers = 0;
    };
    // Skill 13011 is expected to do 4 hits by its ratio and a flat 4 * Attack on top. Dividing by
    // the ratio turns the flat part into hits as well: at a ratio of 0.5 it counts as 8, which
    // makes 12.
    for (auto test : {Case{10121, 106, 1, 2},
                      {17011, 105, 1, 2},
                      {16021, 113, 1, 2, 113, 2},
                      {24011, 106, 5, 1, 122},
                      {13011, 113, 1, 4 + 4 / ratioOf(13011), 113, 3}}) {
        SCOPED_TRACE(test.skillId);
        Field field(test.skillId);
        field.hero.mods.add(Mod::AttackUnhitRate, 1000);
        field.give(field.right(2), test.buffId, test.layers);
        field.cast();
        EXPECT_HITS(field, 2, test.hits);
        EXPECT_TRUE(!test.thenBuff || field.right(2).has(test.thenBuff));
        // A count of layers does not replace the check above: 24011 leaves buff 122, which is
        // present and yet has 0 layers.
        EXPECT_EQ(field.buffs.layersOf(field.right(2), test.thenBuff), test.thenLayers);
    }
}

TEST(HeroSkills, SomeBreakShields) {
    // A buff in alsoHas is given to the target first, and 0 stands for none. Breaking and hurting
    // are separate, since 18931 removes the shield of a target with buff 104 but does not reach
    // its health.
    struct Case {
        int skillId, alsoHas;
        bool breaks, hurts;
    };
    for (auto test : {Case{11021, 0, true, true},
                      {16021, 113, true, true},
                      {16021, 0, false, false},
                      {18931, 104, true, false},
                      {18931, 0, false, false},
                      {12101, 0, true, false}}) {
        SCOPED_TRACE(test.skillId);
        Field field(test.skillId);
        // Slot 5 gets a shield too, to show that the break stays with the target. Even 12101,
        // which strikes all slots, must leave that one standing.
        for (int slot : {2, 5}) field.give(field.right(slot), BuffId::PlainShield, FullHp);
        if (test.alsoHas) field.give(field.right(2), test.alsoHas);
        field.cast();
        EXPECT_EQ(field.buffs.heroHasShield(field.right(2)), !test.breaks);
        EXPECT_EQ(field.hitsOn(2) > 0.5, test.hurts);
        EXPECT_FALSE(field.right(2).has(BuffId::Stunned));
        EXPECT_TRUE(field.buffs.heroHasShield(field.right(5)));
    }
}

TEST(HeroSkills, ThreeAddTheirOwnHealthOrShieldsToTheBlow) {
    // The part in added is flat: 10011 costs the hero 15000 health and adds 7500 to the blow, and
    // 12921 gives him a shield of 5000 and adds the same 5000.
    struct Case {
        int skillId, slot;
        double added, ownLoss, ownShield;
    };
    for (auto test : {Case{10011, 5, 7500, 15000, 0}, {12921, 2, 5000, 0, 5000}, {16011, 6, 10000, 0, 20000}}) {
        SCOPED_TRACE(test.skillId);
        Field field(test.skillId);
        field.cast();
        // Compared in points and not in hits, because the added part does not grow with the ratio.
        EXPECT_ABOUT(-Field::change(field.right(test.slot)), Attack * ratioOf(test.skillId) + test.added);
        EXPECT_EQ(-Field::change(field.hero), test.ownLoss);
        EXPECT_EQ(field.buffs.caclAbsorbShield(field.hero), test.ownShield);
    }
}

TEST(HeroSkills, ACriticalBlowOfLuBuTakesMoraleAndCallsABolt) {
    Field field(12111);
    field.hero.nextMustViolent = true;
    field.right(2).curMp = 100;
    field.cast();
    // The usual 6 hits, doubled for the critical blow, are 12; the last factor adds 2.4 and makes
    // 14.4.
    EXPECT_HITS(field, 2, 6 * 2 * 1.2);
    EXPECT_LT(field.right(2).curMp, 50);
}

TEST(HeroSkills, ARiderGoesToTheGuardAndNotWithAHitThatDidNothing) {
    for (int skillId : {11911, 18051}) {
        Field field(skillId);
        // The ward stands in slot 2, where the hero aims, and the guard elsewhere, so a buff on
        // the guard can only have come by way of the link.
        qnHero &ward = field.right(2), &guard = field.right(4);
        field.link(guard, ward);
        field.give(guard, BuffId::Invincible);
        field.cast();
        EXPECT_FALSE(guard.has(BuffId::Burning));
        // The same cast is repeated without the invincibility, which proves that it alone kept the
        // burning away.
        field.buffs.removeHeroBuffById(guard, BuffId::Invincible);
        field.cast();
        EXPECT_TRUE(guard.has(BuffId::Burning));
        EXPECT_FALSE(ward.has(BuffId::Burning));
    }
}

TEST(HeroSkills, AGuardDoesNotLeaveHisOwnBigSkillForAnArrow) {
    constexpr int RunsUp = 10131;
    Sparring field({{1}, {2, {SkillId_NormalAttack, RunsUp}}}, {{1, {SkillId_MissileAttack}}});
    qnHero &ward = field.left(1), &guard = field.left(2), &archer = field.right(1);
    field.link(guard, ward);
    // The skill is started by hand instead of with a whole turn, so that the test can stop while
    // the arrow is still in the air.
    archer.curSkill = archer.getSkillBySequence(0);
    archer.curSkill->execSkill();
    while (field.battle.flights.empty()) field.battle.tick();
    guard.curMp = qnHero::maxMp;
    // If the command were refused, the loop below would end at once and the checks would say
    // nothing about the big skill.
    ASSERT_TRUE(field.battle.command(Command::BigSkill, guard.serial));
    while (guard.isExecBigSkilling()) field.battle.tick();
    // The guard takes the arrow in the ward's stead although he is busy, and his own skill still
    // lands on the archer.
    EXPECT_ABOUT(lost(guard), Attack);
    EXPECT_EQ(lost(ward), 0);
    EXPECT_GT(lost(archer), Attack);
}

TEST(HeroSkills, AGuardWhoShootsOnHisWayHomeGetsThere) {
    Sparring field({{1}, {2, {SkillId_MissileAttack}}}, {{1, {SkillId_NormalAttack}}});
    qnHero &ward = field.left(1), &guard = field.left(2);
    field.link(guard, ward);
    field.hit(field.right(), ward);
    // The premise of the test: after taking the hit the guard is still at his ward's place, so the
    // shot comes before he is home.
    ASSERT_EQ(guard.position(), ward.position());
    field.takeTurn(guard);
    field.wait(1);
    EXPECT_EQ(guard.position(), guard.fixPosition);
}

TEST(HeroSkills, TwoVanishAndStrikeATurnLater) {
    for (auto [skillId, buffId] : {std::pair{18911, BuffId::Stunned}, {11011, BuffId::Frozen}}) {
        SCOPED_TRACE(skillId);
        Field field(skillId);
        field.cast();
        // The first cast only hides the hero. The blow, the buff and the return are checked after
        // his next turn.
        EXPECT_EQ(field.hitsOn(2), 0);
        EXPECT_TRUE(!field.hero.look.visible || field.hero.look.opacity < 255);
        // While he is away, damage dealt to him directly must come to nothing.
        EXPECT_EQ(calcOnlyShieldValue(nullptr, field.hero, 100).amount, 0);

        field.takeTurn(field.hero);
        EXPECT_HITS(field, 2, 1);
        // Only 11011 also strikes the slot behind the target, once.
        EXPECT_HITS(field, 5, skillId == 11011);
        EXPECT_TRUE(field.right(2).has(buffId));
        EXPECT_TRUE(field.hero.look.visible && field.hero.look.opacity == 255);
        EXPECT_EQ(field.hero.has(BuffId::Charging), skillId == 11011);
        EXPECT_EQ(field.hero.position(), field.hero.fixPosition);
    }
}

TEST(HeroSkills, RevivalsWaitForTheFallen) {
    Field shock(103), himiko(18011);
    // Nobody has fallen yet, so the turn must not be spent on the revival.
    shock.takeTurn(shock.hero);
    EXPECT_GT(shock.hitsOn(2), 0);  // the hero's normal attack
    for (Field* field : {&shock, &himiko}) {
        field->left(4).addHp(nullptr, -FullHp);
        field->wait(6);
        field == &shock ? field->takeTurn(field->hero) : field->cast();
        // The revived ally starts from 0, so his health is the heal itself.
        EXPECT_NEAR(field->left(4).curHp, Attack * ratioOf(field->skillId), 1);
        EXPECT_TRUE(field->left(4).look.visible);
    }
}

TEST(HeroSkills, WithoutATargetMostDoNothingAndSomeStillHelpThemselves) {
    for (auto [skillId, plays] : {std::pair{18921, false}, {23911, false}, {12121, true}, {14911, true}, {504, true}}) {
        // Built without Field, which would fill the side: here the hero has no neighbours to help
        // or guard.
        Sparring fight({Field::carrier(skillId)}, {{1}});
        fight.use(fight.left(2), placeOf(skillId));
        // One flag serves both checks: a skill that plays gives its hero a shield and counts one
        // call, and one that does not play does neither.
        EXPECT_EQ(fight.buffs.heroHasShield(fight.left(2)), plays) << skillId;
        EXPECT_EQ(fight.left(2).curSkill->callNumber, plays) << skillId;
    }
}
