/*
 * Turns amounts of health into bar positions: `slideTo` moves a single bar, and `SectionBar` uses
 * it to drain one coloured bar over the next.
 */
#include "game/battle/field/gauges.h"

#include "engine/scene/layout/tag.h"

constexpr std::array SectionFills{"ui/bar_red", "ui/bar_orange", "ui/bar_green", "ui/bar_blue", "ui/bar_purple"};
constexpr int Colours = int(SectionFills.size());

static LayoutTag<SectionBar> tag{"sections"};

void slideTo(Gauge& bar, double percent, float time) {
    float part = std::clamp(float(percent / 100), 0.f, 1.f);
    if (part == bar.value()) return;
    // Stops the bar at what it shows now, so a change in mid-slide continues from there.
    bar.setValue(bar.shown(), 0);
    bar.setValue(part, time);
}

HealthLayers healthLayers(int percent, bool two) {
    if (!two) return {double(percent), 0};
    if (percent > 50) return {2. * percent - 100, 100};
    return {0, 100. * percent / (100 - percent)};
}

SectionBar::SectionBar() : beneath_(add<ProgressBar>()), top_(add<ProgressBar>()) {
    beneath_.setPicture("ui/bar");
    top_.trail = true;
}

void SectionBar::show(int section, double percent, bool overAnother) {
    // Section 1 is red, and 6 is red again.
    int index = (section + Colours - 1) % Colours;
    // A new colour starts full and then drains to `percent`. Sections five apart share a colour,
    // so between them the bar just slides.
    if (colour_ != index + 1) {
        colour_ = index + 1;
        top_.setFill(SectionFills[index]);
        top_.setValue(1, 0);
        beneath_.setFill(SectionFills[(index + Colours - 1) % Colours]);
    }
    slideTo(beneath_, overAnother ? 100 : 0, 0);
    slideTo(top_, percent);
}

void SectionBar::arrange() {
    for (ProgressBar* bar : {&beneath_, &top_}) {
        bar->setSize(size());
        bar->position = rect().center();
    }
}
