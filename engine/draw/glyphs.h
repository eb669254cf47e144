// Single letters as pixels: each is drawn once for a size and outline, and then shared by every text.
#pragma once
#include <pango/pangocairo.h>
#include "engine/draw/atlas.h"

struct GlyphPixels {
    PlaceRef place;           // null for a letter without pixels, such as a space
    float left = 0, top = 0;  // of its pixels from the pen, upward
    bool colored = false;     // an emoji: has its own colours
};

// `scale` pixels for a unit of the font's size; `step`: where in a pixel the pen stands, in quarters; `outline` in
// pixels, 0 is the letter itself.
const GlyphPixels& findGlyph(DrawDevice&, PangoFont*, PangoGlyph, float scale, int step, float outline);

// Raised when all letters were dropped, because they took too much memory or their screen is gone.
int glyphEpoch();
void trimGlyphs();  // between frames

PangoContext* pangoContext();
