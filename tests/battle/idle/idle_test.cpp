// The idle battle in the dungeon's window.
#include "game/battle/field/bubble_pool.h"
#include "game/battle/idle/idle_skills.h"
#include "game/battle/idle/idle_system.h"
#include "game/common/window/tip_talk.h"
#include "game/heroes/collection/formation_handler.h"
#include "tests/modes/world/world_game.h"
#include "tests/nodes.h"

namespace {
// Opens the dungeon's window before each test and reads the idle battle straight from
// g_GuajiSystem. References into its teams hold only until the line-up changes.
struct IdleBattle : testing::Test, WorldGame {
    IdleBattle() { openDungeon(); }
    static tzGuajiSystem& idle() { return *g_GuajiSystem; }
    static std::vector<tzGuajiHero*>& heroes() { return idle().leftPlayer.heros; }
    // Also usable while the team is being rebuilt, since an empty list is tested before the first
    // hero is read.
    static bool fights() { return !heroes().empty() && heroes()[0]->state.current() == GuajiHeroState::Fight; }

    // The hero must be owned before he can be lined up, and the idle team needs time to follow.
    // Afterwards he stands alone, so heroes()[0] is he.
    void playAs(int hero) {
        player().give(EResourceType::Hero, hero, 1);
        run(1.2);
        lineUp({hero});
        run(1.2);
    }
    // When the hero's target is hurt, in thirtieths of a second from now. No monster may fall meanwhile.
    std::vector<int> hitsWithin(double seconds) {
        std::vector<int> times;
        tzMonster& target = *heroes()[0]->attackTarget;
        // Steps of 1/120 second are four to each unit of the result, fine enough for rounding: a
        // hit seen after 0.333 seconds is noted as 10. Several losses within one step count as one
        // hit.
        for (double start = getGlobalTime(); getGlobalTime() - start < seconds;) {
            double before = target.curHp;
            clock.advance(1. / 120);
            client.frame();
            if (target.curHp < before) times.push_back(int(std::lround((getGlobalTime() - start) * 30)));
        }
        return times;
    }
    // Coins and numbers are reused, so there are as many as ever flew at the same time.
    static int pooledNodes() { return nodesUnder(idle().guajiGoldBatch) + nodesUnder(idle().bubble); }
    // Missiles and the flashes of skills and hits, on the map or attached to a unit.
    static std::vector<Weak<Node>> effects() {
        // Weak references let a caller ask later whether an effect is gone, without keeping it
        // alive.
        std::vector<Weak<Node>> found;
        for (Node* node : idle().dummyMapLayer.children())
            for (Node* part : dynamic_cast<IdleUnit*>(node) ? node->children() : std::vector{node})
                if (dynamic_cast<Skeleton*>(part)) found.emplace_back(part);
        return found;
    }
    // Pools and effects rise and fall with the fighting. What remains after taking them off has to
    // stay constant, and that is what the ten-minute test compares.
    static int lastingNodes() { return Node::living - pooledNodes() - int(effects().size()); }
    // Null when nobody speaks, so it can serve directly as a condition for until().
    static tzTipTalk* speech() {
        for (Node* node : idle().dummyMapLayer.children())
            if (auto* talk = dynamic_cast<tzTipTalk*>(node); talk && talk->visible) return talk;
        return nullptr;
    }
    // Keeps the target of hitsWithin from falling. It changes just the monsters present at the
    // call, so the tests call it again for each hero.
    void toughenMonsters() {
        for (auto& pack : idle().listMonsterTeam)
            for (auto* monster : pack.heros) monster->curHp = monster->maxHp = 1e12;
    }
};
}

TEST(IdleState, ARequestWaitsAndOneForTheCurrentStateIsIgnored) {
    PendingState<GuajiState> state;
    state.request(GuajiState::Ready);
    EXPECT_EQ(state.current(), GuajiState::Invalid);
    EXPECT_EQ(state.change(), GuajiState::Invalid);
    // Sweep takes the place of Fight, as a single request waits at a time. Ready is already the
    // current state and is dropped without disturbing Sweep.
    state.request(GuajiState::Fight);
    state.request(GuajiState::Sweep);
    state.request(GuajiState::Ready);
    // change() hands back the state that was left, and nothing at all when no request waits.
    // Invalid above is therefore a real answer, different from the empty one below.
    EXPECT_EQ(state.change(), GuajiState::Ready);
    EXPECT_EQ(state.current(), GuajiState::Sweep);
    EXPECT_FALSE(state.change());
}

TEST_F(IdleBattle, GoesOnForTenMinutesWithoutGrowing) {
    ASSERT_TRUE(until(fights));
    run(3);
    shot("idle_fight");
    run(31);  // until the windows opened on the way are released
    const int nodes = lastingNodes();
    for (int minute = 0; minute < 10; ++minute) {
        // Effects alive at the start of a minute must be gone by its end, or something is holding
        // on to them.
        const auto playing = effects();
        int returns = 0;
        std::array<bool, 3> wasBeaten{};
        for (int second = 0; second < 60; ++second) {
            run(1);
            ASSERT_EQ(lastingNodes(), nodes) << "minute " << minute;
            // Counts the moments when a beaten pack stands again: exchange gives the state of the
            // second before and stores the present one. The array has room for three packs.
            for (int index = 0; auto& pack : idle().listMonsterTeam)
                returns += std::exchange(wasBeaten[index++], pack.isAllRealDied()) && !pack.isAllRealDied();
        }
        EXPECT_GT(returns, 1) << "minute " << minute;
        for (auto& effect : playing) EXPECT_FALSE(effect) << "it has outlived minute " << minute;
    }
    EXPECT_LT(pooledNodes(), 500);
    shot("idle_later");
    for (auto* hero : heroes()) EXPECT_GT(hero->curHp, hero->maxHp / 2);
    // The camera has followed the march for ten minutes and must still sit near 360 on the screen.
    EXPECT_LT(std::abs(idle().dummyMapLayer.screenPoint(idle().camera).x - 360), 40);
}

TEST_F(IdleBattle, ShowsBigSkillsEveryTenSecondsAlsoWithAFullTeam) {
    ASSERT_TRUE(until(fights));
    ASSERT_EQ(heroes().size(), 6u);
    auto strikesHard = [](auto* hero) { return hero->anim->curSequenceName == ANIMATION_SEQUENCE_SKILL1; };
    int times = 0;
    bool before = false;
    // 1200 tenths are two minutes, in which a skill every ten seconds would come about twelve
    // times; eight leaves some slack.
    for (int tenths = 0; tenths < 1200; ++tenths) {
        run(0.1);
        bool now = std::ranges::any_of(heroes(), strikesHard);
        // Only the change from no strike to a strike counts, so a long animation or two heroes
        // striking together add one.
        times += now && !before;
        before = now;
    }
    EXPECT_GE(times, 8);
}

// Times are in thirtieths of a second from the start of the attack, as hitsWithin returns them.
TEST_F(IdleBattle, SkillsHitAtTheirOwnTimes) {
    struct Case {
        int hero;
        std::vector<int> normal, big;  // times of the first hits
    };
    for (auto [hero, normal, big] : {Case{1001, {10, 53, 128}, {71}},
                                     {1211, {10, 53, 126}, {48, 55, 64, 72, 85, 107}},
                                     {1010, {10, 53, 131}, {31, 35, 39, 42, 46, 59}},
                                     {1293, {15, 63, 121}, {15}}}) {
        playAs(hero);
        toughenMonsters();
        ASSERT_TRUE(until(fights));
        run(0.5);
        idle().leftPlayer.state = {};  // prevents a big skill in between
        startNormalAttack(*heroes()[0]);
        // The window closes three thirtieths after the last expected hit. For 128 that is 131 /
        // 30, or 4.37 seconds, and an extra hit before then fails the comparison too.
        EXPECT_EQ(hitsWithin((normal.back() + 3) / 30.), normal) << hero;
        startBigSkill(*heroes()[0]);
        EXPECT_EQ(hitsWithin((big.back() + 3) / 30.), big) << hero;
        EXPECT_FALSE(hitsWithin(2).empty()) << "the normal attack follows";
    }
}

TEST_F(IdleBattle, EveryBigSkillButTwoHurtsItsTarget) {
    int tried = 0;
    for (auto& row : qnHeroTable) {
        // Leaves out ids from 10000 on and heroes whose second skill has no idle record. The count
        // of 60 at the end shows if this filter ever starts to drop more.
        if (row.id >= 10000 || !qnIdleSkillTable.getRecord(row.skillId[1])) continue;
        ++tried;
        auto& hero = idle().dummyMapLayer.add<tzGuajiHero>(idle().leftPlayer, row, row.avatarId, 0);
        idle().leftPlayer.state = {};
        // The rest of the team is halted so that a loss of health can come from the tried hero
        // alone.
        for (auto* other : heroes()) {
            other->state = {};
            other->stopActions();
        }
        toughenMonsters();
        hero.attackTarget = idle().listMonsterTeam[0].heros[0];
        double before = hero.attackTarget->curHp;
        startBigSkill(hero);
        // These two must leave the target unhurt for the whole four seconds, so until() is
        // expected to fail for them.
        bool isEmpty = row.id == 1101 || row.id == 1301;
        EXPECT_EQ(until([&] { return hero.attackTarget->curHp < before; }, 4), !isEmpty) << row.id;
        hero.free();
        run(0.1);
    }
    EXPECT_EQ(tried, 60);
}

TEST_F(IdleBattle, AFastGainSweepsWithTouchesBlockedAndThenShowsItsAwards) {
    ASSERT_TRUE(until(fights));
    press("btnSweep");
    press("btnUse");
    EXPECT_EQ(g_GameData::WorldInfo->IdleInfo.FastGain, 1);
    // This tap on the close button has to be swallowed: the sweep goes on below and its awards
    // still appear.
    tap(middle("tzWorldDungeonWnd.btnClose"));
    run(1.7);
    shot("idle_sweep");
    EXPECT_TRUE(idle().isSweeping());
    // During the sweep the heroes keep to their places in the formation, and the monsters are out
    // of sight.
    for (auto* hero : heroes()) EXPECT_LT((hero->position - hero->placeInTeam()).length(), 10);
    EXPECT_FALSE(idle().listMonsterTeam[0].heros[0]->visible);
    ASSERT_TRUE(reaches("tzWorldDungeonFastAwardWnd", 2));
    press("done");
    EXPECT_TRUE(until(fights));
}

TEST_F(IdleBattle, AwardsAreShownEvenWhereNoSweepCanPlayToItsEnd) {
    send(GS_World_FastGain_Req{});
    run(0.5);
    // The second gain comes while the first is still sweeping. Its awards may not wait for an
    // animation that is cut short, so their window is expected within half a second.
    send(GS_World_FastGain_Req{});
    run(0.5);
    EXPECT_TRUE(Windows::find("tzWorldDungeonFastAwardWnd")->isShow());
    Windows::find("tzWorldDungeonFastAwardWnd")->hide();
    // Closing the dungeon takes away the place where the sweep plays; the awards still due must
    // then open over the world's window.
    Windows::find("tzWorldDungeonWnd")->hide();
    ASSERT_TRUE(reaches("tzWorldDungeonFastAwardWnd", 1));
    press("done");
    EXPECT_EQ(top(), "tzWorldWnd");

    // Here the gain is asked for with the dungeon closed from the start. Visiting the chapter
    // afterwards must find the heroes fighting as usual.
    send(GS_World_FastGain_Req{});
    ASSERT_TRUE(reaches("tzWorldDungeonFastAwardWnd", 1));
    press("done");
    visit(currentChapter().bigMapId);
    EXPECT_TRUE(until(fights));
}

TEST_F(IdleBattle, FollowsTheLineUpAndTheChapter) {
    int hero = heroes()[1]->heroRecord->id;
    // Zeros leave places empty, so the hero stands alone in the fifth, and his offset from the
    // team's position shows that the place is kept.
    lineUp({0, 0, 0, 0, hero});
    run(1.2);
    ASSERT_EQ(heroes().size(), 1u);
    EXPECT_EQ(heroes()[0]->placeInTeam() - idle().leftPlayer.position, (Point{70, 100}));
    standAfter(16002);
    run(1.2);
    EXPECT_EQ(idle().chapter.id, 16);
    EXPECT_TRUE(until(fights));

    // With nobody lined up there is nobody to follow. After three seconds to settle, the camera
    // may not move for another twelve.
    g_Self::kFormation->reset();
    run(3);
    Point camera = idle().camera;
    run(12);
    EXPECT_EQ(idle().camera, camera);
}

TEST_F(IdleBattle, AHeroSpeaksNowAndThenAndFallsSilentWhenHeLeaves) {
    ASSERT_TRUE(until(speech));
    run(1);
    shot("idle_speech");
    // The speech must float at the height of some hero's health bar, within ten units.
    EXPECT_TRUE(std::ranges::any_of(heroes(), [](auto* hero) {
        return (hero->position + Point{0, hero->getHudHpHeight()} - speech()->position).length() < 10;
    }));
    lineUp({heroes()[0]->heroRecord->id});
    // No time passes between the new line-up and this check: the words must vanish together with
    // the team that spoke them. Nine quiet seconds follow before anyone speaks again.
    EXPECT_FALSE(speech());
    EXPECT_FALSE(until(speech, 9));
    EXPECT_TRUE(until(speech));
}

TEST_F(IdleBattle, AChapterWithoutARecordLeavesTheHeroesAlone) {
    // The missing record is reported as a warning that names 777, and the test has to announce it
    // beforehand. The heroes still appear, facing packs without monsters.
    expectWarning("777");
    auto& field = part("field").add<tzGuajiSystem>(777);
    field.start();
    run(12);
    EXPECT_TRUE(field.leftPlayer.isHeroTeamShowOk());
    for (auto& pack : field.listMonsterTeam) EXPECT_TRUE(pack.heros.empty());
}
