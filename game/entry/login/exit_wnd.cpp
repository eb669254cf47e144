/*
 * Asks in a window whether to leave: red only hides it, yellow hides it and calls exitGame.
 */
#include "game/entry/login/exit_wnd.h"

#include "engine/phone/device.h"
#include "game/common/text/language.h"
#include "game/common/window/base_wnd.h"

namespace {
class tzExitGameWnd : public qnBaseWnd {
public:
    tzExitGameWnd() : qnBaseWnd("entry/exit_game", {.outside = "", .holdsNews = true}) {
        text("text", getStringTable(11200));  // "Do you want to leave the game?"
        onTap("red", [this] { hide(); });
        onTap("yellow", [this] {
            // Hidden first, so the question is gone even if exitGame returns.
            hide();
            exitGame();
        });
    }
};
}
void showExitGameWnd() { openWnd<tzExitGameWnd>(); }
WINDOW(tzExitGameWnd, [] { showExitGameWnd(); })
