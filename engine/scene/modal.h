// The ground of a dialog: keeps touches that its children don't take from what lies beneath. It can be detached, added
// again and brought `toFront`, and is then first in line again.
#pragma once
#include "engine/scene/node.h"

class ModalLayer : public Node {
public:
    ModalLayer() { anchor = {0, 0}; }
    std::function<void(const Touch&)> onTap;  // for touches outside the children

    void onEnter() override { arrange(); }
    void arrange() override {  // as large as its parent
        if (parent()) setSize(parent()->size());
    }
    bool onTouchBegan(const Touch&) override { return true; }
    bool onWheel(Point, float) override { return true; }
    void onTouchEnded(const Touch& touch) override { fire(onTap, touch); }
};
