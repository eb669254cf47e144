// The way into the homeland: the notice before it opens, the clouds on the way in, and the rising score.
#include "game/common/foundation/animation.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/link.h"
#include "game/homeland/state/home_handler.h"
#include "game/homeland/state/home_openers.h"

namespace {

// Counts down to the opening and then follows the link into the homeland, unless the player has
// closed the notice by then.
class tzHomeLandSubjectWnd : public qnBaseWnd {
public:
    tzHomeLandSubjectWnd() : qnBaseWnd("homeland/subject") {
        onTap("know", [this] { hide(); });
    }

    void refresh(std::int64_t openTm) {
        say("title", 13177);  // "Your homeland awaits!"
        say("desc", 13178);
        countdown("time", double(openTm), {.form = getPassTime2, .over = [this] { enter(); }});
    }

private:
    void enter() {
        // The countdown may run out after "know" was tapped, and then the player must not be
        // pulled into the homeland.
        if (!isShow()) return;
        hide();
        execLink("homeland");
    }
};

// Covers the change of screens: the land opens beneath the clouds after 0.9 seconds, and the
// clouds go 1.4 seconds later.
class tzHomeLandModelWnd : public qnBaseWnd {
public:
    tzHomeLandModelWnd()
        : qnBaseWnd("homeland/clouds", {.retain = Retain::Lv3, .back = false, .outside = "", .holdsNews = true}) {}

    void refresh() {
        part<qnUIAnimation>("clouds").setAnimation("enterexit");
        auto openBeneath = [this] {
            showHomeLandWnd();
            // Shown again after the land has opened, so that the land does not end up as the
            // window shown last.
            show();
        };
        run().wait(0.9f).then(openBeneath).wait(1.4f).then([this] { hide(); });
    }
};

class tzHomeLandScoreUpWnd : public qnBaseWnd {
public:
    tzHomeLandScoreUpWnd()
        : qnBaseWnd("homeland/score_up", {.modal = false, .back = false, .outside = "", .holdsNews = true}) {}

    void refresh() {
        constexpr float Third = 1 / 3.f;
        // The window may be reused, and a step left from the last time would start the count
        // before the text has faded in.
        step = 0;
        text("risen", home->shownScore);
        part<qnUIAnimation>("glow").setAnimation("animation");
        for (auto* id : {"caption", "risen"}) {
            part(id).opacity = 0;
            // These add up to 2 seconds, a third + 0.2 + (four thirds - 0.2) + a third, which is
            // just when the window hides itself below.
            part(id).run(sequence(delay(Third), fadeTo(0.2f, 1), delay(4 * Third - 0.2f), fadeTo(Third, 0)), "fade");
        }
        run().wait(Third).then([this] { doShowPower(); }).wait(5 * Third).then([this] { hide(); });
    }

    void onFrameUpdate(float) override {
        if (!step) return;
        // The cap keeps the last step from overshooting the real score.
        home->shownScore = std::min(home->shownScore + step, home->getHomeScore());
        text("risen", home->shownScore);
    }

    // If the window closes before the count is through, the rest is taken as shown, so the same
    // rise is not celebrated again.
    void onHide() override { home->shownScore = home->getHomeScore(); }

private:
    void doShowPower() {
        constexpr int Frames = 25;
        // Rounds up so that the count takes at most 25 frames: a rise of 60 gives 84 / 25 = 3 per
        // frame and is through after 20. The minimum of 1 keeps the step from being 0, which would
        // mean that the count has not started.
        step = std::max(1, (home->getHomeScore() - home->shownScore + Frames - 1) / Frames);
    }

    int step = 0;  // per frame; 0 until the count starts
};

void showScoreIfRisen() {
    // A score that fell is taken over silently, so that the next rise is counted from the lower
    // value.
    if (home->shownScore < home->getHomeScore()) openWnd<tzHomeLandScoreUpWnd>();
    else home->shownScore = home->getHomeScore();
}

// The initialiser runs at program start and registers the notice as what showOpeningNotice opens.
const bool opens = showOpeningNotice.by([](std::int64_t openTm) { openWnd<tzHomeLandSubjectWnd>(openTm); });

}
void showHomeLandModelWnd() { openWnd<tzHomeLandModelWnd>(); }
void showHomeLandScoreUpWnd() { showScoreIfRisen(); }

WINDOW(tzHomeLandSubjectWnd, [] { showOpeningNotice(serverSecond() + 100'000); })
WINDOW(tzHomeLandModelWnd, [] { execLink("homeland"); })
WINDOW(tzHomeLandScoreUpWnd, [] {
    withHomeland([] {
        // Half the score leaves the window something to count up.
        home->shownScore = home->getHomeScore() / 2;
        showHomeLandScoreUpWnd();
    });
})
