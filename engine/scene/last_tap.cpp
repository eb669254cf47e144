#include "engine/scene/last_tap.h"

#include "engine/base/clock.h"
#include "engine/scene/layout/element.h"
#include "engine/scene/stage.h"

constexpr double Hasty = 0.4;  // seconds between two taps
constexpr float Finger = 60;   // greatest distance between them

static struct {
    Weak<Node> what;
    std::string title;  // after the tap
    Point at;
    double time = -INFINITY;
    bool asked = false;  // sent a request
} last;

static bool isHasty() { return std::abs(getGlobalTime() - last.time) <= Hasty; }

static bool isEager(const Node& node) {
    return node.layout && std::ranges::any_of(node.layout->sets, [](auto& set) { return set.first->name == "eager"; });
}

void noteTap(const Weak<Node>& what, Point at, std::string title) {
    last = {what, std::move(title), at, getGlobalTime(), !stage().touchEnabled};
}

void noteWaiting() {
    if (!isHasty()) return;
    last.time = getGlobalTime();
    last.asked = true;
}

bool isMeant(const Node& what, Point at, std::string_view title) {
    if (!isHasty() || !what.contains(last.at) || (at - last.at).length() > Finger) return true;
    return last.what.get() == &what && last.title == title && (!last.asked || isEager(what));
}

void forgetLastTap() { last.time = -INFINITY; }
