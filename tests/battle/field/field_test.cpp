/*
 * Checks what a battle looks like: angles of missiles, health bars, swings, floating numbers,
 * layers and buff icons. Some tests take one piece and tick it by hand, under an empty Game where
 * it needs one. Those on FieldTest fill both teams with add(), call fight() and let the game run,
 * then compare the battle's own state with the view that viewOf() finds for the same hero. Teams
 * have to be filled before fight(), and a test that must look at a still moment pauses the combat
 * first. The last ones play whole battles, to count nodes, to meet missing pictures and to take
 * shots.
 */
#include <gmock/gmock.h>

#include "engine/scene/layout/check.h"
#include "game/battle/field/gauges.h"
#include "game/battle/field/seen_at.h"
#include "tests/battle/screen/fight.h"

using FieldTest = FightTest;

// Opposite directions share an angle: {10, 10} and {-10, -10} both give -45. A slight slope such
// as {5, 1}, about 11 degrees, counts as level, and straight along y gives 180.
TEST(Field, MissilesTurnTowardsTheirGoal) {
    struct Case {
        Point to;
        float degrees;
    };
    for (auto [to, degrees] :
         {Case{{10, 10}, -45}, {{-10, 10}, 45}, {{10, -10}, 45}, {{-10, -10}, -45}, {{5, 1}, 0}, {{0, 10}, 180}})
        EXPECT_NEAR(getDegree({}, to), degrees, 0.01) << to.x << " " << to.y;
}

// With two layers the upper one covers the half above 50, so 80 becomes (80 - 50) * 2 = 60 over a
// full lower layer. The lower one is not simply doubled: 20 leaves 25, not 40.
TEST(Field, TwoLayersOfHealth) {
    EXPECT_EQ(healthLayers(80, false), (HealthLayers{80, 0}));
    EXPECT_EQ(healthLayers(80, true), (HealthLayers{60, 100}));
    EXPECT_EQ(healthLayers(50, true), (HealthLayers{0, 100}));
    EXPECT_EQ(healthLayers(20, true), (HealthLayers{0, 25}));
}

TEST(Field, EachSwingMeetsItsBlow) {
    Game game({.start = Start::Empty});
    constexpr float Frame = 1 / 100.f;
    for (const char* attack : {ANIMATION_SEQUENCE_PHYATTACK, ANIMATION_SEQUENCE_SKILL1})
        for (const std::vector<float>& blows : {std::vector{1.87f}, {0.1f}, {0.9f, 1.1f, 1.3f, 3.57f}}) {
            qnHeroAnimation figure(1001);
            std::vector<float> hits;
            float now = 0;
            // The clock is moved on before the figure is ticked, so a hit is stamped with the end
            // of its frame. The tolerance of two frames covers that.
            figure.skeleton.onEvent = [&](std::string_view) { hits.push_back(now); };
            figure.playAttack(attack, ANIMATION_SEQUENCE_IDLE, blows);
            while (now < 6) figure.tick((now += Frame, Frame));
            EXPECT_THAT(hits, testing::Pointwise(testing::FloatNear(2 * Frame), blows)) << attack;
            EXPECT_EQ(figure.curSequenceName, ANIMATION_SEQUENCE_IDLE);
        }
}

TEST(Field, IdleHeroesStillSwingAfterAWeek) {
    Game game({.start = Start::Empty});
    qnHeroAnimation figure(1001);
    int hits = 0;
    figure.skeleton.onEvent = [&](std::string_view) { ++hits; };
    // A week is 604800 seconds, where neighbouring floats lie 0.0625 apart. Adding 1/60 to such a
    // number changes nothing, so a float time that only ever grew would stand still and no swing
    // would land.
    figure.tick(7 * 86400);
    // Drops whatever the week of idling may have counted, so that just the attack is measured.
    hits = 0;
    figure.playAttack(ANIMATION_SEQUENCE_PHYATTACK, ANIMATION_SEQUENCE_IDLE, std::vector{0.5f});
    for (int frame = 0; frame < 120; ++frame) figure.tick(1 / 60.f);
    EXPECT_EQ(hits, 1);
}

TEST(Field, BubblesAreUsedAgain) {
    Game game({.start = Start::Empty});
    qnBubblePool pool;
    Node hero;
    // These three belong to no hero and so do not replace one another; with the hero's single text
    // they make four nodes.
    for (int i = 0; i < 3; ++i) pool.showIdleNumBubble({}, ECombatBubble::NormalDecHp, -1520);
    pool.showTextBubble(hero, 100, ECombatBubble::MpUp, 0, 1);
    pool.showTextBubble(hero, 100, ECombatBubble::Unhit, 0, 1);  // replaces the hero's last one
    ASSERT_EQ(pool.children().size(), 4u);

    // The hero moves after his text was shown and the text must follow: its height of 100 is added
    // to his new y of 20.
    hero.position = {50, 20};
    pool.tick(0.9f);
    EXPECT_EQ(pool.children().front()->position, (Point{50, 120}));
    // After 0.9 seconds an earlier number has run out. Its node is taken for this one, which keeps
    // the count at four.
    pool.showIdleNumBubble({}, ECombatBubble::AddHp, 300);
    EXPECT_EQ(pool.children().size(), 4u);
}

// Pieces vary around the average, here -1000, but their sum must be exact. A number too small for
// the wanted count gives fewer pieces instead of zeros: -2 in three parts is two times -1.
TEST(Field, ThePiecesOfANumberAddUp) {
    auto pieces = splitNumber(-9000, 9);
    EXPECT_EQ(std::accumulate(pieces.begin(), pieces.end(), std::int64_t(0)), -9000);
    EXPECT_THAT(pieces, testing::Each(testing::AllOf(testing::Gt(-1400), testing::Lt(-600))));
    EXPECT_NE(std::ranges::min(pieces), std::ranges::max(pieces));
    EXPECT_THAT(splitNumber(-2, 3), testing::ElementsAre(-1, -1));
}

TEST(Field, QuickNumbersOfOneFighterCanAllBeRead) {
    Game game({.start = Start::Empty});
    qnBubblePool pool;
    for (float delay : {0.f, 0.125f, 0.25f}) pool.showNumBubble({}, ECombatBubble::NormalDecHp, -12, delay, 25);
    // After 24 frames, or 0.4 seconds, the last number has been on for just 0.15 seconds. That is
    // the tightest moment for the gap between it and the one before.
    for (int frame = 0; frame < 24; ++frame) pool.tick(1 / 60.f);
    std::vector<float> heights;
    for (Node* bubble : pool.children()) heights.push_back(bubble->find("text")->screenRect().y);
    EXPECT_GT(heights[0] - heights[1], 30);
    EXPECT_GT(heights[1] - heights[2], 30);
}

TEST(Field, LongNumbersOfNeighboursCanAllBeRead) {
    Game game({.start = Start::Empty});
    qnBubblePool pool;
    // Two columns 150 apart are too close for six digits side by side, so the numbers have to
    // differ in height.
    for (float column : {0.f, 150.f}) pool.showNumBubble({column, 0}, ECombatBubble::AddHp, 116417, 0, 0);
    for (int frame = 0; frame < 24; ++frame) pool.tick(1 / 60.f);
    auto place = [&](int bubble) { return pool.children()[bubble]->find("text")->screenRect(); };
    EXPECT_GT(std::abs(place(0).y - place(1).y), 30);
}

TEST(Field, NumbersStayInSight) {
    Game game({.start = Start::Empty});
    qnBubblePool pool;
    pool.width = 720;
    // Starting at x = 20 puts a number of this size partly over the left edge unless it is pushed
    // back. It is checked in every frame, since its rectangle may change while it plays.
    pool.showViolentBubble({20, 0}, ECombatBubble::NormalDecHp, -2425, 0);
    for (int frame = 0; frame < 60; ++frame) {
        pool.tick(1 / 60.f);
        EXPECT_GE(pool.children()[0]->find("text")->screenRect().x, 0);
    }
}

TEST(Field, BothTeamsAreInSightOnATallPhone) {
    constexpr int Width = 1080, HalfAFighter = 75;
    Game game({.start = Start::InGame, .width = Width, .height = 2520});
    qnCombatTest().play();
    game.run(0.5);
    const BattleField& field = findWnd<qnCombatWnd>()->field();
    for (qnHero* unit : g_CombatSystem->battle().everybody()) {
        // Two steps lead to the screen: seenAt turns a place in the battle into one on the field,
        // and screenPoint turns that into pixels. Feet need 75 pixels to either edge for the body
        // to fit.
        const Point feet = field.screenPoint(seenAt(unit->fixPosition));
        EXPECT_GT(feet.x, HalfAFighter);
        EXPECT_LT(feet.x, Width - HalfAFighter);
    }
}

TEST_F(FieldTest, DamageShowsInTheFrameInWhichTheBlowLands) {
    add(mine(), 1);
    add(theirs(), 1);
    fight();
    int struckAt = 0;
    // The swing's event and the loss of health come from different sides, the view and the battle.
    // Both are noted in battle time so that they can be compared.
    viewOf(hero()).anim.skeleton.onEvent = [&](std::string_view) { struckAt = battle().now(); };
    ASSERT_TRUE(game.until([] { return enemy().curHp < Tough; }));
    int hurtAt = battle().now();
    // The swing may come slightly after the health has dropped, so a little more time passes
    // before the two are compared.
    game.run(0.2);
    EXPECT_NEAR(struckAt, hurtAt, 15);  // in ticks: two frames
    EXPECT_THAT(bubbleTexts(), testing::Contains(format("%d", int(enemy().curHp - Tough))));
}

TEST_F(FieldTest, AGuardsDamageShowsWhereHeJumpsIn) {
    add(mine(), 1);
    for (int slot : {1, 2}) add(theirs(), slot);
    fight();
    qnHero& guard = enemy(1);
    guard.jumpInFor(enemy(0));
    // An unusual number, so that the loop below can find its bubble by the text alone.
    guard.battle.show(cue::Number{&guard, ECombatBubble::NormalDecHp, -77, 1, 0, 0, 0});
    game.run(0);
    float shownAt = 0;
    for (Node* bubble : window().field().bubbles.children())
        if (auto* text = bubble->findAs<Label>("text"); text && text->text() == "-77") shownAt = bubble->position.y;
    // The guard has jumped in front of enemy(0), so the number belongs above that place, at the
    // height for the guard's own figure.
    EXPECT_NEAR(shownAt, seenAt(enemy(0).position()).y + viewOf(guard).getCombatBubbleNumHeight(), 10);
}

TEST_F(FieldTest, AGuardStepsIntoTheLightOfABigSkill) {
    add(mine(), 1);
    for (int slot : {1, 2}) add(theirs(), slot);
    fight();
    qnHero &ward = enemy(0), &guard = enemy(1);
    // The bond is needed in both directions, and it is made by hand here instead of waiting for a
    // skill to make it.
    ward.protectedBy = &guard;
    guard.protects = &ward;
    const Heroes targets{&ward};
    Darkness& dark = hero().battle.dark;
    dark.showDarkNode(hero());
    // Only the ward is listed as a target. The guard has to be lifted out of the dark by the
    // damage that draws him in, and drawn in front of the ward.
    dark.pushTargetList(hero(), targets);
    calcDamage(hero(), ward, *hero().skillList[0], &targets, 0);
    game.run(0);
    EXPECT_GT(viewOf(guard).order(), viewOf(ward).order());
}

TEST_F(FieldTest, AnArrowLeavesFromTheArchersHand) {
    add(mine(), 1, Tough, 100, Archer);
    add(theirs(), 1);
    fight();
    ASSERT_TRUE(game.until([] { return !battle().flights.empty(); }));
    // Paused so that the archer's hand stays where it is between placing the arrow and measuring
    // the bone.
    g_CombatSystem->pause(this);
    // A real flight supplies the missile, and the copy is shown at tick 0 of 100, while it is
    // still at its start. The separate ground node makes it the first child.
    Flight flight{.id = -1, .missile = battle().flights.front().missile, .ticks = 100};
    Node ground;
    qnEffectSystem(ground).showMissile(flight, 0, &viewOf(hero()), &viewOf(enemy()));
    // Makes sure that the bone exists before its position is taken as the expected value.
    ASSERT_TRUE(viewOf(hero()).anim.skeleton.bone(ANIMATION_FXDUMMY_HAND));
    const Point hand = viewOf(hero()).anim.bone(ANIMATION_FXDUMMY_HAND);
    EXPECT_EQ(ground.children().at(0)->position, seenAt(Point{}) + hand);
}

TEST_F(FieldTest, ABigSkillDarkensAndFreezesAllButItsOwn) {
    add(mine(), 1);
    add(mine(), 6);
    add(theirs(), 1);
    fight();
    hero().addMp(qnHero::maxMp);
    window().heroUIList[0]->onTouch();
    ASSERT_TRUE(game.until([] { return battle().dark.isLifted(enemy()); }));
    game.run(0.2);
    Node& dark = game.part("dark");
    EXPECT_NEAR(dark.opacity, 0.7, 0.01);
    EXPECT_TRUE(shows("banner"));
    // From back to front the order is the friend, the darkness, the target and the caster.
    EXPECT_LT(viewOf(hero(1)).order(), dark.order());
    EXPECT_GT(viewOf(enemy()).order(), dark.order());
    EXPECT_GT(viewOf(hero()).order(), viewOf(enemy()).order());

    // An animation time that does not move for 0.1 seconds shows that the friend is frozen and not
    // merely covered.
    float pose = viewOf(hero(1)).anim.skeleton.current()->time;
    game.run(0.1);
    EXPECT_EQ(viewOf(hero(1)).anim.skeleton.current()->time, pose);
    ASSERT_TRUE(game.until([&] { return dark.opacity == 0; }));
    EXPECT_LT(viewOf(enemy()).order(), dark.order());
}

TEST_F(FieldTest, BuffsShowTheirIconsAndTakeTurnsOverHisHead) {
    add(mine(), 1);
    add(theirs(), 1);
    fight();
    // With the battle paused the buffs cannot run out while their display is watched.
    g_CombatSystem->pause(this);
    for (int buff : {BuffId::Stunned, BuffId::Silenced}) battle().buffs->createCommonBuff(nullptr, enemy(), buff);
    std::vector<std::string> turns;
    for (int second = 0; second < 3; ++second) {
        // The looks fall at 0.1, 1.15 and 2.2 seconds, each within another second, so two buffs
        // taking turns show the first one again at the third look.
        game.run(second ? 1.05 : 0.1);
        turns.push_back(viewOf(enemy()).buffAnchor(BUFF_POS_HEAD).curSequenceName());
    }
    EXPECT_THAT(turns, testing::ElementsAre("chenmo", "hunmi", "chenmo"));
    // The list is kept for the second count below: icons are hidden when their buffs go, so
    // visible ones are counted and not children.
    auto icons = viewOf(enemy()).find("states")->children()[1]->children();
    EXPECT_EQ(std::ranges::count(icons, true, &Node::visible), 2);

    battle().buffs->removeHeroAllBuff(enemy());
    game.run(0.1);
    EXPECT_EQ(viewOf(enemy()).buffAnchor(BUFF_POS_HEAD).curSequenceName(), "");
    EXPECT_EQ(std::ranges::count(icons, true, &Node::visible), 0);
}

TEST_F(FieldTest, NoNodeIsLeftOfABattle) {
    // The first battle creates whatever is meant to stay for good, so its count is the baseline. A
    // second battle that ends with more living nodes has left some behind.
    auto afterABattle = [this] {
        qnCombatTest().play();
        g_CombatSystem->setAutoCombat(true);
        g_CombatSystem->setSpeed(3);
        game.run(8);
        g_CombatSystem->finish();
        game.closeWindows("");
        game.run(1);
        return Node::living;
    };
    int first = afterABattle();
    EXPECT_EQ(afterABattle(), first);
}

// Any missing effect, figure or picture is a warning, which fails the test.
TEST_F(FieldTest, EveryHeroAndBossCanBeSeenFighting) {
    constexpr int FirstBoss = 90000;
    std::vector<int> heroes, bosses;
    for (const HeroRow& row : qnHeroTable) {
        if (row.heroBookShow) heroes.push_back(row.id);
        if (row.id > FirstBoss && !isSummonTemplate(row.id)) bosses.push_back(row.id);
    }
    g_CombatSystem->setSpeed(3);
    g_CombatSystem->takeFatigueNotice();
    // next runs on from boss to boss and wraps around, so that ten further heroes take part in
    // each fight and the whole list gets its turn.
    for (std::size_t next = 0; int boss : bosses) {
        mine().HeroList = {};
        theirs().HeroList = {};
        auto join = [&](BattleTeam& team, int slot, int id) -> auto& {
            BattleHeroDetail& detail = add(team, slot, Tough, 20'000, id);
            detail.SkillList = makeTestHero(id, slot, 1, "").SkillList;
            return detail;
        };
        for (int slot = 1; slot <= SlotCount; ++slot) join(mine(), slot, heroes[next++ % heroes.size()]);
        for (int slot : {1, 3, 4, 6}) join(theirs(), slot, heroes[next++ % heroes.size()]);
        join(theirs(), 5, boss).State = EBattleHeroState::Boss;
        fight();
        g_CombatSystem->setAutoCombat(true);
        // Full mp lets the big skills, and with them their effects, appear within the sixteen
        // seconds that are played.
        for (qnHero* unit : battle().everybody()) unit->addMp(qnHero::maxMp);
        for (int shot = 0; shot < 4; ++shot) {
            game.run(4);
            game.shot(format("boss%d_%d", boss, shot));
        }
        EXPECT_GT(enemy().behitStat, 0) << boss;
    }
}

// SHOTS=shots ./test FieldTest.Strip draws a battle frame by frame.
TEST_F(FieldTest, Strip) {
    qnCombatTest().play();
    g_CombatSystem->setAutoCombat(true);
    for (int frame = 0; frame < 120; ++frame) {
        game.run(0.2);
        // Ten seconds in, two heroes are filled up so that the strip also catches big skills under
        // auto combat.
        if (frame == 50) {
            hero().addMp(qnHero::maxMp);
            hero(3).addMp(qnHero::maxMp);
        }
        game.shot(format("strip%03d", frame));
    }
    EXPECT_GT(hero().damageStat, 0);
    EXPECT_THAT(layoutProblems(window().part("top")), testing::IsEmpty());
}
