// What the bars of a battle have in common.
#pragma once
#include "engine/scene/progress.h"

inline constexpr float HealthSlide = 0.35f;  // seconds in which a bar runs to its new value

// May be called in every frame: a bar that is on its way there is left alone. A new bar fills from empty.
void slideTo(Gauge& bar, double percent, float time = HealthSlide);

// The health of players' heroes against each other, and of bosses, is two bars: the upper half lies over the lower.
struct HealthLayers {
    double upper, lower;  // percent
    bool operator==(const HealthLayers&) const = default;
};
HealthLayers healthLayers(int percent, bool two);

// Much health, a bar at a time: each section has the next of five colours and drains over the one before.
// As a tag: <sections width="fill" height="34"/>
class SectionBar : public Node {
public:
    SectionBar();
    void show(int section, double percent, bool overAnother);
    void arrange() override;
    int colour() const { return colour_; }  // 1 to 5
    double percent() const { return top_.value() * 100.; }

private:
    ProgressBar &beneath_, &top_;
    int colour_ = 0;
};
