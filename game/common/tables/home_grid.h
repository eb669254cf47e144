// The diamond grid of the home-land: where its cells lie on the map, and where a building may stand. The client's
// placement and the local server's rules both ask here.
//
// A step in x goes right and up, a step in y left and up. A cell's own place is its lowest corner.
#pragma once
#include "engine/scene/geometry.h"
#include "protocol/homeland_info.h"

constexpr float grid_x = 40, grid_y = 23;  // how wide and how high a cell is
constexpr float kHomeMapSide = 4096;

// The square of cells that a building covers, from its lowest one.
struct Footprint {
    HomeCell at{};
    int length = 1;

    constexpr Footprint grown(int cells) const { return {{at[0] - cells, at[1] - cells}, length + 2 * cells}; }
};

constexpr Footprint kMainTowerGround{{135, 34}, 9};
constexpr Footprint kReservedSquare = kMainTowerGround.grown(8);  // nothing else is built here

Point pointChangePosition(float x, float y);
Point pointChangePosition(HomeCell);
HomeCell positionChangePoint(Point onMap);  // the cell that holds it
Point middleOf(Footprint);

bool isOnHomeLand(HomeCell);  // within the eight borders, the reserved square too
bool getBuildOverBorder(Footprint);
bool getBuildOverlap(Footprint, Footprint);
bool getBuildAddition(Footprint booster, int range, Footprint other);  // the booster reaches the other

// On the land, off the reserved square, and on none of the others.
bool isFreePlace(Footprint, std::span<const Footprint> others);

// The nearest free place, looking from a cell in the eight directions only.
std::optional<HomeCell> findFreePlace(HomeCell from, int length, std::span<const Footprint> others);
