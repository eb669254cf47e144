// Draws triangles without a graphics card: smooth scaling and rotation, with the same pixels on every machine.
#include "engine/draw/software.h"
#include "engine/draw/span.h"

#include <sys/mman.h>
#include <unistd.h>

namespace {

// Reserves memory without filling it. Asks the system for large memory pages, since handing out thousands of small ones
// takes longer than painting them.
Pixels roomFor(int width, int height) {
    Pixels pixels;
    pixels.width = width;
    pixels.height = height;
    pixels.data.reserve(std::size_t(width) * height);
#ifdef MADV_HUGEPAGE  // iOS has none
    void* start = pixels.data.data();
    std::size_t bytes = pixels.data.capacity() * 4;
    if (std::align(std::size_t(getpagesize()), 1, start, bytes)) madvise(start, bytes, MADV_HUGEPAGE);
#endif
    return pixels;
}

// A page fills from the top and takes its memory as it does: clearing all of it at once would cost a frame.
struct SoftwarePage : PixelPage {
    SoftwarePage(int width, int height, bool target) : PixelPage(width, height), pixels(roomFor(width, height)) {
        if (target) useRows(height);
    }
    explicit SoftwarePage(Pixels whole) : PixelPage(whole.width, whole.height), pixels(std::move(whole)) {}
    void useRows(int rows) {
        std::size_t needed = std::size_t(width) * std::min(rows + 1, height);  // smoothing reads one row further
        if (needed > pixels.data.size()) pixels.data.resize(needed);
    }
    Pixels pixels;
};

class SoftwareDevice : public DrawDevice {
public:
    SoftwareDevice(int width, int height, std::function<void(const Pixels&)> present) : show(std::move(present)) {
        SoftwareDevice::resize(width, height);
    }

    void resize(int width, int height) override { frame = roomFor(width, height); }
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
        std::ranges::fill(filled(*target).data,
                          std::uint32_t(c.a) << 24 | part(c.r) << 16 | part(c.g) << 8 | part(c.b));
    }
    void draw(PixelPage& page, std::span<const PageVertex> vertices, std::span<const int> indices,
              const PixelRect& clip) override {
        // SDL draws none of these either, so tests show what players with a graphics card see.
        auto isBeyond = [](const PageVertex& p) { return std::min(p.u, p.v) < 0 || std::max(p.u, p.v) > 1; };
        if (!softwarePaints || std::ranges::any_of(vertices, isBeyond)) return;
        filled(*target);
        const Pixels& source = static_cast<SoftwarePage&>(page).pixels;
        for (std::size_t i = 0; i + 2 < indices.size(); i += 3)
            triangle(source, vertices[indices[i]], vertices[indices[i + 1]], vertices[indices[i + 2]], clip);
    }
    Pixels read() override { return filled(frame); }
    void present() override {
        if (show) show(filled(frame));
    }

private:
    using Values = SpanValues;

    // Takes the frame's memory at its first use, when other threads are already painting the first pictures.
    static Pixels& filled(Pixels& pixels) {
        pixels.data.resize(std::size_t(pixels.width) * pixels.height);
        return pixels;
    }

    static Values valuesOf(const Pixels& source, const PageVertex& p) {
        return {
            {p.u * source.width - 0.5f, p.v * source.height - 0.5f, float(p.b), float(p.g), float(p.r), float(p.a)}};
    }

    void triangle(const Pixels& source, const PageVertex& a, const PageVertex& b, const PageVertex& c,
                  const PixelRect& clip) {
        float area = (b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y);
        if (!(std::abs(area) > 1e-6f)) return;
        Values va = valuesOf(source, a), vb = valuesOf(source, b), vc = valuesOf(source, c), dx, dy;
        for (int i = 0; i < Values::Count; ++i) {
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
                if (p->y > q->y) std::swap(p, q);  // so that both triangles at an edge get the same result
                float x = p->x + (at - p->y) * (q->x - p->x) / (q->y - p->y);
                left = std::min(left, x);
                right = std::max(right, x);
            }
            int x = std::max(edge(left), clip.x), stop = std::min(edge(right), clip.x + clip.width);
            if (x >= stop) continue;
            Values v;
            for (int i = 0; i < Values::Count; ++i) v[i] = va[i] + dx[i] * (x + 0.5f - a.x) + dy[i] * (at - a.y);
            paintSpan(source, {target->row(y) + x, std::size_t(stop - x)}, v, dx);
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
