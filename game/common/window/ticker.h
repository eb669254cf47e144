// A line of text in a strip that clips: <stack id="strip" width="340" height="30" clips="yes"/>. A line longer
// than the strip scrolls through it, over and over.
#pragma once
#include "engine/scene/node.h"

void runTicker(Node& strip, float room, const std::string& text);
