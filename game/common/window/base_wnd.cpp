#include "game/common/window/base_wnd.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/draw/pictures.h"
#include "engine/scene/last_tap.h"
#include "engine/scene/layout/layout.h"
#include "engine/scene/modal.h"
#include "engine/scene/stage.h"
#include "game/common/foundation/memory.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/foundation/sync.h"
#include "game/common/window/bubble.h"
#include "game/common/window/new_tag.h"

constexpr double HiddenLife = 30;  // seconds for which a hidden Lv2 window is kept for reuse

static std::unique_ptr<Node> makeRoot(std::string_view layout) {
    auto root = layout.empty() ? std::make_unique<Node>() : loadLayout(layout);
    root->anchor = {0, 0};
    return root;
}

static std::unique_ptr<Node> makeGround(qnBaseWnd& wnd) {
    std::unique_ptr<Node> root(&wnd.root());
    if (!wnd.options.modal) return root;
    auto layer = std::make_unique<ModalLayer>();
    layer->realTime = !wnd.options.full;  // a dialog over a battle ignores the battle speed
    layer->onTap = [&wnd](const Touch& touch) {
        Node* panel = wnd.options.outside.empty() ? nullptr : wnd.root().find(wnd.options.outside);
        if (panel && !panel->contains(touch.start) && !panel->contains(touch.position)) wnd.onTapOutside();
    };
    layer->adopt(std::move(root));
    return layer;
}

qnBaseWnd::qnBaseWnd(std::string_view layout, WndOptions given)
    : Panel(*makeRoot(layout).release()),
      options(std::move(given)),
      kept_(makeGround(*this)),
      ground_(kept_.get()),
      lastHideTime(getGlobalTime()) {
    if (root().find("close")) onTap("close", [this] { onBackspace(); });
}

qnBaseWnd::~qnBaseWnd() {
    if (!kept_) ground_->detach();  // destroyed at once, as its nodes must not call this window any more
}

// Opening and closing: plays the window's own timeline or, without one, the usual animation.
void qnBaseWnd::move(const char* timeline, Act ground, Act panel, std::function<void()> then) {
    Node* part = root().find("panel");
    bool own = root().layout && std::ranges::count(root().layout->timelines, timeline, &LayoutTimeline::name);
    for (Node* node : {ground_, &root(), part})
        if (node) node->stop("move");
    if (own) ground_->opacity = 1;
    else if (part) part->run(std::move(panel), "move");
    (own ? &root() : ground_)
        ->run(sequence(own ? playTimeline(timeline) : std::move(ground), call(std::move(then))), "move");
}

void qnBaseWnd::leave() {
    state_ = Leaving;
    move("leave", fadeTo(0.1f, 0), scaleTo(0.1f, 0.9f), [this] {
        if (options.full && options.retain == Retain::Lv3) coverPictures();
        keep();
    });
}

void qnBaseWnd::keep() {
    state_ = Kept;
    kept_ = ground_->detach();
}

// Windows::update decides which window waits for which.
void qnBaseWnd::await() {
    ground_->veil = paintsAside ? LongestWait : 0;
    awaited_ = true;
}

void qnBaseWnd::show() {
    if (isShow() && isUnasked()) return;  // stays where it is: under its own question, for example
    // Still visible: it was closed in this very frame.
    const bool isInSight = state_ == Closing && !ground_->skipped && !awaited_;
    ++shows_;
    std::erase(windows_->shown_, this);
    windows_->shown_.push_back(this);
    root().visible = ground_->touchable = true;
    if (kept_) windows_->layer_.adopt(std::move(kept_));
    else ground_->toFront();
    if (!isShow()) {
        state_ = Opening;
        ground_->skipped = false;  // it may have closed under a full-screen window
        const bool comes = !isInSight && windows_->layer_.parent()->veil <= 0;  // not if it appears with its scene
        bool free = !Windows::isGuiding();  // the tutorial points at places that must not move
        bool springs = free && g_EnableWndScaleAnim, fades = free && g_EnableWndInEffect && comes;
        if (Node* panel = root().find("panel")) panel->scale = springs ? Point{1.1f, 1.1f} : Point{1, 1};
        ground_->opacity = fades ? 0 : 1;
        if (comes) await();
        move("enter", fadeTo(0.1f, 1), springs ? sequence(scaleTo(0.12f, 0.95f), scaleTo(0.02f, 1)) : delay(0), [this] {
            if (state_ == Opening) state_ = Open;
        });
        if (options.full) ground_->run(call(testUnusedMem));  // in the next frame, as this one is busy enough
    }
    if (options.newTag) g_Self::kNewTagHandler->setSeen(options.newTag);
    onShow();
    Event_Wnd_Shown.send(this);
}

void qnBaseWnd::hide() {
    if (!isShow()) return;
    std::erase(windows_->shown_, this);
    if (qnBaseWnd* previous = Windows::shown(std::exchange(prevWnd_, ""))) {
        previous->root().visible = true;
        previous->await();
    }
    state_ = Closing;
    ground_->touchable = false;
    lastHideTime = getGlobalTime();
    if (options.modal) noteChange(windows_->layer_);  // for whatever it has covered
    onHide();
    for (auto& then : std::exchange(promised_, {})) fire(then);
}

void qnBaseWnd::onceHidden(std::function<void()> then) { promised_.push_back(std::move(then)); }

void qnBaseWnd::closeAfter(const std::function<void()>& answer) {
    int now = shows_;
    fire(answer);
    if (now == shows_) onBackspace();
}

void qnBaseWnd::setPrevWnd(qnBaseWnd* wnd) {
    prevWnd_ = wnd ? wnd->winName() : "";
    if (wnd) wnd->root().visible = false;
}

void qnBaseWnd::fillAgain() {
    Taking taking({.unasked = true, .opensNothing = true});
    stale_ = false;
    auto fill = fill_;  // a copy, as it may reopen this window for something else
    fill();
}

Windows::Windows(Node& layer) : layer_(layer) {
    now_ = this;
    listeners_.on(Event_Game_Data, [this] {
        for (qnBaseWnd* wnd : shown_) wnd->stale_ = bool(wnd->fill_);
    });
}

Windows::~Windows() {
    if (now_ == this) now_ = nullptr;
    shown_.clear();
    for (auto last = std::move(all_); auto& wnd : last) wnd.reset();  // a window may still look for others
}

qnBaseWnd* Windows::find(std::string_view name) {
    if (now_)
        for (auto& wnd : now_->all_)
            if (wnd->winName() == name) return wnd.get();
    return nullptr;
}

qnBaseWnd* Windows::shown(std::string_view name) {
    qnBaseWnd* wnd = find(name);
    return wnd && wnd->isShow() ? wnd : nullptr;
}

void hideWnd(std::string_view name) {
    if (qnBaseWnd* wnd = Windows::shown(name)) wnd->hide();
}

qnBaseWnd* Windows::top() { return now_ && !now_->shown_.empty() ? now_->shown_.back() : nullptr; }

bool Windows::alone(std::string_view name) { return now_ && now_->shown_.size() == 1 && top()->winName() == name; }

const qnBaseWnd* Windows::place() {
    const qnBaseWnd* place = nullptr;
    for (qnBaseWnd* wnd : now_ ? now_->shown_ : std::vector<qnBaseWnd*>())
        if (!wnd->options.holdsNews) place = wnd;
    return place;
}

// Whether the player is watching something that nothing may cover or change.
static bool isBusy(const qnBaseWnd* wnd) { return wnd->holdsNews() || wnd->isRunning(); }

bool Windows::holdNews(const std::vector<const qnBaseWnd*>& covered) {
    auto holds = [&](const qnBaseWnd* wnd) { return isBusy(wnd) && !std::ranges::count(covered, wnd); };
    return now_ && std::ranges::any_of(now_->shown_, holds);
}

std::vector<const qnBaseWnd*> Windows::beneathPlace() {
    const qnBaseWnd* wnd = place();
    if (!wnd) return {};
    return {now_->shown_.begin(), std::ranges::find(now_->shown_, wnd)};
}

// Also hides windows that open as others close, such as questions that were waiting.
void Windows::hideAll(const qnBaseWnd* but) {
    constexpr int LongestRow = 4;
    for (int round = 0; now_ && !opensNothing() && round < LongestRow; ++round) {
        auto windows = now_->shown_;
        for (auto wnd = windows.rbegin(); wnd != windows.rend(); ++wnd)
            if (*wnd != but) (*wnd)->hide();
    }
}

qnBaseWnd& Windows::insert(std::unique_ptr<qnBaseWnd> wnd, std::string name) {
    wnd->root().id = std::move(name);
    wnd->windows_ = this;
    return *all_.emplace_back(std::move(wnd));
}

// If something starts to play, the window shows a moment that must not be repeated.
void Windows::fill(qnBaseWnd& wnd, std::function<void()> fill) {
    wnd.stale_ = false;
    wnd.fill_ = fill;
    if (!fill) return;
    fill();
    if (wnd.options.begins || wnd.isRunning()) wnd.fill_ = {};
}

void Windows::update(float dt) {
    for (std::size_t i = 0; i < all_.size(); ++i)
        if (qnBaseWnd& wnd = *all_[i]; wnd.isShow() && wnd.root().visible)
            wnd.onFrameUpdate(wnd.ground_->veil > 0 ? 0 : dt);  // its time stands still while it is unseen
    for (std::size_t i = 0; i < all_.size(); ++i)
        if (qnBaseWnd& wnd = *all_[i]; wnd.isShow() && wnd.stale_ && !isBusy(&wnd)) wnd.fillAgain();
    // Windows are destroyed only here, so that code running inside one may hide it. An Lv2 window is kept while a
    // dialog is open, as the dialog may be its own question, whose answer it still needs.
    const bool asks = std::ranges::any_of(shown_, [](auto* wnd) { return wnd->options.modal && !wnd->options.full; });
    auto over = [asks](auto& wnd) {
        Retain retain = wnd->options.retain;
        bool old = !asks && getGlobalTime() - wnd->lastHideTime > HiddenLife;
        return wnd->state_ == qnBaseWnd::Kept && (retain == Retain::Lv1 || (retain == Retain::Lv2 && old));
    };
    for (auto& wnd : all_)
        if (over(wnd)) echo("---------- release low wnd: " + wnd->winName());
    std::erase_if(all_, over);
    hideCovered();

    for (auto& wnd : all_)  // closed before they could be seen
        if (wnd->state_ == qnBaseWnd::Closing && (wnd->awaited_ || layer_.parent()->veil > 0)) wnd->keep();

    // The view changes only once the next windows can be drawn completely. So a window waits for those that open
    // beneath it, and closing ones stay visible until all are ready, or until LongestWait is over.
    float wait = 0;
    for (qnBaseWnd* wnd : shown_) {
        if (!wnd->awaited_) continue;
        wait = wnd->ground_->veil = std::max(wait, wnd->ground_->veil);
        wnd->awaited_ = wait > 0;
        noteChange(*wnd->ground_);
    }
    if (wait > 0 || std::ranges::any_of(shown_, [](auto* wnd) { return wnd->options.full && wnd->isFading(); })) return;
    for (auto& wnd : all_)
        if (wnd->state_ == qnBaseWnd::Closing) wnd->leave();
}

// Whatever is under a full-screen window is not drawn.
void Windows::hideCovered() {
    bool covered = false, soon = false;
    auto windows = shown_;
    std::ranges::reverse(windows);
    for (qnBaseWnd* wnd : windows) {
        bool was = wnd->ground_->skipped, full = wnd->options.full && wnd->root().visible;
        wnd->ground_->skipped = covered || (was && soon);  // one full window may follow another
        if (was && !wnd->ground_->skipped) {
            wnd->await();
            wnd->onRestoreRender();
        }
        if (!was && covered) coverPictures();
        soon |= full;
        covered |= full && !wnd->isFading();
    }
}

void Windows::clickBack() {
    if (!stage().touchEnabled) return;  // an answer is pending, which may open the next window
    if (g_GameStateMachine->getCurrStateId() == GameState_Logo) return;
    if (isGuiding()) return g_Bubble.bubbleInfo(11517);  // "Finish this step first."
    if (qnBaseWnd* wnd = top(); wnd && wnd->options.back && !wnd->isFading()) wnd->onBackspace();
}

std::vector<WindowSample>& windowSamples() {
    static std::vector<WindowSample> list;
    return list;
}

bool addWindowSample(std::string name, std::function<void()> open) {
    windowSamples().push_back({std::move(name), std::move(open)});
    return true;
}
