/*
 * Checks the time that is kept in step with the server, the machine that switches game states, and
 * the test for released versions. The first two read global objects, so each test fills these
 * before it makes or uses the object under test, and moves a TestClock by hand instead of waiting.
 */
#include "engine/base/clock.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/foundation/version.h"
#include "tests/expect.h"

TEST(TimeHandlerTest, CountsDownInTheServersZone) {
    TestClock clock;
    g_GameEnv = {.ServTime = 1'767'000'000, .TimeZone = 8};
    qnTimeHandler time;
    // Five seconds on the test clock are added to the ServTime that the handler started from.
    clock.advance(5);
    EXPECT_EQ(time.getServerTime(), 1'767'000'005);
    EXPECT_EQ(time.getTimeZoneDelt(), 28800);

    struct Case {
        const char* what;
        std::int64_t refresh;  // UTC; the server's day begins 8 hours earlier
        double left;
        const char* week;
    };
    // 2025-12-28 was a Sunday. It began at 16:00 UTC of the day before.
    const Case cases[] = {{"refresh on a Monday", 1'766'937'600, 3600, "01:00:00"},
                          {"on a Sunday", 1'766'937'600 - 86400, 3600, "1d 01:00:00"},
                          {"on a Tuesday", 1'766'937'600 + 86400, 3600, "6d 01:00:00"}};
    // Each case is set one hour before the refresh, which is 23:00 in the server's zone. The
    // weekly refresh falls on a Monday, so a refresh on Tuesday still leaves six days more.
    // Seventeen hours from 23:00 lead to 16:00, the arena's hour.
    for (auto& [what, refresh, left, week] : cases) {
        g_GameData::RoleCommonInfo.edit().NextRefresh = refresh;
        time.setServerTime(refresh - std::int64_t(left));
        EXPECT_EQ(time.getRefreshLeftTime(), "01:00:00") << what;
        EXPECT_EQ(time.getWeekRefreshLeftTime(), week) << what;
        EXPECT_EQ(time.getArenaRefreshLeftTime(), "17:00:00") << what;
    }
    // The refresh time was written to global data, which would outlive this test.
    g_GameData::own.clear();
}

TEST(TimeHandlerTest, BelievesAnAnswerOnlyAsFarAsItProvesSomething) {
    TestClock clock;
    g_GameEnv = {.ServTime = 1'767'000'000};
    struct Case {
        const char* what;
        double answerTook;
        int serverIsAhead;  // seconds, when it answers
        double corrected;
    };
    // An answer is in whole seconds and may have been given at any moment since the question. The
    // true time thus lies between the answer and the answer plus its delay plus one second, and
    // the clock moves just to the nearer end: an answer 100 seconds behind without delay corrects
    // by -99.
    for (auto& [what, answerTook, serverIsAhead, corrected] : {
             Case{"at once, and we agree", 0.1, 0, 0},
             Case{"repeated a minute later on a new line", 60, -60, 0},
             Case{"our clock has slept", 0.1, 3600, 3600},
             Case{"it was set back", 0, -100, -99},
         }) {
        qnTimeHandler time;
        double asked = getGlobalTime();
        clock.advance(answerTook);
        double before = time.getServerTime();
        time.hearServerTime(std::int64_t(before) + serverIsAhead, asked);
        EXPECT_NEAR(time.getServerTime(), before + corrected, 0.2) << what;
    }
}

namespace {
struct TestState : GameState {
    TestState(std::string name, std::vector<std::string>& log) : name(std::move(name)), log(log) {}
    void onEnter() override {
        // The id logged here is still that of the state being left, or 0 at the start.
        log.push_back(name + " enters from " + std::to_string(g_GameStateMachine->getCurrStateId()));
    }
    void onUpdate(float) override { log.push_back(name); }
    void onExit() override { log.push_back(name + " exits"); }
    std::string name;
    std::vector<std::string>& log;
};
}

TEST(StateMachineTest, ChangesStatesAndTicks) {
    TestClock clock;
    updateGlobalTime();
    std::vector<std::string> log;
    g_GameStateMachine = std::make_unique<qnGameStateMachine>();
    auto& game = *g_GameStateMachine;
    game.RegisterState(GameState_Login, std::make_unique<TestState>("login", log));
    game.RegisterState(GameState_Main, std::make_unique<TestState>("main", log));
    game.SetState(GameState_Main);
    game.SetState(GameState_Login);  // the later request wins
    // SetState merely notes a request. The update carries it out and ticks the new state in the
    // same call.
    game.update();
    EXPECT_EQ(log, (std::vector<std::string>{"login enters from 0", "login"}));

    game.SetState(GameState_Main);
    game.SetState(GameState_Login);  // the current state, so the request before it stands
    log.clear();
    game.update();
    EXPECT_EQ(log, (std::vector<std::string>{"login exits", "main enters from 2", "main"}));

    clock.advance(3);  // a stall counts as one tick, however long
    game.update();
    EXPECT_TRUE(game.isOneSecondPassed());
    game.update();
    EXPECT_FALSE(game.isOneSecondPassed());
    // Three seconds and these two make five, so both signals come with the next update.
    clock.advance(2);
    game.update();
    EXPECT_TRUE(game.isOneSecondPassed() && game.isFiveSecondPassed());
    // The states hold a reference to the local log, so the machine must go before the log does.
    g_GameStateMachine.reset();
}

TEST(VersionTest, ShowsWhatIsReleased) {
    // The letter may be large, small or absent, and an earlier version counts as released, too.
    for (const char* version : {"v1.0", "V1.0", "v0.9", "1.0"})
        EXPECT_TRUE(g_VersionMgr::isReleased(version)) << version;
    // Later versions fail, and so does a text without a minor number, such as "v1" or an empty
    // one.
    for (const char* version : {"v1.1", "v2.0", "v1.0.1", "", "v1"})
        EXPECT_FALSE(g_VersionMgr::isReleased(version)) << version;
}
