// A new player's first fifteen minutes, and the first visits to features later on.
#include "engine/base/random.h"
#include "engine/base/settings.h"
#include "game/battle/rules/battle.h"
#include "game/battle/system/combat_system.h"
#include "game/city/main_screen/main_wnd.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/settings_keys.h"
#include "game/common/window/link.h"
#include "game/entry/login/login.h"
#include "game/entry/tutorial/stages.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/heroes/souls/soul_handler.h"
#include "game/modes/monopoly/monopoly_handler.h"
#include "protocol/arena.h"
#include "protocol/bar.h"
#include "protocol/challenge.h"
#include "protocol/expedition.h"
#include "protocol/grade_race.h"
#include "protocol/mirage.h"
#include "protocol/tower.h"
#include "protocol/trial.h"
#include "protocol/world.h"
#include "server/modes/campaign.h"
#include "tests/entry/tutorial/pupil.h"

static int passed() { return g_GameData::ForceInfo->LevelId; }
static bool isLeftAlone() { return !g_Guide->isGuiding(); }

// The player has won everything up to `last`, with the certain drops, and logs in again.
static void resumeAfter(Pupil& game, int last) {
    enterUntaught(game);
    for (auto level : levelsOfForce[1]) {
        // This relies on the levels being sorted by id, as the first one beyond `last` ends the
        // loop.
        if (level->id > last) break;
        passLevel(game.player(), *level, AllStars);
        // Drops with a chance below 1 are left out, so that what the player owns doesn't depend on
        // luck.
        for (auto& drop : firstDrops(*level))
            if (drop.Chance >= 1) game.player().give(drop.Type, drop.Id, drop.Count);
    }
    // The wins were written straight into the server's data. The client has to ask for them before
    // the main screen is entered again, or the guide would not go on from the new level.
    send(GS_Force_Data_Req{});
    game.run(8);
    game.closeWindows("");
    enterMain();
    // The guide's number is that of the next level to win: after 1001 it stands at 1002.
    ASSERT_EQ(g_Guide->guideId(), last + 1);
}

TEST(Tutorial, TheFingerAloneLeadsThroughTheFirstChapter) {
    Pupil game;
    game.enter();
    game.run(12);
    EXPECT_EQ(game.top(), "tzGuideLabelWnd");
    game.shot("tutorial_000_story");
    std::map<int, std::set<Command::Kind>> given;  // by level: the commands given in its battle
    Listeners listeners;
    // The commands are collected as each battle finishes, because the recording belongs to the
    // current battle. A level that is fought twice adds to the same set.
    listeners.on(Event_Combat_Finish, [&] {
        for (auto& command : g_CombatSystem->battle().recording().commands)
            given[g_CombatSystem->getLevelId()].insert(command.kind);
    });
    int standing = 0, felled = 0;  // by the legend
    bool ended = game.followUntil([&] {
        if (g_isFighting()) {
            auto& battle = g_CombatSystem->battle();
            // exchange stores the new count and returns the old one. If five enemies stood at the
            // last look and three stand now, two were felled; they count only while the legend's
            // big skill is running. When new enemies arrive the difference is negative, and max
            // makes it 0.
            int before = std::exchange(standing, battle.right.getLivedHeroCount());
            if (battle.left.legend.isExecBigSkilling()) felled += std::max(0, before - standing);
        }
        // A defeat ends the wait as well. The test then fails at once by the level reached, with
        // the window's name, instead of after 900 seconds.
        return isLeftAlone() || game.top() == "tzBalanceLoseWnd";
    });
    ASSERT_TRUE(ended && passed() == 1009) << "after level " << passed() << ", at " << game.top();
    EXPECT_TRUE(isLeftAlone());
    EXPECT_GT(felled, 0) << "its first blow is worth the wait";
    for (int talk : {1001, 1002, 1003, 2001, 2002, 3001, 3002, 3003, 3004, 4001, 4002, 4003, 4004,
                     4005, 5001, 6001, 6002, 6003, 6004, 6005, 6006, 7001, 7002, 8001, 8002, 9001})
        EXPECT_TRUE(game.hasRead(talk)) << talk;
    for (int hero : {1092, 1192, 1491, 1891}) EXPECT_EQ(getHeroByTemplateId(hero)->HeroBaseInfo.Level, 3) << hero;
    EXPECT_EQ(g_CombatSystem->get1x2xSpeed(), 2);
    g_CombatSystem->finish();
    for (auto [level, kind] : {std::pair{1002, Command::BigSkill},
                               {1004, Command::Legend},
                               {1007, Command::Focus},
                               {1008, Command::Auto},
                               {1009, Command::Focus}})
        EXPECT_TRUE(given[level].contains(kind)) << level;

    game.run(3);
    game.closeWindows();
    execLink("forceelite");
    // Either result window ends the wait, and the next line tells victory from defeat.
    ASSERT_TRUE(game.followUntil([&] { return game.top().starts_with("tzBalance"); }));
    EXPECT_EQ(game.top(), "tzBalanceWinWnd") << "the next guide, too, leads into a fight that is won";
}

TEST(Tutorial, TheFirstBigSkillFindsAnEnemy) {
    // Battles depend on chance, so one lucky run proves little. Each seed gets a game of its own,
    // and the trace names the seed that failed.
    for (int seed = 1; seed <= 20; ++seed) {
        SCOPED_TRACE(seed);
        Pupil game;
        resumeAfter(game, 1001);
        // Seeded only after the way to the level, so that random numbers drawn at the login don't
        // shift those of the battle.
        seedRandom(seed);
        bool used = false;
        int rounds = 0;
        ASSERT_TRUE(game.followUntil([&] {
            if (g_isFighting()) {
                // The recording is searched at each look during the fight, since the wait ends
                // only when the level counts as passed. `used` stays true once the command has
                // been seen.
                for (auto& command : g_CombatSystem->battle().recording().commands)
                    used |= command.kind == Command::BigSkill;
                rounds = std::max(rounds, g_CombatSystem->battle().rounds.getCurRound());
            }
            return passed() == 1002;
        }));
        EXPECT_TRUE(used);
        EXPECT_LT(rounds, qnCombatRound::FatigueRound) << "a notice interrupts it";
    }
}

TEST(Tutorial, TheFingerLetsTheVictoryPlayFirst) {
    Pupil game;
    resumeAfter(game, 1001);
    // The wait ends as soon as the victory window is shown. From here run lets time pass without
    // touching anything, so the finger's absence after 1.2 seconds is the guide's own doing.
    ASSERT_TRUE(game.followUntil([&] { return Windows::shown("tzBalanceWinWnd"); }, 120));
    game.run(1.2);
    EXPECT_FALSE(game.seesFinger());
    // The finger must come in the end, within ten seconds, or the player would be stuck at the
    // victory.
    EXPECT_TRUE(game.followUntil([&] { return game.seesFingerOn("tzBalanceWinWnd.btnNext"); }, 10)) << game.top();
}

TEST(Tutorial, EachLevelResumesAtALogin) {
    for (int level : {1002, 1003, 1004, 1005, 1006, 1007, 1008, 1009}) {
        SCOPED_TRACE(level);
        Pupil game;
        // Level 1002 is resumed with 1001 as the last win, and so on: the player logs in just
        // before the level that is to be taught.
        resumeAfter(game, level - 1);
        // If the guide gives up, the wait ends too, and the level number below shows it without
        // the full 120 seconds going by.
        ASSERT_TRUE(game.followUntil([] { return g_isFighting() || isLeftAlone(); }, 120)) << game.top();
        EXPECT_EQ(g_CombatSystem->getLevelId(), level);
    }
}

TEST(Tutorial, AStallEndsNoStep) {
    Pupil game;
    resumeAfter(game, 1004);
    ASSERT_TRUE(game.followUntil([] { return passed() == 1005 && !g_isFighting(); }));
    // The clock jumps a minute without a frame in between, as when a phone stalls. Whatever the
    // guide measures by the clock sees that minute at once, yet it must stand at 1006 and no
    // further.
    game.clock.advance(60);  // before the victory is in sight
    game.run(1);
    EXPECT_EQ(g_Guide->guideId(), 1006);
}

TEST(Tutorial, WhoQuitsInTheTavernGoesOnWithoutASecondDraw) {
    // Kept outside the block, since the first game must be gone before the second begins, and its
    // player is needed there.
    std::pair<std::string, std::string> guest;
    {
        Pupil game;
        resumeAfter(game, 1005);
        ASSERT_TRUE(game.followUntil([&] { return game.seesFingerOn("tzBarWnd.close"); }, 60));
        guest = {g_Login->guid, g_Login->ticket};
    }
    Pupil game({.sameDevice = true});
    // The constructor takes over the last guest only for Start::InGame. Here the id and ticket are
    // set by hand, and before entering, so that the same player logs in.
    std::tie(g_Login->guid, g_Login->ticket) = guest;
    game.enter();
    ASSERT_TRUE(game.followUntil(g_isFighting, 120)) << game.top();
    EXPECT_EQ(g_CombatSystem->getLevelId(), 1006);
    // Each Pupil starts with an empty list of pages, so 6003 would show up here only if the second
    // game had told it again.
    EXPECT_TRUE(game.hasRead(6004) && !game.hasRead(6003));
}

TEST(Tutorial, OtherTouchesOnlyShowWhereToTouch) {
    Pupil game;
    resumeAfter(game, 1001);
    ASSERT_TRUE(game.until([&] { return game.seesFingerOn("tzForceWnd.btnChapter"); }));
    // A tap beside the finger's target must not reach the close button. It only lights the
    // spotlight, which is gone again 0.6 seconds later.
    game.tap("tzForceWnd.btnClose");
    Node& spotlight = *game.part("shade").children().front();
    EXPECT_TRUE(spotlight.visible);
    game.run(0.6);
    EXPECT_FALSE(spotlight.visible);
    // The back key gets a notice instead, and both the window and the finger stay.
    game.back();
    EXPECT_EQ(game.notice(), getStringTable(11517));
    EXPECT_TRUE(Windows::find("tzForceWnd")->isShow() && game.seesFinger());
}

TEST(Tutorial, NoHastyTouchSlipsBetweenTwoStages) {
    constexpr Point CloseOfLegends{687, 1318}, NextOfVictory{360, 250}, Fight{420, 75}, BackOfMap{55, 1428};
    // Each place is touched in frame after frame while the pupil follows the lesson, so a touch
    // falls into any short gap between two steps in which the screen isn't blocked. The places are
    // those of buttons that would lead away from the lesson or ahead of it.
    for (auto [level, place] :
         {std::pair{1004, CloseOfLegends}, {1004, NextOfVictory}, {1004, Fight}, {1006, BackOfMap}}) {
        SCOPED_TRACE(format("level %d, at %g %g", level, place.x, place.y));
        Pupil game;
        resumeAfter(game, level - 1);
        ASSERT_TRUE(game.until([&] { return game.seesFinger(); }));
        // Set only once the finger is there, so that the hasty touches don't disturb the login.
        game.hastyTouch = place;
        // For level 1004 the goal is the battle of 1005. Reaching it proves that the stages in
        // between were all passed. Being left alone ends the wait as well, and the guide's number
        // then decides.
        auto fightsNext = [next = level + 1] { return g_isFighting() && g_CombatSystem->getLevelId() == next; };
        ASSERT_TRUE(game.followUntil([&] { return fightsNext() || isLeftAlone(); }, 240)) << game.top();
        EXPECT_EQ(g_Guide->guideId(), level + 1);
    }
}

TEST(Tutorial, ABattleThatIsNotWonIsTaughtAgain) {
    Pupil game;
    resumeAfter(game, 1001);
    ASSERT_TRUE(game.followUntil(g_isFighting, 30));
    game.run(1);
    // The battle is ended after one second, before it can be won. No win is recorded, so the guide
    // stays at 1002.
    g_CombatSystem->finish();
    game.run(5);
    ASSERT_EQ(game.top(), "tzForceLevelWnd") << "the player is free to try again";
    EXPECT_EQ(g_Guide->guideId(), 1002);
    // The player opens the fight without the finger, and the lesson must join in again and lead to
    // 1003.
    game.press("btnFight");
    EXPECT_TRUE(game.followUntil([] { return g_Guide->guideId() == 1003; }, 200));
}

TEST(Tutorial, AVictoryThatReachesTheServerLateLeadsOn) {
    Pupil game;
    resumeAfter(game, 1003);
    ASSERT_TRUE(game.followUntil(g_isFighting, 30));
    // Waits for the moment when the last section's enemies are all dead but the battle is still on
    // the screen. The server goes away right then, so the victory can't be reported at once.
    ASSERT_TRUE(game.followUntil(
        [] { return g_CombatSystem->battle().right.isLastSection() && g_CombatSystem->battle().right.isAllDied(); },
        200));
    game.server().away(70);
    ASSERT_TRUE(game.followUntil([] { return !g_isFighting(); }, 60)) << "the player leaves the battle";
    // The limit of 120 leaves room for the server's absence of 70 and for the way into the next
    // battle.
    EXPECT_TRUE(game.followUntil([] { return g_isFighting() && g_CombatSystem->getLevelId() == 1005; }, 120))
        << game.top();
}

TEST(Tutorial, AfterADefeatThePlayerMayTryAgain) {
    Pupil game;
    resumeAfter(game, 1004);
    ASSERT_TRUE(game.followUntil([&] { return game.seesFingerOn("tzEmbattleWnd.btnFight"); }, 30));
    auto& heroes = game.player()[g_GameData::HeroList];
    // This copies the pointers, not the heroes behind them. The loop therefore puts changed copies
    // into the list; changing a hero in place would spoil `healthy` as well.
    auto healthy = heroes;
    for (auto& hero : heroes) {
        auto feeble = std::make_shared<HeroInfo>(*hero);
        for (auto& attribute : feeble->AttrList) attribute.Value = 1;
        hero = feeble;
    }
    ASSERT_TRUE(game.followUntil([&] { return game.top() == "tzBalanceLoseWnd"; }, 200));
    // The heroes get their strength back only after the defeat, so that the second try can be won.
    heroes = healthy;
    game.run(3);
    EXPECT_EQ(g_Guide->guideId(), 1005);
    game.press("retry");
    EXPECT_TRUE(game.followUntil([] { return g_Guide->guideId() == 1006; }, 200)) << game.top();
}

TEST(Tutorial, ATunnelOnlyDelaysTheLesson) {
    // While the finger points at `touches`, the request `asks` gets lost; afterwards the finger
    // must reach `then`.
    struct Moment {
        int level;
        const char *touches, *asks, *then;
    };
    for (auto [level, touches, asks, then] :
         {Moment{1006, "tzBarWnd.btnOne", "GS_Bar_Draw", "tzBarGetItemWnd.btnSure"},
          {1002, "tzForceLevelWnd.btnFight", "GS_Force_FightPreview", "tzEmbattleWnd.btnFight"},
          {1002, "tzEmbattleWnd.btnFight", "GS_Force_FightStart", "qnCombatWnd.card1"}}) {
        SCOPED_TRACE(asks);
        Pupil game;
        resumeAfter(game, level - 1);
        ASSERT_TRUE(game.followUntil([&] { return game.seesFingerOn(touches); }, 60));
        // The fault is set before the tap, so that it hits the very request which the tap sends.
        // The server's absence of 20 then keeps a repeated request waiting, and the 25 seconds of
        // run outlast it.
        game.server().faults.next(asks, Fault::Lose);
        game.tap("finger");
        game.server().away(20);
        game.run(25);
        EXPECT_TRUE(game.followUntil([&] { return game.seesFingerOn(then); }, 60)) << game.top();
    }
}

TEST(Tutorial, ARefusedDrawLeavesThePlayerFree) {
    Pupil game;
    resumeAfter(game, 1005);
    EXPECT_EQ(g_GameData::FuncAwardInfo->BuildingList.size(), 1u) << "the tavern stands from the start";
    // Without this entry on the server the draw is refused, while the client still leads the
    // player to it.
    game.player()[g_GameData::BarInfo].Normal.reset();
    ASSERT_TRUE(game.followUntil(isLeftAlone, 60));
    game.run(0.5);
    // The guide has let go, and the player is still in the tavern, with no other window on top.
    EXPECT_EQ(game.top(), "tzBarWnd");
}

TEST(Tutorial, WhoKnowsTheGameMaySkipIt) {
    for (std::string answer : {"yellow", "red", "neither"}) {
        SCOPED_TRACE(answer);
        Pupil game;
        // The setting has to be there before entering, as the question comes up soon after the
        // login.
        qnGameCore::setConfigValue(CONFIG_KEY_SKIP_GUIDE, 1);
        game.enter();
        ASSERT_TRUE(game.followUntil([&] { return game.top() == "tzMessageNewBoxWnd"; }, 30));
        game.run(0.5);
        // "neither" closes the window without a choice, which must count like a no.
        if (answer == "neither") Windows::top()->hide();
        else game.press(answer);
        game.run(1);
        bool skips = answer == "yellow";
        // Skipping gives the state of a player who has finished the lessons: level 1009 passed and
        // five heroes in the formation. Otherwise nothing is passed, one hero stands there, and
        // the first tip is on top.
        EXPECT_EQ(passed(), skips ? 1009 : 0);
        EXPECT_EQ(g_Self::kFormation->getWorkingHeroCount(), skips ? 5 : 1);
        EXPECT_EQ(game.top() == "tzGuideTipWnd", !skips);
        EXPECT_EQ(isLeftAlone(), skips);
    }
}

TEST(Tutorial, TheEliteExplainsItselfOnce) {
    Pupil game({.start = Start::InGame});
    // The right side clears the client's copy, and the same empty value then goes to the server's
    // record. If only one were cleared, the two would disagree on whether the player has been
    // here.
    game.player()[g_GameData::ForceEliteInfo] = g_GameData::ForceEliteInfo.edit() = {};
    // The count is changed on the server, and the run gives the client time to hear of it.
    auto setTili = [&](int count) {
        game.player().stack(EResourceType::Money, EMoneyType::Tili).Count = count;
        game.run(1.2);
    };
    setTili(0);
    execLink("forceelite");
    ASSERT_TRUE(game.followUntil(isLeftAlone, 20));
    EXPECT_EQ(game.top(), "tzForceEliteWnd") << "the player isn't led into a fight that they can't pay for";
    game.closeWindows();

    // The visit without Tili must not use up the explanation. With 50 it runs again and this time
    // ends in a fight; only the third visit stays silent.
    setTili(50);
    execLink("forceelite");
    ASSERT_TRUE(game.followUntil(isLeftAlone, 20));
    EXPECT_TRUE(game.hasRead(20243) && game.until(g_isFighting, 2));
    g_CombatSystem->finish();
    execLink("forceelite");
    EXPECT_TRUE(isLeftAlone());
}

TEST(Tutorial, ALongTunnelLeavesThePlayerFree) {
    Pupil game({.start = Start::InGame});
    game.player()[g_GameData::ForceEliteInfo] = g_GameData::ForceEliteInfo.edit() = {};
    execLink("forceelite");
    ASSERT_TRUE(game.followUntil([&] { return game.seesFingerOn("tzForceEliteWnd.btnBigFight"); }, 20));
    game.server().faults.next("GS_ForceElite_FightPreview", Fault::Lose);
    game.tap("finger");
    // The absence of 200 is far longer than the 40 seconds that follow, so no answer can arrive.
    // The guide has to give up by itself.
    game.server().away(200);
    game.run(40);
    EXPECT_TRUE(isLeftAlone()) << game.top();
}

// If a player only looks around, just the device remembers what has been explained.
TEST(Tutorial, NoFeatureExplainsItselfTwice) {
    Pupil game({.start = Start::InGame});
    // These edits touch the client's copies alone and make each feature look unvisited. The server
    // records nothing, so only what the device keeps can stop the second explanation.
    auto& mirage = g_GameData::MirageBaseInfo.edit();
    mirage = {};
    mirage.Layer = 1;
    g_GameData::WorldInfo.edit().DungeonInfo = {};
    g_GameData::ArenaInfo.edit().FightCount = 0;
    g_GameData::PataInfo.edit().Level = 0;
    g_GameData::BgzInfo.edit() = {};
    g_GameData::TrialInfo.edit().TrialList.front().Level = 1;
    for (auto& boss : g_GameData::TrialBossInfo.edit().BossList) boss.Level = 0;
    g_GameData::ForceEliteInfo.edit() = {};
    g_GameData::HeroSoulInfo.edit() = {};
    g_GameData::GradeRaceInfo.edit().AchieveInfo = {};
    g_Self::kMonopolyHandler->monopolyList.clear();
    for (int step :
         {GUIDE_STEP_IDLE, GUIDE_STEP_ARENA, GUIDE_STEP_PATA, GUIDE_STEP_BGZ, GUIDE_STEP_TRIAL, GUIDE_STEP_FORCEELITE,
          GUIDE_STEP_HEROSOUL, GUIDE_STEP_TrialBoss, GUIDE_STEP_Monopoly, GUIDE_STEP_Grade, GUIDE_STEP_Mirage}) {
        // Being started is enough to count as explained: the guide is stopped at once, without a
        // page being read, and still must not start again.
        EXPECT_TRUE(g_Guide->execGuide(step)) << step;
        g_Guide->stopCurGuideStep();
        EXPECT_FALSE(g_Guide->execGuide(step)) << step;
    }
}

TEST(Tutorial, TheChallengesExplainThemselvesOnce) {
    struct Guide {
        const char *link, *endsIn;
        int lastTip;
    };
    // Each row holds the link to follow, the window that is on top when the guide has ended, and
    // the last tip it must have shown.
    const Guide guides[] = {{"pata", "tzEmbattleWnd", 20043},
                            {"bgz", "tzEmbattleWnd", 20055},
                            {"trial", "tzEmbattleWnd", 20113},
                            {"trialboss", "tzTrialBossWnd", 20274}};
    Pupil game({.start = Start::InGame});
    game.player()[g_GameData::PataInfo].Level = 0;
    game.player()[g_GameData::BgzInfo].TargetAward = {};
    g_GameData::TrialInfo.edit().TrialList.front().Level = 1;
    for (auto& boss : game.player()[g_GameData::TrialBossInfo].BossList) boss.Level = 0;
    for (auto [link, endsIn, lastTip] : guides) {
        SCOPED_TRACE(link);
        execLink(link);
        // Gives the guide time to begin. followUntil asks its condition before doing anything, so
        // it could otherwise find the player alone and end at once.
        game.run(0.5);
        ASSERT_TRUE(game.followUntil(isLeftAlone, 40));
        game.run(1);
        EXPECT_TRUE(game.hasRead(lastTip));
        EXPECT_EQ(game.top(), endsIn);
        game.closeWindows();
        execLink(link);
        game.run(1.5);
        EXPECT_TRUE(isLeftAlone());
        game.closeWindows();
    }
}

TEST(Tutorial, TheHallsOfSoulsExplainThemselves) {
    Pupil game({.start = Start::InGame});
    game.player()[g_GameData::HeroSoulInfo] = g_GameData::HeroSoulInfo.edit() = {};
    execLink("herosoul");
    ASSERT_TRUE(game.followUntil(isLeftAlone, 20));
    EXPECT_TRUE(game.hasRead(20255));
    auto& souls = g_Self::kHeroSoulHandler;
    // Compares the sum of the levels with the number of active souls. Two souls at levels 1 and 2
    // give 3 against 2, so a larger sum means that the guide had one raised as well as activated.
    EXPECT_GT(souls->getAllHeroSoulLevels(EHeroType::AGI), souls->getActiveCount(EHeroType::AGI));
}

TEST(Tutorial, WhoHasNoCrystalsIsNotLedIntoARefusal) {
    Pupil game({.start = Start::InGame});
    game.player()[g_GameData::HeroSoulInfo] = g_GameData::HeroSoulInfo.edit() = {};
    // Money and items are emptied on both sides, so that neither the client nor the server finds
    // anything to pay with.
    game.player()[g_GameData::MoneyList] = g_GameData::MoneyList.edit() = {};
    game.player()[g_GameData::ItemList] = g_GameData::ItemList.edit() = {};
    execLink("herosoul");
    ASSERT_TRUE(game.followUntil(isLeftAlone, 20));
    EXPECT_TRUE(game.hasRead(20255));
    auto& souls = g_Self::kHeroSoulHandler;
    // Equal numbers mean that no soul was raised: the guide explained the halls but stopped before
    // a step that the player can't pay for.
    EXPECT_EQ(souls->getAllHeroSoulLevels(EHeroType::AGI), souls->getActiveCount(EHeroType::AGI));
}
