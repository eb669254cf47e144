// The style in which figures and goods are drawn: outlined forms with a hard shadow and a rim of light. Their outlines
// are SVG path data around a common origin, so that a hat fits any head. See "Drawings" in assets/picture/README.md.
#pragma once
#include "engine/draw/fit.h"
#include "engine/draw/recipe.h"

class Inker {
public:
    explicit Inker(cairo_t* cr, int depth = 0, const Fit* fit = nullptr) : cr(cr), depth(depth), fit(fit) {}
    static bool draws(const Layer&);
    void draw(const Recipe&, const Layer&);  // around the current origin

private:
    void parts(const Recipe&, const Layer&);
    void forms(const Layer&, const Outlines&);
    void fillShaded(const Layer&, const Outline&);
    void rim(const Outline&, Point towards, Color);
    void glow(const Outline&, Color);
    void fill(const Outline&, Color);
    void stroke(const Outline&, float width, Color);

    cairo_t* cr;
    int depth;
    const Fit* fit;
    Outlines last;  // `inside` clips to these
};
