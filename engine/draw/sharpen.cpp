/*
 * Steepens the soft edges of an enlarged picture in place. It measures slopes of brightness on a
 * blurred copy, fetches the colours a short way off on the darker and the brighter side, and moves
 * the pixel between these two. All reading is from the copy, so pixels already written don't
 * affect later ones; the outermost stay as they are.
 */
#include "engine/draw/surface.h"

namespace {

using Values = std::array<float, 4>;

Values valuesOf(std::uint32_t p) { return {float(p & 255), float(p >> 8 & 255), float(p >> 16 & 255), float(p >> 24)}; }

}

// Moves each pixel of a blurred edge towards the nearer of the colours on its two sides, until the edge is about one
// pixel wide. Thin lines and slow gradients stay as they are.
void sharpen(Pixels& pixels, float enlarged) {
    if (enlarged < 1.2f) return;
    Pixels from = pixels;
    blur(from, enlarged * 0.7f);  // smooths the steps between the small picture's pixels
    float reach = enlarged * 1.05f, steepness = enlarged * 1.1f;
    auto at = [&](float x, float y) {
        // Stops short of the last pixel, as the one to the right is read too: at a width of 10, x
        // ends at 8.99 and reads 8 and 9.
        x = std::clamp(x, 0.f, from.width - 1.01f);
        y = std::clamp(y, 0.f, from.height - 1.01f);
        int left = int(x), top = int(y);
        const std::uint32_t *upper = from.row(top) + left, *lower = from.row(top + 1) + left;
        Values mixed{};
        auto add = [&](std::uint32_t p, float part) {
            Values v = valuesOf(p);
            for (int c = 0; c < 4; ++c) mixed[c] += v[c] * part;
        };
        x -= left;
        y -= top;
        add(upper[0], (1 - x) * (1 - y));
        add(upper[1], x * (1 - y));
        add(lower[0], (1 - x) * y);
        add(lower[1], x * y);
        return mixed;
    };
    std::vector<float> light(from.data.size());
    for (std::size_t i = 0; i < light.size(); ++i) {
        Values v = valuesOf(from.data[i]);
        light[i] = v[0] + 2 * v[1] + 1.5f * v[2] + 2 * v[3];
    }
    for (int y = 1; y < from.height - 1; ++y)
        for (int x = 1; x < from.width - 1; ++x) {
            const float* l = &light[std::size_t(y) * from.width + x];
            float dx = l[1] - l[-1], dy = l[from.width] - l[-from.width], slope = std::hypot(dx, dy);
            if (slope * enlarged < 24) continue;
            dx *= reach / slope;
            dy *= reach / slope;
            Values dark = at(x - dx, y - dy), bright = at(x + dx, y + dy);
            Values here = valuesOf(from.row(y)[x]);
            float along = 0, length = 0;
            for (int c = 0; c < 4; ++c) {
                along += (here[c] - dark[c]) * (bright[c] - dark[c]);
                length += (bright[c] - dark[c]) * (bright[c] - dark[c]);
            }
            // Both sides look alike, as around a thin line. This also keeps the division below
            // away from 0.
            if (length < 300) continue;
            // A share of 0.5 stays and others move outward: at `enlarged` 2 the steepness is 2.2,
            // so 0.6 becomes 0.72 and 0.8 becomes 1.
            float part = std::clamp((along / length - 0.5f) * steepness + 0.5f, 0.f, 1.f);
            std::uint32_t& to = pixels.row(y)[x];
            to = 0;
            for (int c = 0; c < 4; ++c) to |= std::uint32_t(dark[c] + (bright[c] - dark[c]) * part + 0.5f) << c * 8;
        }
}
