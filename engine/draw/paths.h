#pragma once
#include "engine/draw/recipe.h"
#include <cairo.h>

// The outline of a layer's shape in its box, whose upper left corner is at x, y. False for an unknown shape.
bool makePath(cairo_t*, const Layer&, const Rect& box);
