// The dialogs that ask: one button, or two. They close on their buttons and on the back key, which answers nothing.
#pragma once
#include "game/common/window/base_wnd.h"

using Do = std::function<void()>;

// Without a title the button says "Confirm". With a point of the screen to fly to, the box shrinks into it as it closes: into the
// button that it explains.
void showMessageBoxWnd(std::string_view text, Do confirmed = {}, std::string_view confirmTitle = {}, Do closed = {},
                       std::optional<Point> dstPos = {});

// "Confirm" in yellow on the right, "Cancel" in red on the left.
void showMessageNewBoxWnd(std::string_view text, std::string_view hint = {}, Do yellow = {},
                          std::string_view yellowTitle = {}, Do red = {}, std::string_view redTitle = {});
void showUnDiamondBoxWnd(Do yellow, Do red = {});      // too few diamonds: get more?
void showUnOlvanePointBoxWnd(Do yellow, Do red = {});  // the same of premium points
