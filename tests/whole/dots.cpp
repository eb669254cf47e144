/*
 * Walks through windows by their dots: in each one it claims awards, tries the given buttons, then
 * touches the next node that wears a dot. If this opens another window, followDots() calls itself
 * there and afterwards goes back. wearsDot() picks the nodes and isOffered() the buttons worth
 * pressing. Each call remembers the places it has touched, so a dot that stays on isn't touched
 * endlessly.
 */
#include "tests/whole/dots.h"

// A "new" tag counts as a dot. The secret book's dot doesn't: it appears in many windows, and leads away from them.
static bool isDot(Node* mark) {
    bool isMark = mark->id == "dot" || mark->id.starts_with("ui/dot") || mark->id.starts_with("ui/new");
    return mark->visible && isMark && !mark->id.ends_with(" on miji") && !mark->id.ends_with(" on btnMiji");
}

bool wearsDot(Node& node) { return std::ranges::any_of(node.children(), isDot) && isWindowsOwn(node); }

bool isOffered(Node& node) {
    auto* button = dynamic_cast<Button*>(&node);
    if (!button || !button->enabled() || button->grey) return false;
    return button->title() != "Go" && button->title().find('$') == std::string::npos;
}

// Screen position and the ids up to the root together, so that list entries with the same ids are
// still told apart.
static std::string placeOf(Node& node) {
    std::string place = format("%d %d", int(node.screenRect().x), int(node.screenRect().y));
    for (Node* above = &node; above; above = above->parent()) place += "/" + above->id;
    return place;
}

void followDots(Regular& game, const Buttons& buttons) {
    constexpr int Patience = 100;
    const std::string here = game.settledTop();
    std::set<std::string> touched;  // since the last change
    for (int steps = 0, changes = game.changes(); steps < Patience && game.top() == here; ++steps) {
        game.claimAll();
        for (auto& button : buttons) game.repeat(button, isOffered);
        // After a change, a dot that was touched in vain may lead somewhere, so all are tried
        // again.
        if (game.changes() > changes) touched.clear();
        changes = game.changes();
        Node* next = game.seek("*", [&](Node& node) { return wearsDot(node) && !touched.contains(placeOf(node)); });
        if (!next) return;
        touched.insert(placeOf(*next));
        game.touch(*next);
        // The main window is left out, or the walk would start over from there inside this one.
        if (game.settledTop() != here && game.top() != "tzMainWnd") followDots(game, buttons);
        game.backTo(here);
    }
}
