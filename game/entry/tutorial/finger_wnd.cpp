// The pointing hand.
#include "engine/scene/hole_layer.h"
#include "engine/scene/layout/layout.h"
#include "game/common/foundation/metrics.h"
#include "game/common/window/main_screen.h"
#include "game/entry/tutorial/guide_windows.h"

constexpr float SmallestTouch = 120, HandScale = 1.25f;
constexpr Point MirroredBeyond{600, 110};  // further right or down, the hand would leave the screen
constexpr float WidestSpot = 400, NarrowestSpot = 40;
constexpr float SpotCloses = 12 / 45.f, SpotRests = 11 / 45.f;  // seconds

namespace {
// Keeps the finger button, the hand and the spotlight on one target, which may move or vanish
// between frames. The window itself decides nothing about the tutorial: it reports a touch through
// touchFunction, and the scripts act on it.
class tzGuideWnd : public qnBaseWnd {
public:
    tzGuideWnd() : qnBaseWnd("entry/guide", {.retain = Retain::Lv3, .back = false, .outside = ""}) {
        // The shade must not catch touches itself, or they wouldn't reach the button "anywhere",
        // whose "down" starts the spotlight.
        shadow_.visible = shadow_.touchable = false;
        onTap("finger", [this] { fire(touchFunction); });
        part<Button>("anywhere").onEvent = [this](std::string_view event) {
            if (event == "down" && watchNode) shadow_.visible = true;
        };
    }

    // Scripts call this again in each frame while they wait. It leaves spotTime_ alone, so that a
    // spotlight under way isn't restarted by the next call.
    void aim(Node* target, std::function<void()> touched) {
        watchNode = target;
        touchFunction = std::move(touched);
        setFingerPosition();
    }
    void onFrameUpdate(float dt) override {
        setFingerPosition();
        // The time counts while the spotlight is visible and returns to 0 once it is hidden. A
        // spotlight lasts 23/45 s, about half a second, and touches during it don't prolong it.
        spotTime_ = shadow_.visible ? spotTime_ + dt : 0;
        if (!watchNode || spotTime_ > SpotCloses + SpotRests) {
            shadow_.visible = false;
            return;
        }
        // After 6/45 s, half of the closing time, the radius is 220. From 12/45 s on it stays at
        // 40 until the spotlight goes out.
        float radius = std::lerp(WidestSpot, NarrowestSpot, std::min(spotTime_ / SpotCloses, 1.f));
        shadow_.show(*watchNode, radius * g_Layout.scale, 0);
    }

private:
    void setFingerPosition() {
        finger_.visible = bool(watchNode);
        if (!watchNode) return;
        // The target may lie in another window with a scale of its own, so its box is taken
        // through screen coordinates into those of "place", the finger's parent.
        Rect target = part("place").toScreen().inverse().box(watchNode->screenRect());
        finger_.position = target.center();
        // A target of 60 by 200 gets a touch area of 120 by 200, so small controls remain easy to
        // hit.
        finger_.setSize({std::max(target.width, SmallestTouch), std::max(target.height, SmallestTouch)});
        hand_.position = finger_.rect().center();
        // A negative scale mirrors the hand. With a target at x = 700, it is flipped horizontally
        // and points from the other side.
        hand_.scale = {target.center().x > MirroredBeyond.x ? -HandScale : HandScale,
                       target.center().y < MirroredBeyond.y ? -HandScale : HandScale};
    }

    Button& makeFinger() {
        auto& finger = part("place").add<Button>();
        finger.id = "finger";
        finger.sound = "guide";
        return finger;
    }

    HoleLayer& shadow_ = part("shade").add<HoleLayer>();
    // The order of these members matters: the hand is created inside the finger, so finger_ must
    // be initialized before hand_.
    Button& finger_ = makeFinger();
    Node& hand_ = finger_.add().adopt(loadTemplate(root(), "hand"));
    Weak<Node> watchNode;
    std::function<void()> touchFunction;
    float spotTime_ = 0;
};
}

void showGuideWnd(Node* target, std::function<void()> touched) {
    auto* wnd = shownWnd<tzGuideWnd>();
    // Without a target, it stays beneath newer windows, as one may be a question about the connection.
    if (!wnd || (target && Windows::top() != wnd)) openWnd<tzGuideWnd>();
    // Looked up again, as the window may just have been opened. If there still is none, the call
    // has no effect.
    if ((wnd = findWnd<tzGuideWnd>())) wnd->aim(target, std::move(touched));
}

void raiseGuideWnd() {
    auto* wnd = shownWnd<tzGuideWnd>();
    if (wnd && Windows::top() != wnd) wnd->show();
}

void hideGuideWnd() {
    auto* wnd = shownWnd<tzGuideWnd>();
    if (!wnd) return;
    // Drops the target and the callback first, so that a window kept for later doesn't hold on to
    // what a finished step has captured.
    wnd->aim(nullptr, {});
    wnd->hide();
}

WINDOW(tzGuideWnd, [] {
    showMain();
    showGuideWnd(&Windows::top()->panel("menuPanel").part("force"));
})
