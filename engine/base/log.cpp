/*
 * Prints a line if asked and passes it to g_onLog, all under one lock, so that callback must not
 * log in turn.
 */
#include "engine/base/log.h"

#include <mutex>

bool v_PutoutLog = true;
bool v_PutoutInfo = true;
std::function<void(std::string_view)> g_onLog;

void logLine(std::string_view line, bool shown) {
    static std::mutex oneAtATime;
    std::lock_guard lock(oneAtATime);
    if (shown) {
        std::fwrite(line.data(), 1, line.size(), stdout);
        std::fputc('\n', stdout);
        std::fflush(stdout);
    }
    if (g_onLog) g_onLog(line);
}
