/*
 * Builds pictures, gradients and stretchable frames out of `triangles`, the one drawing call that
 * a renderer has to supply. Corners pass through the node's transform here, so vertices arrive in
 * screen space. Rects count upwards from their lower edge but texture coordinates count downwards,
 * so the upper edge of a shape goes with the smaller v.
 */
#include "engine/scene/canvas.h"

namespace {

constexpr int Quad[] = {0, 1, 2, 0, 2, 3};

void quad(Canvas& canvas, const Texture* texture, const Transform& t, const Rect& r, const Rect& uv, Color top,
          Color bottom, Canvas::Blend blend) {
    Vertex v[] = {{t({r.x, r.top()}), top, {uv.x, uv.y}},
                  {t({r.right(), r.top()}), top, {uv.right(), uv.y}},
                  {t({r.right(), r.y}), bottom, {uv.right(), uv.top()}},
                  {t({r.x, r.y}), bottom, {uv.x, uv.top()}}};
    canvas.triangles(texture, v, Quad, blend);
}

}

void Canvas::picture(const Texture& texture, const Transform& t, const Rect& part, const Rect& place, Color color,
                     Blend blend) {
    float w = texture.size.width, h = texture.size.height;
    // In a picture 100 high, a part from y 20 to 50 gets v from 0.5 to 0.8.
    Rect uv{part.x / w, 1 - part.top() / h, part.width / w, part.height / h};
    quad(*this, &texture, t, place, uv, color, color, blend);
}

void Canvas::fill(const Transform& t, const Rect& place, Color top, Color bottom) {
    quad(*this, nullptr, t, place, {0, 0, 1, 1}, top, bottom, Normal);
}

void Canvas::stretched(const Texture& texture, const Transform& t, const Rect& place, Color color, Blend blend) {
    // With edges of 20 on both sides, a place 30 wide gives a factor of 0.75 and edges of 15. The
    // 1 avoids a division by zero when there are no edges.
    const Insets& s = texture.stretch;
    float w = texture.size.width, h = texture.size.height;
    // If the place is too small for both edges, they shrink, so that they never cross.
    float fx = std::min(1.f, place.width / std::max(1.f, s.left + s.right));
    float fy = std::min(1.f, place.height / std::max(1.f, s.top + s.bottom));
    float x[] = {place.x, place.x + s.left * fx, place.right() - s.right * fx, place.right()};
    float y[] = {place.top(), place.top() - s.top * fy, place.y + s.bottom * fy, place.y};
    float u[] = {0, s.left / w, 1 - s.right / w, 1}, v[] = {0, s.top / h, 1 - s.bottom / h, 1};
    Vertex vertices[16];
    for (int i = 0; i < 16; ++i) vertices[i] = {t({x[i % 4], y[i / 4]}), color, {u[i % 4], v[i / 4]}};
    static const std::vector<int> indices = [] {
        std::vector<int> list;
        // Vertices lie four to a row: from a cell's upper left one, 1 is to the right, 4 below, 5
        // diagonally across.
        for (int row = 0; row < 3; ++row)
            for (int column = 0; column < 3; ++column)
                for (int corner : {0, 1, 5, 0, 5, 4}) list.push_back(row * 4 + column + corner);
        return list;
    }();
    triangles(&texture, vertices, indices, blend);
}
