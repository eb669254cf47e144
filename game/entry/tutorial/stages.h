// What the steps of the tutorial are made of. None of it can hold the player for good: while another window lies over a
// target he is free to deal with that window, and when a target doesn't come, the step ends.
#pragma once
#include "game/common/foundation/message.h"
#include "game/entry/tutorial/guide.h"
#include "game/entry/tutorial/guide_windows.h"

// A control, asked for anew in each frame: a path from a window, "tzMainWnd.menuPanel.hero", or a function that finds it.
class Target {
public:
    Target(const char* path) : Target(std::string(path)) {}
    Target(std::string path);
    template <std::invocable F>
    Target(F find) : find_(std::move(find)) {}
    Node* node() const;  // null while it isn't shown

private:
    std::function<Node*()> find_;
};

using Condition = std::function<bool()>;

Script until(Condition is);  // the player is free meanwhile
Script linger(double seconds);
Script reach(Target target);     // until it is in sight; he can touch nothing but what lies over it
Script played(std::string wnd);  // until what that window plays has ended, likewise

Script tip(int talkId, float height = UsualTipHeight);
Script tipAt(Target anchor, int talkId, float height = UsualTipHeight);
Script dialogue(int talkId);

// Until he has touched it. The control itself hears nothing: the script goes on with what the touch shall do.
Script finger(Target target);
Script press(Target button);  // and then the button does what it always does
Script fingerUntil(Target target, std::function<void()> touched, Condition done);  // he may touch it again and again

Script endStep();

// Until the request that was just sent is answered. A refusal or a time-out ends the step.
Script answer(const EventBase& answered, const EventBase& failed);
