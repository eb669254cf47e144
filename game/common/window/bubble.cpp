#include "game/common/window/bubble.h"

#include "engine/base/log.h"
#include "engine/scene/layout/layout.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/scene.h"

// The toast appears high up, above dialogs and their content, unless the finger has just been there, as the toast is
// about what it touched.
static void placeAside(Node& toast) {
    constexpr float High = 0.82f, Low = 0.3f, Near = 0.12f;  // of the screen's height
    const Rect screen = Windows::layer()->screenRect();
    const float touched = (g_lastTouch.y - screen.y) / screen.height;
    toast.position.y = ((std::abs(touched - High) < Near ? Low : High) - 0.5f) * Windows::layer()->size().height;
}

void tzBubble::bubbleMsg(std::string_view text, std::string_view code, float delay, float duration) {
    if (node_) node_->remove();
    if (!Windows::layer()) return echoInfo("notice without a scene: %s", text);
    Node& toast = Windows::layer()->adopt(loadLayout("common/bubble"), ZORDER_TOP);
    node_ = &toast;
    toast.anchor = {0, 0};
    toast.realTime = true;
    Panel(toast).text("text", text);
    Panel(toast).text("code", code);
    Panel(toast).show("code", !code.empty());
    toast.visible = false;
    if (delay >= 2) delay = 0;  // any later, and nobody would know what it is about
    toast.run(sequence(::delay(delay), call([&toast] { placeAside(toast); }), show(), playTimeline("enter"),
                       ::delay(duration), playTimeline("leave"), removeSelf()));
}
