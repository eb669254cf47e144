// Keeps every touch that its children don't take from what lies beneath it: the ground of a dialog. It can be detached,
// added again and brought `toFront`, and then is first in line again.
#pragma once
#include "engine/scene/node.h"

class ModalLayer : public Node {
public:
    ModalLayer() { anchor = {0, 0}; }
    std::function<void(const Touch&)> onTap;  // beside the children

    void onEnter() override { arrange(); }
    void arrange() override {  // as large as what it lies on
        if (parent()) setSize(parent()->size());
    }
    bool onTouchBegan(const Touch&) override { return true; }
    bool onWheel(Point, float) override { return true; }
    void onTouchEnded(const Touch& touch) override { fire(onTap, touch); }
};
