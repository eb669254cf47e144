/*
 * Shows a fractional digit by shifting two labels in a clipped node: turnTo sets their texts, and
 * arrange places them.
 */
#include "game/common/window/reel.h"

#include "engine/scene/layout/layout.h"
#include "engine/scene/layout/tag.h"

static LayoutTag<Reel> tag{"reel"};

namespace {
struct Rim : Node, Roaming {};
}

Reel::Reel() {
    clips = true;
    Node& rim = add<Rim>();
    for (Label*& face : faces_) face = static_cast<Label*>(&rim.adopt(loadLayout("common/reel_digit")));
    turnTo(0);
}

void Reel::turnTo(float digit) {
    at_ = std::max(0.f, digit);
    for (int next = 0; next < 2; ++next) faces_[next]->setText(std::to_string((int(at_) + next) % 10));
    arrange();
}

void Reel::arrange() {
    // At 9.5, `gone` is 0.5: the 9 is centred on the lower edge, the 0 on the upper one.
    float gone = at_ - std::floor(at_);
    for (int next = 0; next < 2; ++next) {
        faces_[next]->anchor = {0.5f, 0.5f};
        faces_[next]->position = {size().width / 2, size().height * (0.5f + float(next) - gone)};
    }
    faces_[1]->visible = gone > 0;
}
