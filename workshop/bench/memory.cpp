// Memory of a player who opens every window from the main screen, and then all of them again.
#include "engine/base/files.h"
#include "engine/sound/sound.h"
#include "game/battle/system/combat_system.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/news.h"
#include "game/common/window/openers.h"
#include "workshop/bench/measure.h"

// Code, libraries and fonts, which the system shares between programs and drops when it runs short of memory.
static double mappedMegabytes() {
    // The third number counts the resident pages that are shared, files among them; 2,560 pages
    // give 10.49 MB.
    long pages = 0, resident = 0, mapped = 0;
    std::ifstream("/proc/self/statm") >> pages >> resident >> mapped;
    return double(mapped) * 4096 / 1e6;
}

// No window at all counts as settled, so a sample that shows nothing doesn't use up the patience.
static bool isSettled() { return !Windows::top() || !Windows::top()->isFading(); }

static void openAndClose(Client& client, const WindowSample& sample) {
    constexpr double Patience = 1500;
    sample.open();
    // The clock starts when the lambda is made, just after the window was opened. An animation
    // that never settles is given up after 1.5 seconds.
    runUntil(client, [start = Clock::now()] { return isSettled() || since(start) > Patience; });
    if (g_isFighting()) g_CombatSystem->finish();
    // Keeps the main screen, from which the next sample opens.
    Windows::hideAll(Windows::find("tzMainWnd"));
    forgetNews();
}

void benchMemory() {
    inOwnProcess([] {
        RichClient client;
        enterByTap(client);
        report("memory with the main screen just opened", megabytes(), "MB");
        // Read after each window has been closed, not while it is open, and carried on from the
        // first round into the second.
        double most = 0;
        // The second round opens the same windows, so what it adds to the first round's figure is
        // growth and not first loading.
        for (const char* round : {"once", "twice"}) {
            for (const WindowSample& sample : windowSamples()) {
                openAndClose(client, sample);
                most = std::max(most, megabytes());
            }
            waitForSounds();
            report(format("memory after every window was opened %s", round), megabytes(), "MB");
            report("... without the files that are only mapped", megabytes() - mappedMegabytes(), "MB");
            runUntil(client, [start = Clock::now()] { return since(start) > 3000; });
            report("... three seconds later, without the pictures of the last few", megabytes(), "MB");
        }
        runUntil(client, [start = Clock::now()] { return since(start) > 32'000; });
        report("... half a minute later, when the hidden ones have gone", megabytes(), "MB");
        report("... the most on the way", most, "MB");
    });
    // inOwnProcess has waited for the child, so no client uses the folder any more.
    std::filesystem::remove_all(userFolder());
}
