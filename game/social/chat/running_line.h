// A line of text that comes in from the right, rests, and leaves to the left. In a layout
// <runningLine id="news" width="fill" height="40"/>, and
//
//     part<RunningLine>("news").repeat(text, {});
#pragma once
#include "engine/scene/label.h"

struct LinePace {
    float room = 680;     // a longer line rests with its start in view
    float middle = 365;   // a shorter one rests centred here,
    float shortExit = 3;  // and leaves within this many seconds
};

class RunningLine : public Node {
public:
    RunningLine();
    // Markup is shown as plain text. Each call replaces the running line.
    void once(std::string_view text, const LinePace& pace, std::function<void()> gone);
    void repeat(std::string_view text, const LinePace& pace);
    void arrange() override { label_.position.y = size().height / 2; }

private:
    Act pass(std::string_view text, const LinePace& pace);
    Label& label_;
};
