// Celebrates a new chapter
#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/heroes/tips/tip_parts.h"
#include "game/modes/campaign/force_level_wnd.h"
#include "game/modes/campaign/force_wnd.h"
#include "game/offers/vip/novice_offer.h"

namespace {
class tzShowNewForceChapterWnd : public qnBaseWnd {
public:
    tzShowNewForceChapterWnd() : qnBaseWnd("modes/show_newchapter", {.outside = "", .holdsNews = true}) {}

    void refresh(int chapter, Next next) {
        constexpr int ChapterOfTheOffer = 14;
        // Registered before the animation starts, so that it is in place whether the window closes
        // at the end or by the back button.
        onceHidden(std::move(next));
        picture("landmark", getChapterLandmark(chapter));
        playFigure(*this, "effect", "animation");
        g_Audio->playSound(AudioDefine::UI_NEWHERO);
        run().play("", "pass").then([this, chapter] {
            // Has to come before hide(), which is what sets it off.
            if (chapter == ChapterOfTheOffer) onceHidden(offerNoviceRecharge);
            hide();
        });
    }
    void onBackspace() override {  // without the offer
        // The empty sequence takes the place of the running one, whose last step would otherwise
        // add the offer and hide the window again.
        run();
        hide();
    }
};
}

void showNewForceChapterWnd(int chapter, Next next) {
    if (chapter > 1) openWnd<tzShowNewForceChapterWnd>(chapter, next);
}
WINDOW(tzShowNewForceChapterWnd, [] { showNewForceChapterWnd(2, {}); })
