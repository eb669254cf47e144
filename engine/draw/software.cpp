// Draws triangles without a graphics card: smooth scaling and turning, the same pixels on every machine.
#include "engine/draw/software.h"
#include "engine/draw/device.h"

#include <sys/mman.h>
#include <unistd.h>

namespace {

// Room for so many pixels, none of them there yet. The system is asked to hand the memory out in large pieces: handing
// out thousands of small ones takes longer than painting them.
Pixels roomFor(int width, int height) {
    Pixels pixels;
    pixels.width = width;
    pixels.height = height;
    pixels.data.reserve(std::size_t(width) * height);
    void* start = pixels.data.data();
    std::size_t bytes = pixels.data.capacity() * 4;
    if (std::align(std::size_t(getpagesize()), 1, start, bytes)) madvise(start, bytes, MADV_HUGEPAGE);
    return pixels;
}

// A page fills from the top, and takes its memory as it does: clearing a whole one at once would cost a frame.
struct SoftwarePage : PixelPage {
    SoftwarePage(int width, int height, bool target) : PixelPage(width, height), pixels(roomFor(width, height)) {
        if (target) useRows(height);
    }
    explicit SoftwarePage(Pixels whole) : PixelPage(whole.width, whole.height), pixels(std::move(whole)) {}
    void useRows(int rows) {
        std::size_t needed = std::size_t(width) * std::min(rows + 1, height);  // smoothing looks one row further
        if (needed > pixels.data.size()) pixels.data.resize(needed);
    }
    Pixels pixels;
};

// One pixel, or two neighbours, with 16 bits for each colour channel: the compiler's vectors, as fast on every machine.
using Bytes = std::uint8_t __attribute__((vector_size(4)));
using Bytes2 = std::uint8_t __attribute__((vector_size(8)));
using Wide = std::uint16_t __attribute__((vector_size(8)));
using Wide2 = std::uint16_t __attribute__((vector_size(16)));

template <class To, class From>
To bitsOf(const From& from) {
    To to;
    std::memcpy(&to, &from, sizeof to);
    return to;
}
Wide widen(std::uint32_t pixel) { return __builtin_convertvector(bitsOf<Bytes>(pixel), Wide); }

// Between two pixels side by side on two rows; x and y are parts of 256.
Wide smooth(const std::uint32_t* upper, const std::uint32_t* lower, int x, int y) {
    auto two = [](const std::uint32_t* at) {
        return __builtin_convertvector(bitsOf<Bytes2>(std::array{at[0], at[1]}), Wide2);
    };
    auto [fx, fy] = std::pair{std::uint16_t(x), std::uint16_t(y)};
    Wide2 mixed = (two(upper) * std::uint16_t(256 - fy) + two(lower) * fy) >> 8;
    auto halves = bitsOf<std::array<Wide, 2>>(mixed);
    return (halves[0] * std::uint16_t(256 - fx) + halves[1] * fx) >> 8;
}

// Lays a pixel over another. Light that adds up past white stays white.
void lay(Wide pixel, std::uint32_t& below) {
    auto rest = std::uint16_t(256 - pixel[3] - (pixel[3] >> 7));
    Wide sum = pixel + (widen(below) * rest >> 8);
    Wide most = sum > 255;
    sum = (sum & ~most) | (most & 255);
    below = bitsOf<std::uint32_t>(__builtin_convertvector(sum, Bytes));
}

class SoftwareDevice : public DrawDevice {
public:
    SoftwareDevice(int width, int height, std::function<void(const Pixels&)> present) : show(std::move(present)) {
        SoftwareDevice::resize(width, height);
    }

    void resize(int width, int height) override {
        frame = roomFor(width, height);
        frame.data.resize(std::size_t(width) * height);
    }
    PageRef makePage(int width, int height, bool isTarget) override {
        return std::make_shared<SoftwarePage>(width, height, isTarget);
    }
    PageRef makePageOf(Pixels pixels) override { return std::make_shared<SoftwarePage>(std::move(pixels)); }
    void write(PixelPage& page, int x, int y, const Pixels& from) override {
        static_cast<SoftwarePage&>(page).useRows(y + from.height);
        Pixels& to = static_cast<SoftwarePage&>(page).pixels;
        for (int row = 0; row < from.height; ++row) std::copy_n(from.row(row), from.width, to.row(y + row) + x);
    }
    void setTarget(PixelPage* page) override { target = page ? &static_cast<SoftwarePage*>(page)->pixels : &frame; }
    void clear(Color c) override {
        auto part = [&](int v) { return std::uint32_t(v * c.a / 255); };
        std::ranges::fill(target->data, std::uint32_t(c.a) << 24 | part(c.r) << 16 | part(c.g) << 8 | part(c.b));
    }
    void draw(PixelPage& page, std::span<const PageVertex> vertices, std::span<const int> indices,
              const PixelRect& clip) override {
        if (!softwarePaints) return;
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
        int y = std::max(edge(std::max(low, -1e6f)), clip.y),
            end = std::min(edge(std::min(high, 1e6f)), clip.y + clip.height);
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
        Wide color;
        auto setColor = [&] {
            for (int i = 0; i < 4; ++i) color[i] = std::uint16_t(std::clamp(v[Blue + i], 0.f, 255.f) + 1.5f);
        };
        setColor();
        bool even = std::all_of(step.begin() + Blue, step.end(), [](float f) { return std::abs(f) < 1e-4f; });
        bool plain = even && bitsOf<std::uint64_t>(color) == 0x0100010001000100;
        // Whole steps from pixel to pixel need no mixing: most of a user interface.
        auto whole = [](float f) { return std::abs(f - std::round(f)) < 0.01f; };
        bool exact = std::abs(step[U] - 1) < 1e-5f && std::abs(step[V]) < 1e-5f && whole(v[U]) && whole(v[V]);
        float lastU = v[U] + step[U] * count, lastV = v[V] + step[V] * count;
        bool inside = std::min({v[U], v[V], lastU, lastV}) >= 0 && std::max(v[U], lastU) < source.width - 2 &&
                      std::max(v[V], lastV) < source.height - 2;
        if (constexpr int Short = 8; !inside && count > Short) {  // only its ends need the care for the page's edge
            const int half = count / 2;
            span(source, to, half, v, step);
            for (int i = 0; i < Count; ++i) v[i] += step[i] * half;
            return span(source, to + half, count - half, v, step);
        }
        if (exact && inside) {
            const std::uint32_t* from = source.row(int(std::lround(v[V]))) + std::lround(v[U]);
            for (int i = 0; i < count; ++i) {
                if (plain && from[i] >> 24 == 255) {
                    to[i] = from[i];
                } else if (from[i]) {
                    lay(plain ? widen(from[i]) : widen(from[i]) * color >> 8, to[i]);
                }
                if (!even) {
                    for (int c = Blue; c < Count; ++c) v[c] += step[c];
                    setColor();
                }
            }
            return;
        }
        int x = int(v[U] * 65536), y = int(v[V] * 65536), dx = int(step[U] * 65536), dy = int(step[V] * 65536);
        for (int i = 0; i < count; ++i, ++to, x += dx, y += dy) {
            Wide pixel;
            if (inside) {
                const std::uint32_t* from = source.row(y >> 16) + (x >> 16);
                pixel = smooth(from, from + source.width, x >> 8 & 255, y >> 8 & 255);
            } else {
                auto at = [&](int px, int py) {
                    return source.row(std::clamp(py, 0, source.height - 1))[std::clamp(px, 0, source.width - 1)];
                };
                int left = x >> 16, top = y >> 16;
                std::uint32_t upper[] = {at(left, top), at(left + 1, top)};
                std::uint32_t lower[] = {at(left, top + 1), at(left + 1, top + 1)};
                pixel = smooth(upper, lower, x >> 8 & 255, y >> 8 & 255);
            }
            if (!even) {
                for (int c = Blue; c < Count; ++c) v[c] += step[c];
                setColor();
            }
            if (!plain) pixel = pixel * color >> 8;
            if (bitsOf<std::uint64_t>(pixel)) lay(pixel, *to);
        }
    }

    Pixels frame;
    Pixels* target = &frame;
    std::function<void(const Pixels&)> show;
};

}

std::unique_ptr<DrawDevice> makeSoftwareDevice(int width, int height, std::function<void(const Pixels&)> present) {
    return std::make_unique<SoftwareDevice>(width, height, std::move(present));
}
