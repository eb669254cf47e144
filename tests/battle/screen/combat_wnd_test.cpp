/*
 * Plays battles in their window and checks what the player sees and can do there, from the first
 * card to the result. A test fills the two teams, starts the battle, and lets frames pass with run
 * or until; in between it taps nodes by name or changes heroes directly, and a frame must pass
 * before the window shows such a change. The battle system, the game data and the speed are
 * global, so a test sets what it depends on or reads it first.
 */
#include <gmock/gmock.h>

#include "engine/scene/stage.h"
#include "game/battle/field/gauges.h"
#include "game/battle/line_up/battle_modes.h"
#include "game/battle/rules/skill.h"
#include "game/battle/system/result_routes.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/window/message_box.h"
#include "game/social/chat/broadcast.h"
#include "tests/battle/screen/fight.h"
#include "tests/replaced.h"

namespace {

// One hero a side, both with a million health and a weak attack, so that the battle outlasts the
// test unless the test ends it.
class CombatWndTest : public FightTest {
protected:
    CombatWndTest() {
        add(mine(), 1);
        add(theirs(), 1);
    }
    // Writes the health itself instead of going through addHp, so the number changes without a
    // hit.
    static void setHealth(qnHero& unit, double percent) { unit.curHp = unit.maxHp * percent / 100; }
    // Lets 0.3 seconds pass to find out, so windows may open or close meanwhile. Later lines count
    // on that time.
    bool standsStill() {
        int tick = battle().now();
        game.run(0.3);
        return battle().now() == tick;
    }
};

}

TEST_F(CombatWndTest, ControlsComeWithTheCampaign) {
    struct Case {
        int passed;
        bool legend, focus, controls, keepsAuto;
    };
    giveLegend(0);
    // Fields left out are false: {1003, true} has the legend and nothing else. Each level keeps
    // what the earlier ones opened.
    for (Case is :
         {Case{1002}, {1003, true}, {1006, true, true}, {1007, true, true, true}, {1008, true, true, true, true}}) {
        SCOPED_TRACE(is.passed);
        g_GameData::ForceInfo.edit().LevelId = is.passed;
        // The first battle of each case turns auto on and saves it; the second shows whether the
        // choice was kept, which happens from 1008 on, one level after the button itself appears.
        start();
        game.run(0.5);
        // Half a second after the start the cards are not there yet; fight() below waits for round
        // 1, and then they are.
        EXPECT_FALSE(shows("card1"));
        g_CombatSystem->setAutoCombat(true);
        g_CombatSystem->saveAutoConfig();
        g_CombatSystem->finish();
        fight();
        EXPECT_TRUE(shows("card1"));
        EXPECT_EQ(shows("legend"), is.legend);
        EXPECT_EQ(shows("focus"), is.focus);
        EXPECT_EQ(shows("auto"), is.controls);
        EXPECT_EQ(g_CombatSystem->isAutoCombat(), is.keepsAuto);
        g_CombatSystem->finish();
    }
}

TEST_F(CombatWndTest, AGlowingCardCastsAndAHeldOneExplains) {
    // A static needs no capture, so the lambda can write to it and still stand in for a plain
    // function.
    static std::vector<int> explained;
    Replaced tip(showTipSkillCommWnd, [](std::vector<int> skills) { explained = skills; });
    fight();
    g_CombatSystem->setAutoCombat(false);
    game.tap("card1");
    EXPECT_FALSE(hero().isExecBigSkilling());

    hero().addMp(qnHero::maxMp);
    // Silence comes before the next frame is drawn, so the card has full morale and still must not
    // glow.
    hero().raiseFlag(BuffId::Silenced);
    game.run(0.1);
    EXPECT_FALSE(shows("mpFull"));
    hero().lowerFlag(BuffId::Silenced);
    Point card = game.part("card1").screenRect().center();
    // A finger that stays for 1.1 seconds asks for the explanation and must not cast, or the card
    // would have no morale left for the tap below.
    stage().touchDown(0, card);
    game.run(1.1);
    stage().touchUp(0, card);
    EXPECT_THAT(explained, testing::ElementsAre(hero().bigSkill->skillId));
    // Waits until the hero can cast at once and his own turn is over, because the cast is checked
    // right after the tap.
    ASSERT_TRUE(game.until([] { return shows("mpFull") && hero().isCanExecBigSkill() && hero().roundEnded; }));

    game.tap("card1");
    EXPECT_TRUE(hero().isExecBigSkilling());
    EXPECT_TRUE(window().heroUIList[0]->find("bigCard")->shown());
    game.run(1.3);
    EXPECT_FALSE(window().heroUIList[0]->find("bigCard")->shown());
}

TEST_F(CombatWndTest, CardsShowHealthAndStacks) {
    add(mine(), 2);
    fight();
    // With the battle paused no tick changes the health and energy that are set by hand below.
    g_CombatSystem->pause(this);
    // Cards run from right to left: the first hero's is the rightmost.
    EXPECT_GT(game.part("card1").screenRect().x, game.part("card2").screenRect().x);
    EXPECT_FALSE(shows("card3"));
    qnCombatHeroUI& card = *window().heroUIList[0];
    setHealth(hero(), 29);
    // Two of three: three pips are visible and the last is grey. Without a maxCount, as further
    // down, the card writes the number instead: 7 gives "X7".
    card.energy = {.visible = true, .count = 2, .maxCount = 3};
    game.run(0.2);
    EXPECT_TRUE(card.find("hpLow")->shown());
    // One hero at 29 percent marks his own card but doesn't raise the warning of the whole window.
    // That comes when the second hero is at 0 as well.
    EXPECT_FALSE(shows("warning"));
    EXPECT_EQ(std::ranges::count(card.find("pips")->children(), true, &Node::visible), 3);
    EXPECT_TRUE(card.find("pips")->children()[2]->find("pip")->grey);

    setHealth(hero(1), 0);
    card.energy = {.visible = true, .count = 7};
    game.run(0.2);
    EXPECT_TRUE(shows("warning"));
    EXPECT_EQ(card.findAs<Label>("count")->text(), "X7");
}

TEST_F(CombatWndTest, BallsFillTheLegendWhichFiresOnATap) {
    giveLegend(50);
    theirs().HeroList.clear();
    // Five enemies with a single point of health will fall at a touch and leave balls; the sixth
    // is tough and keeps the battle going.
    for (int slot = 1; slot <= 5; ++slot) add(theirs(), slot, 1);
    add(theirs(), 6);
    fight();
    g_CombatSystem->setAutoCombat(false);
    game.tap("legend");
    EXPECT_EQ(game.notice(), "The legend is still gathering energy.");

    for (int index = 0; index < 5; ++index) enemy(index).addHp(nullptr, -1);
    ASSERT_TRUE(game.until([] { return shows("ball1"); }));
    // Energy also grows by 10 a round, and a round may pass while the ball flies. So both are
    // noted: from 60, one ball and one new round make 60 + 10 + 10 = 80.
    int round = battle().rounds.getCurRound(), energy = battle().left.legend.getEnergy();
    game.tap("ball1");
    ASSERT_TRUE(game.until([] { return std::ranges::count(bubbleTexts(), "Energy +10"); }));
    ASSERT_TRUE(game.until([] { return !shows("ball1"); }));
    EXPECT_EQ(battle().left.legend.getEnergy(), energy + 10 + 10 * (battle().rounds.getCurRound() - round));

    g_CombatSystem->command(Command::LegendEnergy, 100);
    game.tap("legend");
    EXPECT_TRUE(battle().isLegendFiring());
    game.run(0.4);
    game.shot("legend");
    EXPECT_TRUE(shows("banner"));
    // Firing spends the energy, so the ring is empty at once.
    EXPECT_EQ(window().part<ProgressRing>("legendEnergy").value(), 0);
}

TEST_F(CombatWndTest, AHeldLegendIsExplainedAndDoesNotFire) {
    giveLegend(100);
    // At triple speed 0.8 seconds of holding would be 2.4 seconds of battle time. The explanation
    // must not be open by then, but it is after 0.8 + 0.6 = 1.4 real seconds.
    g_CombatSystem->setSpeed(3);
    fight();
    game.run(0.3);
    Point legend = game.part("legend").screenRect().center();
    stage().touchDown(0, legend);
    game.run(0.8);
    EXPECT_EQ(game.top(), "qnCombatWnd");  // holding takes a real second at every speed
    game.run(0.6);
    EXPECT_EQ(game.top(), "tzTipTechWnd");
    stage().touchUp(0, legend);
    game.run(0.3);
    EXPECT_EQ(game.top(), "qnCombatWnd");
    // The touch has ended on the button, and the legend is still ready: a release after a long
    // hold is no tap.
    EXPECT_TRUE(battle().left.legend.isCanExec());
}

TEST_F(CombatWndTest, ALegendThatHasWaitedForARoundDrawsTheEye) {
    giveLegend(100);
    fight();
    // The button swells and shrinks in turn, so the test waits for a moment when it is more than a
    // tenth larger.
    auto grows = [] { return window().part("legend").scale.x > 1.1f; };
    int first = battle().rounds.getCurRound();
    ASSERT_TRUE(game.until(grows, 60));
    // The swelling must not begin in the round in which the legend was already full.
    EXPECT_GT(battle().rounds.getCurRound(), first);
    g_CombatSystem->command(Command::Legend);
    game.run(3);
    EXPECT_FALSE(grows());
}

TEST_F(CombatWndTest, TheMarqueeWaitsFromTheLineUpToTheEnd) {
    g_Broadcast.refreshBrocastStr("News");
    auto runs = [] { return Windows::layer()->find("newsLine") != nullptr; };
    ASSERT_TRUE(game.until(runs));
    // Keeps something waiting to be shown, so that a missing line means it is held back and not
    // that the news has run out.
    g_Broadcast.refreshBrocastStr("More news");
    showEmbattleNormal(COMBAT_TYPE_FORCE, 1001);
    game.run(0.1);
    EXPECT_FALSE(runs());
    g_Broadcast.resetState();  // as after a moment in another app
    // until returns false when its time is up, so these checks watch two seconds and not a single
    // moment.
    EXPECT_FALSE(game.until(runs, 2));
    fight();
    Event_CommFight_Ack.send();  // closes the line-up
    EXPECT_FALSE(game.until(runs, 2));
    // Nothing new is announced here: what was held back during the line-up and the battle has to
    // appear by itself.
    g_CombatSystem->finish();
    EXPECT_TRUE(game.until(runs, 2));
}

TEST_F(CombatWndTest, AFlagIsExplainedWhileTheBattleWaits) {
    mine().Flag = {.TemplateId = 1, .Star = 1};
    fight();
    game.tap("rightFlag");  // the enemies have none
    game.run(0.3);
    EXPECT_EQ(game.top(), "qnCombatWnd");
    game.tap("leftFlag");
    game.run(0.3);
    EXPECT_EQ(game.top(), "tzTipFlagWnd");
    // The open explanation holds the battle; closing it with the back key lets the battle go on.
    EXPECT_TRUE(g_CombatSystem->isPaused());
    game.back();
    game.run(0.3);
    EXPECT_FALSE(g_CombatSystem->isPaused());
}

TEST_F(CombatWndTest, NobodysBarsReachTheFeetOfHisUpperNeighbour) {
    // Room for the bars above the height at which they begin. Heights grow upwards, so the lower
    // hero's position, his bar height and these 30 together must stay below the position of the
    // one above him.
    constexpr float Bars = 30;
    mine().HeroList.clear();
    for (int slot : {1, 2, 3}) add(mine(), slot);
    // start() is enough: the heroes are measured as soon as the console shows.
    start();
    ASSERT_TRUE(game.until([] { return shows("console"); }));
    for (int upper : {0, 1}) {
        const HeroView& lower = viewOf(hero(upper + 1));
        EXPECT_LT(lower.position.y + lower.getHudHpHeight() + Bars, viewOf(hero(upper)).position.y);
    }
}

TEST_F(CombatWndTest, ANewWaveBringsItsCardsAndItsNumber) {
    mine().HeroList.clear();
    // A single point of health makes the first hero fall quickly, which calls in the second wave
    // of his side.
    add(mine(), 1, 1);
    theirs().HeroList.clear();
    add(theirs(), 1, 500);
    // theirs() means the last wave, so the first one must be filled before this line adds another.
    add(ready.BattleInfo.Enemy.emplace_back(), 2);
    BattleTeam& second = ready.BattleInfo.Self.emplace_back();
    // Ten times the usual attack lets the second wave finish the enemy with 500 health well within
    // the minute.
    for (int slot : {2, 4}) add(second, slot, Tough, 1000, Archer);
    fight();
    EXPECT_EQ(game.text("wave"), "Wave 1/2");
    EXPECT_FALSE(shows("card2"));
    // Kept for its address alone: after the change of waves hero() is somebody else, while this
    // still names the first one.
    const qnHero& first = hero();
    ASSERT_TRUE(game.until([] { return shows("card2"); }, 60));
    EXPECT_EQ(window().field().viewOf(&first), nullptr);
    EXPECT_EQ(window().heroUIList[0]->hero, &hero());
    EXPECT_TRUE(game.until([this] { return game.text("wave") == "Wave 2/2"; }, 60));
    // The enemies' second wave starts the count of rounds anew.
    EXPECT_EQ(game.text("round"), "1/20");
}

TEST_F(CombatWndTest, AFocusIsPickedAndThenRests) {
    add(theirs(), 5);
    fight();
    game.tap("focus");
    ASSERT_EQ(game.top(), "tzCombatFocusWnd");
    // The battle waits while the player chooses, and goes on once the target is tapped.
    EXPECT_TRUE(standsStill());
    game.shot("focus");
    // Aims 60 above the point where the enemy stands, to hit his body.
    game.tap(viewOf(enemy(1)).screenPoint({0, 60}));
    EXPECT_EQ(battle().focus.target, &enemy(1));
    EXPECT_FALSE(standsStill());
    EXPECT_TRUE(viewOf(enemy(1)).find("focusMark")->shown());
    game.tap("focus");
    EXPECT_EQ(game.notice(), "Focus is ready again in 2 rounds.");
    // Used in round 1 with two rounds to wait, the focus is back in 1 + 2 = 3.
    ASSERT_TRUE(untilRound(3));
    game.run(0.1);
    EXPECT_FALSE(shows("focusWait"));
}

TEST_F(CombatWndTest, ARingThatIsMetAsItClosesIsPerfect) {
    theirs().HeroList[0].State = EBattleHeroState::Boss;
    for (int slot = 2; slot <= 6; ++slot) add(mine(), slot);
    fight();
    setHealth(enemy(), 40);
    ASSERT_TRUE(game.until([] { return shows("ring"); }, 60));
    // While the ring is out the focus is refused, with a notice that says why.
    window().onFocus();
    EXPECT_EQ(game.notice(), "Not now: strike the ring first!");
    game.run(1);
    game.shot("ring");
    auto& ring = *window().part<qnUIAnimation>("ringFigure").skeleton;
    // The closing ring shrinks towards scale 1. The tap comes in the first frame below 1.1, close
    // enough for the best grade.
    ASSERT_TRUE(game.until([&] { return ring.bone("closing")->scale.x < 1.1f; }));
    game.tap("ring");
    game.run(0.2);
    game.shot("grade");
    EXPECT_EQ(game.text("gradeWord"), "Perfect!");
    EXPECT_TRUE(game.until([] { return !shows("grade"); }));
}

TEST_F(CombatWndTest, SpeedAndAuto) {
    // One level and three VIP steps short of the speed's two conditions. Either would open it, so
    // both have to be too low.
    g_GameData::RoleBaseInfo.edit().Level = 29;
    g_GameData::RoleBaseInfo.edit().VipLevel = 0;
    fight();
    game.tap("speed");
    game.tap("speed3");
    EXPECT_EQ(game.notice(), "Opens at level 30 or VIP 3.");
    game.shot("speeds");
    game.tap("speed2");
    EXPECT_FALSE(shows("speeds"));
    EXPECT_EQ(stage().timeScale, 2);

    // The setting may come from an earlier test, so the expected text and mark depend on what it
    // was.
    bool was = g_CombatSystem->isAutoCombat();
    game.tap("auto");
    EXPECT_EQ(game.notice(), was ? "Auto battle off" : "Auto battle on");
    EXPECT_NE(shows("autoMark"), was);
}

TEST_F(CombatWndTest, PausesUntilAllWhoHoldItHaveGone) {
    fight();
    // The first holder is the tip; the second is the pause window that opens when the app returns
    // from the background. Closing one leaves the other holding, so the battle still stands after
    // "resume".
    game.tap("armsTip");
    EXPECT_TRUE(standsStill());
    g_GameStateMachine->appDidEnterBackground();
    g_GameStateMachine->appWillEnterForeground();
    game.run(1.2);
    ASSERT_EQ(game.top(), "tzCombatPauseWnd");
    game.tap("resume");
    EXPECT_TRUE(standsStill());
    game.back();
    EXPECT_FALSE(standsStill());

    game.back();
    game.tap("exit");
    EXPECT_FALSE(g_isFighting());
    EXPECT_FALSE(window().isShow());
    // Speed and frame rate belong to the whole stage, so leaving a battle has to give them back.
    EXPECT_EQ(stage().timeScale, 1);
    EXPECT_EQ(stage().frameInterval, 1 / 45.f);
}

TEST_F(CombatWndTest, WhoeverIsThrownOutIsBackAtTheUsualPace) {
    fight();
    // Leaves by a change of the game's state and not by the exit button, and the pace has to be
    // restored on this way too.
    g_GameStateMachine->SetState(GameState_Login);
    game.run(2);
    EXPECT_EQ(stage().timeScale, 1);
    EXPECT_EQ(stage().frameInterval, 1 / 45.f);
}

TEST_F(CombatWndTest, OnlySomeBattlesCanBeFoughtAgain) {
    fight(COMBAT_TYPE_MIRAGE);
    // In this type of battle the replay button leads nowhere: the pause window stays.
    game.tap("pause");
    game.tap("replay");
    EXPECT_EQ(game.top(), "tzCombatPauseWnd");

    // Here the battle begins from a line-up, and replay ends it and returns there.
    showEmbattleNormal(COMBAT_TYPE_FORCE, 1001);
    fight();
    Event_CommFight_Ack.send();
    game.tap("pause");
    game.tap("replay");
    EXPECT_FALSE(g_isFighting());
    EXPECT_EQ(game.top(), "tzEmbattleWnd");
}

TEST_F(CombatWndTest, FatigueIsExplainedOnceAndTheBackKeyGoesOn) {
    fight();
    EXPECT_FALSE(shows("fatigue"));
    ASSERT_TRUE(untilRound(4));
    EXPECT_TRUE(standsStill());
    ASSERT_EQ(game.top(), "tzMessageBoxWnd");
    // The back key closes the message, and the battle must run again.
    game.back();
    // A second message would stop the battle, and round 5 would not be reached.
    ASSERT_TRUE(untilRound(5));
    game.run(0.1);
    EXPECT_EQ(game.text("round"), "5/20");
    EXPECT_EQ(game.text("fatigue"), "def-20%");
}

TEST_F(CombatWndTest, PlayersFightByThemselves) {
    giveLegend(0);
    mine().RoleBaseInfo = *g_GameData::RoleBaseInfo;
    // Both sides get the player's own data and then the right one another name, so the label shows
    // which side it was read from.
    theirs().RoleBaseInfo = mine().RoleBaseInfo;
    theirs().RoleBaseInfo.RoleName = "Hannibal";
    mine().Flag = {.TemplateId = 6, .Star = 13};
    theirs().Flag = {.TemplateId = 7, .Star = 20};
    fight(COMBAT_TYPE_ARENA);
    // Taps on auto and legend are answered with a notice, as neither is the player's to control
    // here.
    game.tap("auto");
    EXPECT_EQ(game.notice(), "Battles against players always run by themselves.");
    game.tap("legend");
    EXPECT_EQ(game.notice(), "Here the legend strikes by itself.");
    game.shot("arena");
    EXPECT_EQ(window().panel("rightPlayer").part<Label>("name").text(), "Hannibal");
    EXPECT_TRUE(shows("record") && shows("sections"));
    EXPECT_FALSE(shows("focus") || shows("pause"));
    // Without a pause button the back key must not open the pause window either.
    game.back();
    EXPECT_EQ(game.top(), "qnCombatWnd");
}

TEST_F(CombatWndTest, AQuestionAboutTheBattleGoesWithIt) {
    fight();
    showMessageBoxWnd("The server doesn't answer.");
    game.run(0.3);
    showBalance();  // the server has answered after all
    game.run(0.5);
    game.tap("return");
    EXPECT_NE(game.top(), "tzMessageBoxWnd");
}

TEST_F(CombatWndTest, TheServerCallsOffOnlyABattleThatRuns) {
    // Sends the message through the same JSON form and handler as a real answer from the server.
    auto callOff = [] {
        handleAnswer(msgId<GS_Game_FightQuit_Ntf>(), fromJson<Json>(toJson(GS_Game_FightQuit_Ntf{31043})));
    };
    // With no battle running the message must pass without even a notice.
    callOff();
    EXPECT_EQ(game.notice(), "");
    fight();
    game.back();
    ASSERT_EQ(game.top(), "tzCombatPauseWnd");
    // Arrives while the pause window is open, which has to close together with the battle.
    callOff();
    game.run(0.3);
    EXPECT_FALSE(g_CombatSystem->isFighting());
    EXPECT_FALSE(window().isShow());
    EXPECT_NE(game.top(), "tzCombatPauseWnd");
    EXPECT_EQ(game.notice(), getErrorCodeMap(31043));
}

TEST_F(CombatWndTest, ABossIsAnnouncedAndHisGuardsFlee) {
    ready.LevelId = 1003;
    // Second in the list, so the boss is enemy(1) and his guard is enemy(0).
    add(theirs(), 2).State = EBattleHeroState::Boss;
    start();
    ASSERT_TRUE(game.until([] { return shows("bossComing"); }));
    game.run(0.8);
    game.shot("boss_coming");
    game.back();
    // Far longer than the introduction needs to come, so its absence shows that the pause holds it
    // back.
    game.run(5);
    ASSERT_EQ(game.top(), "tzCombatPauseWnd") << "the introduction waits";
    game.tap("resume");
    ASSERT_TRUE(game.until([&] { return game.top() == "tzShowNewBossWnd"; }));
    EXPECT_TRUE(standsStill());

    auto& bar = window().part<SectionBar>("bossHp");
    // The bar has two sections of 50 percent each. At 80 the upper one is drawn, (80 - 50) / 50 =
    // 60 percent full; at exactly 50 the lower one is full; at 25 it is half full.
    for (auto [health, colour, fill] : {std::array{80, 2, 60}, {50, 1, 100}, {25, 1, 50}}) {
        setHealth(enemy(1), health);
        game.run(0.1);
        EXPECT_EQ(bar.colour(), colour);
        EXPECT_NEAR(bar.percent(), fill, 0.01);
        EXPECT_EQ(game.text("qnCombatWnd.bossSections"), colour > 1 ? "×2" : "");
    }

    ASSERT_TRUE(untilRound(1));
    enemy(1).addHp(nullptr, -enemy(1).maxHp);
    ASSERT_TRUE(game.until([] { return battle().subState() == FightSubState_GuardsFlee; }));
    game.run(0.5);
    game.shot("flight");
    EXPECT_EQ(viewOf(enemy()).anim.curSequenceName, ANIMATION_SEQUENCE_RUNCRY);
    // The guard runs back to the right, away from the heroes, so he is mirrored and has left his
    // place by more than 50.
    EXPECT_TRUE(viewOf(enemy()).anim.skeleton.mirrored);
    EXPECT_GT(viewOf(enemy()).position.x, enemy().fixPosition.x + 50);
}

TEST_F(CombatWndTest, ABattleThatIsOverCannotBePaused) {
    fight();
    // Shows first that the back key does pause while the battle runs; the same key is tried again
    // after the end.
    game.back();
    game.run(0.5);
    ASSERT_EQ(game.top(), "tzCombatPauseWnd");
    game.tap("resume");
    enemy().addHp(nullptr, -enemy().maxHp);
    ASSERT_TRUE(game.until([] { return battle().isFinished(); }));
    game.back();
    game.run(0.5);
    EXPECT_EQ(game.top(), "qnCombatWnd");
    game.tap("armsTip");
    EXPECT_EQ(game.top(), "tzArmsRelationWnd");
    // The window may open but must not hold the battle, or the result would not come.
    EXPECT_FALSE(g_CombatSystem->isPaused()) << "its result comes";
}

TEST_F(CombatWndTest, AGuildBossDropsABoxForEachThreshold) {
    // Two equal thresholds in the middle test that each still has a box of its own.
    auto before = std::exchange(g_bossHurtList[COMBAT_TYPE_LEGIONBOSS],
                                [] { return HurtThresholds{200'000, 300'000, 300'000, 500'000}; });
    theirs().HeroList.clear();
    add(theirs(), 5, Tough, 100, BossTemplate::Fox).State = EBattleHeroState::Boss;
    fight(COMBAT_TYPE_LEGIONBOSS);
    // The thresholds were read when the battle began, so the table can be put back. A failed wait
    // leaves fight() alone, so this line is reached then too.
    g_bossHurtList[COMBAT_TYPE_LEGIONBOSS] = before;
    EXPECT_FALSE(shows("boss") || shows("box1"));

    // Passes 200K and 300K twice: three boxes, and not yet the fourth at 500K. The bar runs from
    // the last threshold to the next: (400 - 300) / (500 - 300) = 50 percent.
    hero().damageStat = 400'000;
    game.run(0.1);
    EXPECT_EQ(game.text("damage"), "Total damage: 400K/500K");
    EXPECT_NEAR(window().part<SectionBar>("damageBar").percent(), 50, 1);
    EXPECT_TRUE(shows("box3") && !shows("box4"));
    game.run(1);
    game.shot("boxes");
    game.tap("box2");
    // Taps the same box a second time while it is being collected; it may count once.
    window().part<Button>("box2").tap();
    game.run(1.2);
    EXPECT_EQ(game.text("boxCount"), "1");

    // Beyond the last threshold the goal reads 999M, and 12.5 million is cut to 12M, not rounded
    // up.
    hero().damageStat = 12'500'000;
    game.run(0.1);
    EXPECT_EQ(game.text("damage"), "Total damage: 12M/999M");
}
