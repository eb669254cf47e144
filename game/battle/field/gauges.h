// What the bars of a battle have in common.
#pragma once
#include "engine/scene/progress.h"

inline constexpr float HealthSlide = 0.35f;  // how many seconds a bar takes to reach its new value

// May be called every frame: a bar already heading for that value is left alone. A new bar fills up from empty.
void slideTo(Gauge& bar, double percent, float time = HealthSlide);

// Health is two bars, the upper half on top of the lower, for bosses and in battles between players.
struct HealthLayers {
    double upper, lower;  // percent
    bool operator==(const HealthLayers&) const = default;
};
HealthLayers healthLayers(int percent, bool two);

// Large amounts of health, one bar at a time: each section has the next of five colours and drains over the one below.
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
