// A value that is dragged along a bar. The size is where a finger takes it: as high as the knob. The bar is as thick as
// its picture.
#pragma once
#include "engine/scene/button.h"

class Slider : public Control {
public:
    Slider();

    void setPicture(std::string_view name) { bar_->setPicture(name); }
    void setFill(std::string_view name) { fill_->setPicture(name); }  // the part before the knob
    void setKnob(std::string_view name) { knob_->setPicture(name); }

    float min = 0, max = 1;
    float step = 0;  // 0: continuous
    void setValue(float);
    float value() const { return value_; }
    std::function<void(float)> onChange;  // after a change by the player

    bool onTouchBegan(const Touch&) override;
    void onTouchMoved(const Touch&) override;
    void onTouchEnded(const Touch&) override;
    void onTouchCancelled(const Touch&) override;
    bool takesOver(const Touch&) override;
    void arrange() override;

private:
    void change(float to);

    Sprite *bar_, *fill_, *knob_;
    float value_ = 0, before_ = 0;
    int finger_ = -1;
};
