// The map of a layer: floating isles in staggered rows, and the airship that carries the team from one to the next.
#pragma once
#include "game/common/foundation/animation.h"
#include "game/common/window/panel.h"
#include "protocol/mirage.h"

class tzMiragePanel {
public:
    static constexpr float RowHeight = 220;

    explicit tzMiragePanel(Panel window);
    void gotoForce();  // shows the handler's map, whose nodes are named "node5" and so on
    void avatarMove(const MirageNode& node, std::function<void()> arrived) const;  // blocks touches until it arrives

    std::function<void(const MirageNode&)> onNode;  // called when a node that can be entered is tapped

private:
    void showNode(const MirageNode& node, const MirageNode& current);

    const Panel window_;
    Node &ground_, &avatar_;
    qnUIAnimation& switchEffect_;
    std::map<int, Node*> effectEarth;
    int lastRoleSite = -1;
};
