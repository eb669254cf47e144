/*
 * Finds faults in a laid-out screen by geometry alone. It first walks the node tree in drawing
 * order and notes each visible text and button with the part of it that clipping leaves. Panels
 * met later strike out what they hide completely. Then it compares each noted item with the screen
 * and with those drawn after it, so the order of the list decides which of two lies on top.
 */
#include "engine/base/format.h"
#include "engine/scene/button.h"
#include "engine/scene/layout/box.h"
#include "engine/scene/layout/check.h"
#include "engine/scene/zoom_map.h"

namespace {

constexpr float Touching = 3;  // texts and buttons may overlap by this much

struct Seen {
    // The place is in the root's coordinates and already clipped, so a row scrolled half out of
    // its list counts only with its visible half.
    Node* node;
    Rect place;
    bool text;
};

std::string called(const Seen& seen) {
    auto* label = dynamic_cast<Label*>(seen.node);
    std::string name = seen.node->id;
    // A node without an id goes by the nearest id above it; the name stays empty if there is none.
    for (Node* node = seen.node; name.empty() && (node = node->parent());) name = node->id;
    std::string where = seen.node->layout ? seen.node->layout->where + ": " : "";
    return label ? format("%stext '%s' (%s)", where, label->text(), name) : format("%sbutton '%s'", where, name);
}

// A node counts as within itself.
bool within(const Node* inner, const Node* outer) {
    while (inner && inner != outer) inner = inner->parent();
    return inner;
}

bool covers(const Node& node) {
    if (auto* box = dynamic_cast<const Box*>(&node)) return box->picture() != nullptr;
    return dynamic_cast<const Fill*>(&node);
}

// All texts and buttons that the player sees, in drawing order.
class Look {
public:
    // The first clip is far larger than a screen; clipping to the root here would hide what sticks
    // out of it.
    explicit Look(Node& root) : back_(root.toScreen().inverse()) { see(root, {-1e6f, -1e6f, 2e6f, 2e6f}); }
    std::vector<Seen> seen;

private:
    void see(Node& node, Rect clip) {
        // Leaves out the whole subtree, not just this node.
        if (!node.visible || node.opacity <= 0.01f) return;
        if (dynamic_cast<ZoomMap*>(&node)) return;  // the player moves its content about
        if (dynamic_cast<Roaming*>(&node)) return;
        Rect place = (back_ * node.toScreen()).box(node.rect());
        if (node.clips) clip = clip.intersect(place);
        // Children with a negative order are drawn before their parent, so they must be noted
        // before it.
        for (Node* child : node.children())
            if (child->order() < 0) see(*child, clip);
        auto* label = dynamic_cast<Label*>(&node);
        if (label && label->text().empty()) return;
        Rect shown = place.intersect(clip);
        if (label || dynamic_cast<Button*>(&node)) {
            if (shown.width > Touching && shown.height > Touching) seen.push_back({&node, shown, label != nullptr});
        } else if (covers(node)) {  // a panel hides what lies completely beneath it
            // The list holds only what was drawn earlier. The panel's own children behind it are
            // kept.
            std::erase_if(seen, [&](const Seen& below) {
                return shown.intersect(below.place) == below.place && !within(below.node, &node);
            });
        }
        for (Node* child : node.children())
            if (child->order() >= 0) see(*child, clip);
    }
    Transform back_;
};

}

std::vector<std::string> layoutProblems(Node& root) {
    std::vector<std::string> problems;
    Look look(root);
    Rect screen = root.rect();
    for (std::size_t i = 0; i < look.seen.size(); ++i) {
        const Seen& one = look.seen[i];
        auto* label = dynamic_cast<Label*>(one.node);
        if (label && label->isCut()) problems.push_back(called(one) + " is cut");
        Rect in = one.place.intersect(screen);
        // A button 100 wide with 4 outside keeps 96, and 4 is more than 3, so it is reported. A
        // root without width skips this check.
        if (screen.width > 0 && (one.place.width - in.width > Touching || one.place.height - in.height > Touching))
            problems.push_back(called(one) + " leaves the screen");
        for (std::size_t j = i + 1; j < look.seen.size(); ++j) {
            const Seen& above = look.seen[j];
            Rect both = one.place.intersect(above.place);
            // A label inside its own button is no overlap.
            if (both.width <= Touching || both.height <= Touching || within(above.node, one.node)) continue;
            // A text or a small button may lie entirely on a larger one, but not across its edge.
            if (!one.text && both == above.place) continue;
            problems.push_back(format("%s lies over %s", called(above), called(one)));
        }
    }
    return problems;
}
