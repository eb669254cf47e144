/*
 * Two threads write ten warnings each while a listener records how many of its calls overlap; the
 * highest count has to be one.
 */
#include "engine/base/log.h"

#include <future>

#include "tests/expect.h"

TEST(Log, TakesOneLineAtATimeFromAllThreads) {
    std::atomic<int> writing = 0, most = 0;
    auto watch = std::exchange(g_onLog, [&](std::string_view) {
        most = std::max<int>(most, ++writing);
        // Holds the listener long enough for the other thread to run into it.
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        --writing;
    });
    auto paint = [] {
        for (int line = 0; line < 10; ++line) warning("a picture is missing");
    };
    auto other = std::async(std::launch::async, paint);
    paint();
    other.wait();
    g_onLog = watch;
    EXPECT_EQ(most, 1);
}
