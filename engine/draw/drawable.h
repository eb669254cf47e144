// A texture that can say where its pixels are, and makes them when they are first drawn.
#pragma once
#include "engine/draw/atlas.h"
#include "engine/scene/canvas.h"

class Drawable : public Texture {
public:
    // For a picture shown at `density` screen pixels a design unit. Null when there is nothing to show.
    virtual const PixelPlace* place(DrawDevice&, float density) const = 0;
    virtual void prepare(float /*density*/) const {}  // it may be shown soon
};
