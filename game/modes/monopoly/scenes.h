// How each board looks, and what marks an event on a cell.
#pragma once
#include "engine/scene/geometry.h"
#include "protocol/monopoly.h"

struct BoardScene {
    const char *backdrop, *weather;
    int startColumn;    // of the lowest row
    const char* round;  // the path from the start, in cells to the right, up, left or down

    std::string bg() const;
    std::string landmark() const;
    std::string effect() const;
    std::array<Point, MONOPOLY_MAX_CELL> anchors() const;  // from the board's lower left corner
};
const BoardScene& sceneEffect(int board);  // boards without a scene use the first one's

struct LandEffect {
    const char* skeleton;
    const char* variant = "";  // suffix of the animations "in", "keep" and "out"
};
const LandEffect* landEffectOf(int eventType);  // null for most events
bool eventNeedBubble(int eventType);            // whether a bubble tells its effect on the heroes

std::string boardSkeleton(std::string_view name);
