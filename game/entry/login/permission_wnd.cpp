/*
 * Asks the player for the phone's permissions and runs the caller's function once they are
 * granted. The request goes out through GameCallSDKFunction, and its answer is not returned but
 * left under a key, which onFrameUpdate polls. A refusal switches the window to another state,
 * from which the player can ask again or open the phone's settings.
 */
#include "game/entry/login/permission_wnd.h"

#include "engine/phone/channel.h"
#include "engine/phone/device.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/window/base_wnd.h"

namespace {
class qnLimmitPopWnd : public qnBaseWnd {
public:
    qnLimmitPopWnd() : qnBaseWnd("entry/limmitpop", {.back = false, .outside = ""}) {
        onTap("req", [this] {
            onGameOption("req_permmisions");
            if (getTargetPlatform() == "win32") onAgreeAllPermmision();  // needs no permissions and sends no answer
        });
        onTap("repeat", [this] { onGameOption("req_permmisions"); });
        onTap("open", [this] { onGameOption("gotoappsetting"); });
        for (auto quit : {"quit", "leave"}) onTap(quit, exitGame);
    }
    void refresh(std::function<void()> agreed) {
        agreed_ = std::move(agreed);
        state("", "ask");
    }
    // The phone stores its answer as a text: "agree", or "deny|1" if it may be asked again.
    void onFrameUpdate(float) override {
        // The key is looked up once a second, not every frame; in between, the empty text ends the
        // method.
        std::string answer = g_GameStateMachine->isOneSecondPassed() ? getStringValueByKey("permmision_ret") : "";
        if (answer.empty()) return;
        // The answer is deleted before it is handled, or it would be handled again each second and
        // a repeated request would meet the old refusal.
        delStringValueByKey("permmision_ret");
        // After "deny|1" the player can repeat the request, while another refusal such as "deny|0"
        // leads to the settings. Other texts change nothing.
        if (answer == "agree") onAgreeAllPermmision();
        else if (answer.starts_with("deny|")) state("", answer == "deny|1" ? "again" : "settings");
    }

private:
    void onGameOption(std::string_view option) { GameCallSDKFunction("gameoption", option); }
    void onAgreeAllPermmision() {
        hide();
        fire(agreed_);
    }
    std::function<void()> agreed_;
};
}
void showPermissionWnd(std::function<void()> agreed) { openWnd<qnLimmitPopWnd>(std::move(agreed)); }
WINDOW(qnLimmitPopWnd, [] { showPermissionWnd({}); })
