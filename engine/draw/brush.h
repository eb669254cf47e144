// How a shape looks: colours, edge, light and shadow, with names as in a style sheet.
#pragma once
#include "engine/draw/recipe.h"
#include "engine/draw/surface.h"

inline Rect grown(const Rect& r, float by) { return {r.x - by, r.y - by, r.width + 2 * by, r.height + 2 * by}; }

class Brush {
public:
    Brush(cairo_t* cr, float scale) : cr(cr), scale(scale) {}
    void shape(const Layer&, const Rect& box, cairo_path_t*);
    void glyph(const Layer&, const Rect& box);

    // Reused, since allocating memory for each blur would cost more than the blur. Freed at the end of a painting.
    static inline thread_local std::vector<std::uint32_t> spareSheet;

private:
    void fillAndLine(cairo_t*, const Layer&, const Rect& box, cairo_path_t*);
    void outerShadow(const Layer&, const Rect& box, const std::function<void(cairo_t*)>& silhouette);
    void innerShadow(const Layer&, const Rect& box, cairo_path_t*);
    void grain(cairo_path_t*, float amount);
    void softly(float blur, const Rect& box, const std::function<void(cairo_t*)>& draw);

    cairo_t* cr;
    float scale;  // pixels per unit, for anything measured in pixels
};
