// Pictures keep only the pixels that something is drawn on: figures wear hats of all sizes on sheets that suit the
// largest.
#pragma once
#include "engine/draw/device.h"
#include "engine/scene/canvas.h"

// What is drawn, with one empty pixel around it that keeps its edge smooth.
PixelRect drawnPart(const Pixels&);
Pixels cut(const Pixels&, const PixelRect& part);

// The triangles, as far as they show this part of their picture: 0 to 1 from its upper left corner. Valid until the
// next call.
std::tuple<std::span<const Vertex>, std::span<const int>> cut(std::span<const Vertex>, std::span<const int> order,
                                                              const Rect& part);
