/*
 * Moves a figure along a straight trip while arrows stream ahead of it to the goal. `walk` sets
 * the trip and aims the arrows; each tick then derives the figure's place from the end time
 * instead of adding up steps, so slow frames cause no lag.
 */
#include "game/homeland/wild/wild_walker.h"

#include "engine/scene/layout/layout.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/window/hero_avatar.h"
#include "game/homeland/state/home_handler.h"

constexpr int Arrows = 40;
constexpr float ArrowGap = 20, DriftSpeed = 45, FigureScale = 0.5f;

WildWalker::WildWalker(bool isBoss) : nodeArrow(add()), carrier_(adopt(loadLayout("homeland/wild_walker"))) {
    visible = false;
    carrier_.state("", isBoss ? "boss" : "scout");
    auto* picture = isBoss ? "image/tz_homeland/wild/wild_arrow_red.png" : "image/tz_homeland/wild/wild_arrow.png";
    for (int n = 0; n < Arrows; ++n) nodeArrow.add<Sprite>(picture).anchor = {1, 0.5f};
}

void WildWalker::walk(Trip trip, std::function<void()> onTap, int heroTid) {
    trip_ = trip;
    visible = trip.seconds > 0;
    carrier_.onTap("walker", std::move(onTap));
    if (heroTid) {
        auto& scout = carrier_.part<qnHeroAvatar>("scout");
        scout.refresh(heroTid);
        scout.playMoveAnimation();
        scout.scale = {trip.to.x > trip.from.x ? -FigureScale : FigureScale, FigureScale};
    }
    Point way = trip.to - trip.from;
    // The goal is the arrows' origin, so those behind it have a negative x.
    nodeArrow.position = trip.to;
    nodeArrow.rotation = -std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>;
    onTick(0);
}

void WildWalker::onTick(float dt) {
    if (!visible) return;
    double left = secondsUntil(trip_.endTm);
    if (left <= 0) return halt();
    double walks = 1 - left / trip_.seconds;
    // Only the fraction counts, which keeps the figure on the line: with 150 seconds left of a
    // 100-second trip, `walks` is -0.5 and the figure stands halfway.
    carrier_.root().position = trip_.from + (trip_.to - trip_.from) * float(walks - std::floor(walks));
    carrier_.text("time", homeDuration(left));
    driftArrows(dt);
}

void WildWalker::driftArrows(float dt) {
    // Wraps after one gap, where each arrow takes its neighbour's place and the jump can't be
    // seen.
    drift_ = std::fmod(drift_ + DriftSpeed * dt, ArrowGap);
    float distance = (trip_.to - figurePlace()).length(), x = drift_;
    for (Node* arrow : nodeArrow.children()) {
        arrow->position.x = x;
        // Hides arrows the figure has passed: at 100 from the goal, only those beyond -80 show.
        arrow->visible = x > ArrowGap - distance;
        x -= ArrowGap;
    }
}
