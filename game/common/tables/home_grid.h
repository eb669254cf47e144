// The diamond grid of the homeland: where its cells are on the map, and where a building may stand. Shared by the
// client's placement and the local server's rules.
//
// x grows to the upper right, y to the upper left. A cell's position is its lowest corner.
#pragma once
#include "engine/scene/geometry.h"
#include "protocol/homeland_info.h"

constexpr float grid_x = 40, grid_y = 23;  // width and height of a cell
constexpr float HomeMapSide = 4096;

// The square of cells that a building covers, starting from its lowest cell.
struct Footprint {
    HomeCell at{};
    int length = 1;

    constexpr Footprint grown(int cells) const { return {{at[0] - cells, at[1] - cells}, length + 2 * cells}; }
};

constexpr Footprint MainTowerGround{{135, 34}, 9};
constexpr Footprint ReservedSquare = MainTowerGround.grown(8);  // nothing else is built here

Point pointChangePosition(float x, float y);
Point pointChangePosition(HomeCell);
HomeCell positionChangePoint(Point onMap);  // the cell that contains it
Point middleOf(Footprint);

bool isOnHomeLand(HomeCell);  // within the eight borders, including the reserved square
bool getBuildOverBorder(Footprint);
bool getBuildOverlap(Footprint, Footprint);
bool getBuildAddition(Footprint booster, int range, Footprint other);  // whether the booster reaches the other building

// On the land, outside the reserved square, and clear of all the others.
bool isFreePlace(Footprint, std::span<const Footprint> others);

// The nearest free place, searching from a cell in the eight directions only.
std::optional<HomeCell> findFreePlace(HomeCell from, int length, std::span<const Footprint> others);
