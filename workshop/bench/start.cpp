// The two waits on the way into the game: for the first picture, and from the tap on Enter to the main screen.
#include <spawn.h>
#include <sys/resource.h>
#include <sys/wait.h>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/settings.h"
#include "engine/draw/software.h"
#include "game/common/foundation/settings_keys.h"
#include "game/common/window/base_wnd.h"
#include "game/entry/login/login.h"
#include "workshop/bench/measure.h"

// Measures the way into the game in separate processes, so that one run's memory can't shorten the
// next. benchStart launches the running program twice with --first-picture and judges it by its
// exit status; benchEnter forks two children, the second of which takes up the ticket saved by the
// first. runUntil and enterByTap drive the client frame by frame for these and other measurements.
void inOwnProcess(const std::function<void()>& measure) {
    if (pid_t child = fork()) {
        waitpid(child, nullptr, 0);
    } else {
        measure();
        // Runs no exit handlers and flushes no stdio buffers, so output must be flushed before
        // this, as report does.
        std::_Exit(0);
    }
}

void runUntil(Client& client, const std::function<bool()>& is) {
    // Asks only after drawing, so at least one frame is drawn even if the condition holds already.
    // There is no time limit here: a caller that needs one puts it into the condition.
    for (;; client.waitForNextFrame()) {
        client.frame();
        client.draw();
        if (is()) return;
    }
}

int showFirstPicture() {
    constexpr double Patience = 10'000;
    LocalClient client({.screen = {.offscreen = true}, .paintsAside = true});
    auto isThere = [&client] { return Windows::top() && !isVeiled() && client.screen().counts.triangles > 0; };
    runUntil(client, [&, start = Clock::now()] { return isThere() || since(start) > Patience; });
    // Asks once more, since the loop also ends when the patience runs out; that gives status 1.
    std::_Exit(isThere() ? 0 : 1);  // skips the shutdown, which doesn't count
}

static double milliseconds(timeval time) { return double(time.tv_sec) * 1e3 + double(time.tv_usec) / 1e3; }

void benchStart() {
    std::string self = std::filesystem::read_symlink("/proc/self/exe");
    char* words[] = {self.data(), const_cast<char*>("--first-picture"), nullptr};
    // The user folder is removed only after both runs, so the second finds what the first left
    // there.
    for (const char* which : {"the very first", "a later one"}) {
        auto start = Clock::now();
        pid_t child;
        // Stays -1 if the program can't be spawned, which then ends in the same warning as a
        // failed run.
        int status = -1;
        rusage used{};
        if (posix_spawn(&child, self.c_str(), nullptr, nullptr, words, environ) == 0) wait4(child, &status, 0, &used);
        if (status != 0) return warning("the client shows nothing for ten seconds");
        report(format("from process start to the first picture, %s", which), since(start), "ms");
        report("... the processor's time in that, of all threads",
               milliseconds(used.ru_utime) + milliseconds(used.ru_stime), "ms");
    }
    std::filesystem::remove_all(userFolder());
}

Wait enterByTap(LocalClient& client) {
    runUntil(client, [] { return Windows::find("qnLoginWnd"); });
    client.logInAsGuest();
    Windows::hideAll(Windows::find("qnLoginWnd"));  // the account window would catch the tap
    runUntil(client, [arrived = Clock::now()] { return since(arrived) > 1500; });  // nobody taps sooner
    // Both clocks start after the rest on the title screen, right before the tap.
    auto start = Clock::now();
    double worked = threadTime();
    Windows::find("qnLoginWnd")->part<Button>("enter").tap();
    runUntil(client, [] {
        qnBaseWnd* main = Windows::find("tzMainWnd");
        return main && !main->isFading();
    });
    // The first number includes the pauses between frames, the second only what this thread
    // worked.
    return {since(start), threadTime() - worked};
}

static void reportEnter(LocalClient& client, const char* what) {
    Wait wait = enterByTap(client);
    report(what, wait.time, "ms");
    report("... the frame loop's work in that", wait.work, "ms");
}

void benchEnter() {
    inOwnProcess([] {
        RichClient client;
        reportEnter(client, "Enter to main screen: the role is invented, the processor paints");
        // This process's memory ends with it, so the ticket reaches the next one through the
        // settings.
        qnGameCore::setConfigValue(CONFIG_KEY_TICKET, g_Login->ticket);
    });
    inOwnProcess([] {
        // Set before the client is made, and only in this child; the parent keeps its own value.
        softwarePaints = false;
        RichClient client;
        g_Login->guid = qnGameCore::getConfigValue(CONFIG_KEY_GUID);
        g_Login->ticket = qnGameCore::getConfigValue(CONFIG_KEY_TICKET);
        reportEnter(client, "Enter to main screen: a known player, a graphics card would paint");
    });
    std::filesystem::remove_all(userFolder());
}
