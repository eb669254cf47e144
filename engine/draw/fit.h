// Makes one drawing fit many builds: it bends outlines, so that a belt follows a belly, while lines keep their width.
#pragma once
#include "engine/draw/outline.h"

class Fit {
public:
    // "-62:-78:1.3:4, 0:0:1": what was drawn at the height -62 moves to -78, is 1.3 times as wide and 4 further right.
    // Everything between two heights follows smoothly.
    Fit(cairo_t*, std::string_view heights);
    void bend(cairo_t*, Outlines&) const;

private:
    struct Height {
        float from, to, width, shift;
    };
    Point moved(Point) const;
    float widthAt(float height) const;

    cairo_matrix_t place;  // where the drawing's origin was when the fit began: its parts have origins of their own
    std::vector<Height> heights;
};
