/*
 * Lays out items around place_, a fractional index that dragging, sliding and filling change.
 * While the row moves, moveTo rounds place_ to get selected_ and reports a new one. A touch
 * becomes a drag only once takesOver accepts it; otherwise its end counts as a tap on the
 * frontmost item under the finger.
 */
#include "game/common/window/carousel.h"

#include "engine/scene/last_tap.h"
#include "engine/scene/layout/layout.h"
#include "engine/scene/layout/tag.h"

constexpr float InSight = 3.5f;   // items on each side
constexpr float Stretch = 25;     // how far the row can be pulled past its ends
constexpr float StretchStep = 5;  // how far one finger movement can pull it there
constexpr float SnapTime = 0.1f;  // seconds
constexpr float HandSide = 2;     // cards in sight on each side of a hand's middle
constexpr float Tilt = 6;         // degrees between two cards of a hand
constexpr float Sag = 7;          // how much lower its outer cards are
constexpr float Draw = 34;        // how far the chosen card comes out of it

static LayoutTag<Carousel> tag{"carousel", {{"spacing", &Carousel::spacing}, {"hand", &Carousel::hand}}};

void Carousel::fill(int count, const std::function<void(Panel, int)>& show) {
    for (; int(items_.size()) > count; items_.pop_back()) items_.back()->remove();
    while (int(items_.size()) < count) items_.push_back(&adopt(loadTemplate(*this)));
    for (int index = 0; index < count; ++index) {
        Panel item(*items_[index]);
        item.reset();
        show(item, index);
    }
    // A running slide would go on pulling place_ towards its old goal, which may lie past the new
    // end.
    halt();
    selected_ = std::min(selected_, last());
    place_ = float(selected_);
    if (count > 0) fire(onChange, selected_);
}

void Carousel::select(int index, float time) {
    float goal = float(std::clamp(index, 0, last()));
    halt();
    if (time <= 0) return moveTo(goal);
    auto slide = [this, from = place_, goal](Node&, float part) { moveTo(std::lerp(from, goal, part)); };
    gliding_ = true;
    run(sequence(tween(time, slide), call([this] { gliding_ = false; })), "slide");
}

// A stopped slide doesn't reach its last step, so gliding_ is cleared here; left set, it would
// block later touches.
void Carousel::halt() {
    stop("slide");
    gliding_ = false;
}

void Carousel::moveTo(float place) {
    // Stretch is a distance, place_ an index: at spacing 85 the row can go 25 / 85, about 0.29
    // items, past an end. Spacing must stay above 50, or rounding there could give an index
    // outside the row.
    place_ = std::clamp(place, -Stretch / spacing, float(last()) + Stretch / spacing);
    int nearest = int(std::lround(place_));
    if (nearest == std::exchange(selected_, nearest)) return;
    noteChange(*this);
    fire(onChange, nearest);
}

void Carousel::spread(Node& item, float index) const {
    // Limits how far the fan itself travels. With 7 cards its middle stays between 2 and 4; with 3
    // cards side is 1, both limits are 1, and only the drawn card changes. The min also keeps the
    // lower limit of the clamp from exceeding the upper one.
    float middle = float(last()) / 2, side = std::min(middle, HandSide);
    float aside = index - std::clamp(place_, side, float(last()) - side);
    // Falls from 1 at place_ to 0 one index away, so neighbours swap roles smoothly: at 2.25, card
    // 2 gets 0.75 and card 3 gets 0.25.
    float chosen = std::max(0.f, 1 - std::abs(index - place_));
    item.position = rect().center() + Point{aside * spacing, Draw * chosen - Sag * aside * aside};
    item.rotation = Tilt * aside * (1 - chosen);
    item.scale = Point{1, 1} * std::lerp(1 - shrink, 1.f, chosen);
    item.opacity = std::clamp(HandSide + 1 - std::abs(aside), 0.f, 1.f);
    item.visible = item.opacity > 0;
}

void Carousel::arrange() {
    for (std::size_t index = 0; index < items_.size(); ++index) {
        Node& item = *items_[index];
        float aside = float(index) - place_, far = std::abs(aside);
        item.anchor = {0.5f, 0.5f};
        item.position = rect().center() + Point{aside * spacing, 0};
        item.scale = Point{1, 1} * std::max(0.f, 1 - far * shrink);
        item.visible = far <= InSight;
        if (hand) spread(item, float(index));
        // Nearer items lie in front. Multiplying by spacing keeps fractions from being lost in the
        // int: at 85, distances 0.25 and 0.75 give -21 and -63.
        item.setOrder(-int(far * spacing));
    }
}

int Carousel::itemAt(Point screen) const {
    int found = -1;
    for (int index = 0; index < int(items_.size()); ++index) {
        const Node& item = *items_[index];
        if (item.visible && item.contains(screen) && (found < 0 || item.order() > items_[found]->order()))
            found = index;
    }
    return found;
}

bool Carousel::takesOver(const Touch& touch) {
    if (gliding_ || std::abs(ownPoint(touch.position).x - ownPoint(touch.start).x) < MOVE_TEST_DELTA) return false;
    return dragged_ = true;
}

void Carousel::onTouchMoved(const Touch& touch) {
    if (!dragged_) return;
    float goal = place_ - (ownPoint(touch.position).x - ownPoint(touch.previous).x) / spacing;
    float step = StretchStep / spacing;
    // Past an end, place_ itself is the starting limit, so each movement adds at most one step of
    // stretch, while moving back is not held up.
    moveTo(std::clamp(goal, std::min(place_, 0.f) - step, std::max(place_, float(last())) + step));
}

void Carousel::onTouchEnded(const Touch& touch) {
    if (dragged_) return onTouchCancelled(touch);
    if (int index = itemAt(touch.position); index >= 0 && !gliding_) select(index);
}

void Carousel::onTouchCancelled(const Touch&) {
    // selected_ is already the nearest index, so this only centres it. A touch that never became a
    // drag leaves the row alone.
    if (std::exchange(dragged_, false)) select(selected_, SnapTime);
}
