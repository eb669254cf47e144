/*
 * Shows a share between 0 and 1 that glides to each new value. `Gauge` tweens `shown_` as an
 * action; after that, in the same tick, the bar updates its trail in `onTick` and lays out its
 * sprites in `arrange`. The ring has no sprite for its fill and builds it from triangles when
 * painted.
 */
#include "engine/scene/progress.h"

#include "engine/scene/layout/tag.h"

static bool readLayout(std::string_view text, ProgressBar::Toward& to) {
    using enum ProgressBar::Toward;
    return readWord(text, to, {{"right", Right}, {"left", Left}, {"up", Up}, {"down", Down}});
}
static LayoutTag<ProgressBar> bar{"progress",
                                  {{"picture", &ProgressBar::setPicture},
                                   {"fill", &ProgressBar::setFill},
                                   {"toward", &ProgressBar::toward},
                                   {"edge", &ProgressBar::edge},
                                   {"trail", &ProgressBar::trail},
                                   {"value", [](ProgressBar& bar, float part) { bar.setValue(part, 0); }}}};
static LayoutTag<ProgressRing> ring{"ring",
                                    {{"picture", &ProgressRing::setPicture},
                                     {"fill", &ProgressRing::setFill},
                                     {"value", [](ProgressRing& ring, float part) { ring.setValue(part, 0); }}}};

void Gauge::setValue(float part, float time) {
    value_ = std::clamp(part, 0.f, 1.f);
    if (std::exchange(fresh_, false)) time = 0;
    // Starts from what is shown now, so a new value in the middle of a tween causes no jump.
    auto step = [this, from = shown_](Node&, float p) { shown_ = from + (value_ - from) * p; };
    // Run even when `time` is 0, because this ends an older tween that would go on moving
    // `shown_`.
    run(tween(time, step, Ease::Out), "value");
    if (time <= 0) shown_ = value_;
}

ProgressBar::ProgressBar() : back_(&add<Sprite>()), trail_(&add<Sprite>()), fill_(&add<Sprite>()) {
    trail_->opacity = 0.45f;
    trail_->blend = Canvas::Add;
}

void ProgressBar::setFill(std::string_view name) {
    picture_ = findTexture(name);
    for (Sprite* sprite : {fill_, trail_}) sprite->setTexture(picture_);
}

void ProgressBar::onTick(float dt) {
    if (shown() >= lost_ || !trail) {
        lost_ = shown();
        wait_ = 0.3f;
    } else if ((wait_ -= dt) <= 0) {
        // After the wait of 0.3 seconds the trail shrinks by four times the gap per second, but at
        // least by 0.4: a gap of 0.5 closes at 2 per second, one of 0.05 at 0.4.
        lost_ = std::max(shown(), lost_ - dt * std::max(0.4f, (lost_ - shown()) * 4));
    }
}

void ProgressBar::arrange() {
    back_->setSize(size());
    back_->position = rect().center();
    show(*fill_, shown());
    show(*trail_, lost_);
}

void ProgressBar::show(Sprite& sprite, float part) {
    sprite.visible = picture_ && part > 0;
    if (!sprite.visible) return;
    Rect r{edge.left, edge.bottom, size().width - edge.left - edge.right, size().height - edge.top - edge.bottom};
    // Even the first percent of a stretched picture is wide enough for its round ends.
    bool flat = toward == Right || toward == Left, stretches = picture_->stretch != Insets{};
    // For an area 200 wide and 20 high the least is 0.1 * 0.7 = 0.07, so 1 percent is drawn as 7.
    float least = stretches ? std::min(1.f, (flat ? r.height / r.width : r.width / r.height) * 0.7f) : 0;
    part = std::max(part, least);
    Rect cut = {0, 0, flat ? part : 1, flat ? 1 : part};
    // Filling to the left, a part of 0.25 covers the width from 0.75 to 1.
    if (toward == Left) cut.x = 1 - part;
    if (toward == Down) cut.y = 1 - part;
    Size s = picture_->size;
    // The same cut is taken from the picture, so that it is uncovered and not squeezed.
    if (!stretches) sprite.setPart({cut.x * s.width, cut.y * s.height, cut.width * s.width, cut.height * s.height});
    sprite.setSize({cut.width * r.width, cut.height * r.height});
    sprite.position = {r.x + (cut.x + cut.width / 2) * r.width, r.y + (cut.y + cut.height / 2) * r.height};
}

void ProgressRing::setFill(std::string_view name) {
    picture_ = findTexture(name);
    if (size() == Size{}) setSize(picture_->size);
}

void ProgressRing::arrange() {
    back_->setSize(size());
    back_->position = rect().center();
}

void ProgressRing::paint(Canvas& canvas, const Transform& t, Color tint, bool grey) {
    if (!picture_ || shown() <= 0) return;
    constexpr float pi = std::numbers::pi_v<float>;
    std::vector<Vertex> fan;
    std::vector<int> indices;
    auto put = [&](Point p) {  // from the centre, in halves of the size
        // The picture's y runs down, the node's runs up.
        Point uv{(1 + p.x) / 2, (1 - p.y) / 2};
        fan.push_back({t({uv.x * size().width, (1 - uv.y) * size().height}), tint, uv});
    };
    put({0, 0});
    // To the square's border at the start, at each corner and at the end.
    float end = shown() * 2 * pi;
    // Angles run clockwise from the top, and those past `end` are pulled back to it. At a share of
    // 0.25 the last four points coincide, and the triangles between them have no area.
    for (float angle : {0.f, pi / 4, pi * 3 / 4, pi * 5 / 4, pi * 7 / 4, end}) {
        angle = std::min(angle, end);
        Point way{std::sin(angle), std::cos(angle)};
        // Lengthens the direction until it meets the square: at 45 degrees (0.71, 0.71) becomes
        // (1, 1).
        put(way * (1 / std::max(std::abs(way.x), std::abs(way.y))));
        if (int n = int(fan.size()); n > 2) indices.insert(indices.end(), {0, n - 2, n - 1});
    }
    canvas.triangles((grey ? greyTexture(picture_) : picture_).get(), fan, indices);
}
