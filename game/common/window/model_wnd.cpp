/*
 * Opens and hides two layers: one without a layout that only holds back input, and one with a
 * button that closes it and runs the caller's `skip`.
 */
#include "game/common/window/model_wnd.h"

#include "game/common/window/base_wnd.h"

namespace {
class tzModelWnd : public qnBaseWnd {
public:
    // The back key can't close this layer, so whoever shows it must also hide it.
    tzModelWnd() : qnBaseWnd("", {.retain = Retain::Lv3, .back = false, .holdsNews = true}) {}
};
}
void showModelWnd() { openWnd<tzModelWnd>(); }
void hideModelWnd() { hideWnd<tzModelWnd>(); }

namespace {
class tzSkipWnd : public qnBaseWnd {
public:
    tzSkipWnd() : qnBaseWnd("common/skip", {.retain = Retain::Lv3, .holdsNews = true}) {}
    void refresh(std::function<void()> skip) {
        onTap("skip", [this, skip] { closeAfter(skip); });
    }
};
}
void showSkipWnd(std::function<void()> skip) { openWnd<tzSkipWnd>(std::move(skip)); }
void hideSkipWnd() { hideWnd<tzSkipWnd>(); }

WINDOW(tzSkipWnd, [] { showSkipWnd({}); })
