// Single letters as pixels: each is drawn once per size and outline, then shared by all texts.
#pragma once
#include <pango/pangocairo.h>
#include "engine/draw/atlas.h"

struct GlyphPixels {
    PlaceRef place;           // null for a letter without pixels, such as a space
    float left = 0, top = 0;  // from the pen to the pixels, upward
    bool colored = false;     // an emoji: has its own colours
};

// `scale`: pixels per unit of font size. `step`: where the pen stands within a pixel, in quarters. `outline`: in
// pixels, 0 for the letter itself.
const GlyphPixels& findGlyph(DrawDevice&, PangoFont*, PangoGlyph, float scale, int step, float outline);

// Increases whenever all letters are dropped, because they took too much memory or their screen is gone.
int glyphEpoch();
void trimGlyphs();  // call between frames

PangoContext* pangoContext();
