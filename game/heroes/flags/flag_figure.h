// A team's flag on its pole. As a tag: <flag id="flag" scale="0.5"/>, placed by the foot of the pole.
#pragma once
#include "engine/scene/skeleton.h"

class FlagFigure : public Node {
public:
    // Uses the look of `changeTid` unless that is 0, and the colour for its stars. An unknown flag shows nothing.
    void show(int templateId, int changeTid, int star);
    bool stands() const { return figure_; }
    void playAnimationOnce(std::string_view name);  // then it waves again

private:
    Skeleton* figure_ = nullptr;
};
