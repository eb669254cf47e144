#include "game/common/window/bubble.h"

#include "engine/base/log.h"
#include "engine/scene/layout/layout.h"
#include "game/common/window/base_wnd.h"

void tzBubble::bubbleMsg(std::string_view text, std::string_view code, float delay, float duration) {
    if (node_) node_->remove();
    if (!Windows::layer()) return echoInfo("notice without a scene: %s", text);
    Node& toast = Windows::layer()->adopt(loadLayout("common/bubble"), ZORDER_TOP);
    node_ = &toast;
    toast.anchor = {0, 0};
    toast.realTime = true;
    Panel(toast).text("text", text);
    Panel(toast).text("code", code);
    toast.visible = false;
    if (delay >= 2) delay = 0;  // so late, nobody would know what it is about
    toast.run(sequence(::delay(delay), show(), playTimeline("enter"), ::delay(duration), playTimeline("leave"),
                       removeSelf()));
}
