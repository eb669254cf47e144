// The board game, by taps and by its rules on the server.
#include "engine/scene/stage.h"
#include "game/battle/rules/battle.h"
#include "game/battle/system/test_battle.h"
#include "game/modes/monopoly/monopoly_wnds.h"
#include "game/modes/monopoly/scenes.h"
#include "protocol/login.h"
#include "server/common/calendar.h"
#include "server/modes/monopoly/voyage.h"
#include "tests/modes/journey_game.h"
#include "tests/sent.h"
#include "tests/server/ask.h"
#include "tests/server/battle_result.h"

using Kind = EMonopolyEventType;
static auto& monopoly = g_Self::kMonopolyHandler;
static std::int64_t dice() { return getResourceMoneyByType(EMoneyType::Dice); }

namespace {
struct BoardGame : JourneyGame {
    // The server's own record of the journey, by reference. Tests write to it to prepare a
    // landing, but the client learns of that only with the next answer.
    Voyage& voyage() { return player()[keptVoyage]; }

    // Opens the first board with the standing team. It doesn't wait for the board's window, which
    // landOn() does.
    void setOut() {
        execLink("monopoly", 1);
        run(1);
        press("fight");
        reaches("tzMonopolyFormationWnd");
        confirmTeam();
    }
    // Lays the event on the next cell, and throws a 1.
    void landOn(int event) {
        ASSERT_TRUE(reaches("tzMonopolyWnd"));
        // The event has to be laid before the throw, on the very cell that a 1 leads to.
        voyage().land(cellAfter(voyage().walker().Index)).EventType = event;
        if (!shown("numbers")) press("btnNumTouzi");
        press("number1");
        run(1.2);
    }
    void tellTeam() {  // for changes that no answer has reported
        // Asks for the whole state, so that the client takes over what a test wrote into the
        // voyage.
        send(GS_Monopoly_Data_Req{});
        run(0.5);
    }
    // Holding the button for over two seconds starts the automatic run, whereas a short press
    // throws once.
    void holdGo() {
        forgetLastTap();
        Point go = middle("go");
        stage().touchDown(0, go);
        run(2.2);
        stage().touchUp(0, go);
    }
    // Compares positions on the screen with a little tolerance, so it tells where the walker is
    // drawn and not what the client has stored.
    bool walkerIsOn(int cell) { return (part("walker").position - part(format("cell%d", cell)).position).length() < 1; }
};
}

TEST(BoardGame, APlayerSetsOutIsGuidedAndThrows) {
    BoardGame game;
    game.player()[passedBoards].clear();
    execLink("monopoly");
    ASSERT_TRUE(game.reaches("tzMonopolyForceWnd"));
    // With no board passed the second map is locked, so trying to set out there brings only a
    // notice.
    game.press("map2", "touch");
    game.press("fight");
    game.run(0.6);
    EXPECT_EQ(game.notice(), getStringTable(11592));
    game.setOut();
    EXPECT_EQ(g_Guide->guideId(), GUIDE_STEP_Monopoly);
    auto seen = game.followGuide();
    EXPECT_TRUE(seen.contains("tzRuleCommonWnd") && seen.contains("tzMonopolySceneInfoWnd"));

    // With the same event on every cell, the throw ends in an award whatever the die shows.
    for (auto& land : game.voyage().board.LandList) land.EventType = Kind::Res;
    auto before = dice();
    game.press("go");
    EXPECT_EQ(dice(), before - 1);
    // The cast throws if the die isn't an animation. Its sequence must show the number that the
    // walker will really go.
    EXPECT_EQ(dynamic_cast<qnUIAnimation&>(game.part("die")).curSequenceName, format("num%d", monopoly->randStep));
    game.run(0.2);
    game.shot("board_die");
    ASSERT_TRUE(game.until([&] { return game.shown("gain"); }, 4));
    game.shot("board_award");
    // The walk begins on cell 1, so a 4 ends on cell 5.
    EXPECT_TRUE(game.walkerIsOn(1 + monopoly->randStep));
    EXPECT_EQ(game.text("stepsLeft"), "14");
    game.landOn(Kind::Level2);
    // The first throw took one die, and the throw of a chosen number takes two more.
    EXPECT_EQ(dice(), before - 3);
    EXPECT_EQ(game.text("bubbleText"), qnMonopolyEventTypeTable[Kind::Level2].desc());
    game.shot("board_bubble");
}

TEST(BoardGame, EveryLandingIsAnsweredAndWoundsAreCarriedIntoBattle) {
    BoardGame game;
    game.setOut();
    game.landOn(Kind::Ability);
    ASSERT_TRUE(game.reaches("tzMonopolyAbilityWnd"));
    int offered = game.voyage().subject;
    // Going back answers nothing, so the ability still waits on the server.
    game.back();
    game.run(0.5);
    // Sets the dice on the server, then waits until the client shows the same count; pressing
    // earlier would act on the old one.
    auto keepDice = [&](int count) {
        game.player().stack(EResourceType::Money, EMoneyType::Dice).Count = count;
        ASSERT_TRUE(game.until([=] { return dice() == count; }));
    };
    keepDice(0);
    game.press("go");
    ASSERT_TRUE(game.reaches("tzMonopolyAbilityWnd")) << "offered again, which costs nothing";
    keepDice(100);
    // A copy from before the change, as his old ability decides whether the game asks first.
    EventHeroInfo pupil = monopoly->heroList.back();
    game.press(format("hero%d", pupil.TemplateId), "icon");
    game.press("get");
    if (pupil.ability()) game.agree();
    EXPECT_EQ(monopoly->heroList.back().ability(), offered);

    // The first hero is made the weakest, so the recovery picks him without a tap on anyone. The
    // second keeps wounds that the battle has to show.
    game.voyage().party.heroes[0].HPPct = 20;
    game.voyage().party.heroes[1].HPPct = 25;
    game.voyage().party.heroes[1].MPPct = 60;
    game.tellTeam();
    game.landOn(Kind::Recover);
    game.press("recover");
    EXPECT_EQ(monopoly->heroList[0].HPPct, 100);

    game.landOn(Kind::Random);
    ASSERT_TRUE(game.reaches("tzMonopolyRandomWnd"));
    // Replaces the outcome that was drawn at the landing, so that the test doesn't hang on chance.
    game.voyage().subject = 313;  // becomes an ambush
    game.press("draw");
    ASSERT_TRUE(game.reaches("tzMonopolyFightWnd"));
    game.press("fight");
    game.press("slot1");
    EXPECT_EQ(monopoly->getWorkingHeroCount(), 6) << "nobody is taken off here";
    game.tap("btnFight");
    ASSERT_TRUE(game.until([] { return g_CombatSystem->isFighting(); }));
    // Read from the battle that is running, so the wounds are known to have reached it and not
    // just the window before it.
    auto& carried = g_CombatSystem->battle().setup.carried.at(1);
    EXPECT_EQ(std::pair(carried.HPPct, carried.MPPct), std::pair(35.0, 60.0));
    ASSERT_TRUE(game.watchUntil([&] { return game.top() == "tzMonopolyBalanceWnd"; }));
    game.run(1);
    game.back();
    EXPECT_TRUE(game.reaches("tzMonopolyWnd") && monopoly->monopolyInfo.RoleState.mayThrow());
}

TEST(BoardGame, ARefusedThrowLeadsOnFromWhereTheServerIs) {
    BoardGame game;
    game.setOut();
    ASSERT_TRUE(game.reaches("tzMonopolyWnd"));
    const int next = cellAfter(game.voyage().walker().Index);
    game.voyage().land(next).EventType = Kind::Ability;
    // Throws on the server without the client's knowledge. The client still believes that it may
    // throw; when that is refused, it must show the event which waits on the server.
    ask<GS_Monopoly_GoStart_Ack>(game.player(), GS_Monopoly_GoStart_Req{1});
    game.press("go");
    ASSERT_TRUE(game.reaches("tzMonopolyAbilityWnd"));
    game.press("giveUp");
    ASSERT_TRUE(game.reaches("tzMonopolyWnd"));
    EXPECT_TRUE(game.walkerIsOn(next));

    // Here the whole board is closed behind the client's back, and the refused throw leads out to
    // the choice of maps.
    ask<GS_Monopoly_Close_Ack>(game.player(), GS_Monopoly_Close_Req{});
    game.press("go");
    EXPECT_TRUE(game.reaches("tzMonopolyForceWnd"));
}

TEST(BoardGame, AutoLinesUpTheLivingAndARestartLeadsBackToTheLineUp) {
    BoardGame game;
    game.setOut();
    auto& heroes = game.voyage().party.heroes;
    int fallen = heroes[0].TemplateId;
    // Clears the field, then puts back only the second hero. With the first one dead, the
    // automatic line-up has places to fill and somebody to pass over.
    for (auto& hero : heroes) hero.Index = 0;
    heroes[0].HPPct = 0;
    heroes[1].Index = 1;
    game.tellTeam();
    game.landOn(Kind::Fight);
    game.press("fight");
    EXPECT_EQ(Panel(game.part("enemy")).part<Label>("name").text(), "Enemy") << "a team without a boss";
    game.press(format("hero%d", fallen));
    EXPECT_EQ(game.notice(), getStringTable(11887));
    game.press("btnAuto");
    EXPECT_GT(monopoly->getWorkingHeroCount(), 2);
    EXPECT_FALSE(monopoly->isWorking(fallen));
    // The server's places must agree with the slots on the screen, so the automatic line-up has to
    // have been sent and not just shown.
    for (auto& hero : game.voyage().party.heroes)
        if (hero.Index) {
            EXPECT_EQ(game.heroOn(format("slot%d", hero.Index)), hero.TemplateId);
        }

    game.tap("btnFight");
    ASSERT_TRUE(game.reaches("qnCombatWnd"));
    game.run(3);
    game.back();
    game.run(0.5);
    game.press("again");
    ASSERT_TRUE(game.reaches("tzMonopolyEmbattleWnd"));
    EXPECT_TRUE(game.fightTo("tzMonopolyBalanceWnd"));
}

TEST(BoardGame, AFrozenHeroIsMarkedAndNobodyAsksToFillHisPlace) {
    BoardGame game;
    game.setOut();
    game.landOn(Kind::Level1);
    // This landing freezes one of the heroes, and the client's list tells which.
    auto frozen = std::ranges::find_if(monopoly->heroList, &EventHeroInfo::Frozen);
    ASSERT_NE(frozen, monopoly->heroList.end());
    // The name is built at once, since the next landing may replace the list that the iterator
    // points into.
    std::string cell = format("hero%d", frozen->TemplateId);
    game.landOn(Kind::Fight);
    game.press("fight");
    EXPECT_TRUE(Panel(game.part(cell)).part("frozen").visible);
    game.press(cell);
    EXPECT_EQ(game.notice(), qnMonopolyEventTypeTable[Kind::Level1].desc());
    game.shot("board_frozen");
    // The frozen hero leaves a gap, but no dialog may ask about it: the battle starts straight
    // away.
    game.press("btnFight");
    EXPECT_TRUE(game.reaches("qnCombatWnd"));
}

TEST(BoardGame, AfterALossThePlayerSkipsForADieOrGivesUp) {
    BoardGame game;
    game.setOut();
    for (auto& hero : game.voyage().party.heroes)
        for (auto& attribute : hero.AttrList) attribute.Value = 1;
    Sent<GS_Monopoly_FightResult_Req> results;
    // The order is fixed: a skip leaves the board open for the second fight, while giving up
    // closes it.
    for (std::string answer : {"skip", "giveUp"}) {
        game.landOn(Kind::Fight);
        game.press("fight");
        ASSERT_TRUE(game.fightTo("tzMonopolyBalanceWnd"));
        game.press("return");
        auto before = dice();
        game.press(answer);
        // The comparison counts as 1 or 0, so skipping costs one die and giving up costs none.
        EXPECT_EQ(dice(), before - (answer == "skip"));
    }
    // After a loss, the skip or the giving up is the whole answer, and no result is sent.
    EXPECT_TRUE(results.empty());
    EXPECT_EQ(game.top(), "tzMonopolyForceWnd");
    EXPECT_EQ(monopoly->openBoard(), 0);
}

TEST(BoardGame, TheRunPlaysAloneUntilTheGuardianFallsAndTheNextMapOpens) {
    BoardGame game;
    // A lesson would open its windows in the middle of the run.
    markGuideSeen(EFuncType::Monopoly);
    game.player()[passedBoards].clear();
    game.setOut();
    g_CombatSystem->takeFatigueNotice();  // the player has had longer battles before
    game.holdGo();
    auto isPassed = [&] {
        // Runs at every check, so the blindness is renewed for each fight. Without an id no board
        // is open and there is nothing to change.
        if (auto& voyage = game.voyage(); voyage.id()) voyage.blinded = true;  // each fight follows a sandstorm
        return game.top() == "tzMonopolyPassWnd";
    };
    ASSERT_TRUE(game.until(isPassed, 1500)) << game.top();
    EXPECT_FALSE(monopoly->bAutoRun);
    // The window ignores taps at first, so that a player who taps to stop the run doesn't close it
    // unseen. After 2.2 seconds a tap counts.
    game.tap(Point{360, 700});
    EXPECT_EQ(game.top(), "tzMonopolyPassWnd") << "too early";
    game.run(2.2);
    game.press("anywhere");
    ASSERT_TRUE(game.reaches("tzMonopolyForceWnd"));
    auto diamonds = getResourceMoneyByType(EMoneyType::Diamond);
    game.press("map1", "claim");
    EXPECT_EQ(getResourceMoneyByType(EMoneyType::Diamond), diamonds + 60);
    game.run(3);
    // The same taps that brought a notice before the first board was passed now lead on to the
    // choice of a team.
    game.press("map2", "touch");
    game.press("fight");
    EXPECT_TRUE(game.reaches("tzMonopolyFormationWnd"));
}

// "How to get it" leads there from the awards of a result, which stays open beneath.
TEST(BoardGame, TheRunStartsOverTheResultOfAnotherFight) {
    BoardGame game;
    // Leaves a finished, paused battle beneath the board, with its result still open.
    qnCombatTest().play();
    g_CombatSystem->pause(&game);
    showBalance();
    game.setOut();
    // The game still counts as fighting because of the old battle. The run must not wait for that
    // one to end, or it would never throw.
    ASSERT_TRUE(g_isFighting());
    const auto before = dice();
    game.holdGo();
    EXPECT_TRUE(game.until([=] { return dice() < before; }, 5));
}

TEST(BoardGame, TheRunWaitsForASlowServer) {
    BoardGame game;
    game.setOut();
    Sent<GS_Monopoly_FightStart_Req> fights;
    // Holds back the answer to the next start of a fight by six seconds, during which the run goes
    // on checking what to do.
    game.server().faults.next("GS_Monopoly_FightStart", Fault::Late, 6);
    game.landOn(Kind::Fight);
    // Switched on directly, as the event has been landed on already and holding the button would
    // begin with a throw.
    monopoly->bAutoRun = true;
    EXPECT_TRUE(game.until(g_isFighting, 30));
    EXPECT_EQ(fights.size(), 1u) << "the server would take only the last one's result";
    EXPECT_TRUE(game.until([&] { return game.shown("controls"); }, 10));
    EXPECT_TRUE(game.shown("autoMark")) << "nobody else can set off the big skills";
}

TEST(BoardGame, TheRunStopsAtATouchAndWithoutDiceButNotForTheBackKey) {
    BoardGame game;
    game.setOut();
    // Nothing here opens a fight or a choice, so the run stops only for the reasons under test.
    for (auto& land : game.voyage().board.LandList) land.EventType = Kind::Res;
    game.holdGo();
    game.run(1.5);
    game.back();
    game.run(1);
    EXPECT_TRUE(monopoly->bAutoRun);
    game.tap(Point{650, 1200});
    EXPECT_FALSE(monopoly->bAutoRun);

    // Opens the map anew after the touch broke off a walk; the walker has to end on the server's
    // cell.
    showMonopolyWnd();
    game.run(3);
    EXPECT_TRUE(game.walkerIsOn(game.voyage().walker().Index)) << "the broken walk has gone on";
    // One die allows one throw. After that the run must end by itself and offer the player more
    // dice.
    game.player().stack(EResourceType::Money, EMoneyType::Dice).Count = 1;
    game.holdGo();
    game.shot("board_run");
    EXPECT_TRUE(game.until([] { return !monopoly->bAutoRun; }, 10));
    EXPECT_EQ(dice(), 0);
    EXPECT_EQ(game.top(), "tzGoldenTouchWnd");
}

TEST(BoardGame, ALandingShowsInPassingAndDiesWithItsMap) {
    BoardGame game;
    game.setOut();
    // Changes only the client's copy and announces it as if an answer had come; the server isn't
    // asked.
    auto moveTo = [&](int cell) {
        monopoly->monopolyInfo.RoleState.Index = cell;
        Event_Monopoly_Info_Ack.send();
    };
    int opened = 0;
    // The callback stands in for the window of a landing, and the counter shows when and how often
    // it opens.
    monopoly->waiting.needWndTrigger = {3, [&] { ++opened; }};
    moveTo(5);
    game.run(0.4);
    moveTo(6);  // waits until the walk has ended
    // The walk to cell 5 is still going on, and a landing must not open in the midst of it.
    EXPECT_EQ(opened, 0);
    game.run(0.4);
    EXPECT_EQ(opened, 1);
    game.run(1);
    EXPECT_TRUE(game.walkerIsOn(6));

    // A round has 28 cells, so this one doesn't exist. The board warns and must still let the
    // player throw.
    expectWarning("cell 29");
    moveTo(29);
    game.run(0.1);
    EXPECT_TRUE(game.part("go").touchable);

    // A landing still waits when the board closes. It has to be dropped, or its window would open
    // over the next map.
    monopoly->waiting.needWndTrigger = {9, [&] { ++opened; }};
    send(GS_Monopoly_Close_Req{});
    game.run(0.5);
    EXPECT_FALSE(monopoly->waiting.needWndTrigger);
}

TEST(BoardGame, WhomTheLandingsRecommend) {
    auto hero = [](int id, int health, std::vector<int> abilities) {
        return EventHeroInfo{{.TemplateId = id, .Arms = {.AbilityList = abilities}}, health};
    };
    constexpr int Purple = 101, Golden = 102;
    EventHeroes team{hero(1, 40, {Golden}), hero(2, 0, {Purple}), hero(3, 40, {Purple})};
    // Hero 2 has fallen and is passed over for recovery. Heroes 1 and 3 are equally hurt, so
    // health alone doesn't settle it.
    EXPECT_EQ(recommendForRecovery(team), 3);
    // For an ability the fallen count too, and one of equal quality may be replaced.
    EXPECT_EQ(recommendForAbility(team, EQuality::Purple), 2);
    // A blue ability would improve nobody here, and 0 stands for no recommendation.
    EXPECT_EQ(recommendForAbility(team, EQuality::Blue), 0);
    team.push_back(hero(4, 100, {}));
    // Hero 4 has no ability at all, so even the plainest one is a gain for him.
    EXPECT_EQ(recommendForAbility(team, EQuality::White), 4);
}

TEST(BoardGame, EveryBoardIsAClosedRoundOfItsOwnShape) {
    // Sets compare by content, so two boards with the same cells count as one shape even if they
    // list them in another order.
    std::set<std::set<std::pair<float, float>>> shapes;
    for (auto& board : qnMonopolyTable) {
        auto anchors = sceneEffect(board.id).anchors();
        std::set<std::pair<float, float>> places;
        for (Point anchor : anchors) places.insert({anchor.x, anchor.y});
        // Two cells on the same spot would merge in the set and make it smaller than the list.
        EXPECT_EQ(places.size(), anchors.size());
        // The last cell must lie next to the first, or the walker would jump across the map at the
        // end of a round.
        EXPECT_LT((anchors.front() - anchors.back()).length(), 100);
        shapes.insert(places);
    }
    EXPECT_EQ(shapes.size(), 8u);
}

// ---- The server

static Voyage& openBoard(Player& player, int board = 1) {
    ask<GS_Monopoly_Open_Ack>(player, GS_Monopoly_Open_Req{lineUpChoice(player), board});
    return player[keptVoyage];
}
// Lays the event one cell ahead, throws a 1 and asks to go on; only that second request brings the
// landing. The raw message is returned because its type depends on the event. The player must be
// free to throw.
static Message stepOnto(Player& player, int event) {
    Voyage& voyage = player[keptVoyage];
    voyage.land(cellAfter(voyage.walker().Index)).EventType = event;
    ask<GS_Monopoly_GoStart_Ack>(player, GS_Monopoly_GoStart_Req{1});
    return served(player, GS_Monopoly_GoContinue_Req{});
}

TEST(BoardRules, EveryEventIsAnsweredInItsOwnWay) {
    // Each key is the middle of an answer's name: "EventFight" stands for
    // GS_Monopoly_EventFight_Ack.
    std::map<std::string, std::vector<int>> answers{
        {"EventFight", {Kind::Fight, Kind::Level3, Kind::Level4, Kind::FightElite, Kind::FightBoss, 313}},
        {"EventFlashFight", {314}},
        {"EventAbility", {Kind::Ability, 303}},
        {"EventRecover", {Kind::Recover}},
        {"EventRandom", {Kind::Random}},
        {"EventRes", {Kind::Res}},
        {"EventBoxAward", {305, 306, 307}},
        {"ChangeRes", {304, 308, 309, 310, 311, 316, 317}},
        {"ChangeHero",
         {Kind::Level1, Kind::Level2, Kind::Level5, Kind::Level6, Kind::Level7, Kind::Level8, 301, 302, 312}},
        {"RebirthHero", {Kind::Rebirth, 319}},
        {"EventTrigger", {Kind::Go, 315, 318}}};
    TestPlayer player(Rich);
    std::size_t tried = 0;
    for (auto& [name, events] : answers)
        for (int event : events) {
            // Each event gets a fresh board, and a fallen hero gives the rebirths somebody to
            // bring back.
            openBoard(player).party.heroes[0].HPPct = 0;
            EXPECT_EQ(stepOnto(player, event).name, "GS_Monopoly_" + name + "_Ack") << event;
            ask<GS_Monopoly_Close_Ack>(player, GS_Monopoly_Close_Req{});
            ++tried;
        }
    // An event that is added to the table but not listed above makes the counts differ.
    EXPECT_EQ(tried, qnMonopolyEventTypeTable.size());
}

TEST(BoardRules, TheStartChangesTheLandAndTheRestOfTheThrowFollows) {
    TestPlayer player(Rich);
    // From cell 27 a throw of 4 goes over 28, 1 and 2 to cell 3, and so crosses the start.
    openBoard(player).walker().Index = 27;
    ask<GS_Monopoly_GoStart_Ack>(player, GS_Monopoly_GoStart_Req{4});
    EXPECT_NE(refusal(player, GS_Monopoly_GoStart_Req{}), 0) << "the player is under way";
    // Crossing the start interrupts the walk twice, each time with an answer of its own. Only the
    // third request to go on brings the landing.
    auto dangers = ask<GS_Monopoly_EventTrigger_Ack>(player, GS_Monopoly_GoContinue_Req{});
    EXPECT_EQ(std::ranges::count(dangers.MonopolyInfo->LandList, Kind::Level1, &MonopolyLand::EventType), 4);
    auto grown = ask<GS_Monopoly_UpgradeLand_Ack>(player, GS_Monopoly_GoContinue_Req{});
    // ChangeList counts cells from 1, while the list of cells counts from 0.
    EXPECT_EQ(grown.MonopolyInfo->LandList[grown.ChangeList.at(0) - 1].LandStar, 2);
    EXPECT_EQ(fromJson<Landing>(served(player, GS_Monopoly_GoContinue_Req{}).text).Trigger.Index, 3);
}

TEST(BoardRules, TheFrozenSitOutOneBattleAndADodgedGuardianComesBack) {
    TestPlayer player(Rich);
    // The second board hasn't been passed, so the third stays closed.
    EXPECT_EQ(refusal(player, GS_Monopoly_Open_Req{lineUpChoice(player), 3}), EErrorCode::NotCleared);
    // Two steps short of his arrival, so the guardian turns up after the two throws below.
    openBoard(player).board.BossInfo.MoveStep = BossSteps - 2;
    stepOnto(player, Kind::Level1);
    stepOnto(player, Kind::Fight);
    // The player enters the game again while a fight waits. The next request to go on must bring
    // that same fight.
    enterGame(player);
    ask<GS_Monopoly_EventFight_Ack>(player, GS_Monopoly_GoContinue_Req{});
    auto battle = ask<GS_Monopoly_FightStart_Ack>(player, GS_Monopoly_FightStart_Req{}).BattleInfo;
    // One of the six was frozen by the first landing and is missing from this battle.
    EXPECT_EQ(battle.Self.front().HeroList.size(), 5u);
    auto won =
        ask<GS_Monopoly_FightResult_Ack>(player, GS_Monopoly_FightResult_Req{resultOf(battle, EBattleResult::Win3)});
    // The fight is won, but the guardian has arrived and has to be answered before the next throw.
    EXPECT_FALSE(won.MonopolyInfo->RoleState.mayThrow());

    auto guardian = ask<GS_Monopoly_EventFlashFight_Ack>(player, GS_Monopoly_GoContinue_Req{});
    EXPECT_EQ(guardian.Trigger.EventType, Kind::FightBoss);
    // All six are back, as the frost lasted for one battle.
    EXPECT_EQ(guardian.SelfTeam.HeroList.size(), 6u);
    auto dodged = *ask<GS_Monopoly_ChangeRes_Ack>(player, GS_Monopoly_FightSkip_Req{}).MonopolyInfo;
    EXPECT_TRUE(dodged.RoleState.mayThrow() && !dodged.OpenInfo.Passed);
    // A skip sets the guardian back on his way instead of beating him, so the board isn't passed
    // yet.
    EXPECT_EQ(dodged.BossInfo.MoveStep, 10);
}

TEST(BoardRules, DiceComeBackUpToThirty) {
    TestClock clock;
    TestPlayer player(Rich);
    player.stack(EResourceType::Money, EMoneyType::Dice).Count = 0;
    // Lets the server take note of the empty cup, so that the waiting below is counted from here.
    passTime(player);
    // Four hours bring 5 dice. At that rate three days would add 90 more, so the second pair shows
    // that recovery stops at 30.
    for (auto [wait, held] : {std::pair{4 * Hour, 5}, {3 * Day, 30}}) {
        clock.advance(double(wait));
        passTime(player);
        EXPECT_EQ(player.count(EResourceType::Money, EMoneyType::Dice), held);
    }
}
