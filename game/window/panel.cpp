/*
 * Gives windows short calls to fill and drive the parts of a layout by id. A Panel refers to its
 * root; what must last, such as listeners, repeated calls, sequences and tabs, lives in one hidden
 * Upkeep node under that root. Copies of a Panel therefore share this state, and closures can hold
 * one by value. The node's tick drives the repeated calls and the sequences.
 */
#include "game/window/panel.h"

#include "engine/base/log.h"
#include "engine/scene/layout/layout.h"
#include "engine/scene/progress.h"
#include "game/foundation/state_machine.h"
#include "game/foundation/time_handler.h"
#include "game/text/formats.h"

// Sits unseen in the panel's root and does what was asked for, as long as the root is on the stage.
class Panel::Upkeep : public Node {
public:
    Upkeep() {
        id = "upkeep";
        visible = false;
    }
    Listeners listeners;
    std::map<std::string, std::function<void()>, std::less<>> everySecond;
    std::map<std::string, std::shared_ptr<Sequence>, std::less<>> sequences;

    struct Tabs {
        std::vector<std::string> ids;
        std::function<void(int)> chosen;
        std::function<bool(int)> opens;
        int selected = -1;
    } tabs;

    void onTick(float dt) override {
        if (g_GameStateMachine && g_GameStateMachine->isOneSecondPassed())
            for (auto& [name, f] : std::map(everySecond)) f();  // a copy: one may end another
        for (auto entry = sequences.begin(); entry != sequences.end();) {
            // Holding a share keeps the sequence alive through its own tick, even if a step calls
            // run for the same place.
            auto sequence = entry->second;  // a step may put another in its place
            sequence->tick(dt);
            // Looks at the entry afresh, so a sequence that was put in during the tick stays while
            // it runs.
            entry = entry->second->running() ? std::next(entry) : sequences.erase(entry);
        }
    }
};

// Searches the children and makes the node on first need, so even a plain query such as
// selectedTab may add it.
Panel::Upkeep& Panel::upkeep() const {
    for (Node* child : root_->inside().children())
        if (auto* found = dynamic_cast<Upkeep*>(child)) return *found;
    return root_->add<Upkeep>();
}

Listeners& Panel::listeners() const { return upkeep().listeners; }

// Gives the caller a hidden node in place of the missing part, so that a gap in a layout leads to
// a warning and the window goes on.
Node& Panel::makeUp(std::string_view id, std::unique_ptr<Node> node) const {
    warning("layout %s has no such part: %s", root_->layout ? root_->layout->where : root_->id, id);
    node->id = id;
    node->visible = false;
    return root_->adopt(std::move(node));
}

void Panel::text(std::string_view id, std::string_view text) const {
    Node& node = part(id);
    if (auto* label = dynamic_cast<Label*>(&node)) label->setText(text);
    else if (auto* button = dynamic_cast<Button*>(&node)) button->setTitle(text);
    else warning("%s shows no text", id);
}

void Panel::picture(std::string_view id, std::string_view name) const {
    Node& node = part(id);
    if (auto* button = dynamic_cast<Button*>(&node)) button->setPicture(name);
    else if (auto* box = dynamic_cast<Box*>(&node)) box->setPicture(name);
    else part<Sprite>(id).setPicture(name);
}
void Panel::state(std::string_view id, std::string_view name) const { setState(part(id), name); }
void Panel::bar(std::string_view id, double now, double full) const {
    // 30 of 120 gives 0.25 and 150 of 120 gives 1; a full of 0 or less gives an empty bar and
    // avoids the division.
    part<Gauge>(id).setValue(full > 0 ? float(std::clamp(now / full, 0., 1.)) : 0);
}

void Panel::enable(std::string_view id, bool on) const {
    auto& control = part<Button>(id);
    control.setEnabled(on);
    control.grey = !on;
}

void Panel::everySecond(std::string name, std::function<void()> f) const {
    // Called at once, so the part is right before the first second has passed. A later call with
    // the same name replaces the stored function.
    f();
    upkeep().everySecond[std::move(name)] = std::move(f);
}

PanelList Panel::list(std::string_view id) const { return PanelList(part<ListView>(id)); }

// Sits on the upper right corner of what it belongs to.
struct Badge : Sprite {
    Badge() : Sprite("ui/dot") {
        id = "badge";
        // One round takes 1.5 seconds: 0.3 to grow, 0.2 to shrink and 1 of rest.
        run(forever(sequence(scaleTo(0.3f, 1.15f), scaleTo(0.2f, 1), delay(1))));
    }
    // On a parent of 100 by 40 it sits at 97, 37.
    void arrange() override { position = {parent()->size().width - 3, parent()->size().height - 3}; }
};

void Panel::badge(std::string_view id, std::function<bool()> lit) const {
    Node& node = part(id);
    // A second call for the same part keeps its dot and only swaps the condition.
    if (!node.findAs<Badge>("badge")) node.adopt(std::make_unique<Badge>(), 1000);
    everySecond("badge " + std::string(id), [dot = node.findAs<Badge>("badge"), lit = std::move(lit)] { dot->visible = lit(); });
}

void Panel::countdown(std::string_view id, double end, std::function<void()> over) const {
    // The prefix keeps this apart from a badge on the same part, which is stored under its own
    // prefix.
    std::string name = "countdown " + std::string(id);
    everySecond(name, [*this, id = std::string(id), name, end, over = std::move(over)] {
        double left = end - g_Self::kTimeHandler->getServerTime();
        text(id, getPassTime1(left));
        if (left > 0) return;
        // Erasing the entry destroys the stored function and what it captured, so the callback is
        // copied out first.
        auto last = over;
        upkeep().everySecond.erase(name);
        if (last) last();
    });
}

void Panel::tabs(std::vector<std::string> ids, std::function<void(int)> chosen, std::function<bool(int)> opens) const {
    for (std::size_t i = 0; i < ids.size(); ++i) {
        part<Button>(ids[i]).sound = "tab";
        onTap(ids[i], [*this, i] { selectTab(int(i)); });
    }
    // No tab is selected after this, as selected starts again at -1; the caller picks the first
    // with selectTab.
    upkeep().tabs = {std::move(ids), std::move(chosen), std::move(opens)};
}

void Panel::selectTab(int index) const {
    auto& tabs = upkeep().tabs;
    // A refused index leaves the old tab and page as they were, and chosen isn't called.
    if (index < 0 || index >= int(tabs.ids.size()) || (tabs.opens && !tabs.opens(index))) return;
    tabs.selected = index;
    for (int i = 0; i < int(tabs.ids.size()); ++i) {
        part<Button>(tabs.ids[i]).setSelected(i == index);
        if (Node* page = root_->find(tabs.ids[i] + "_page")) page->visible = i == index;
    }
    // Comes last, so the callback already sees the new tab selected and its page visible.
    if (tabs.chosen) tabs.chosen(index);
}

int Panel::selectedTab() const { return upkeep().tabs.selected; }

Sequence& Panel::run(std::string_view place) const {
    auto& sequence = upkeep().sequences[std::string(place)];
    // Ends the earlier sequence at this place before a new one takes over, so that two never drive
    // it at once.
    if (sequence) sequence->end();
    sequence = std::make_shared<Sequence>(part(place));
    return *sequence;
}

void Panel::skip(std::string_view place) const {
    auto& sequences = upkeep().sequences;
    // The temporary share keeps the sequence alive while skip runs, should one of its steps
    // replace the entry.
    if (auto entry = sequences.find(place); entry != sequences.end()) std::shared_ptr(entry->second)->skip();
}
