// A wheel with the ten digits that shows one at a time: <reel id="units" width="80" height="100"/>.
#pragma once
#include "engine/scene/label.h"

class Reel : public Node {
public:
    Reel();
    void turnTo(float digit);  // from 0, for any number of turns; 2.5 is half-way from 2 to 3
    int digit() const { return int(std::lround(at_)) % 10; }
    void arrange() override;

private:
    float at_ = 0;
    std::array<Label*, 2> faces_{};  // the digit that leaves downwards, and the next one
};
