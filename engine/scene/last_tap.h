// Guards against accidental double taps. The second tap isn't meant for whatever the first one has brought under the finger:
// the goods of the next page, a row that has moved up, a window that lay beneath. For a moment after a tap, or after its
// answer, the same place only accepts another tap on the very same control, and only if the first tap sent no request.
// Buttons that players tap quickly on purpose opt out in their layout: <button eager="yes"/>.
//
// Whatever handles taps asks isMeant when the finger comes down, and calls noteTap once the tap has been handled.
#pragma once
#include "engine/scene/node.h"

bool isMeant(const Node& what, Point at, std::string_view title = {});
void noteTap(const Weak<Node>& what, Point at, std::string title = {});
void noteWaiting();    // called in each frame in which the stage ignores touches
void forgetLastTap();  // for tests, which tap faster than any player
