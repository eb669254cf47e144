/*
 * Lays a cover over a node that watches touches without swallowing them, so what lies below gets
 * them too, until the stroke qualifies and takes the touch over.
 */
#include "engine/scene/swipe.h"

#include "engine/base/clock.h"
#include "engine/scene/cover.h"

namespace {

constexpr float Shortest = 50;  // points
constexpr float Slowest = 500;  // points a second

class Swipe : public Cover {
public:
    Swipe() { swallows = false; }
    std::function<void(int)> swiped;

    bool onTouchBegan(const Touch&) override {
        downAt_ = getGlobalTime();
        return true;
    }
    bool takesOver(const Touch& touch) override { return isSwipe(touch); }
    void onTouchEnded(const Touch& touch) override {
        // Tested again at the end: a stroke that slowed down or turned back after taking over
        // fires nothing.
        if (isSwipe(touch)) fire(swiped, touch.position.x < touch.start.x ? 1 : -1);
    }

private:
    bool isSwipe(const Touch& touch) const {
        Point way = ownPoint(touch.position) - ownPoint(touch.start);
        float aside = std::abs(way.x);
        // The time allowed grows with the distance: 50 points must be done within 0.1 seconds, 100
        // within 0.2.
        return aside >= Shortest && aside > std::abs(way.y) && aside >= Slowest * (getGlobalTime() - downAt_);
    }
    double downAt_ = 0;
};

}

void onSwipe(Node& node, std::function<void(int)> swiped) { cover<Swipe>(node).swiped = std::move(swiped); }
