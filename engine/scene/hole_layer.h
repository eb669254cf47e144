// Darkens the screen except for a round hole, which follows a node wherever it moves. Only what lies in the hole can be
// touched.
#pragma once
#include "engine/scene/node.h"

class HoleLayer : public Node {
public:
    HoleLayer();
    // The hole closes in on the node from the edges of the screen. A radius of 0 just fits the node.
    void show(Node& target, float radius = 0, float time = 0.4f);
    void onEnter() override { arrange(); }
    void arrange() override;
    bool onTouchBegan(const Touch& touch) override { return (touch.position - center_).length() > radius_; }
    void paint(Canvas&, const Transform&, Color, bool grey) override;

private:
    Weak<Node> target_;
    Point center_;  // in screen space
    float radius_ = 0, wanted_ = 0, away_ = 0;
};
