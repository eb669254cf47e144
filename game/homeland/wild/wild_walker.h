// A traveller in the wild: a scout on the way to an event, or the invasion's boss on the way to the homeland. Its
// position follows the clock, so it arrives when the time is up. Arrows drift from it to the goal.
#pragma once
#include "game/common/window/panel.h"

class WildWalker : public Node {
public:
    struct Trip {
        Point from, to;
        double endTm = 0, seconds = 0;  // if the wait is longer than `seconds`, the walk repeats
    };
    explicit WildWalker(bool isBoss);
    void walk(Trip trip, std::function<void()> onTap, int heroTid = 0);
    void halt() { visible = false; }
    Point figurePlace() const { return carrier_.root().position; }
    void onTick(float dt) override;

private:
    void driftArrows(float dt);

    Trip trip_;
    Node& nodeArrow;  // placed at the goal, reaching back to the traveller
    Panel carrier_;
    float drift_ = 0;
};
