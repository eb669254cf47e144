// Paints one row of a triangle in software: this is where the device without a graphics card spends its time.
#pragma once
#include "engine/draw/device.h"

// Values that change evenly over a triangle: the position in the picture, in its pixels, and the four colour channels.
struct SpanValues : std::array<float, 6> {
    enum { U, V, Blue, Green, Red, Alpha, Count };
};

void paintSpan(const Pixels& source, std::span<std::uint32_t> to, SpanValues first, const SpanValues& step);
