// Draws triangles without a graphics card: smooth scaling and turning, the same pixels on every machine.
#include "engine/draw/device.h"

namespace {

struct SoftwarePage : PixelPage {
    SoftwarePage(int width, int height) : PixelPage(width, height), pixels(width, height) {}
    Pixels pixels;
};

// Two colour channels at a time, each in the lower half of 16 bits.
std::uint32_t scale(std::uint32_t pixel, std::uint32_t f) {  // f up to 256
    std::uint32_t rb = ((pixel & 0xFF00FF) * f >> 8) & 0xFF00FF, ag = ((pixel >> 8) & 0xFF00FF) * f & 0xFF00FF00;
    return rb | ag;
}

std::uint32_t mix(std::uint32_t p, std::uint32_t q, std::uint32_t f) {  // f of 256 parts of q
    std::uint32_t rb = (p & 0xFF00FF) * (256 - f) + (q & 0xFF00FF) * f;
    std::uint32_t ag = ((p >> 8) & 0xFF00FF) * (256 - f) + ((q >> 8) & 0xFF00FF) * f;
    return (rb >> 8 & 0xFF00FF) | (ag & 0xFF00FF00);
}

std::uint32_t over(std::uint32_t source, std::uint32_t below) {
    std::uint32_t alpha = source >> 24;
    if (alpha == 255) return source;
    std::uint32_t rest = scale(below, 256 - alpha - (alpha >> 7)), rb = (source & 0xFF00FF) + (rest & 0xFF00FF),
                  ag = ((source >> 8) & 0xFF00FF) + ((rest >> 8) & 0xFF00FF);
    // Light that adds up past white stays white.
    rb |= ((rb >> 8) & 0x10001) * 0xFF;
    ag |= ((ag >> 8) & 0x10001) * 0xFF;
    return (rb & 0xFF00FF) | (ag & 0xFF00FF) << 8;
}

std::uint32_t tint(std::uint32_t pixel, const std::uint32_t* c) {  // c: blue, green, red, alpha, each up to 256
    return ((pixel & 0xFF) * c[0] >> 8) | ((pixel >> 8 & 0xFF) * c[1] & 0xFF00) |
           ((pixel >> 16 & 0xFF) * c[2] << 8 & 0xFF0000) | ((pixel >> 24) * c[3] << 16 & 0xFF000000);
}

class SoftwareDevice : public DrawDevice {
public:
    SoftwareDevice(int width, int height, std::function<void(const Pixels&)> present)
        : frame(width, height), show(std::move(present)) {}

    PageRef makePage(int width, int height, bool) override {
        return std::make_shared<SoftwarePage>(width, height);
    }
    void write(PixelPage& page, int x, int y, const Pixels& from) override {
        Pixels& to = static_cast<SoftwarePage&>(page).pixels;
        for (int row = 0; row < from.height; ++row)
            std::copy_n(from.row(row), from.width, to.row(y + row) + x);
    }
    void setTarget(PixelPage* page) override { target = page ? &static_cast<SoftwarePage*>(page)->pixels : &frame; }
    void clear(Color c) override {
        auto part = [&](int v) { return std::uint32_t(v * c.a / 255); };
        std::ranges::fill(target->data, std::uint32_t(c.a) << 24 | part(c.r) << 16 | part(c.g) << 8 | part(c.b));
    }
    void draw(PixelPage& page, std::span<const PageVertex> vertices, std::span<const int> indices,
              const PixelRect& clip) override {
        const Pixels& source = static_cast<SoftwarePage&>(page).pixels;
        for (std::size_t i = 0; i + 2 < indices.size(); i += 3)
            triangle(source, vertices[indices[i]], vertices[indices[i + 1]], vertices[indices[i + 2]], clip);
    }
    Pixels read() override { return frame; }
    void present() override {
        if (show) show(frame);
    }

private:
    // What changes evenly over a triangle: the place in the picture and the four colour channels.
    enum { U, V, Blue, Green, Red, Alpha, Count };
    using Values = std::array<float, Count>;

    static Values valuesOf(const Pixels& source, const PageVertex& p) {
        return {p.u * source.width - 0.5f, p.v * source.height - 0.5f, float(p.b), float(p.g), float(p.r), float(p.a)};
    }

    void triangle(const Pixels& source, const PageVertex& a, const PageVertex& b, const PageVertex& c,
                  const PixelRect& clip) {
        float area = (b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y);
        if (!(std::abs(area) > 1e-6f)) return;
        Values va = valuesOf(source, a), vb = valuesOf(source, b), vc = valuesOf(source, c), dx, dy;
        for (int i = 0; i < Count; ++i) {
            dx[i] = ((vb[i] - va[i]) * (c.y - a.y) - (vc[i] - va[i]) * (b.y - a.y)) / area;
            dy[i] = ((vc[i] - va[i]) * (b.x - a.x) - (vb[i] - va[i]) * (c.x - a.x)) / area;
        }
        // A pixel belongs to the triangle that holds its centre, so neighbours neither overlap nor leave gaps.
        auto edge = [](float v) { return int(std::ceil(v - 0.5f)); };
        auto [low, high] = std::minmax({a.y, b.y, c.y});
        int y = std::max(edge(std::max(low, -1e6f)), clip.y), end = std::min(edge(std::min(high, 1e6f)), clip.y + clip.height);
        for (; y < end; ++y) {
            float at = y + 0.5f, left = 1e6f, right = -1e6f;
            for (auto [p, q] : {std::pair{&a, &b}, {&b, &c}, {&c, &a}}) {
                if ((p->y <= at) == (q->y <= at)) continue;
                if (p->y > q->y) std::swap(p, q);  // the same sum for both triangles that share an edge
                float x = p->x + (at - p->y) * (q->x - p->x) / (q->y - p->y);
                left = std::min(left, x);
                right = std::max(right, x);
            }
            int x = std::max(edge(left), clip.x), stop = std::min(edge(right), clip.x + clip.width);
            if (x >= stop) continue;
            Values v;
            for (int i = 0; i < Count; ++i) v[i] = va[i] + dx[i] * (x + 0.5f - a.x) + dy[i] * (at - a.y);
            span(source, target->row(y) + x, stop - x, v, dx);
        }
    }

    static void span(const Pixels& source, std::uint32_t* to, int count, Values v, const Values& step) {
        std::uint32_t color[4];
        auto setColor = [&] {
            for (int i = 0; i < 4; ++i) {
                auto value = std::uint32_t(std::clamp(v[Blue + i] + 0.5f, 0.f, 255.f));
                color[i] = value + (value >> 7);
            }
        };
        setColor();
        bool even = std::all_of(step.begin() + Blue, step.end(), [](float f) { return std::abs(f) < 1e-4f; });
        bool plain = even && std::all_of(color, color + 4, [](std::uint32_t c) { return c == 256; });
        // Whole steps from pixel to pixel need no mixing: most of a user interface.
        auto whole = [](float f) { return std::abs(f - std::round(f)) < 0.01f; };
        bool exact = std::abs(step[U] - 1) < 1e-5f && std::abs(step[V]) < 1e-5f && whole(v[U]) && whole(v[V]);
        for (int i = 0; i < count; ++i, ++to) {
            std::uint32_t pixel;
            if (exact) {
                pixel = at(source, int(std::lround(v[U])) + i, int(std::lround(v[V])));
            } else {
                float x = v[U] + step[U] * i, y = v[V] + step[V] * i;
                int left = int(std::floor(x)), top = int(std::floor(y));
                auto fx = std::uint32_t((x - left) * 256), fy = std::uint32_t((y - top) * 256);
                pixel = mix(mix(at(source, left, top), at(source, left + 1, top), fx),
                            mix(at(source, left, top + 1), at(source, left + 1, top + 1), fx), fy);
            }
            if (!even) {
                for (int c = Blue; c < Count; ++c) v[c] += step[c];
                setColor();
            }
            if (!plain) pixel = tint(pixel, color);
            if (pixel) *to = over(pixel, *to);
        }
    }

    static std::uint32_t at(const Pixels& source, int x, int y) {
        return source.row(std::clamp(y, 0, source.height - 1))[std::clamp(x, 0, source.width - 1)];
    }

    Pixels frame;
    Pixels* target = &frame;
    std::function<void(const Pixels&)> show;
};

}

std::unique_ptr<DrawDevice> makeSoftwareDevice(int width, int height, std::function<void(const Pixels&)> present) {
    return std::make_unique<SoftwareDevice>(width, height, std::move(present));
}
