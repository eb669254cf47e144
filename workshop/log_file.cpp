#include "workshop/log_file.h"

#include <sys/prctl.h>
#include <unistd.h>

#include <csignal>

#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "game/battle/system/combat_system.h"
#include "game/common/foundation/message_log.h"

static std::FILE* file = nullptr;

static void add(std::string_view line) {
    const auto now = std::time_t(os_timenow());
    char time[32] = "";
    std::strftime(time, sizeof time, "%F %T", std::gmtime(&now));  // like the local server's calendar
    std::fprintf(file, "%s %.*s\n", time, int(line.size()), line.data());
    std::fflush(file);
}

// Then the process ends as it would have anyway.
static void tellCrash(int signal) {
    constexpr unsigned MostSeconds = 60;  // anything may hang after a crash
    std::signal(signal, SIG_DFL);
    alarm(MostSeconds);
    add(std::string("crashed: ") + strsignal(signal));
    prctl(PR_SET_PTRACER, PR_SET_PTRACER_ANY);
    std::ignore = std::system(
        format("gdb -batch -p %d -ex backtrace 2> /dev/null | grep '^#' | tee -a /dev/fd/%d", gettid(), fileno(file))
            .c_str());
    std::raise(signal);
}

void keepLog() {
    const std::string path = userPath("log.txt");
    std::error_code isFirst;
    std::filesystem::rename(path, userPath("log.before.txt"), isFirst);
    file = std::fopen(path.c_str(), "a");
    if (!file) return;
    g_onLog = g_onMessage = add;
    static Listeners battles;
    battles.on(Event_Combat_Finish,
               [] { add("fought: " + toJson(g_CombatSystem->battle().recording(), Defaults::Skip)); });
    for (int signal : {SIGSEGV, SIGABRT, SIGFPE, SIGBUS, SIGILL}) std::signal(signal, tellCrash);
}
