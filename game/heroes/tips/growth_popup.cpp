/*
 * Plays the reveal as a chain of timed steps and keeps in revealing_ whether it is under way and
 * how taps are treated. The last step, finishReveal() and onHide() all clear it with
 * std::exchange, so the model window put up for Taps::Blocked is taken down once.
 */
#include "game/heroes/tips/growth_popup.h"

#include "game/common/foundation/animation.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/window/model_wnd.h"
#include "game/heroes/tips/tip_parts.h"

GrowthPopup::GrowthPopup(std::string_view layout, std::string outside)
    : qnBaseWnd(layout, {.outside = std::move(outside), .holdsNews = true}) {
    if (root().find("confirm"))
        onTap("confirm", [this] {
            // A tap during the reveal completes it; only the next one confirms.
            if (revealing_) finishReveal();
            else onConfirm();
        });
}

void GrowthPopup::reveal(const Reveal& how) {
    constexpr float BeforeSound = 0.4f, AfterValues = 1 / 6.f;
    revealing_ = how.taps;
    if (how.taps == Taps::Blocked) showModelWnd();
    playFigure(*this, "effect", "enter", "loop");
    showHeadlines(false);
    part("values").opacity = 0;
    // By default the headlines come after 0.33 s, the sound at 0.73 s and the values from 1.83 to
    // 2 s.
    run()
        .wait(how.headlines)
        .then([this] { showHeadlines(true); })
        .wait(BeforeSound)
        .then([sound = how.sound] {
            if (sound) g_Audio->playSound(AudioDefine::UI_EQUIP_UPGRADE);
        })
        .wait(how.values)
        .act("values", fadeTo(AfterValues, 1))
        .then([this] { endReveal(); });
}

void GrowthPopup::finishReveal() {
    run();  // cancels the remaining steps
    if (auto* effect = part<qnUIAnimation>("effect").skeleton) effect->advance(effect->duration("enter"));
    showHeadlines(true);
    part("values").opacity = 1;
    endReveal();
}

void GrowthPopup::showHeadlines(bool shown) {
    for (auto id : {"headline1", "headline2"}) show(id, shown);
}

void GrowthPopup::endReveal() {
    if (std::exchange(revealing_, std::nullopt) == Taps::Blocked) hideModelWnd();
    onRevealed();
}

void GrowthPopup::onHide() {
    // Cancels the steps, so onRevealed() isn't called for a hidden popup.
    run();
    if (std::exchange(revealing_, std::nullopt) == Taps::Blocked) hideModelWnd();
}

void finishTopPopup() {
    hideModelWnd();
    if (auto* popup = dynamic_cast<GrowthPopup*>(Windows::top())) popup->finishReveal();
}
