/*
 * Holds the registered steps and runs at most one of them at a time. Requesting a step through
 * execGuide only creates its script; update then advances it once per frame, remembers which
 * window is on top and lets touches through again. While a step runs, the events that fire are
 * collected in heard_, where the stages look for answers until they forget them. Progress reports
 * to the server are kept here too, but don't depend on the running step.
 */
#include "game/entry/tutorial/guide.h"

#include "engine/base/settings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/version.h"
#include "game/common/tables/function_tables.h"
#include "game/entry/tutorial/guide_windows.h"
#include "protocol/guide.h"

// A local static, because steps register themselves while globals are being initialized: the map
// exists at the first call, whichever source file comes first.
static std::map<int, GuideStep>& steps() {
    static std::map<int, GuideStep> all;
    return all;
}

bool registerGuide(int stepId, GuideStep step) {
    steps()[stepId] = std::move(step);
    return true;
}

static std::string seenKey(int function) { return format("%s_guide_%d", g_Self::getPlayerId(), function); }
void markGuideSeen(int function) { qnGameCore::setConfigValue(seenKey(function), 1); }

// Steps without a function, like the story, are wanted whenever they are requested. One with a
// function must also bring isPlayed, which is called here without a null check.
static bool isWanted(const GuideStep& step) {
    if (!step.function) return true;
    return !g_IOSTSCheck && !step.isPlayed() && tonumber(qnGameCore::getConfigValue(seenKey(step.function))) != 1;
}

static void takeTouches(bool takes) {
    if (Node* windows = Windows::layer()) windows->touchable = takes;
}

tzGuide::tzGuide() {
    // Blocks touches on a new window until the step has had its turn, one frame later.
    listeners_.on(Event_Wnd_Shown, [this](qnBaseWnd*) {
        if (isGuiding() && Windows::top() != seenTop_) takeTouches(false);
    });
    Windows::isGuiding = [] { return g_Guide && g_Guide->isGuiding(); };
    // Only the event's address is kept, so hearing it twice is the same as hearing it once, and
    // its arguments are not available to the steps.
    EventBase::onAny = [](const EventBase& event) {
        if (g_Guide && g_Guide->isGuiding()) g_Guide->heard_.insert(&event);
    };
}

tzGuide::~tzGuide() { EventBase::onAny = nullptr; }

bool tzGuide::execGuide(int stepId, bool resumed) {
    if (stepId == guideId()) return isGuiding();
    // The current step ends even if the new one turns out to be unknown or unwanted.
    stopCurGuideStep();
    auto found = steps().find(stepId);
    if (found == steps().end() || !isWanted(found->second)) return false;
    auto& step = found->second;
    // Marked at the start rather than at the end, so a step that is broken off doesn't come back
    // at the next visit.
    if (step.function) markGuideSeen(step.function);
    curGuideStep = std::make_shared<Script>(step.script(resumed));
    guideId_ = stepId;
    return true;
}

void tzGuide::stopCurGuideStep() {
    curGuideStep.reset();
    forgetEvents();
    hideGuideWnd();
}

void tzGuide::update(float dt) {
    constexpr float LongestFrame = 1;  // a stall isn't play, so it doesn't use up a step's patience
    now_ += std::min(dt, LongestFrame);
    advance();
    seenTop_ = Windows::top();
    takeTouches(true);
}

void tzGuide::advance() {
    // The local copy keeps the script alive while it runs: stopping or replacing the step from
    // within resets curGuideStep, and destroying a coroutine that is still running is undefined
    // behaviour.
    while (auto running = curGuideStep) {  // it may be stopped while it runs, or hand over to the next
        const qnBaseWnd* top = Windows::top();
        bool goesOn = running->advance();
        if (running != curGuideStep) {
            // The old script may have shown the finger after it was replaced. The loop then gives
            // a new step its first turn in this same frame, or ends if there is none.
            hideGuideWnd();
            continue;
        }
        if (!goesOn) stopCurGuideStep();
        else if (Windows::top() != top) raiseGuideWnd();  // else a hasty tap would close what the step has just opened
        return;
    }
}

void reportProcess(const std::string& step) {
    std::string key = std::to_string(g_Self::getPlayerId()) + "_ProcessName";
    int last = getProcessIndex(qnGameCore::getConfigValue(key)), next = getProcessIndex(step);
    // With the last report at row 4, rows 0 to 4 are dropped and row 5 is sent. If either index is
    // negative, there is no order to compare and the report goes out.
    if (last >= 0 && next >= 0 && next <= last) return;
    qnGameCore::setConfigValue(key, step);
    send(GL_Game_Process_Req{step}, Quiet{});
}
ON_ACK(GL_Game_Process)
