// Sells one more builder, or one more scholar.
#include "game/common/foundation/message.h"
#include "game/common/window/message_box.h"
#include "game/homeland/state/home_handler.h"
#include "game/homeland/windows.h"

namespace {
class tzHomeLandBuyQueueWnd : public qnBaseWnd {
public:
    tzHomeLandBuyQueueWnd() : qnBaseWnd("homeland/homeland_buyqueue") {}
    void refresh(HomeWork kind) {
        // The callback below copies this flag, as it runs after refresh() has returned.
        const bool isBuilder = kind == HomeWork::Build;
        auto buy = [isBuilder] {
            if (isBuilder) send(GS_Homeland_BuyQueue_Req{});
            else send(GS_HomelandTech_BuyQueue_Req{});
            // Closes at once, without waiting for the answer to the request.
            hideWnd<tzHomeLandBuyQueueWnd>();
        };
        picture("picture", isBuilder ? "image/tz_homeland/buy_build.png" : "image/tz_homeland/buy_tech.png");
        say("title", isBuilder ? 13164 : 13165);  // "One more builder", "One more scholar"
        say("about", isBuilder ? 13166 : 13167);  // "Build more at the same time", "Research ..."
        // Price and request have to concern the same queue, so both follow from kind. A tap here
        // sends nothing yet: buy is handed to the message box that asks first.
        cost("buy", (isBuilder ? kHomeBaseTable->build : kHomeBaseTable->tech).queue.buyCost,
             [buy] { showMessageBoxWnd(getStringTable(11722), buy); });  // "Buy this?"
    }
};
}

void showHomeLandBuyQueueWnd(HomeWork kind) { openWnd<tzHomeLandBuyQueueWnd>(kind); }

// Opened without arguments, the window offers a builder.
WINDOW(tzHomeLandBuyQueueWnd, [] { showHomeLandBuyQueueWnd(HomeWork::Build); })
