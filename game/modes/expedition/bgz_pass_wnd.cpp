// Celebrates the end of an expedition
#include "game/battle/line_up/battle_modes.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/heroes/tips/tip_parts.h"
#include "game/modes/expedition/bgz_handler.h"

namespace {
class tzShowBgzPassWnd : public qnBaseWnd {
public:
    tzShowBgzPassWnd() : qnBaseWnd("modes/show_bgzpass", {.outside = "", .holdsNews = true}) {}
    void refresh() {
        playFigure(*this, "effect", "animation");
        g_Audio->playSound(AudioDefine::UI_NEWHERO);
        // The event hangs on the hiding and not on the animation's end, so it goes out however the
        // window closes. In bgz_wnd.cpp it leads to afterFight(true), which may bring in the
        // chest.
        onceHidden([] { Event_BalanceOver_Win.send(); });
        run().play("", "pass").then([this] { hide(); });
    }
};
}

void showBgzPassWnd() { openWnd<tzShowBgzPassWnd>(); }
WINDOW(tzShowBgzPassWnd, [] { showBgzPassWnd(); })
