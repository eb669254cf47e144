#include <unistd.h>

#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/settings.h"
#include "tests/expect.h"
#include "workshop/crash.h"

static std::map<std::string, int> g_expected;  // announced parts of warnings, and how often each occurred

void expectWarning(std::string part) { g_expected[part]; }

constexpr std::size_t LogShown = 3000;
static std::string g_log;  // the end of the current test's log, shown only if it fails

static void onLog(std::string_view line) {
    g_log.append(line).push_back('\n');
    if (g_log.size() > LogShown) g_log.erase(0, g_log.size() - LogShown);
    if (!line.starts_with("warning:")) return;
    bool expected = false;
    for (auto& [part, count] : g_expected)
        if (line.find(part) != line.npos) {
            expected = true;
            ++count;
        }
    EXPECT_TRUE(expected) << line;
}

static void onCrashLine(std::string_view line) { std::cout << std::exchange(g_log, "") << line << std::endl; }

namespace {
struct WarningWatch : testing::EmptyTestEventListener {
    void OnTestEnd(const testing::TestInfo& test) override {
        for (auto& [part, count] : std::exchange(g_expected, {})) EXPECT_TRUE(count) << "expected a warning: " << part;
        if (test.result()->Failed()) std::cout << "The end of its log:\n" << g_log;
        g_log.clear();
    }
};

// Each test draws the same random numbers and begins on the same day, whichever tests ran before. Which events the
// server holds depends on the calendar.
struct SameStart : testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        seedRandom(1);
        clock.emplace();
    }
    std::optional<TestClock> clock;
};
}

// Called by the leak sanitizer. These two libraries never free what they have loaded once.
extern "C" const char* __lsan_default_suppressions();
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig\nleak:libSDL2\n"; }

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new WarningWatch);
    testing::UnitTest::GetInstance()->listeners().Append(new SameStart);
    setenv("SDL_AUDIODRIVER", "dummy", 1);     // plays sounds silently
    setenv("SDL_NO_SIGNAL_HANDLERS", "1", 1);  // lets Ctrl-C and a time limit end a test that hangs
    v_PutoutLog = getenv("LOG");
    g_onLog = onLog;
    onCrash(onCrashLine, {SIGALRM, SIGTERM});                                        // and where a test hangs
    setUserFolder(testing::TempDir() + "client_tests_" + std::to_string(getpid()));  // not the user's own folder
    const int result = RUN_ALL_TESTS();
    qnGameCore::saveConfig(true);  // now, before the folder is removed
    std::filesystem::remove_all(userFolder());
    return result;
}
