/*
 * Keeps the scale of the content and the scroll position in step, so that a chosen point of the
 * map stays at a chosen place in the view. Fingers are remembered by id: one alone drags through
 * ScrollView, two pinch. Pinching, the wheel, animations and resizing all end in put, which sets
 * scale and position together.
 */
#include "engine/scene/zoom_map.h"

float ZoomMap::allowed(float zoom) const {
    Size map = content().size();
    // The zoom at which the map just covers the view both ways. A view of 800x600 on a map of
    // 1000x1000 gives 0.8, which then replaces a `least` of 0.5, and also `most` if that is lower.
    float fills = std::max(size().width / std::max(1.f, map.width), size().height / std::max(1.f, map.height));
    return std::clamp(zoom, std::max(least, fills), std::max({most, least, fills}));
}

Point ZoomMap::mapPoint(Point inView) const { return (inView - getContentOffset()) * (1 / zoom()); }

void ZoomMap::put(Point onMap, Point inView, float zoom) {
    content().scale = {zoom, zoom};
    Point offset = inView - onMap * zoom;
    x_.stop(std::clamp(-offset.x, 0.f, end().x));
    y_.stop(std::clamp(offset.y - size().height + reach().height, 0.f, end().y));
}

void ZoomMap::focus(Point onMap, float to, float time, std::optional<Point> inView) {
    halt();
    wheeled_.reset();
    // `from` is where the point is in the view now, so the animation begins without a jump.
    Point goal = inView.value_or(rect().center()), from = getContentOffset() + onMap * zoom();
    to = allowed(to);
    if (time <= 0) return put(onMap, goal, to);
    auto step = [=, this, before = zoom()](Node&, float part) {
        put(onMap, from + (goal - from) * part, before + (to - before) * part);
        if (part == 1) wheeled_.reset();
    };
    run(tween(time, step, Ease::InOut), "scroll");
}

bool ZoomMap::onTouchBegan(const Touch& touch) {
    // Reset just when a first finger comes down, so that after a pinch neither finger counts as a
    // tap.
    if (fingers_.empty()) pinched_ = false;
    fingers_[touch.id] = ownPoint(touch.position);
    return true;
}

bool ZoomMap::takesOver(const Touch& touch) {
    // Whether there is another finger besides this one, which may not be recorded yet: with 4
    // recorded, 7 finds 1 > 0; with itself alone, 1 > 1 fails.
    bool second = fingers_.size() > std::size_t(fingers_.contains(touch.id));
    if (!(movable && second) && !ScrollView::takesOver(touch)) return false;
    finger_ = touch.id;
    // A touch that began on a node of the map has no entry yet. Its previous place lets the coming
    // move measure a distance.
    fingers_.try_emplace(touch.id, ownPoint(touch.previous));
    return true;
}

void ZoomMap::onTouchMoved(const Touch& touch) {
    if (fingers_.size() > 1) pinch(touch);
    else ScrollView::onTouchMoved(touch);
    // Stored last, because pinch needs the place from before this move.
    fingers_[touch.id] = ownPoint(touch.position);
}

void ZoomMap::pinch(const Touch& touch) {
    auto other = std::ranges::find_if(fingers_, [&](auto& finger) { return finger.first != touch.id; });
    Point before = fingers_[touch.id], now = ownPoint(touch.position), still = other->second;
    // Below 20 points a distance counts as 20, so that fingers close together don't make the zoom
    // leap: from 2 to 10 apart changes nothing, from 100 to 150 zooms by 1.5.
    float apart = std::max(20.f, (before - still).length()),
          wanted = zoom() * std::max(20.f, (now - still).length()) / apart;
    halt();
    pinched_ = true;
    // The map point that was midway between the fingers goes to their new middle, so two fingers
    // also drag.
    put(mapPoint((before + still) * 0.5f), (now + still) * 0.5f,
        std::clamp(wanted, allowed(0) - give, allowed(1e6f) + give));
}

void ZoomMap::letGo(int finger) {
    if (!fingers_.erase(finger)) return;
    finger_ = fingers_.empty() || !pinched_ ? -1 : fingers_.begin()->first;  // the other finger drags on
    // Brings a zoom that was pushed past the limits back to the nearest one.
    if (zoom() != allowed(zoom())) focus(mapPoint(rect().center()), zoom(), 0.2f);
}

void ZoomMap::onTouchEnded(const Touch& touch) {
    // Read before letGo, which changes finger_. A finger that dragged the view doesn't tap.
    bool taps = finger_ != touch.id && !pinched_;
    letGo(touch.id);
    if (taps) fire(onTap, mapPoint(ownPoint(touch.position)));
}

void ZoomMap::onTouchCancelled(const Touch& touch) { letGo(touch.id); }

void ZoomMap::onExit() {
    fingers_.clear();
    ScrollView::onExit();
}

void ZoomMap::arrange() {
    Size room = parent() && !layout ? parent()->size() : Size{};
    if (room != Size{} && room != size()) {
        // Has to be read before setSize, which moves the centre.
        Point middle = mapPoint(rect().center());
        setSize(room);
        focus(middle, zoom(), 0);
    }
    ScrollView::arrange();
}

bool ZoomMap::onWheel(Point screen, float lines) {
    if (!movable) return false;
    // Builds on the zoom that the running animation is heading for: two quick lines from 1 reach
    // 1.15 * 1.15 = 1.3225, however far the first has got.
    float to = allowed(wheeled_.value_or(zoom()) * std::pow(1.15f, lines));
    Point at = ownPoint(screen);
    focus(mapPoint(at), to, 0.15f, at);
    // Set after focus, which clears it.
    wheeled_ = to;
    return true;
}
