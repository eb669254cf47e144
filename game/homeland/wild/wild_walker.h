// Who is on the way in the wild: a scout to his event, or the invasion's boss to the home-land. The clock places him, so
// that he arrives as his time ends; arrows drift from him to his goal.
#pragma once
#include "game/common/window/panel.h"

class WildWalker : public Node {
public:
    struct Trip {
        Point from, to;
        double endTm = 0, seconds = 0;  // a longer wait repeats the walk
    };
    explicit WildWalker(bool isBoss);
    void walk(Trip trip, std::function<void()> onTap, int heroTid = 0);
    void halt() { visible = false; }
    Point figurePlace() const { return carrier_.root().position; }
    void onTick(float dt) override;

private:
    void driftArrows(float dt);

    Trip trip_;
    Node& nodeArrow;  // it stands on the goal, and reaches back to him
    Panel carrier_;
    float drift_ = 0;
};
