/*
 * Keeps one time for a whole frame: getGlobalTime repeats the last reading until updateGlobalTime
 * takes another, while os_timenow reads afresh. While a TestClock lives, its time replaces both
 * clocks and moves only through advance.
 */
#include "engine/base/clock.h"

static std::optional<double> g_testTime;  // calendar time of the test clock
static double g_globalTime = 0;

template <class Clock>
static double read() {
    return g_testTime ? *g_testTime : std::chrono::duration<double>(Clock::now().time_since_epoch()).count();
}

double getGlobalTime() { return g_globalTime; }
void updateGlobalTime() { g_globalTime = read<std::chrono::steady_clock>(); }
double os_timenow() { return read<std::chrono::system_clock>(); }

TestClock::TestClock(double calendar) {
    g_testTime = calendar;
    updateGlobalTime();
}
TestClock::~TestClock() {
    g_testTime.reset();
    // Replaces the stored test time at once with a real reading.
    updateGlobalTime();
}
void TestClock::advance(double seconds) {
    *g_testTime += seconds;
    updateGlobalTime();
}
