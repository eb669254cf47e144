// The streets of the home-land are the lines of its grid. Whoever walks them goes around the buildings, and stops at
// their edges and corners to choose anew.
#pragma once
#include "game/common/tables/home_grid.h"

enum class Heading { None, UpRight, DownRight, DownLeft, UpLeft };

struct Street {
    Heading heading;
    HomeCell end;
    bool leadsRight() const { return heading == Heading::UpRight || heading == Heading::DownRight; }
};

// How many of so many cells he can go from a corner of the grid; 0: a building stands in his way.
int freeCells(HomeCell from, Heading, int cells, std::span<const Footprint> buildings);

// At random, and never straight back unless the land ends ahead. None: he is boxed in.
std::optional<Street> chooseStreet(HomeCell from, Heading cameBy, int cells, std::span<const Footprint> buildings);
