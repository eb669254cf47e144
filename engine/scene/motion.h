// Small endless motions that draw the eye: an arrow that bobs, a tag that pulses. Layouts name them: <image
// picture="icon/arrow_down" motion="bob"/>, or motion="bob 20 0.5" with the distance and the seconds one way.
#pragma once
#include "engine/scene/node.h"

struct Motion {
    enum Kind { None, Pulse, Bob, Sway, Spin, Glow, Shake } kind = None;
    float distance = 0, seconds = 0;  // 0: the default
};
bool readLayout(std::string_view, Motion& to);
void move(Node&, Motion);  // replaces the node's previous motion
