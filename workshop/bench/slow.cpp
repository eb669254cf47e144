// What a player sees and hears on a cheap phone: two cores at a quarter of this machine's speed, one for the frame loop
// and one for background work, and a graphics card for painting. Time is simulated: a frame takes as long as its work
// would take there, and background work gets just as much time. So other load on this machine doesn't matter.
#include <semaphore>
#include <thread>

#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/draw/allowance.h"
#include "engine/draw/pictures.h"
#include "engine/draw/software.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "game/battle/system/combat_system.h"
#include "game/common/window/main_screen.h"
#include "workshop/bench/measure.h"

constexpr double Slower = 4;
constexpr float MostMissing = 0.03f;                   // share of the screen; less goes unnoticed
constexpr double WatchedAfter = 900, Patience = 4000;  // milliseconds
constexpr Color Bare{255, 0, 255};                     // shows where nothing is drawn
constexpr std::uint32_t BarePixel = 0xFFFF00FF;

constexpr const char* Opened[] = {
    "tzBarWnd",      "tzHeroWnd",   "tzHeroDetailWnd", "tzBagWnd",      "tzForceWnd", "tzLevelWnd",
    "tzEmbattleWnd", "qnCombatWnd", "tzBarGetTenWnd",  "tzHomeLandWnd", "tzTaskWnd",  "tzMailWnd",
    "tzShopWnd",     "tzChatWnd",   "tzArenaWnd",      "tzPataWnd",     "tzWorldWnd", "tzWorldDungeonWnd",
    "tzLegionWnd",   "tzFriendWnd", "tzVipShopWnd",    "tzRankWnd",     "tzSetWnd",   "tzTrialWnd",
    "tzMonopolyWnd", "tzSeasonWnd"};

namespace {
struct Change {
    std::string to;
    double wait = 0, incomplete = 0, longestFrame = 0;  // milliseconds
    MissingPicture missing{};                           // the worst seen
};

class CheapPhone {
public:
    CheapPhone() {
        slowness = Slower;
        timeForWaiting = Allowance(0);  // frames never wait for background work
        listenToMusic(0);
    }

    ~CheapPhone() {
        length_ = 0;
        frameEnded_.release();
        aside_.join();
    }

    // Measures from the tap until the window is there, and for a moment longer.
    void watch(std::string name, const std::function<void()>& tap, const std::function<bool()>& isThere) {
        Change change{std::move(name), Patience};
        double now = 0;
        for (double end = Patience; now < end;) {
            const double length = frame(now == 0 ? tap : [] {});
            now += length;
            change.longestFrame = std::max(change.longestFrame, length);
            if (missing_.share > change.missing.share) change.missing = missing_;
            if (missing_.share > MostMissing) change.incomplete += length;
            if (change.wait < Patience || !isThere()) continue;
            change.wait = now;
            end = now + WatchedAfter;
        }
        std::printf("%-32s %5.0f ms %9.0f ms %11.0f ms %8.0f %% %s\n", change.to.c_str(), change.wait,
                    change.incomplete, change.longestFrame, change.missing.share * 100, change.missing.name.c_str());
        std::fflush(stdout);
        changes.push_back(std::move(change));
    }
    void rest(double milliseconds) {
        while (milliseconds > 0) milliseconds -= frame([] {});
    }

    std::vector<Change> changes;
    double longestSilence = 0;  // longest delay before new music starts

private:
    static double workOf(const std::function<void()>& act) {
        const double before = threadTime();
        act();
        return threadTime() - before;
    }
    double frame(const std::function<void()>& input) {
        Screen& screen = client.screen();
        double work = workOf([&] {
            input();
            client.frame();
        });
        softwarePaints = frames_++ % 4 == 0;          // often enough to notice bare areas
        screen.begin(softwarePaints ? Bare : Black);  // a frame that looks like the last one wouldn't be painted
        work += workOf([&] {
            stage().draw(screen);
            screen.end();
        });
        const double length = std::max(1000. * stage().frameInterval, work - screen.counts.paintingWork);
        length_ = length;
        frameEnded_.release();
        caughtUp_.acquire();
        clock_.advance(length / 1000);
        return length;
    }
    void workAside() {
        for (frameEnded_.acquire(); length_ > 0; frameEnded_.acquire()) {
            meanwhile(length_);
            caughtUp_.release();
        }
    }
    void meanwhile(double length) {
        helpFor(length);
        listenToMusic(float(length / 1000));
        silence_ = isMusicHeard() ? 0 : silence_ + length;
        longestSilence = std::max(longestSilence, silence_);
        if (softwarePaints) {
            const Pixels frame = client.screen().device().read();
            bare_ = float(std::ranges::count(frame.data, BarePixel)) / float(frame.data.size());
        }
        missing_ = missingPicture.share < bare_ ? MissingPicture{bare_, "all"} : missingPicture;
    }

    TestClock clock_{os_timenow()};
    double silence_ = 0;
    int frames_ = 0;
    float bare_ = 0;  // share of the screen
    MissingPicture missing_;

    std::binary_semaphore frameEnded_{0}, caughtUp_{0};
    double length_ = 0;
    std::thread aside_{[this] { workAside(); }};  // a thread, so that its work doesn't count as the frame loop's

public:
    RichClient client;  // last, since it starts running at once
};
}

static std::function<bool()> isThere(const char* window) {
    return [window] {
        qnBaseWnd* wnd = Windows::find(window);
        return wnd && wnd->isShow() && !isVeiled();
    };
}

static double visit(CheapPhone& phone, const WindowSample& sample) {
    phone.watch(sample.name, sample.open, isThere(sample.name.c_str()));
    const double wait = phone.changes.back().wait;
    if (g_isFighting()) g_CombatSystem->finish();
    auto goHome = [] {
        Windows::hideAll();
        showMain();
    };
    phone.watch("... and back to the city", goHome, isThere("tzMainWnd"));
    return wait;
}

void benchSlow() {
    inOwnProcess([] {
        setenv("SDL_AUDIODRIVER", "none", true);  // the measurement itself listens instead
        helpFor(0);
        std::printf("%-32s %8s %12s %14s %10s\n", "a cheap phone", "waits", "incomplete", "longest frame", "missing");
        CheapPhone phone;
        phone.watch("the logo", [] {}, isThere("qnLogoWnd"));
        phone.watch("the title, after the logo", [] {}, isThere("qnLoginWnd"));
        phone.client.logInAsGuest();
        Windows::hideAll(Windows::find("qnLoginWnd"));  // the account window would catch the tap
        phone.rest(1500);
        phone.watch("Enter", [] { Windows::find("qnLoginWnd")->part<Button>("enter").tap(); }, isThere("tzMainWnd"));
        std::vector<double> waits;
        for (const char* name : Opened)
            waits.push_back(visit(phone, *std::ranges::find(windowSamples(), name, &WindowSample::name)));
        std::ranges::sort(waits);
        report("a window's wait on a cheap phone, nine of ten", waits[waits.size() * 9 / 10], "ms");
        report("... the longest", waits.back(), "ms");
        report("changes that show a screen with more than 3 % missing",
               double(std::ranges::count_if(phone.changes, [](auto& change) { return change.incomplete > 0; })), "");
        report("the longest wait for new music", phone.longestSilence, "ms");
    });
    std::filesystem::remove_all(userFolder());
}
