/*
 * Keeps the windows, shows and hides them, and frees them when their time is up. One list owns the
 * windows and a second holds the shown ones from bottom to top. A window's nodes belong to the
 * scene while it is shown and to ground_ while it is hidden. Each show or hide works out anew what
 * a full window covers.
 */
#include "game/window/base_wnd.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/scene/layout/layout.h"
#include "engine/scene/modal.h"
#include "game/foundation/state_machine.h"

constexpr double HiddenLife = 30;  // seconds that a window of Lv2 is kept for the next time

static std::vector<std::unique_ptr<qnBaseWnd>>& all() {
    static std::vector<std::unique_ptr<qnBaseWnd>> list;
    return list;
}
static std::vector<qnBaseWnd*>& visible() {
    static std::vector<qnBaseWnd*> list;
    return list;
}

qnBaseWnd::qnBaseWnd(std::string_view layout, WndOptions options)
    : Panel(*new Node), options(std::move(options)), ground_(), lastHideTime(getGlobalTime()) {
    // Takes ownership of the new root at once; the Panel base holds it only by reference.
    std::unique_ptr<Node> base(&root());
    base->anchor = {0, 0};
    auto& content = base->adopt(loadLayout(layout));
    content.anchor = {0, 0};
    // The parameter of the same name has been moved from, so the member must be read here and
    // below.
    if (this->options.modal) {
        auto layer = std::make_unique<ModalLayer>();
        layer->onTap = [this](const Touch& touch) {
            Node* panel = this->options.outside.empty() ? nullptr : root().find(this->options.outside);
            if (panel && !panel->contains(touch.position)) onBackspace();
        };
        layer->adopt(std::move(base));
        ground_ = std::move(layer);
    } else {
        ground_ = std::move(base);
    }
    ground = ground_.get();
    if (root().find("close")) onTap("close", [this] { onBackspace(); });
}

qnBaseWnd::~qnBaseWnd() {
    std::erase(visible(), this);
    // An empty ground_ means the nodes hang in the scene, so they must be taken out of it.
    if (!ground_) ground->remove();
}

void qnBaseWnd::show() {
    if (!Windows::layer) return warning("%s: shown without a scene", winName);
    // Removing it first keeps a window that is shown again from standing in the list twice.
    std::erase(visible(), this);
    visible().push_back(this);
    root().visible = true;
    if (ground_) Windows::layer->adopt(std::move(ground_));
    else ground->toFront();
    root().setSize(Windows::layer->size());
    // The spring plays only when the window comes from hidden, not when it is merely brought to
    // the front.
    bool again = std::exchange(isShow_, true);
    if (Node* panel = root().find("panel"); panel && options.popIn && !again && g_EnableWndScaleAnim) {
        panel->scale = {1.1f, 1.1f};
        panel->run(sequence(scaleTo(0.12f, 0.95f), scaleTo(0.02f, 1)), "popIn");
    }
    Windows::hideCovered();
    onShow();
}

void qnBaseWnd::hide() {
    std::erase(visible(), this);
    // The name is cleared as it is read, so a second hide won't uncover the previous window again.
    if (qnBaseWnd* previous = Windows::find(std::exchange(prevWnd_, ""))) previous->root().visible = true;
    if (!ground_) ground_ = ground->detach();
    isShow_ = false;
    lastHideTime = getGlobalTime();
    Windows::hideCovered();
    onHide();
}

void qnBaseWnd::setPrevWnd(qnBaseWnd* wnd) {
    // A name is kept rather than a pointer, as that window may be freed in the meantime.
    prevWnd_ = wnd ? wnd->winName : "";
    if (wnd) wnd->root().visible = false;
}

qnBaseWnd* Windows::find(std::string_view name) {
    for (auto& wnd : all())
        if (wnd->winName == name) return wnd.get();
    return nullptr;
}

qnBaseWnd& Windows::insert(std::string name, std::unique_ptr<qnBaseWnd> wnd) {
    wnd->winName = std::move(name);
    wnd->root().id = wnd->winName;
    return *all().emplace_back(std::move(wnd));
}

const std::vector<qnBaseWnd*>& Windows::shown() { return visible(); }

void Windows::update(float dt) {
    // Goes by index because onFrameUpdate may open a window and so make the list grow.
    for (std::size_t i = 0; i < all().size(); ++i)
        if (qnBaseWnd& wnd = *all()[i]; wnd.isShow_ && wnd.root().visible) wnd.onFrameUpdate(dt);
    // Windows go here and nowhere else, so that code which runs inside one may hide it.
    std::vector<std::unique_ptr<qnBaseWnd>> gone;
    for (auto& wnd : all()) {
        Retain retain = wnd->options.retain;
        if (wnd->isShow_ || retain == Retain::Lv3) continue;
        if (retain == Retain::Lv1 || getGlobalTime() - wnd->lastHideTime > HiddenLife) gone.push_back(std::move(wnd));
    }
    // The emptied places go before `gone` destroys its windows, so a destructor that searches the
    // list meets no null.
    std::erase(all(), nullptr);
}

void Windows::freeAll() {
    // The list is emptied first, so destructors find no half-destroyed neighbours in it. onHide
    // isn't called on this path.
    auto last = std::move(all());
    all().clear();
    visible().clear();
}

// What lies under a window that covers the screen is not drawn.
void Windows::hideCovered() {
    bool covered = false;
    // A copy, since onRestoreRender may show or hide windows. With A, full B and C from bottom to
    // top, only A is skipped.
    auto windows = visible();
    for (std::size_t i = windows.size(); i-- > 0;) {
        qnBaseWnd& wnd = *windows[i];
        bool was = std::exchange(wnd.ground->skipped, covered);
        if (was && !covered) wnd.onRestoreRender();
        covered |= wnd.options.full && wnd.root().visible;
    }
}

void Windows::clickBack() {
    if (refuseBack && refuseBack()) return;
    if (qnBaseWnd* wnd = top(); wnd && wnd->options.back && !wnd->isFading()) wnd->onBackspace();
}

std::vector<WindowSample>& windowSamples() {
    // Made on first use, because WINDOW lines in other files call this during static
    // initialisation, whose order across files isn't fixed.
    static std::vector<WindowSample> list;
    return list;
}

bool addWindowSample(std::string name, std::function<void()> open) {
    windowSamples().push_back({std::move(name), std::move(open)});
    return true;
}
