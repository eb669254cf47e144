/*
 * Blocks touches while an answer is awaited, and shows a sign while offline. show starts the wait
 * and cover builds its picture; update rebuilds a lost picture and ends the wait after
 * NET_TIMEOUT.
 */
#include "game/entry/connection/net_tip.h"

#include "engine/base/clock.h"
#include "engine/scene/layout/layout.h"
#include "engine/scene/stage.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/bubble.h"
#include "game/common/window/panel.h"

void qnNetTipConnecting::show() {
    // Ends a wait already running, so that its node is removed and the time starts anew.
    hide();
    shownAt_ = getGlobalTime();
    waits_ = true;
    cover();
}

void qnNetTipConnecting::cover() {
    // Without a layer waits_ stays set, so update tries again.
    if (!Windows::layer()) return;
    Node& tip = Windows::layer()->adopt(loadLayout("entry/waiting"), ZORDER_TOP);
    node_ = &tip;
    tip.anchor = {0, 0};
    tip.realTime = true;
    Panel(tip).text("text", getStringTable(11615));  // "Connecting..."
    tip.visible = false;
    tip.run(sequence(delay(1), ::show(), playTimeline("enter")));
    stage().touchEnabled = false;
}

void qnNetTipConnecting::hide() {
    // Without a wait of its own, it must leave touches as they are.
    if (!std::exchange(waits_, false)) return;
    if (node_) std::exchange(node_, {})->remove();
    stage().touchEnabled = true;
}

void qnNetTipConnecting::update() {
    if (!waits_) return;
    if (!node_) cover();           // destroyed with its scene
    stage().touchEnabled = false;  // a change of state or the other handler's cover may have enabled touches
    if (getGlobalTime() - shownAt_ > NET_TIMEOUT) giveUp();
}

void qnNetTipConnecting::giveUp() {
    if (!isShow()) return;
    hide();
    g_Bubble.bubbleInfo(noAnswer_);
}

void OfflineSign::show(bool offline) {
    if (offline == bool(node_) || !Windows::layer()) return;
    if (!offline) return std::exchange(node_, {})->remove();
    node_ = &Windows::layer()->adopt(loadLayout("entry/offline"), ZORDER_TOP);
    node_->anchor = {0, 0};
}
