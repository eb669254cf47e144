// A picture of another node and everything in it, taken once or in every frame.
#pragma once
#include "engine/scene/sprite.h"

class Snapshot : public Sprite {
public:
    explicit Snapshot(Node& source, bool live = false);
    void take(Canvas&);  // at once, for a source that is about to disappear
    void paint(Canvas&, const Transform&, Color, bool grey) override;

private:
    Weak<Node> source_;
    bool live_, due_ = true;
};
