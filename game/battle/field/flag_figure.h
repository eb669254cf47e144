// A team's flag on its pole. As a tag: <flag id="flag" scale="0.5"/>; its foot stands on its place.
#pragma once
#include "engine/scene/skeleton.h"

class FlagFigure : public Node {
public:
    // In the look of `changeTid` unless that is 0, and in the colour of its stars. A flag that the table lacks shows nothing.
    void show(int templateId, int changeTid, int star);
    bool stands() const { return figure_; }
    void playAnimationOnce(std::string_view name);  // then it waves again

private:
    Skeleton* figure_ = nullptr;
};
