/*
 * Implements the stages from which steps are composed. Each is a script that checks its condition
 * once per frame and meanwhile chooses what the player may do: an aimed finger, an invisible
 * blocker, or no guide window at all so that other windows can be used. Waiting for a target goes
 * through reachUnless, which also decides when a missing one ends the whole step. For requests,
 * finger clears the heard events at the touch, and answer then looks for what has fired since.
 */
#include "game/entry/tutorial/stages.h"

#include <ranges>

#include "engine/base/log.h"
#include "engine/scene/modal.h"
#include "game/entry/connection/ws_msg_handler.h"

constexpr double Patience = 3;  // seconds that a target may be missing, not counting those spent waiting for the server

// The first word names a shown window, and each further one is searched below the node found
// before. The first miss gives null.
static Node* follow(const std::string& path) {
    Node* node = nullptr;
    for (auto word : std::views::split(path, '.')) {
        std::string_view id(word.begin(), word.end());
        if (node) node = node->find(id);
        else if (qnBaseWnd* wnd = Windows::shown(id)) node = &wnd->root();
        if (!node) break;
    }
    return node;
}

Target::Target(std::string path) : find_([path = std::move(path)] { return follow(path); }) {}

Node* Target::node() const {
    Node* found = find_();
    return found && found->shown() ? found : nullptr;
}

// Whether a window other than the finger's lies over its own.
static bool isBelowAnother(const Node& target) {
    // Climbs to the ancestor that lies directly in the window layer, since only those siblings can
    // be compared by their order.
    const Node* ground = &target;
    while (ground->parent() && ground->parent() != Windows::layer()) ground = ground->parent();
    qnBaseWnd* fingerWnd = Windows::find("tzGuideWnd");
    // Goes from the topmost window down to the target's own. Layers that take no touches don't
    // count, as they can't keep the player from the target.
    for (auto windows = Windows::layer()->children(); Node * above : std::views::reverse(windows)) {
        if (above == ground) break;
        bool isFinger = fingerWnd && fingerWnd->root().parent() == above;
        if (!isFinger && above->touchable && dynamic_cast<ModalLayer*>(above)) return true;
    }
    return false;
}

static Node* inSight(const Target& target) {
    Node* node = target.node();
    return node && !isBelowAnother(*node) ? node : nullptr;
}

Script endStep() {
    g_Guide->stopCurGuideStep();
    // The suspension matters: tzGuide::advance still holds the script at this point, and destroys
    // it with its locals once it has returned from here.
    co_await NextFrame{};  // never resumes, as the step has ended
}

Script until(Condition is) {
    // If the condition already holds, the guide window is left as it is and the script continues
    // within the same frame.
    if (!is()) hideGuideWnd();
    while (!is()) co_await NextFrame{};
}

Script linger(double seconds) {
    // Measured on the guide's clock, which adds at most one second per frame, so a long stall
    // doesn't swallow the whole pause.
    co_await until([end = g_Guide->now() + seconds] { return g_Guide->now() >= end; });
}

static Script reachUnless(Target target, Condition done) {
    for (double since = g_Guide->now(); !inSight(target) && !done();) {
        bool covered = target.node();
        // Patience runs only while the target is really missing. If it is missing from second 10
        // on, the step ends just after 13; a request still waiting at 12 moves that to 15.
        if (covered || g_WsMsgHandler->waiting()) since = g_Guide->now();
        if (g_Guide->now() - since > Patience) {
            // Without a connection, the answer that opens it may take minutes: the player may look around meanwhile.
            if (g_WsMsgHandler->online())
                warning("step %d of the tutorial ends: what it wants to show is not there", g_Guide->guideId());
            co_await endStep();
        }
        // A covered target means that the player has to deal with the window above, so the blocker
        // must go. Otherwise it stays, lest a touch lead away from the step.
        if (covered) hideGuideWnd();
        else showGuideWnd(nullptr);
        co_await NextFrame{};
    }
}

Script reach(Target target) {
    showGuideWnd(nullptr);
    co_await NextFrame{};  // lets a window that has just opened arrange its parts
    co_await reachUnless(target, [] { return false; });
}

Script played(std::string wnd) {
    showGuideWnd(nullptr);
    while (Windows::shown(wnd) && Windows::find(wnd)->isRunning()) co_await NextFrame{};
}

static Script readTip(Node* anchor, int talkId, float height) {
    hideGuideWnd();
    showGuideTipWnd(anchor, talkId, height);
    co_await until([] { return !Windows::shown("tzGuideTipWnd"); });
}

Script tip(int talkId, float height) { return readTip(nullptr, talkId, height); }

Script tipAt(Target anchor, int talkId, float height) {
    co_await reach(anchor);
    // The anchor is looked up after reach has ended, and readTip starts within the same frame, so
    // the plain pointer isn't carried over a frame in which its window might close.
    co_await readTip(anchor.node(), talkId, height);
}

Script dialogue(int talkId) {
    hideGuideWnd();
    showGuideTalkWnd(talkId);
    co_await until([] { return !Windows::shown("tzGuideTalkWnd"); });
}

Script fingerUntil(Target target, std::function<void()> touched, Condition done) {
    while (true) {
        co_await reachUnless(target, done);
        if (done()) break;
        // Aimed anew in each frame, because the control may have been rebuilt or another window
        // may have opened. The callback is copied each time, as it is needed again.
        showGuideWnd(target.node(), touched);
        co_await NextFrame{};
    }
    showGuideWnd(nullptr);
}

Script finger(Target target) {
    // Shared with the callback, because the finger's window may still hold that after this script
    // is gone.
    auto touched = std::make_shared<bool>();
    std::function<void()> note = [touched] { *touched = true; };
    co_await fingerUntil(target, note, [&] { return *touched; });
    // Events from before the touch are dropped, so an earlier answer isn't taken for the one to
    // come. In press, the button's action follows after this, so what it triggers is heard.
    g_Guide->forgetEvents();
}

Script press(Target button) {
    co_await finger(button);
    if (auto* pressed = dynamic_cast<Button*>(button.node())) fire(pressed->onTap);
}

bool isInVain(int requestId, const EventBase& failed) {
    // Both are needed: a failure alone may be a time-out, after which the answer can still arrive.
    return g_Guide->hasHeard(failed) && !g_WsMsgHandler->mayAnswer(requestId);
}

Script answer(const EventBase& answered, Condition isInVain) {
    showGuideWnd(nullptr);
    // The answer is checked before the failure, so a request that failed at first but was answered
    // after all lets the step go on.
    while (!g_Guide->hasHeard(answered)) {
        if (isInVain()) co_await endStep();
        co_await NextFrame{};
    }
}
