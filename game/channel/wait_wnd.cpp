/*
 * Opens a waiting window with its back option turned off, and hides it again, through two free
 * functions.
 */
#include "game/channel/wait_wnd.h"

#include "game/window/base_wnd.h"

class tzWaitMomentWnd : public qnBaseWnd {
public:
    tzWaitMomentWnd() : qnBaseWnd("account/wait", {.back = false, .outside = ""}) {}
};
void showWaitMomentWnd() { openWnd<tzWaitMomentWnd>(); }
void hideWaitMomentWnd() { hideWnd<tzWaitMomentWnd>(); }
WINDOW(tzWaitMomentWnd, showWaitMomentWnd)
