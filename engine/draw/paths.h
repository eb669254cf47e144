#pragma once
#include <cairo.h>
#include "engine/draw/recipe.h"

// The outline of a layer's shape in its box, whose upper left corner is at x, y. False for an unknown shape or
// an unknown letter in a path.
bool makePath(cairo_t*, const Layer&, const Rect& box);
std::minstd_rand randomOf(const Layer&);  // the same for the same `seed=`
