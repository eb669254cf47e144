/*
 * Scrolls a content node inside a clipped view by finger, wheel or code. How far it has gone from
 * the top left is kept in `x_` and `y_`; drags, glides and travels change these, and `arrange`
 * turns them into the content's position at the end of a tick. `takesOver` decides when a finger
 * belongs to the view, and `finger_` holds its id until it is lifted, or -1 for none.
 */
#include "engine/scene/scroll.h"

namespace {

constexpr float WheelStep = 90;
constexpr float ShadeWidth = 22;

// Darkens the edges that have more behind them.
class Shade : public Node {
public:
    explicit Shade(ScrollView& view) : view_(view) {}

    void paint(Canvas& canvas, const Transform& t, Color, bool) override {
        Size s = size();
        Point at = view_.scrolled(), rest = view_.end() - at;
        edge(canvas, t, at.y, {0, s.height}, {s.width, 0}, {0, -1});
        edge(canvas, t, rest.y, {0, 0}, {s.width, 0}, {0, 1});
        edge(canvas, t, at.x, {0, 0}, {0, s.height}, {1, 0});
        edge(canvas, t, rest.x, {s.width, 0}, {0, s.height}, {-1, 0});
    }

private:
    // Fades inward, and towards both ends, so that no corner shows.
    void edge(Canvas& canvas, const Transform& t, float hidden, Point from, Point along, Point inward) {
        if (hidden < 1) return;
        constexpr int Steps = 12;
        std::vector<Vertex> strip;
        std::vector<int> indices;
        for (int i = 0; i <= Steps; ++i) {
            // Full strength needs 60 hidden units: with 30, the middle of the edge gets 0.5 and
            // both ends get 0.
            Color dark =
                view_.shade.withAlpha(std::min(1.f, hidden / 60) * std::sin(i * std::numbers::pi_v<float> / Steps));
            Point at = from + along * (float(i) / Steps);
            strip.insert(strip.end(), {{t(at), dark, {}}, {t(at + inward * ShadeWidth), dark.withAlpha(0), {}}});
            if (int n = 2 * i; i > 0) indices.insert(indices.end(), {n - 2, n - 1, n, n, n - 1, n + 1});
        }
        canvas.triangles(nullptr, strip, indices);
    }
    ScrollView& view_;
};

}

ScrollView::ScrollView(Axes axes) : axes(axes) {
    clips = realTime = true;
    // Order 1 keeps the shade above the content, which has order 0 and may be replaced later.
    overlay_ = &adopt(std::make_unique<Shade>(*this), 1);
    overlay_->anchor = {0, 0};
    setContent(std::make_unique<Node>());
}

void ScrollView::setContent(std::unique_ptr<Node> content) {
    if (content_) std::exchange(content_, nullptr)->remove();
    content->anchor = {0, 0};
    content_ = &adopt(std::move(content));
}

Size ScrollView::reach() const {
    return {content_->size().width * content_->scale.x, content_->size().height * content_->scale.y};
}

Point ScrollView::end() const {
    // Content 1000 high in a view of 400 can go 600. Content that fits, or an axis that isn't
    // allowed, gives 0.
    return {axes & Horizontal ? std::max(0.f, reach().width - size().width) : 0,
            axes & Vertical ? std::max(0.f, reach().height - size().height) : 0};
}

void ScrollView::halt() {
    stop("scroll");
    wheeled_.reset();
    x_.stop(x_.at);
    y_.stop(y_.at);
}

void ScrollView::travel(std::function<Point()> to, float time, std::function<void()> arrived) {
    halt();
    auto step = [this, to, before = 0.f](Node&, float part) mutable {
        // When `part` goes from 0.2 to 0.6, the step covers 0.4 / 0.8, half of what is left. So
        // the goal, asked for anew in each step, may move on the way. The last step takes all the
        // rest, without dividing by 0.
        float share = part < 1 ? (part - before) / (1 - before) : 1;  // of the remaining way
        Point goal = to(), end = ScrollView::end();
        x_.stop(x_.at + (std::clamp(goal.x, 0.f, end.x) - x_.at) * share);
        y_.stop(y_.at + (std::clamp(goal.y, 0.f, end.y) - y_.at) * share);
        before = part;
    };
    // `arrived` is part of the same named action, so a halt on the way drops it.
    run(sequence(tween(time, step, Ease::Out), call(std::move(arrived))), "scroll");
}

void ScrollView::scrollTo(Point to, float time) {
    if (time > 0) return travel([to] { return to; }, time, [this] { wheeled_.reset(); });
    halt();
    x_.stop(std::clamp(to.x, 0.f, end().x));
    y_.stop(std::clamp(to.y, 0.f, end().y));
}

bool ScrollView::shows(const Rect& part) const {
    Point scale = content_->scale, at = getContentOffset();
    Rect seen = Transform{scale.x, 0, 0, scale.y, at.x, at.y}.box(part);
    return seen.x >= -1 && seen.y >= -1 && seen.right() <= size().width + 1 && seen.top() <= size().height + 1;
}

Point ScrollView::middle(const Rect& part) const {
    Point center = part.center(), scale = content_->scale;
    // The content counts y from its bottom, scrolling counts from its top: a centre at 700 of 1000
    // in a view of 400 gives 300 - 200 = 100. `scrollTo` clamps the result.
    return {center.x * scale.x - size().width / 2, (content_->size().height - center.y) * scale.y - size().height / 2};
}

void ScrollView::reveal(const Rect& part, float time) {
    if (!shows(part)) scrollTo(middle(part), time);
}

void ScrollView::reveal(const Node& child, float time) {
    reveal((content_->toScreen().inverse() * child.toScreen()).box(child.rect()), time);
}

// For content 1000 high in a view of 400, y is -600 at the start, where both tops meet, and 0 when
// scrolled to the end.
Point ScrollView::getContentOffset() const { return {-x_.at, size().height - reach().height + y_.at}; }

void ScrollView::setContentOffset(Point offset, float time) {
    scrollTo({-offset.x, offset.y - size().height + reach().height}, time);
}

bool ScrollView::takesOver(const Touch& touch) {
    if (!movable) return false;
    if (finger_ >= 0) return finger_ != touch.id;  // while one finger drags, another one presses nothing
    Point way = ownPoint(touch.position) - ownPoint(touch.start);
    if (way == Point{}) {  // the finger has just come down: it stops a moving view, and presses nothing
        bool moving = std::max(std::abs(x_.speed), std::abs(y_.speed)) > 60;
        halt();
        if (moving) finger_ = touch.id;
        return moving;
    }
    bool upright = std::abs(way.y) >= std::abs(way.x);
    // A view that can't scroll in the finger's main direction refuses, so an ancestor that can may
    // take the touch.
    if (std::max(std::abs(way.x), std::abs(way.y)) < MOVE_TEST_DELTA || (upright ? end().y : end().x) <= 0)
        return false;
    finger_ = touch.id;
    return true;
}

void ScrollView::onTouchMoved(const Touch& touch) {
    if (touch.id != finger_) return;
    Point way = ownPoint(touch.position) - ownPoint(touch.previous);
    if (end().x > 0) x_.drag(-way.x, end().x, size().width, bounces);
    if (end().y > 0) y_.drag(way.y, end().y, size().height, bounces);
}

void ScrollView::onTouchEnded(const Touch& touch) {
    if (touch.id == finger_) finger_ = -1;
}

void ScrollView::onExit() {
    finger_ = -1;
    halt();
}

bool ScrollView::onWheel(Point, float lines) {
    // Counts from the last wheel goal: if the view has reached 40 on its way to 90, another line
    // leads to 180, not to 130.
    Point from = wheeled_.value_or(scrolled()), to = from;
    (end().y > 0 ? to.y : to.x) -= lines * WheelStep;
    to = {std::clamp(to.x, 0.f, end().x), std::clamp(to.y, 0.f, end().y)};
    if (!movable || to == from) return false;  // an outer view may have a use for it
    scrollTo(to, 0.15f);
    // Set after `scrollTo`, which resets it by way of `halt`.
    wheeled_ = to;
    return true;
}

void ScrollView::onTick(float dt) {
    if (finger_ >= 0) {
        x_.dragged(dt);
        y_.dragged(dt);
    } else {
        constexpr float Longest = 1 / 30.f;  // in one step, a long frame would throw it far past its end
        // A frame of 0.05 seconds becomes steps of about 0.033 and 0.017.
        do {
            x_.glide(std::min(dt, Longest), end().x, bounces);
            y_.glide(std::min(dt, Longest), end().y, bounces);
        } while ((dt -= Longest) > 0);
    }
}

void ScrollView::arrange() {
    arranged_ = size();
    overlay_->setSize(size());
    content_->position = getContentOffset();
    if (onScroll && scrolled() != last_) fire(onScroll);
    // Read after the callback, so a jump that the callback itself makes isn't reported again.
    last_ = scrolled();
}

void ScrollView::paint(Canvas&, const Transform&, Color, bool) {
    // Still in time for this frame, as the content is drawn after this call.
    if (size() != arranged_) arrange();  // a container has resized it after its turn
}

// Cuts what has been scrolled away, not the red point that hangs over a cell's corner.
Rect ScrollView::clipped() const {
    constexpr float Overhang = 14;
    if (axes == Both) return rect();
    const bool down = axes == Vertical;
    // A vertical view of 300 by 400 gets 14 more on both sides, and 14 above only until it is
    // scrolled; at the bottom it is cut exactly.
    const float left = down || x_.at <= 0 ? Overhang : 0, right = down ? Overhang : 0;
    const float above = !down || y_.at <= 0 ? Overhang : 0, below = down ? 0 : Overhang;
    return {-left, -below, size().width + left + right, size().height + below + above};
}
