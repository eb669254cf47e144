// Worked examples of chance, damage and healing.
#include "game/battle/rules/hit.h"
#include "tests/battle/rules/teams.h"

using A = EAttrType;
using Attrs = std::map<int, double>;

namespace {
// Two heroes face to face, and the first one's strike. Nobody has luck unless a case says so.
struct Face : Duel {
    // The second hero on the left and the heroes in slots 2 and 4 on the right take no attributes
    // from the caller. They are there for cases that need a bystander: slot 2 serves as a guard or
    // as a healed ally, slot 4 as the one hit through the target.
    explicit Face(Attrs attacker = {}, Attrs target = {}, int combatType = COMBAT_TYPE_FORCE)
        : Face(record({plain(1, attacker), plain(2)}, {plain(1, target), plain(2), plain(4)}), combatType) {}
    // For cases that need their own teams, such as a boss or another hero type; slot 1 on both
    // sides is still the pair that meets.
    Face(BattleInfo info, int combatType) : Duel(std::move(info), {.combatType = combatType}) {}
    // Members are initialised in the order they are declared, so these references must stay ahead
    // of the strike, and the strike ahead of the blow, which use them.
    qnHero &attacker = left(), &target = right();
    TestSkill strike{attacker};
    Blow blow{attacker, target, strike};

    // Unlike the rate and step functions, which take the blow, this runs the whole hit and changes
    // the heroes: health, shields and morale carry over to the next call on the same face. The
    // list names the heroes struck by the same action, which decides whether a guard may step in.
    Hit hit(const Heroes* targets = nullptr) { return calcDamage(attacker, target, strike, targets); }
};
}

// The second field of the checksum, between its dashes, is used as the number of random draws made
// so far. Differences between two calls show what a step cost.
static int drawsOf(const Battle& battle) { return wholeNumber(split(battle.checksum(), "-")[1]); }

TEST(BattleChance, ARollUpToTheRateSucceeds) {
    struct Case {
        double rate;
        int draw;
        bool succeeds;
    };
    // Rates are per thousand and draws per hundred: a draw of 1 needs a rate of 10, so 9 fails. A
    // draw of 51 misses 500, because 510 is above it. A draw of 100 succeeds even at rate 1, just
    // as a draw of 0 does.
    for (auto [rate, draw, succeeds] :
         {Case{10, 1, true}, {9, 1, false}, {1, 0, true}, {1, 100, true}, {999, 99, true}, {500, 51, false}})
        EXPECT_EQ(isSucceedRate(rate, [draw] { return draw; }), succeeds) << rate << " " << draw;
    // Impossible and certain rates must be settled without rolling. A needless roll would shift
    // the later draws of a battle and so change its checksum.
    auto never = [] {
        ADD_FAILURE();
        return 0;
    };
    EXPECT_FALSE(isSucceedRate(0, never));
    EXPECT_TRUE(isSucceedRate(1000, never));
}

TEST(BattleChance, CriticalHits) {
    // The result of 0.05 is given per thousand, hence 50.
    EXPECT_NEAR(calcViolentRate(Face(Attrs{{A::Violent, 125}}).blow), 50, 1e-9);  // (0.1 + 100 x 0.004) / level 10
    // A huge rating stops at 300, but the modifiers below are added after that cap and may exceed
    // it.
    Face face(Attrs{{A::Violent, 9999}});
    EXPECT_EQ(calcViolentRate(face.blow), 300);
    face.attacker.mods.add(Mod::AttackPhysicViolentRate, 100);
    // The strike is physical and of skill 0, so this and the skill 1 bonus must not count: 300 +
    // 100 - 30 = 370, where one stray 7 would show.
    face.attacker.mods.add(Mod::AttackMagicViolentRate, 7);
    face.attacker.mods.add(Mod::AttackSkill1ViolentRate, 7);
    face.target.mods.add(Mod::DefendSkill0ViolentRate, 30);
    EXPECT_EQ(calcViolentRate(face.blow), 370);
    // This rune takes a flat 200 off the rate, 370 - 200 = 170.
    face.target.raiseFlag(BuffId::RunesAgainstPhysicalCritical);
    EXPECT_EQ(calcViolentRate(face.blow), 170);
    face.attacker.raiseFlag(BuffId::RunesFinishTheWeak);
    // The boundary lies at three tenths of the 10000 health and is exclusive: at 3000 the rune
    // does nothing, at 2900 the critical hit is certain.
    face.target.curHp = 3000;
    EXPECT_EQ(calcViolentRate(face.blow), 170);
    face.target.curHp = 2900;
    EXPECT_EQ(calcViolentRate(face.blow), 1000);
}

TEST(BattleChance, BetweenPlayersTheWeakerDodgesLess) {
    struct Case {
        double attackerFv, targetFv, targetVip, rate;
    };
    // A rating of 425 gives 170, as (0.1 + 400 x 0.004) / level 10. The target's fv is then
    // compared with the attacker's: 95 of 100 costs 50, 80 costs 100, and 70 leaves nothing,
    // except that a target with vip keeps 50. With an attacker's fv of 0 there is nothing to
    // compare and the rate stays whole.
    for (auto test : {Case{100, 100, 0, 170},
                      {100, 95, 0, 120},
                      {100, 80, 0, 70},
                      {100, 70, 0, 0},
                      {100, 70, 1, 50},
                      {0, 50, 0, 170}}) {
        Face face({}, {{A::Dodge, 425}}, COMBAT_TYPE_ARENA);
        face.attacker.fv = test.attackerFv;
        face.target.fv = test.targetFv;
        face.target.vip = test.targetVip;
        EXPECT_NEAR(calcUnhitRate(face.blow), test.rate, 1e-9) << test.targetFv;
    }
}

TEST(BattleChance, TheGamesOwnHeroesHaveNoLuckAndCostNoDraw) {
    // The right side gets large bonuses to both rates. In the first type they must come to nothing
    // and leave the generator untouched; in the other two each of the two rolls takes one draw.
    for (auto [type, draws] : {std::pair{COMBAT_TYPE_FORCE, 0}, {COMBAT_TYPE_LOCALTEST, 1}, {COMBAT_TYPE_ARENA, 1}}) {
        Face face({}, {}, type);
        face.target.mods.add(Mod::DefendUnhitRate, 400);
        face.target.mods.add(Mod::AttackViolentRate, 400);
        // The critical rate belongs to whoever strikes, so the blow is turned round to ask for the
        // right hero's.
        TestSkill answer(face.target);
        int before = drawsOf(face.battle);
        face.battle.isSucceedRate(calcUnhitRate(face.blow));
        face.battle.isSucceedRate(calcViolentRate({face.target, face.attacker, answer}));
        EXPECT_EQ(drawsOf(face.battle) - before, 2 * draws) << type;
    }
}

TEST(BattleChance, ACriticalHitBeatsADodgeAndADodgeSparesTheShake) {
    Face face({}, {}, COMBAT_TYPE_ARENA);
    face.target.mods.add(Mod::DefendUnhitRate, 1000);
    // Rates of 1000 succeed without a draw, so a draw counted here can come only from the random
    // shake of the damage. A dodged hit returns before that shake.
    int before = drawsOf(face.battle);
    EXPECT_EQ(face.hit().result, EDamageResult::Unhit);
    EXPECT_EQ(drawsOf(face.battle), before);
    face.attacker.mods.add(Mod::AttackViolentRate, 1000);
    face.attacker.mods.add(Mod::ViolentPercent, 0.5);
    Hit hit = face.hit();
    EXPECT_TRUE(hit.violent());
    // The plain hit is 1000, here multiplied by 2.5. The shake is up to 2 percent, 50 points, and
    // one more allows for rounding.
    EXPECT_NEAR(hit.amount, 2500, 51);
    EXPECT_EQ(drawsOf(face.battle), before + 1);
}

TEST(BattleDamage, Base) {
    struct Case {
        Attrs attacker, target;
        double base;
    };
    // Attack is 1000 unless set. Up to a defence of 599 it is a plain subtraction, 1000 - 599 =
    // 401; from 600 another formula takes over and gives 406.25, slightly more than subtraction
    // would. A defence against magic does not touch a physical strike. Piercing adds at most 30
    // percent and blocking removes at most 30, however large the rating, and the result does not
    // fall below 1.
    for (auto& test : std::vector<Case>{
             {{}, {{A::PhysicDefend, 599}}, 401},
             {{}, {{A::PhysicDefend, 600}}, 406.25},
             {{}, {{A::MagicDefend, 500}}, 1000},
             {{{A::PierceDamage, 500}}, {}, 1150},
             {{{A::PierceDamage, 99999}}, {}, 1300},
             {{}, {{A::Block, 99999}}, 700},
             {{{A::PhysicAttack, 0}}, {}, 1},
         })
        EXPECT_NEAR(calcStepBase(Face(test.attacker, test.target).blow), test.base, 1e-9);

    Face face({{A::MagicAttack, 5}}, {{A::MagicDefend, 100}});  // the hero's own attack, against the spell's defence
    TestSkill spell(face.attacker, SkillId_MagicAttack);
    // A blow of its own is needed, since the one in the face holds the physical strike. The result
    // is 1000 - 100 = 900; the magic attack of 5 plays no part.
    EXPECT_EQ(calcStepBase({face.attacker, face.target, spell}), 900);
}

TEST(BattleDamage, Modifiers) {
    struct Change {
        bool ofTarget;
        Mod mod;
        double value;
        int type = 0;
    };
    using enum Mod;
    // Two reductions of the same kind multiply, 0.8 x 0.8 = 0.64, before they are set against the
    // attacker's bonus. Modifiers for magic, for skill 1 or for several targets leave this strike
    // alone. Absolute damage comes before the single-target reduction: (1000 + 100) x 0.5 = 550.
    // The type bonus looks at the target's type, which is STR here. The three skill 0 ratios
    // multiply: 1.5 x 0.8 x 0.5 = 0.6. A reduction larger than the damage still leaves 1.
    const std::pair<std::vector<Change>, double> cases[] = {
        {{{false, PhysicDamageRatio, 0.3}, {true, PhysicDamageDefendRatio, 0.2}}, 1100},  // these two add up
        {{{true, PhysicDamageDefendRatio, 0.2}, {true, PhysicDamageDefendRatio, 0.2}}, 640},
        {{{false, MagicDamageRatio, 0.3}, {false, Skill1DamageRatio, 1}, {true, MutilDefendRatio, 0.5}}, 1000},
        {{{false, PhysicDamageAbs, 100}, {true, SingleDefendRatio, 0.5}}, 550},
        {{{false, TypeDamageRatio, 0.1, EHeroType::STR}, {false, TypeDamageRatio, 1, EHeroType::INT}}, 1100},
        {{{false, Skill0DamageRatio, 0.5}, {false, Skill0RuleDamageRatio, -0.2}, {true, Skill0DefendRatio, 0.5}}, 600},
        {{{true, PhysicDamageDefendAbs, 5000}}, 1},
    };
    for (auto& [changes, damage] : cases) {
        // A new face for each case, because modifiers pile up on a hero.
        Face face;
        for (auto& change : changes)
            (change.ofTarget ? face.target : face.attacker).mods.add(change.mod, change.value, change.type);
        EXPECT_NEAR(calcExtraDamage(1000, face.blow), damage, 1e-9);
    }
    // A plain hero is STR and beats AGI, so with no modifier at all the damage grows by the
    // suppression of arms level 1.
    Face counter(record({plain(1)}, {ofType(EHeroType::AGI, plain(1))}), COMBAT_TYPE_FORCE);
    EXPECT_NEAR(calcExtraDamage(1000, counter.blow), 1000 * (1 + armsLevelRecords[1].suppress), 1e-9);
}

TEST(BattleDamage, WardsOneAfterTheOther) {
    Face face;
    for (int ward : {BuffId::FireShield, BuffId::RomanShield, BuffId::IronShield, BuffId::Frozen})
        face.target.raiseFlag(ward);
    // Each of the four wards lets 70 percent through: 1000 x 0.7 x 0.7 x 0.7 x 0.7 = 240.1.
    EXPECT_NEAR(calcBuffTrigger(1000, face.blow), 240.1, 1e-9);
    EXPECT_EQ(face.attacker.curHp, 9800);  // the Roman shield's thorns
    face.target.raiseFlag(BuffId::Destiny);
    // The cap is taken from the attacker's maximum of 10000, not from the health the thorns have
    // left him: 2000 x 0.7 = 1400. It also shows the order, as the other three wards come before
    // the cap and Frozen after it.
    EXPECT_NEAR(calcBuffTrigger(1e6, face.blow), 1400, 1e-9);  // a fifth of the attacker's health, then frozen
}

TEST(BattleDamage, TheFloorComesBeforeShieldsAndOnePointAfterThem) {
    Face face;
    face.target.mods.add(Mod::PhysicDamageDefendAbs, 5000);
    // The reduction wipes out the damage, and the floor restores a twentieth of the 1000, exactly
    // 50.
    EXPECT_EQ(face.hit().amount, 50);
    face.target.cage = {500, 500};
    // The shield swallows the 50 and goes from 500 to 450, then one point still reaches the
    // health. The amount counts both, 50 + 1, while the report below lists them apart. Health lost
    // over the two hits is 50 + 1 as well.
    EXPECT_EQ(face.hit().amount, 51);
    EXPECT_EQ(std::pair(face.target.curHp, face.target.cage.left), std::pair(10000.0 - 51, 450.0));
    EXPECT_EQ(face.lines(REPORT_TYPE_NORMALSHIELD)[0].values, (std::array<std::int64_t, 2>{1, 50}));
}

TEST(BattleDamage, ABigBossTakesAtMostTenTimesThePlainHit) {
    Face face(record({plain(1)}, {asBoss(plain(1))}), COMBAT_TYPE_LEGIONBOSS);
    face.attacker.mods.add(Mod::PhysicDamageRatio, 99);
    // The bonus would make it a hundred times the plain 1000; the cap holds it at 10000, and the
    // shake of 2 percent follows.
    EXPECT_NEAR(face.hit().amount, 10000, 201);
    // 2147383647 / 20 = 107369182.35, rounded up. The limit sits in the change of health itself,
    // so it also holds without an attacker.
    EXPECT_EQ(face.target.addHp(nullptr, -1e12), -107369183);  // a twentieth of the boss's health
}

TEST(BattleDamage, TheImmuneLoseTheirShieldsAndPassOnOnePoint) {
    Face face;
    face.target.raiseFlag(BuffId::ImmuneToPhysical);
    face.target.cage = {300, 300};
    face.attacker.raiseFlag(BuffId::Piercing);
    face.hit();
    // The target keeps his health but loses the whole shield of 300, and piercing carries one
    // point to the hero behind him in slot 4.
    EXPECT_EQ(std::tuple(face.target.curHp, face.target.cage.left, face.right(4).curHp), std::tuple(10000, 0, 9999));
    EXPECT_EQ(face.who(REPORT_TYPE_IMMUNE), "R11");
    // A known amount with an attack type respects the immunity; the function that looks at shields
    // alone does not.
    EXPECT_EQ(calcHitValue(nullptr, face.target, nullptr, 100, EAttackType::Physic).amount, 0);
    EXPECT_EQ(calcOnlyShieldValue(nullptr, face.target, 100).amount, 100);
}

TEST(BattleDamage, AGuardStepsInUnlessHeIsATargetHimself) {
    Face face;
    qnHero& guard = face.right(2);
    face.target.protectedBy = &guard;
    // The bond is kept on both heroes, so both ends have to be set.
    guard.protects = &face.target;
    Heroes one{&face.target}, both{&face.target, &guard};
    EXPECT_EQ(face.hit(&both).struck, &face.target);
    // Without a list of targets nobody steps in; with one, the guard does so only if he is not on
    // it. He then moves to the place of the hero he covers.
    EXPECT_EQ(face.hit().struck, &face.target);
    EXPECT_EQ(face.hit(&one).struck, &guard);
    EXPECT_EQ(guard.position(), face.target.position());
}

TEST(BattleDamage, OfAKnownAmount) {
    Face face;
    face.target.curHp = 50;
    // A hit of 80 on 50 health takes 49 and leaves the last point. The same hit on that last point
    // kills.
    EXPECT_EQ(calcHitValue(nullptr, face.target, nullptr, 80).amount, 49);
    EXPECT_TRUE(calcHitValue(nullptr, face.target, nullptr, 80).killed);
    EXPECT_EQ(calcOnlyShieldValue(nullptr, face.attacker, 0.4).amount, 1);
    face.attacker.cage = {30, 30};
    // The amount stays 100 although the shield took 30 of it. The first value of this report is
    // that amount too, unlike the report of a normal hit, which gives the health lost.
    EXPECT_EQ(calcOnlyShieldValue(nullptr, face.attacker, 100).amount, 100);
    EXPECT_EQ(face.lines(REPORT_TYPE_SHIELD)[0].values, (std::array<std::int64_t, 2>{100, 30}));

    // This damage shakes by up to 5 percent, more than the 2 of a strike, and brings the struck
    // hero about one morale per 100 points.
    EXPECT_NEAR(calcLegendDamage(face.right(2), EAttackType::Magic, 1000, nullptr), 1000, 50);
    EXPECT_NEAR(face.right(2).curMp, 10, 1);
}

TEST(BattleDamage, MoraleComesToTheStrongByPainAndToTheAgileByKills) {
    Face face(record({ofType(EHeroType::AGI, plain(1))}, {plain(1)}), COMBAT_TYPE_FORCE);
    // The remainder is kept between hits: 200 gives one point and leaves 50, and the next 100
    // completes the second 150.
    calcOnlyShieldValue(nullptr, face.target, 200);  // one point per 150
    EXPECT_EQ(face.target.curMp, 1);
    calcOnlyShieldValue(nullptr, face.target, 100);
    EXPECT_EQ(face.target.curMp, 2);
    face.target.curHp = 1;
    EXPECT_TRUE(face.hit().killed);
    // The attacker starts this kind of battle with 50 and gains 40 for the kill; the dead hero's
    // morale is emptied.
    EXPECT_EQ(std::pair(face.attacker.curMp, face.target.curMp), std::pair(90.0, 0.0));
    EXPECT_FALSE(face.hit().killed);  // the dead can be hit, but not killed
}

TEST(BattleHealing, Amounts) {
    struct Case {
        std::function<void(qnHero& healer, qnHero& ally)> prepare;
        double hp, restored;
    };
    // Makes the preparation for cases in which the healer merely carries a flag.
    auto rune = [](int id) { return [id](qnHero& healer, qnHero&) { healer.raiseFlag(id); }; };
    // The healing of 101 makes the rounding up visible: 101 x 1.1 = 111.1 gives 112, and 101 x 0.7
    // = 70.7 gives 71. The healer's bonus to the damage of skill 0 raises his healing as well. The
    // rune for the wounded adds half below 50 percent health, so 4900 of 10000 gets 152 and
    // exactly 5000 gets 101. An ally at 9990 takes no more than the 10 he lacks.
    for (auto& test : std::vector<Case>{
             {[](qnHero&, qnHero& ally) { ally.mods.add(Mod::CureExtraPercent, 0.1); }, 5000, 112},
             {[](qnHero& healer, qnHero&) { healer.mods.add(Mod::Skill0SelfDamageRatio, 0.2); }, 5000, 122},
             {[](qnHero& healer, qnHero&) { healer.side.is30001 = true; }, 5000, 71},
             {[](qnHero&, qnHero& ally) { ally.raiseFlag(BuffId::BeyondHealing); }, 5000, 0},
             {[](qnHero&, qnHero& ally) { ally.asModel = Mirror::Over; }, 0, 0},
             {rune(BuffId::RunesHeal), 5000, 122},
             {rune(BuffId::RunesHealTheWounded), 4900, 152},
             {rune(BuffId::RunesHealTheWounded), 5000, 101},
             {rune(0), 9990, 10},
         }) {
        Face face;
        qnHero& ally = face.left(2);
        ally.curHp = test.hp;
        test.prepare(face.attacker, ally);
        EXPECT_EQ(calcCure2(&face.attacker, ally, &face.strike, 101), test.restored);
    }
}
