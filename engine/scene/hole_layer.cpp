/*
 * Draws the darkness as flat rings of triangles around a point on the screen. The tween in show()
 * only changes away_; arrange() turns that into the centre and radius which painting and touches
 * use, so it has to run again for the hole to move.
 */
#include "engine/scene/hole_layer.h"

HoleLayer::HoleLayer() {
    anchor = {0, 0};
    color = {0, 0, 0, 180};
}

void HoleLayer::show(Node& target, float radius, float time) {
    target_ = &target;
    wanted_ = radius;
    away_ = 0;
    auto step = [this](Node&, float part) { away_ = 900 * (1 - part); };
    if (time > 0) run(tween(time, step, Ease::Out), "show");
    arrange();
}

void HoleLayer::arrange() {
    if (parent()) setSize(parent()->size());
    if (target_) {
        Rect r = target_->screenRect();
        center_ = r.center();
        // Half the diagonal encloses the node's corners: 60 by 80 gives 50 + 8 = 58.
        radius_ = (wanted_ > 0 ? wanted_ : std::hypot(r.width, r.height) / 2 + 8) + away_;
    }
}

void HoleLayer::paint(Canvas& canvas, const Transform&, Color dark, bool) {
    constexpr int Parts = 48;
    constexpr float Soft = 10, Far = 4000;
    std::vector<Vertex> rings;
    std::vector<int> indices;
    for (int i = 0; i < Parts; ++i) {
        float angle = i * 2 * std::numbers::pi_v<float> / Parts;
        Point way{std::cos(angle), std::sin(angle)};
        rings.push_back({center_ + way * radius_, dark.withAlpha(0), {}});
        rings.push_back({center_ + way * (radius_ + Soft), dark, {}});
        rings.push_back({center_ + way * Far, dark, {}});
        // The modulo joins the last part to the first.
        int a = i * 3, b = (i + 1) % Parts * 3;
        indices.insert(indices.end(), {a, a + 1, b, b, a + 1, b + 1, a + 1, a + 2, b + 1, b + 1, a + 2, b + 2});
    }
    canvas.triangles(nullptr, rings, indices);
}
