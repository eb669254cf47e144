// The six bosses, against heroes who only attack when the test tells them to.
#include "tests/battle/sparring.h"

constexpr int Ares = 90001, Zeus = 90002, Hades = 90003;
constexpr int Big = qnBaseSkill::BigSkill, Third = 2;

namespace {

// A boss in his lair against heroes who wait for orders. Tests either call one skill by hand or
// let rounds pass, and read the outcome from the heroes, the log and the skills' call counters.
struct BossFight : Sparring {
    explicit BossFight(int templateId, Fighters heroes = fullSide())
        : Sparring(recordOf(heroes, lairOf(templateId)), COMBAT_TYPE_TRIALBOSS1) {}

    // The hit is worked out at once, without a tick, and has its consequences: whoever strikes
    // Zeus this way is dazed by it.
    Hit strike(qnHero& target, int skillId = SkillId_NormalAttack) {
        TestSkill skill(left(), skillId);
        return calcDamage(left(), target, skill);
    }
    void kill(qnHero& target) { calcOnlyShieldValue(&left(), target, FullHp * 10); }
    int uses(int skillId) const { return boss.getSkillById(skillId)->callNumber; }

    // Hits of the skill that the boss uses at the end of its turn in that round. Its other skills are removed.
    std::vector<double> lateHits(int round) {
        // The skills are gone for the rest of the fight, and the battle can't go back, so ask for
        // rounds in rising order, as in 4, 5, 7.
        std::erase_if(boss.skillList,
                      [](auto& skill) { return skill->skillSeqIndex != 4 && !skill->isNormalAttack(); });
        // Held apart from the list, so it has to be cleared as well.
        boss.bigSkill = nullptr;
        until([&] { return battle.rounds.getCurRound() == round && boss.subState() == HeroSubState_ActionEnd; });
        // Marks the log when the boss's ordinary action is over; the lines added until his turn
        // ends are the late skill's.
        std::size_t from = battle.log.lines().size();
        until([&] { return boss.subState() == HeroSubState_AllEnd; });
        std::vector<double> hits;
        for (auto& line : std::span(battle.log.lines()).subspan(from))
            if (line.type == REPORT_TYPE_NORMALDAMAGE) hits.push_back(double(line.values[0]));
        return hits;
    }

    // Follows the unit and not the place: after the Dragon has swapped, right(5) is another one.
    qnHero& boss = right(5);
};

}

TEST(Bosses, TheLateBlastsBeginInRoundFiveAndGrow) {
    for (int templateId : {Ares, Zeus, Hades}) {
        SCOPED_TRACE(templateId);
        BossFight fight(templateId);
        EXPECT_TRUE(fight.lateHits(4).empty());
        auto fifth = fight.lateHits(5), seventh = fight.lateHits(7);
        // Zeus grows by the number of his blasts, from 5 to 15 of equal strength; the other two
        // keep 6 hits that become four times as strong.
        ASSERT_EQ(fifth.size(), templateId == Zeus ? 5u : 6u);
        ASSERT_EQ(seventh.size(), templateId == Zeus ? 15u : 6u);
        EXPECT_NEAR(seventh.back() / fifth.back(), templateId == Zeus ? 1 : 4, 0.2);
    }
}

TEST(Bosses, TheBigSkillsOfAresAndZeusKillWhoBurnsOrIsStunned) {
    for (auto [templateId, buffId] : {std::pair{Ares, BuffId::Burning}, {Zeus, BuffId::Stunned}}) {
        BossFight fight(templateId);
        fight.give(fight.left(4), buffId);
        fight.use(fight.boss, Big);
        // The one who carries the buff, in slot 4, must die and everybody else must live.
        for (qnHero* hero : fight.battle.left.heros) EXPECT_EQ(hero->isDie(), hero->slot == 4) << templateId;
    }
}

TEST(Bosses, AresShedsHisDebuffsBeforeHeActs) {
    BossFight fight(Ares);
    fight.give(fight.boss, BuffId::Silenced);
    // Stops when the skill has been used, which is in the boss's own turn, so the silence was shed
    // by then.
    fight.until([&] { return fight.uses(900012); });
    EXPECT_FALSE(fight.boss.has(BuffId::Silenced));
    EXPECT_TRUE(fight.boss.has(BuffId::FireShield));
}

TEST(Bosses, ZeusHalvesArrowsAndDazesWhoComesNear) {
    BossFight fight(Zeus);
    // The arrow goes first because the ordinary strike dazes the striker, and the check between
    // them needs him undazed.
    double shot = fight.strike(fight.boss, SkillId_MissileAttack).amount;
    EXPECT_FALSE(fight.left().has(BuffId::Dazed));
    EXPECT_NEAR(shot / fight.strike(fight.boss).amount, 0.5, 0.03);
    EXPECT_TRUE(fight.left().has(BuffId::Dazed));
}

TEST(Bosses, TheChainOfZeusJumpsSixTimesOrEndsWithALoneHero) {
    // With nobody to jump to, the chain ends after its first strike.
    for (auto [heroes, strikes] : {std::pair{fullSide(), 6}, {{{1}}, 1}}) {
        BossFight fight(Zeus, heroes);
        fight.use(fight.boss, Third);
        EXPECT_EQ(fight.logged(REPORT_TYPE_NORMALDAMAGE), strikes);
    }
}

TEST(Bosses, HadesTakesMoraleOrALifeAndEachKillHitsAllOthers) {
    BossFight fight(Hades);
    // The skill takes this morale for the boss; the one who has none to give pays with his life,
    // as the last lines show.
    fight.left(3).curMp = 70;
    fight.use(fight.boss, Third);
    EXPECT_EQ(fight.left(3).curMp, 0);
    EXPECT_GE(fight.boss.curMp, 70);

    fight.left(6).curHp = 1;  // the harvest's own kill triggers a second one
    fight.use(fight.boss, Big);
    EXPECT_TRUE(fight.left(2).isDie() && fight.left(6).isDie());
    EXPECT_EQ(fight.uses(900033), 2);
    EXPECT_EQ(fight.buffs.caclAbsorbShield(fight.boss), FullHp);

    fight.use(fight.boss, Third);  // nobody can pay any more
    // Of six heroes two fell to the harvest and one could not pay: 6 - 2 - 1 = 3.
    EXPECT_EQ(fight.battle.left.getLivedHeroCount(), 3);
}

TEST(Bosses, AWoundedHydraEatsOneSnakeForMoraleAndOneForHealth) {
    BossFight fight(BossTemplate::Hydra);
    // Below half, so that she eats for health too; the second snake brings her back above it.
    fight.boss.curHp = FullHp * 0.4;
    fight.until([&] { return fight.boss.roundEnded; });
    EXPECT_TRUE(fight.right(1).isDie() && fight.right(3).isDie());
    EXPECT_GT(fight.boss.curHp, FullHp / 2);
    EXPECT_GE(fight.boss.curMp, 70);
    fight.runToRound(2);
    EXPECT_EQ(fight.battle.right.getLivedHeroCount(), 2);
}

TEST(Bosses, TheHydraLivesUntilBothRunesAreBroken) {
    BossFight fight(BossTemplate::Hydra);
    qnHero& hydra = fight.boss;
    fight.runToRound(1);
    fight.kill(hydra);
    qnHero &upper = fight.right(4), &lower = fight.right(6);
    // An odd number as a mark: when the hydra falls again in round 4, the rune stands there with
    // the 777 it had before.
    upper.curHp = 777;
    // Left alone, she returns two rounds after her death in round 1, with full health, and the
    // runes go.
    ASSERT_TRUE(fight.until([&] { return !hydra.isDie(); }));
    EXPECT_EQ(fight.battle.rounds.getCurRound(), 3);
    EXPECT_EQ(hydra.curHp, FullHp);
    EXPECT_TRUE(upper.isDie() && lower.isDie());

    fight.runToRound(4);
    fight.kill(hydra);
    EXPECT_EQ(upper.curHp, 777);
    // Now the runes are broken halfway through the wait. One is not enough; the second brings her
    // back with the half that the gauge had reached.
    ASSERT_TRUE(fight.until([&] { return hydra.getGaugePercent() == 50; }));
    fight.kill(upper);
    EXPECT_TRUE(hydra.isDie());
    fight.kill(lower);
    EXPECT_EQ(hydra.curHp, FullHp / 2);

    fight.runToRound(6);
    for (qnHero* unit : fight.battle.right.living()) fight.kill(*unit);
    // False because the battle is won before round 8.
    EXPECT_FALSE(fight.runToRound(8));
    EXPECT_GE(fight.battle.result().Result, EBattleResult::Win1);
}

TEST(Bosses, TheHydraComesBackAlsoWhereGuardsFlee) {
    BattleInfo info = recordOf(fullSide(), lairOf(BossTemplate::Hydra));
    info.Enemy[0].HeroList[0].State = EBattleHeroState::Boss;
    Sparring fight(info, COMBAT_TYPE_HOMELANDBOSS);
    qnHero& hydra = fight.right(5);
    // Sparring has no kill of its own, so the one of BossFight is repeated here.
    auto kill = [&](qnHero& unit) { calcOnlyShieldValue(&fight.left(), unit, FullHp * 10); };
    fight.runToRound(1);
    kill(hydra);
    // In this type of battle the death of a boss sends the guards away, and that must not happen
    // while she can still return.
    ASSERT_TRUE(fight.until([&] { return !hydra.isDie(); }));

    kill(hydra);
    for (int slot : {4, 6}) kill(fight.right(slot));
    // Breaking the runes can bring her back at once, as in the test above, and then she has to be
    // killed again.
    if (!hydra.isDie()) kill(hydra);
    EXPECT_GE(fight.outcome(), EBattleResult::Win1) << "her snakes flee";
}

TEST(Bosses, TheFoxHoldsOneHeroAlsoOfAChain) {
    BossFight fight(BossTemplate::Fox);
    // What befalls one chained hero may pass to the others; the mirror must still hold a single
    // one.
    for (qnHero* hero : fight.battle.left.heros) fight.give(*hero, BuffId::Chained);
    fight.runToRound(2);
    EXPECT_EQ(std::ranges::count(fight.battle.left.heros, Mirror::Held, &qnHero::asModel), 1);
}

TEST(Bosses, TheFoxsMirrorEndsWithOneOfItsTwo) {
    enum Ending { ImageBroken, ModelKilled, ImageWins };
    for (Ending ending : {ImageBroken, ModelKilled, ImageWins}) {
        SCOPED_TRACE(ending);
        // Hero 1 can strike and hero 5 has no skill listed.
        BossFight fight(BossTemplate::Fox, {{1, {SkillId_NormalAttack}}, {5}});
        fight.runToRound(2);
        qnHero &model = fight.left(1), &image = fight.right(1);
        EXPECT_EQ(image.getHeroId(), model.getHeroId());
        EXPECT_EQ(image.curHp, FullHp / 2);
        EXPECT_TRUE(model.isMirror(Mirror::Held));
        // While the mirror lasts the boss can't be hurt, and his big skill hits the held hero 1.2
        // times as hard.
        EXPECT_EQ(fight.strike(fight.boss).result, EDamageResult::Immune);
        EXPECT_NEAR(fight.boss.bigSkill->getDamageRatio(model) / fight.boss.bigSkill->getDamageRatioBase(), 1.2, 1e-9);

        // In the third ending nobody is killed by the test: the image has to beat its model by
        // round 4.
        if (ending != ImageWins) fight.kill(ending == ImageBroken ? image : model);
        fight.runToRound(4);
        qnHero &loser = ending == ImageBroken ? image : model, &winner = ending == ImageBroken ? model : image;
        EXPECT_TRUE(loser.isDie());
        // The loser stays dead: a cure gives him nothing.
        EXPECT_EQ(calcCure2(nullptr, loser, nullptr, FullHp), 0);
        EXPECT_FALSE(winner.isMirror(Mirror::Held));
        EXPECT_EQ(winner.look.opacity, 255);
        // strike() comes from the model, so it gets through when the image is the one that broke.
        EXPECT_EQ(fight.strike(fight.boss).amount > 0, ending == ImageBroken);
    }
}

TEST(Bosses, TheDragonSwapsCagesItselfAndChargesUnlessTheCageBreaks) {
    for (bool broken : {false, true}) {
        SCOPED_TRACE(broken);
        BossFight fight(BossTemplate::Dragon);
        qnHero& dragon = fight.boss;
        // Leaves the swap and the charge as the dragon's means to kill.
        dragon.bigSkill = nullptr;
        dragon.curHp = FullHp * 0.8;
        fight.battle.focus.target = &dragon;
        fight.runToRound(6);
        // The dragon has left slot 5 to a phantom with half of his present health, 0.8 / 2 = 0.4
        // of the full, which also takes over the focus and taunts.
        qnHero& phantom = fight.right(5);
        ASSERT_NE(&phantom, &dragon);
        EXPECT_EQ(phantom.curHp, FullHp * 0.4);
        EXPECT_EQ(fight.battle.focus.target, &phantom);
        EXPECT_EQ(fight.left(1).taunter, &phantom);
        EXPECT_EQ(dragon.cage.left, 3 * Attack);
        EXPECT_ABOUT(fight.strike(dragon).amount, 750);

        // Exactly what the cage can bear.
        if (broken) calcOnlyShieldValue(nullptr, dragon, 3 * Attack);
        // The dragon faces one line of heroes: from slot 4, say, the front one is in slot 4 - 3 =
        // 1 and the one behind him in slot 4.
        qnHero &front = fight.left(dragon.slot - 3), &back = fight.left(dragon.slot);
        double before = back.curHp;
        // Ends with the death in front or, when the broken cage has stopped the charge, with round
        // 8.
        fight.until([&] { return front.isDie() || fight.battle.rounds.getCurRound() == 8; });
        EXPECT_EQ(front.isDie(), !broken);
        if (broken) continue;
        EXPECT_EQ(fight.battle.rounds.getCurRound(), 7);
        EXPECT_EQ(before - back.curHp, 2 * Attack);

        fight.runToRound(8);  // the kill has summoned the second phantom
        EXPECT_EQ(fight.battle.right.getLivedHeroCount(), 3);
        fight.kill(dragon);
        // The phantoms don't outlive the dragon.
        EXPECT_TRUE(fight.battle.right.isAllDied());
    }
}

TEST(Bosses, ADeadPhantomRisesWithTheNextSwap) {
    BossFight fight(BossTemplate::Dragon);
    for (int swaps = 1; swaps <= 3; ++swaps) {
        // Somebody with a single point of health gives the dragon an easy kill, and a kill is what
        // summons a phantom.
        fight.battle.left.living().back()->curHp = 1;
        // Clears what the last swap left on the boss before the skill is used again.
        fight.buffs.removeHeroAllBuff(fight.boss);
        fight.use(fight.boss, Third);
        if (swaps != 2) continue;
        fight.kill(fight.right(5));
        // Gives the phantom time to be gone for good, so that the third swap has to raise it and
        // not just find it.
        fight.wait(6);
    }
    ASSERT_EQ(fight.battle.right.getLivedHeroCount(), 3);
    for (int slot = 4; qnHero * unit : fight.battle.right.heros) {
        // The list runs through slots 4, 5 and 6, and each unit stands 80 in front of its usual
        // place, the risen one too.
        EXPECT_EQ(unit->position(), (getCombatHeroPos(ForceType::Right, slot++) - Point{80, 0}));
        EXPECT_TRUE(unit->look.visible && !unit->isRealDied);
    }
}
