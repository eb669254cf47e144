// Bars and rings that show a share of something. Changes are animated.
#pragma once
#include "engine/scene/sprite.h"

class Gauge : public Node {
public:
    void setValue(float part, float time = 0.4f);  // 0 to 1; the first value shows at once
    float value() const { return value_; }
    float shown() const { return shown_; }  // moves towards the value

private:
    float value_ = 0, shown_ = 0;
    bool fresh_ = true;
};

// The size is the bar's. A fill that can't be stretched is uncovered instead.
class ProgressBar : public Gauge {
public:
    enum Toward { Right, Left, Up, Down };

    ProgressBar();
    void setPicture(std::string_view name) { back_->setPicture(name); }  // behind the fill
    void setFill(std::string_view name);
    Toward toward = Right;
    Insets edge{3, 3, 3, 3};  // between the bar and its fill
    bool trail = false;       // what was lost stays visible for a moment, but pale: for health

    void onTick(float dt) override;
    void arrange() override;

private:
    void show(Sprite&, float part);

    Sprite *back_, *trail_, *fill_;
    TextureRef picture_;
    float lost_ = 0, wait_ = 0;
};

// Its fill is uncovered like a clock face: round progress, or the shade over a skill that recharges.
class ProgressRing : public Gauge {
public:
    ProgressRing() : back_(&add<Sprite>()) { back_->setOrder(-1); }
    void setPicture(std::string_view name) { back_->setPicture(name); }  // behind the fill
    void setFill(std::string_view name);

    void arrange() override;
    void paint(Canvas&, const Transform&, Color, bool grey) override;

private:
    Sprite* back_;
    TextureRef picture_;
};
