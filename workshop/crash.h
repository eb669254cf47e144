// What a process tells of its own end. Complete in this header, so that the engine's tests can use it by itself.
#pragma once
#include <sys/prctl.h>
#include <unistd.h>

#include <csignal>

#include "engine/base/format.h"

using TellLine = void (*)(std::string_view);
inline TellLine g_tellCrash = nullptr;

// Then the process ends as it would have anyway.
inline void tellCrash(int signal) {
    constexpr unsigned MostSeconds = 60;  // anything may hang after a crash
    std::signal(signal, SIG_DFL);
    std::signal(SIGALRM, SIG_DFL);
    alarm(MostSeconds);
    g_tellCrash(std::string("crashed: ") + strsignal(signal));
    prctl(PR_SET_PTRACER, PR_SET_PTRACER_ANY);
    // gdb halts this process, so all that it says has to fit into the pipe.
    const std::string calls = format(
        "gdb -batch -p %d -ex 'backtrace 60' 2> /dev/null | sed -n '/signal handler called/,$ s/^#/#/p' | cut -c1-500",
        gettid());
    if (std::FILE* pipe = popen(calls.c_str(), "r"))
        for (char line[502]; std::fgets(line, sizeof line, pipe);)
            g_tellCrash(std::string_view(line, std::strcspn(line, "\n")));
    std::raise(signal);
}

// After a crash, or one of these signals, `tell` gets the reason and, if gdb is installed, the calls that led there. A
// sanitizer keeps its own report.
inline void onCrash(TellLine tell, std::initializer_list<int> otherSignals = {}) {
    g_tellCrash = tell;
    std::vector<int> signals{SIGSEGV, SIGABRT, SIGFPE, SIGBUS, SIGILL};
    signals.insert(signals.end(), otherSignals);
    for (int signal : signals)
        if (struct sigaction now; !sigaction(signal, nullptr, &now) && now.sa_handler == SIG_DFL)
            std::signal(signal, tellCrash);
}
