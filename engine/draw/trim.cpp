/*
 * Finds the part of a picture that has something on it, copies it out, and clips triangles to such
 * a part. The second cut() sends each shape through cutAlong() once per edge, comparing uv rather
 * than position, and between() makes the new corners there. Its buffers are static and keep their
 * memory between calls, so it may run on only one thread at a time.
 */
#include "engine/draw/trim.h"

PixelRect drawnPart(const Pixels& pixels) {
    auto isEmpty = [&](int y) { return std::all_of(pixels.row(y), pixels.row(y) + pixels.width, std::logical_not()); };
    int top = 0, bottom = pixels.height, left = pixels.width, right = 0;
    while (top < bottom && isEmpty(top)) ++top;
    while (top < bottom && isEmpty(bottom - 1)) --bottom;
    for (int y = top; y < bottom; ++y) {
        const std::uint32_t* row = pixels.row(y);
        left = int(std::find_if(row, row + left, std::identity()) - row);
        for (int x = pixels.width; x > right; --x)
            if (row[x - 1]) right = x;
    }
    // With columns 3 to 5 drawn in a width of 10, left is 3 and right, one past the last, is 6:
    // the part starts at 2 and is 5 wide. An empty picture leaves left at the width and right at
    // 0, which min() turns into a part of one pixel.
    left = std::max(0, std::min(left, right) - 1);
    top = std::max(0, top - 1);
    return {left, top, std::min(pixels.width, right + 1) - left, std::min(pixels.height, bottom + 1) - top};
}

Pixels cut(const Pixels& from, const PixelRect& part) {
    Pixels to(part.width, part.height);
    for (int y = 0; y < part.height; ++y) std::copy_n(from.row(part.y + y) + part.x, part.width, to.row(y));
    return to;
}

static Vertex between(const Vertex& a, const Vertex& b, float part) {
    auto mixed = [part](std::uint8_t from, std::uint8_t to) {
        return std::uint8_t(float(from) + float(to - from) * part);
    };
    return {a.position + (b.position - a.position) * part,
            {mixed(a.color.r, b.color.r), mixed(a.color.g, b.color.g), mixed(a.color.b, b.color.b),
             mixed(a.color.a, b.color.a)},
            a.uv + (b.uv - a.uv) * part};
}

// Leaves what is inside: where `distance` is above 0.
static void cutAlong(std::vector<Vertex>& shape, auto distance) {
    static std::vector<Vertex> kept;
    kept.clear();
    for (std::size_t i = 0; i < shape.size(); ++i) {
        const Vertex &a = shape[i], &b = shape[(i + 1) % shape.size()];
        const float from = distance(a.uv), to = distance(b.uv);
        if (from >= 0) kept.push_back(a);
        // The signs differ here, so the divisor can't be 0. Distances of 3 and -1 put the new
        // corner at 3 / 4 of the way.
        if ((from < 0) != (to < 0)) kept.push_back(between(a, b, from / (from - to)));
    }
    shape.swap(kept);
}

std::tuple<std::span<const Vertex>, std::span<const int>> cut(std::span<const Vertex> list, std::span<const int> from,
                                                              const Rect& part) {
    static std::vector<Vertex> corners, shape;
    static std::vector<int> order;
    // Neither input may be a span that the previous call returned, as its contents end here.
    corners.clear();
    order.clear();
    constexpr int Quad[] = {0, 1, 2, 0, 2, 3};
    const bool isOneShape = std::ranges::equal(from, Quad);  // and stays one, in place of two triangles
    const std::size_t step = isOneShape ? from.size() : 3;
    for (std::size_t i = 0; i + step <= from.size(); i += step) {
        shape.clear();
        if (isOneShape) shape.assign(list.begin(), list.begin() + 4);
        else
            for (int corner : from.subspan(i, 3)) shape.push_back(list[corner]);
        cutAlong(shape, [&](Point uv) { return uv.x - part.x; });
        cutAlong(shape, [&](Point uv) { return part.right() - uv.x; });
        cutAlong(shape, [&](Point uv) { return uv.y - part.y; });
        cutAlong(shape, [&](Point uv) { return part.top() - uv.y; });
        const int first = int(corners.size());
        corners.insert(corners.end(), shape.begin(), shape.end());
        // Cutting keeps a shape convex, so a fan from its first corner fills it: 5 corners give 3
        // triangles, and fewer than 3 give none.
        for (int next = 2; next < int(shape.size()); ++next)
            order.insert(order.end(), {first, first + next - 1, first + next});
    }
    return {corners, order};
}
