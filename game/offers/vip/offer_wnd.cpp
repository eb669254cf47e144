/*
 * Closes a window by shrinking it into a button. The model window is up only while flying_ is set,
 * and showing or hiding the offer ends both.
 */
#include "game/offers/vip/offer_wnd.h"

#include "game/common/window/model_wnd.h"

constexpr float FlightTime = 0.3f, SmallestScale = 0.05f;

void OfferWnd::onShow() {
    if (flying_) hideModelWnd();
    flying_ = false;
    // A flight leaves the root small and displaced, so the next showing puts it back.
    root().stop("fly");
    root().position = {};
    root().scale = {1, 1};
    show("dim");
}

void OfferWnd::onHide() {
    if (std::exchange(flying_, false)) hideModelWnd();
}

void OfferWnd::flyAway() {
    if (!place_) return hide();
    flying_ = true;
    show("dim", false);
    showModelWnd();
    Point there = root().parent()->ownPoint(*place_);
    root().run(sequence(together(scaleTo(FlightTime, SmallestScale, Ease::In), moveTo(FlightTime, there, Ease::In)),
                        call([this] { hide(); })),
               "fly");
}
