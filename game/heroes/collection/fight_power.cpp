// Counts up a rise of the player's fight power, on top of everything else. Like a toast, it isn't one of the scene's
// windows: touches and the back key go to what lies beneath, and it is never reported as the top window.
#include "engine/base/at_start.h"
#include "engine/scene/layout/layout.h"
#include "game/common/foundation/self_role.h"
#include "game/common/window/base_wnd.h"

namespace {

// Before a fight, the player compares both sides' power, so the counter stays beneath them.
float roomAbove() {
    constexpr float OwnPlace = 46;  // in its layout, from the screen's upper edge
    const Node* bar = Windows::place() ? Windows::place()->root().find("bothPowers") : nullptr;
    const Node& layer = *Windows::layer();
    return bar ? layer.size().height - layer.ownPoint(bar->screenPoint({})).y - OwnPlace : 0;
}

class tzFightPowerUpWnd : public Node {
public:
    tzFightPowerUpWnd(std::int64_t from, std::int64_t to)
        : curPower(from), maxPower_(to), panel_(adopt(loadLayout("heroes/fightpower_up"))) {
        constexpr float Beat = 1.f / 3;
        id = "tzFightPowerUpWnd";
        anchor = panel_.root().anchor = {0, 0};
        touchable = false;
        position.y = -roomAbove();
        panel_.run().play("glow", "animation");
        panel_.text("power", curPower);
        for (auto words : {"caption", "power"}) {
            Node& label = panel_.part(words);
            label.opacity = 0;
            label.run(sequence(delay(Beat), together(fadeTo(0.2f, 1), delay(4 * Beat)), fadeTo(Beat, 0)));
        }
        run(sequence(delay(Beat), call([this] { doShowPower(); }), delay(5 * Beat), removeSelf()));
    }

    void onTick(float) override {
        if (parent()) setSize(parent()->size());
        if (!step_ || curPower == maxPower_) return;
        curPower = std::min(curPower + step_, maxPower_);
        panel_.text("power", curPower);
    }

    std::int64_t curPower;

private:
    void doShowPower() {
        constexpr int Frames = 25;
        step_ = (maxPower_ - curPower + Frames - 1) / Frames;
    }

    const std::int64_t maxPower_;
    std::int64_t step_ = 0;  // per frame; 0 until the counting starts
    Panel panel_;
};

// Replaces a popup that is still counting, and continues from its number.
void showFightPowerUpWnd() {
    std::int64_t now = g_Self::getFightValue(), seen = std::exchange(g_Self::state().seenFightPower, now);
    Node* layer = Windows::layer();
    if (!layer || now == seen) return;
    for (Node* child : layer->children())
        if (auto* last = dynamic_cast<tzFightPowerUpWnd*>(child)) {
            seen = last->curPower;
            last->remove();
        }
    if (now > seen) layer->adopt(std::make_unique<tzFightPowerUpWnd>(seen, now), ZORDER_TOP);
}

const AtStart linked([] { g_showFightPower = showFightPowerUpWnd; });

}
