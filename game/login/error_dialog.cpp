/*
 * Writes a script error to the log and, on win32 alone, also opens a dialog with its text.
 * Elsewhere the log is the only trace this code leaves.
 */
#include "game/login/error_dialog.h"

#include "engine/base/device.h"
#include "engine/base/log.h"
#include "game/window/base_wnd.h"

class tzScriptErrorDialog : public qnBaseWnd {
public:
    tzScriptErrorDialog() : qnBaseWnd("login/script_error_dialog", {.outside = ""}) {
        onTap("exit", [this] { hide(); });
    }
    void refresh(std::string_view fault) { text("text", fault); }
};
void showScriptError(std::string_view text) {
    warning("%s", text);
    if (getTargetPlatform() == "win32") openWnd<tzScriptErrorDialog>(text);
}
WINDOW(tzScriptErrorDialog, [] { openWnd<tzScriptErrorDialog>("What went wrong would stand here."); })
