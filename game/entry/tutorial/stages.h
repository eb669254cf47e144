// The building blocks of tutorial steps. None of them can block the player for good: while another window covers a
// target, the player is free to deal with it, and if a target doesn't appear, the step ends.
#pragma once
#include "game/common/foundation/message.h"
#include "game/entry/tutorial/guide.h"
#include "game/entry/tutorial/guide_windows.h"

// A control, looked up again in each frame: by its path from a window, "tzMainWnd.menuPanel.hero", or by a function.
class Target {
public:
    Target(const char* path) : Target(std::string(path)) {}
    Target(std::string path);
    template <std::invocable F>
    Target(F find) : find_(std::move(find)) {}
    Node* node() const;  // null if it isn't shown

private:
    std::function<Node*()> find_;
};

using Condition = std::function<bool()>;

Script until(Condition is);  // the player is free meanwhile
Script linger(double seconds);
Script reach(Target target);     // until it is visible; only windows above it can be touched
Script played(std::string wnd);  // likewise, until everything in that window has played

Script tip(int talkId, float height = UsualTipHeight);
Script tipAt(Target anchor, int talkId, float height = UsualTipHeight);
Script dialogue(int talkId);

// Waits until the player touches it. The control itself doesn't react; the script carries out the touch.
Script finger(Target target);
Script press(Target button);  // like `finger`, but then does what the button always does
Script fingerUntil(Target target, std::function<void()> touched, Condition done);  // the player may touch it repeatedly

Script endStep();

// Whether the request just sent was refused, or lost for good. After a mere time-out it may still be answered.
bool isInVain(int requestId, const EventBase& failed);
template <class Req>
bool isInVain() {
    return isInVain(msgId<Req>(), Event_Failed<Req>);
}

// Waits for the answer to the request just sent. If it was in vain, the step ends.
Script answer(const EventBase& answered, Condition isInVain);
template <class Req>
Script answer(const EventBase& answered) {
    return answer(answered, isInVain<Req>);
}
