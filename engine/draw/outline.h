// Reads SVG path data (M L H V Q C Z; lower-case letters are relative to the pen), and three shapes that drawings often
// need: `O x y radius` a circle, `E x y across down` an ellipse, `P x y x y width` a petal between two points.
#pragma once
#include "engine/draw/surface.h"

struct Outline {
    std::shared_ptr<cairo_path_t> path;
    Rect box;
    float thickness = 1;  // of a rod along it
};
using Outlines = std::vector<Outline>;

// One for each M, O, E and P. Empty if the text is damaged.
Outlines readOutlines(cairo_t*, std::string_view data);
Outline takeOutline(cairo_t*);  // the current path, which ends
