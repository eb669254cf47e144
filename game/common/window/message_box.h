// Message boxes with one or two buttons. They close on a button or on the back key, which counts as no answer.
#pragma once
#include "game/common/window/base_wnd.h"

using Do = std::function<void()>;

// Without a title, the button says "OK". With `dstPos`, the box shrinks into that point of the screen as it
// closes, such as the button that it explains.
void showMessageBoxWnd(std::string_view text, Do confirmed = {}, std::string_view confirmTitle = {}, Do closed = {},
                       std::optional<Point> dstPos = {});

// "OK" in yellow on the right, "Cancel" in red on the left.
void showMessageNewBoxWnd(std::string_view text, std::string_view hint = {}, Do yellow = {},
                          std::string_view yellowTitle = {}, Do red = {}, std::string_view redTitle = {});
void showUnDiamondBoxWnd(Do yellow, Do red = {});      // too few diamonds: get more?
void showUnOlvanePointBoxWnd(Do yellow, Do red = {});  // the same for premium points
