/*
 * Logs an error text on every platform, and on win32 also opens a window with it, which the exit
 * button hides.
 */
#include "game/entry/login/error_dialog.h"

#include "engine/base/log.h"
#include "engine/phone/device.h"
#include "game/common/window/base_wnd.h"

namespace {
class tzScriptErrorDialog : public qnBaseWnd {
public:
    tzScriptErrorDialog() : qnBaseWnd("entry/script_error_dialog", {.outside = ""}) {
        onTap("exit", [this] { hide(); });
    }
    void refresh(std::string_view fault) { text("text", fault); }
};
}
void showScriptError(std::string_view text) {
    // Passed as an argument, so percent signs in it aren't read as a format.
    warning("%s", text);
    if (getTargetPlatform() == "win32") openWnd<tzScriptErrorDialog>(text);
}
WINDOW(tzScriptErrorDialog, [] { openWnd<tzScriptErrorDialog>("What went wrong would stand here."); })
