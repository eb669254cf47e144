/*
 * Ties a world event window to one node: refresh() resets it for that node, and follow() then
 * redraws or hides it on event updates and when the countdown runs out, except while isFinishing
 * is set.
 */
#include "game/modes/world/event_wnd.h"

using g_Self::kWorldHandler;

WorldEventWnd::WorldEventWnd(std::string_view layout, int kind) : qnBaseWnd(layout), kind_(kind) {
    onEvent(Event_Update_WorldEventInfo, [this] { follow(); });
}

void WorldEventWnd::refresh(int nodeId) {
    node = {nodeId};
    isFinishing = false;
    // Ends a sequence left over from the previous opening; its last step could otherwise hide the
    // window or send a request for the new node.
    run().end();
    begin();
    follow();
}

void WorldEventWnd::follow() {
    if (isFinishing) return;
    auto event = kWorldHandler->getEventInfoByNodeId(node.NodeId);
    if (!event || event->kind != kind_) return hide();
    countdown("time", double(event->EndTm), {.text = 18018, .over = [this] { follow(); }});  // "Ends in %s"
    showEvent();
}

int sampleEventNode(int kind) {
    for (auto& node : qnWorldMapNodeTable)
        if (auto event = kWorldHandler->getEventInfoByNodeId(node.id); event && event->kind == kind) return node.id;
    return 0;
}
