// How each board looks, and what marks an event on a cell.
#pragma once
#include "engine/scene/geometry.h"
#include "protocol/monopoly.h"

struct BoardScene {
    const char *backdrop, *weather;
    int startColumn;    // of the lowest row
    const char* round;  // from the start: so many cells to the right, up, left or down

    std::string bg() const;
    std::string effect() const;
    std::array<Point, MONOPOLY_MAX_CELL> anchors() const;  // from the board's lower left corner
};
const BoardScene& sceneEffect(int board);  // the first one's, for a board that has none

struct LandEffect {
    const char* skeleton;
    const char* variant = "";  // follows "in", "keep" and "out"
};
const LandEffect* landEffectOf(int eventType);  // most have none
bool eventNeedBubble(int eventType);            // what it does to the heroes is told in a bubble

std::string boardSkeleton(std::string_view name);
