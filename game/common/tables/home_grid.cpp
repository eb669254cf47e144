/*
 * Converts between cells and map points, and decides where a building may stand. The two
 * conversions undo each other, so a change to one needs the matching change in the other.
 * findFreePlace probes cells with isFreePlace, which rejects ground over the border before it
 * compares it with other buildings.
 */
#include "game/common/tables/home_grid.h"

constexpr int FarthestRing = 100;

Point pointChangePosition(float x, float y) { return {grid_x / 2 * (x - y + 1), grid_y / 2 * (x + y - 1)}; }

Point pointChangePosition(HomeCell cell) { return pointChangePosition(cell[0], cell[1]); }

HomeCell positionChangePoint(Point onMap) {
    // Undoes pointChangePosition over a common divisor of 920. Cell (1, 0) lies at (40, 0), which
    // gives 920 / 920 = 1 and (0 - 920 + 920) / 920 = 0.
    double across = double(grid_y) * onMap.x, up = double(grid_x) * onMap.y, step = grid_x * grid_y;
    return {int(std::floor((up + across) / step)), int(std::floor((up - across + step) / step))};
}

Point middleOf(Footprint ground) { return pointChangePosition(ground.at) + Point{0, ground.length * grid_y / 2}; }

static bool within(int least, int value, int most) { return least <= value && value <= most; }

bool isOnHomeLand(HomeCell cell) {
    auto [x, y] = cell;
    // x and y are bounded first, so the difference and sum can't overflow.
    return within(61, x, 220) && within(-36, y, 119) && within(27, x - y, 176) && within(62, x + y, 297);
}

bool getBuildOverBorder(Footprint ground) {
    auto [x, y] = ground.at;
    if (!isOnHomeLand(ground.at)) return true;  // checked first, as a cell from a request may be any number
    int last = ground.length - 1;
    // The land is convex, so checking the corners is enough.
    bool onLand = isOnHomeLand({x + last, y}) && isOnHomeLand({x, y + last}) && isOnHomeLand({x + last, y + last});
    return !onLand || getBuildOverlap(ground, ReservedSquare);
}

bool getBuildOverlap(Footprint a, Footprint b) {
    // Touching sides don't overlap: with length 5, squares at 10 and 15 fail on 15 < 15.
    bool inX = a.at[0] < b.at[0] + b.length && b.at[0] < a.at[0] + a.length;
    bool inY = a.at[1] < b.at[1] + b.length && b.at[1] < a.at[1] + a.length;
    return inX && inY;
}

bool getBuildAddition(Footprint booster, int range, Footprint other) {
    return getBuildOverlap(booster.grown(range), other);
}

bool isFreePlace(Footprint ground, std::span<const Footprint> others) {
    if (getBuildOverBorder(ground)) return false;
    return std::ranges::none_of(others, [&](Footprint other) { return getBuildOverlap(ground, other); });
}

std::optional<HomeCell> findFreePlace(HomeCell from, int length, std::span<const Footprint> others) {
    for (int ring = 1; ring <= FarthestRing; ++ring)
        for (int dx : {-ring, 0, ring})
            for (int dy : {-ring, 0, ring}) {
                // Ring 3 steps by exactly 3 cells, so free cells between the directions are
                // missed.
                HomeCell probe{from[0] + dx, from[1] + dy};
                if (isFreePlace({probe, length}, others)) return probe;
            }
    return {};
}
