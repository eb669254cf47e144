// Paints one row of a triangle with the processor: what the device without a graphics card spends its time on.
#pragma once
#include "engine/draw/device.h"

// What changes evenly over a triangle: the place in the picture, in its pixels, and the four colour channels.
struct SpanValues : std::array<float, 6> {
    enum { U, V, Blue, Green, Red, Alpha, Count };
};

void paintSpan(const Pixels& source, std::span<std::uint32_t> to, SpanValues first, const SpanValues& step);
