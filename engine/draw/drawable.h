// A texture that knows where its pixels are, and makes them when it is first drawn.
#pragma once
#include "engine/draw/atlas.h"
#include "engine/scene/canvas.h"

class Drawable : public Texture {
public:
    // `density`: screen pixels per design unit. Null if there is nothing to show.
    virtual const PixelPlace* place(DrawDevice&, float density) const = 0;
    virtual void prepare(float /*density*/) const {}  // called when it may be shown soon
};
