/*
 * Turns the horizontal place of one finger into a number between min and max, and lays out three
 * sprites as bar, fill and knob to show it. Touches reach the value through change, which reports
 * and fires onChange if the stored value differs afterwards, while a direct setValue does neither.
 * The value from before the touch is kept, so that a cancelled touch can put it back.
 */
#include "engine/scene/slider.h"

#include "engine/scene/layout/tag.h"

static LayoutTag<Slider> tag{"slider",
                             {{"picture", &Slider::setPicture},
                              {"fill", &Slider::setFill},
                              {"knob", &Slider::setKnob},
                              {"min", &Slider::min},
                              {"max", &Slider::max},
                              {"step", &Slider::step},
                              {"value", &Slider::setValue},
                              {"sound", &Slider::sound}}};

Slider::Slider() : bar_(&add<Sprite>()), fill_(&add<Sprite>()), knob_(&add<Sprite>()) {}

void Slider::setValue(float value) {
    // Steps count from min, not from 0: with min 1 and step 2, 4.2 becomes 1 + round(1.6) * 2 = 5.
    // Rounding comes before the clamp, so a step past max ends at max.
    if (step > 0) value = min + std::round((value - min) / step) * step;
    // The inner max keeps the bounds in order for the clamp; a max below min yields min.
    value_ = std::clamp(value, min, std::max(min, max));
}

void Slider::change(float to) {
    float last = value_;
    setValue(to);
    if (value_ == last) return;
    report("change");
    fire(onChange, value_);
}

bool Slider::onTouchBegan(const Touch& touch) {
    // A second finger, or one on a disabled slider, still counts as taken but moves nothing.
    if (!enabled() || finger_ >= 0) return true;
    finger_ = touch.id;
    before_ = value_;
    sink(*knob_);
    report("down");
    // The knob jumps to the finger at once, so before_ has to be saved by now.
    onTouchMoved(touch);
    return true;
}

void Slider::onTouchMoved(const Touch& touch) {
    if (touch.id == finger_) change(min + ownPoint(touch.position).x / std::max(1.f, size().width) * (max - min));
}

void Slider::onTouchEnded(const Touch& touch) {
    if (touch.id != finger_) return;
    finger_ = -1;
    spring(*knob_);
    report("up");
}

void Slider::onTouchCancelled(const Touch& touch) {  // the player is scrolling the list around it
    // Comes before onTouchEnded, which clears finger_.
    if (touch.id == finger_) change(before_);
    onTouchEnded(touch);
}

bool Slider::takesOver(const Touch& touch) {
    Point way = touch.position - touch.start;
    return touch.id == finger_ && std::abs(way.x) > std::abs(way.y);
}

void Slider::arrange() {
    Size s = size();
    float part = max > min ? (value_ - min) / (max - min) : 0, y = s.height / 2;
    float thickness = bar_->texture() ? std::min(bar_->texture()->size.height, s.height) : s.height;
    bar_->setSize({s.width, thickness});
    bar_->position = {s.width / 2, y};
    fill_->setSize({s.width * part, thickness});
    fill_->position = {s.width * part / 2, y};
    knob_->position = {s.width * part, y};
}
