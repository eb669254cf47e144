#include "engine/scene/last_tap.h"

#include "engine/base/clock.h"
#include "engine/scene/button.h"
#include "engine/scene/list.h"
#include "engine/scene/stage.h"

constexpr double Hasty = 0.4;      // seconds between two taps
constexpr double Swing = 1;        // the same for whoever taps on and on
constexpr double Reaction = 0.25;  // seconds in which nobody can stop a finger
constexpr double Expected = 0.15;  // the same for whoever has just tapped elsewhere, and expects something new
constexpr float Finger = 0.04f;    // its width, as a part of the screen's height

static struct {
    Weak<Node> thing;
    std::string title;  // after the tap
    Point at;
    double time = -INFINITY;
    bool asked = false;   // sent a request
    bool goesOn = false;  // the finger taps on and on: an eager button, or at a price that has come there
} last;

namespace {
struct Change {
    Weak<Node> place;
    double time;
    std::optional<std::string> before;  // what it looked like; none: something else, in any case
};
}
static std::vector<Change> changes;  // the recent ones

static bool isRecent(double time, double within = Hasty) { return std::abs(getGlobalTime() - time) <= within; }

static bool isSamePlace(Point a, Point b) { return (a - b).length() <= Finger * stage().scene()->size().height; }

static std::string titleOf(const Node* node) {
    auto* button = dynamic_cast<const Button*>(node);
    return button ? button->title() : "";
}

static bool showsPrice(const Button& button) {
    const Node* cost = button.find("cost");
    return cost && cost->visible;
}

// --- what was tapped

Weak<Node> tappedThing(Node& taker, Point at) {
    if (auto* list = dynamic_cast<ListView*>(&taker))
        for (auto [row, end] = list->inSight(); row <= end; ++row)
            if (Node* cell = list->cell(row); cell && cell->contains(at)) return cell;
    return &taker;
}

void noteTap(const Weak<Node>& thing, Point at) {
    auto* button = dynamic_cast<const Button*>(thing.get());
    const bool goesOn = button && button->eager && last.thing.get() == button && isRecent(last.time, Swing);
    last = {thing, titleOf(button), at, getGlobalTime(), !stage().touchEnabled, goesOn};
}

void noteWaiting() {
    if (!isRecent(last.time)) return;
    last.time = getGlobalTime();
    last.asked = true;
}

void forgetLastTap() {
    last.time = -INFINITY;
    changes.clear();
}

// --- what has changed

static void collectLook(const Node& node, std::string& look) {
    if (auto* label = dynamic_cast<const Label*>(&node))
        std::ranges::copy_if(label->text(), std::back_inserter(look),
                             [typed = label->style().plain](char c) { return typed || c < '0' || c > '9'; });
    if (auto* sprite = dynamic_cast<const Sprite*>(&node); sprite && sprite->texture()) look += sprite->texture()->name;
    for (const Node* child : node.children()) collectLook(*child, look);
}
static std::string lookOf(const Node& node) {
    std::string look;
    collectLook(node, look);
    return look;
}

static void note(Change change) {
    std::erase_if(changes, [](auto& old) { return !old.place || !isRecent(old.time); });
    changes.push_back(std::move(change));
}
void noteChange(Node& place) { note({&place, getGlobalTime(), {}}); }
void noteRefill(Node& place) { note({&place, getGlobalTime(), lookOf(place)}); }

static bool hasChanged(const Node& place, double since) {
    return std::ranges::any_of(changes, [&](auto& change) {
        return change.place.get() == &place && change.time >= since &&
               (!change.before || *change.before != lookOf(place));
    });
}

// ---

bool judgeTouch(Node& taker, Point at) {
    const Node& thing = *tappedThing(taker, at);
    double since = getGlobalTime() - (isRecent(last.time) ? Expected : Reaction);
    const bool isNeighbour = last.thing && isReached(*last.thing) && !thing.contains(last.at);
    const bool isOther = last.thing.get() != &thing || last.title != titleOf(&thing);
    if (isRecent(last.time, isOther && last.goesOn ? Swing : Hasty) && isSamePlace(at, last.at) && !isNeighbour) {
        auto* button = dynamic_cast<const Button*>(&thing);
        if (isOther) {
            last.goesOn |= button && showsPrice(*button);
            return false;
        }
        if (button && button->eager) return true;
        if (last.asked) return false;
        since = std::min(since, last.time);
    }
    for (const Node* node = &thing; node; node = node->parent())
        if (hasChanged(*node, since)) return false;
    return true;
}
