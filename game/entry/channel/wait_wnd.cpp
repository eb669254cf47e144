/*
 * Opens and hides the window that the player sees while the Google Play or iOS store is busy.
 */
#include "game/entry/channel/wait_wnd.h"

#include "game/common/window/base_wnd.h"

namespace {
class tzWaitMomentWnd : public qnBaseWnd {
public:
    tzWaitMomentWnd() : qnBaseWnd("entry/wait", {.back = false, .outside = ""}) {}
};
}
void showWaitMomentWnd() { openWnd<tzWaitMomentWnd>(); }
void hideWaitMomentWnd() { hideWnd<tzWaitMomentWnd>(); }
WINDOW(tzWaitMomentWnd, showWaitMomentWnd)
