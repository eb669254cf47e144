// Redeeming gift codes
#include "protocol/gift_code.h"

#include "engine/base/text.h"
#include "engine/scene/edit_box.h"
#include "game/city/settings/set_wnd.h"
#include "game/common/foundation/message.h"
#include "game/common/window/base_wnd.h"
#include "game/offers/activity/activity_handler.h"

namespace {
class tzCodeWnd : public qnBaseWnd {
public:
    tzCodeWnd() : qnBaseWnd("city/code", {.begins = true}) {
        onTap("confirm", [this] { onSure(); });
        // Other activities raise the same event. Without the check for the gift code's own answer,
        // any of them would wipe a code that is still being typed.
        onEvent(Event_Activity_Ack, [this] {
            if (isChangedBy<GS_Game_ActCode_Ack>()) refresh();
        });
    }
    void refresh() { part<EditBox>("input").setText(""); }

private:
    // An empty box is answered on the spot and nothing is sent. Otherwise the text goes out
    // filtered, while the box keeps it until the answer arrives.
    void onSure() const {
        const std::string& typed = part<EditBox>("input").text();
        if (typed.empty()) g_Bubble.bubbleInfo(10790);  // "Enter a gift code first."
        else send(GS_Game_ActCode_Req{filter_spec_chars(typed).text});
    }
};
}
void showCodeWnd() { openWnd<tzCodeWnd>(); }
WINDOW(tzCodeWnd, showCodeWnd)

ON_ACK(GS_Game_ActCode, change, Event_Activity_Ack)
