// The streets of the homeland are the lines of its grid. Walkers go around the buildings, and stop at their edges and
// corners to choose a new direction.
#pragma once
#include "game/common/tables/home_grid.h"

enum class Heading { None, UpRight, DownRight, DownLeft, UpLeft };

struct Street {
    Heading heading;
    HomeCell end;
    bool leadsRight() const { return heading == Heading::UpRight || heading == Heading::DownRight; }
};

// How many of `cells` a walker can go from a corner of the grid; 0 if a building is in the way.
int freeCells(HomeCell from, Heading, int cells, std::span<const Footprint> buildings);

// A random street, and never straight back unless the land ends ahead. Empty if the walker is boxed in.
std::optional<Street> chooseStreet(HomeCell from, Heading cameBy, int cells, std::span<const Footprint> buildings);
