/*
 * Finds the parts of a layout by id under one root node, fills them and connects them with code. A
 * Panel is a small handle that callbacks copy; what must outlast it, such as listeners, timers,
 * sequences, locks and tabs, sits in a hidden Upkeep node inside the root, created when first
 * needed. That node runs timers and sequences while it ticks. Badges, tags and padlocks go through
 * mark(), which checks its condition again with everySecond(). reset() ends this work so that the
 * root can be filled again.
 */
#include "game/common/window/panel.h"

#include "engine/base/log.h"
#include "engine/scene/layout/layout.h"
#include "engine/scene/motion.h"
#include "engine/scene/progress.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/window/bubble.h"
#include "game/common/window/function_lock.h"
#include "protocol/enums.h"

// An invisible node in the panel's root that does the recurring work while the root is on the stage.
class Panel::Upkeep : public Node {
public:
    Upkeep() {
        id = "upkeep";
        visible = false;
    }
    Listeners listeners;
    std::map<std::string, std::shared_ptr<std::function<void()>>, std::less<>> everySecond;  // shared: they may count
    std::map<std::string, std::shared_ptr<Sequence>, std::less<>> sequences;
    std::map<std::string, int, std::less<>> locks;
    std::map<std::string, std::shared_ptr<std::function<void()>>, std::less<>> taps;  // on buttons that can refuse
    std::vector<Weak<Node>> marks;                                                    // red points and padlocks

    struct Tabs {
        std::vector<std::string> ids;
        std::function<void(int)> chosen;
        std::function<bool(int)> opens;
        int selected = -1;
        bool tapped = false;  // by the player
    } tabs;

    void onEnter() override { due_ = true; }  // may have been off the stage for long
    void onTick(float dt) override {
        if (std::exchange(due_, false) || (g_GameStateMachine && g_GameStateMachine->isOneSecondPassed())) second();
        for (auto entry = sequences.begin(); entry != sequences.end();) {
            auto sequence = entry->second;  // a copy, as a step may replace it
            sequence->tick(dt);
            // Asks the map's entry, not the copy: if a step has put a new sequence in this place,
            // that one stays.
            entry = entry->second->running() ? std::next(entry) : sequences.erase(entry);
        }
    }
    void second() {
        std::vector<std::string> names;  // a copy, as one may end others
        for (auto& [name, f] : everySecond) names.push_back(name);
        for (auto& name : names)
            if (auto entry = everySecond.find(name); entry != everySecond.end()) {
                auto f = entry->second;  // held, as it may end itself
                (*f)();
            }
    }
    bool locked(std::string_view id) const {
        auto lock = locks.find(id);
        return lock != locks.end() && isLockAndTip(lock->second);
    }

private:
    bool due_ = false;
};

// Questions use this one, so that asking doesn't create the node; upkeep() creates it.
Panel::Upkeep* Panel::findUpkeep() const {
    for (Node* child : root_->inside().children())
        if (auto* found = dynamic_cast<Upkeep*>(child)) return found;
    return nullptr;
}
Panel::Upkeep& Panel::upkeep() const {
    Upkeep* found = findUpkeep();
    return found ? *found : root_->add<Upkeep>();
}
Listeners& Panel::listeners() const { return upkeep().listeners; }

// Goes down through the children first, so nested panels end their own timers, too.
void Panel::reset() const {
    if (!dynamic_cast<ListView*>(root_))  // a list resets its cells itself
        for (Node* part : root_->inside().children()) Panel(*part).reset();
    Upkeep* old = findUpkeep();
    if (!old) return;
    old->listeners.clear();
    old->everySecond.clear();
    old->tabs = {};
    old->taps.clear();
    for (auto& [place, sequence] : old->sequences) sequence->end();
    for (auto& mark : std::exchange(old->marks, {}))
        if (mark) mark->remove();
    for (auto& [id, function] : std::exchange(old->locks, {})) part(id).grey = false;
}

Node& Panel::makeUp(std::string_view id, std::unique_ptr<Node> node) const {
    warning("%s, layout %s, has no such part: %s", root_->id, root_->layout ? root_->layout->where : "none", id);
    // Callers get a reference in any case, so the missing part is replaced by a hidden node under
    // its id.
    node->id = id;
    node->visible = false;
    return root_->adopt(std::move(node));
}

void Panel::write(std::string_view id, std::string_view text) const {
    Node& node = part(id);
    if (auto* label = dynamic_cast<Label*>(&node)) label->setText(text);
    else if (auto* button = dynamic_cast<Button*>(&node)) button->setTitle(text);
    else warning("%s shows no text", id);
}

// More accents than three on one letter would cover the lines above or below, and Thai vowels and tones pile up, too.
static std::string withFewAccents(std::string_view typed) {
    static constexpr std::pair<char32_t, char32_t> Accents[] = {{0x300, 0x36F},   {0x483, 0x489},  {0xE31, 0xE31},
                                                                {0xE34, 0xE3A},   {0xE47, 0xE4E},  {0x1AB0, 0x1AFF},
                                                                {0x1DC0, 0x1DFF}, {0x20D0, 0x20FF}};
    std::string kept;
    for (int accents = 0; !typed.empty();) {
        const auto [bytes, code] = takeLetter(typed);
        auto holds = [code](auto& range) { return code >= range.first && code <= range.second; };
        // A base letter sets the count back to 0. With five accents on one letter, the count runs
        // from 1 to 5 and the last two are dropped.
        accents = std::ranges::any_of(Accents, holds) ? accents + 1 : 0;
        if (accents <= 3) kept += bytes;
    }
    return kept;
}

void Panel::plainText(std::string_view id, std::string_view typed) const {
    Label& label = part<Label>(id);
    TextStyle style = label.style();
    style.plain = true;
    label.setStyle(style);
    label.setText(withFewAccents(typed));
}

void Panel::picture(std::string_view id, std::string_view name) const {
    Node& node = part(id);
    if (auto* button = dynamic_cast<Button*>(&node)) button->setPicture(name);
    else if (auto* box = dynamic_cast<Box*>(&node)) box->setPicture(name);
    else part<Sprite>(id).setPicture(name);
}
void Panel::state(std::string_view id, std::string_view name) const { setState(part(id), name); }
void Panel::bar(std::string_view id, double now, double full) const {
    constexpr double Nearly = 0.96;  // leaves a visible gap until the target is reached
    // 99 of 100 gives 0.96 and 100 of 100 gives 1. A target of 0 leaves the bar empty instead of
    // dividing by it.
    part<Gauge>(id).setValue(full > 0 ? float(std::clamp(now / full, 0., now < full ? Nearly : 1.)) : 0);
}

void Panel::enable(std::string_view id, bool on) const {
    auto& control = part<Button>(id);
    control.setEnabled(on);
    control.grey = !on;
}

void Panel::onTap(std::string_view id, std::function<void()> f) const {
    auto& onTap = part<Button>(id).onTap;
    if (!f) return void(onTap = nullptr);  // so that it doesn't look like a button
    // The lock is looked up at the tap, so lock() may come before or after onTap().
    onTap = [*this, id = std::string(id), f = std::move(f)] {
        if (Upkeep* upkeep = findUpkeep(); !upkeep || !upkeep->locked(id)) fire(f);
    };
}

// A greyed button still takes taps, to say why it refuses. A further call changes the shared
// function, so a handler that was set earlier does what the latest call says.
void Panel::onTap(std::string_view id, const std::string& whyNot, std::function<void()> f) const {
    part(id).grey = !whyNot.empty();
    auto& tap = upkeep().taps[std::string(id)];  // shared with a finger that is already down
    if (!tap) tap = std::make_shared<std::function<void()>>();
    *tap = whyNot.empty() ? std::move(f) : [whyNot] { g_Bubble.bubbleInfo(whyNot); };
    onTap(id, [tap] { fire(*tap); });
}

// Runs f immediately, so that the part is right before the first tick. The name is the key:
// another call with it replaces the earlier function, which keeps repeated refreshes from piling
// up timers.
void Panel::everySecond(std::string name, std::function<void()> f) const {
    f();
    upkeep().everySecond[std::move(name)] = std::make_shared<std::function<void()>>(std::move(f));
}

qnTableViewHelper Panel::list(std::string_view id) const { return qnTableViewHelper(part<ListView>(id)); }

namespace {
// A picture on the upper right corner of its parent. It is placed as it is drawn: until then, a container may resize
// the parent.
class Mark : public Node {
public:
    Mark(std::string_view picture, Point inward) : picture_(add<Sprite>(picture)), inward_(inward) {
        move(picture_, {Motion::Pulse});
    }
    void paint(Canvas&, const Transform&, Color, bool) override {
        picture_.position = Point{parent()->size().width, parent()->size().height} - inward_;
    }

private:
    Sprite& picture_;
    const Point inward_;
};
}

// Adds a small picture, shown while `when` returns true. It sits on the node's corner, or, as a button without a
// background has no corner to be seen, on that of the button's part `marked`.
void Panel::mark(std::string_view id, std::string_view picture, Point inward, std::function<bool(Node&)> when) const {
    Node& node = part(id);
    Node* marked = dynamic_cast<Button*>(&node) ? node.find("marked") : nullptr;
    // The name identifies picture and part, so a repeated call finds the existing sign and only
    // exchanges its condition.
    std::string name = std::string(picture) + " on " + std::string(id);
    Node* sign = node.find(name);
    if (!sign) {
        sign = &(marked ? *marked : node).add<Mark>(picture, inward);
        sign->id = name;
        sign->setOrder(1000);
        upkeep().marks.push_back(sign);
    }
    // The sign hangs below the node. It is checked first, since once it is gone the node may be
    // gone, too.
    everySecond(name, [&node, mark = Weak<Node>(sign), when = std::move(when)] {
        if (mark) mark->visible = when(node);
    });
}

void Panel::badge(std::string_view id, std::function<bool()> lit) const {
    mark(id, "ui/dot", {3, 3}, [lit = std::move(lit)](Node& node) { return !node.grey && lit(); });
}

void Panel::newTag(std::string_view id, std::function<bool()> isNew) const {
    // The timers run in the order of their names. "ui/dot on shop" comes before "ui/new on shop",
    // so the dot has been set when this hides it; in the opposite order both would show. Keep this
    // in mind when renaming a picture.
    mark(id, "ui/new", {2, 4}, [dot = "ui/dot on " + std::string(id), isNew = std::move(isNew)](Node& node) {
        bool shows = !node.grey && isNew();
        if (Node* point = node.find(dot); point && shows) point->visible = false;
        return shows;
    });
}

void Panel::lock(std::string_view id, int function) const {
    upkeep().locks[std::string(id)] = function;
    // "icon/lock" sorts before "ui/", so grey is up to date when the badge and tag of the same
    // part read it. The tap itself is refused through `locks`, in onTap().
    mark(id, "icon/lock", {14, 14}, [function](Node& node) { return node.grey = isLockNoTip(function); });
}

void Panel::countdown(std::string_view id, double end, CountdownShow show) const {
    std::string name = "countdown " + std::string(id), rest = show.after.empty() ? show.form(0) : show.after;
    auto left = [end] { return secondsUntil(end); };
    if (left() <= 0) {  // over before it began: doesn't tell the player again
        // An earlier countdown on the same part would go on overwriting the text.
        upkeep().everySecond.erase(name);
        return write(id, rest);
    }
    everySecond(name, [*this, id = std::string(id), name, rest, left, show = std::move(show)] {
        std::string time = show.form(std::max(0., left()));
        if (left() > 0) return write(id, show.text ? getStringTable(show.text, time) : time);
        write(id, rest);
        auto over = show.over;
        // `over` is copied and the entry erased before it is called, so that it can start a new
        // countdown on the same part without losing it.
        upkeep().everySecond.erase(name);
        fire(over);
    });
}

void Panel::claim(std::string_view id, int state, std::function<void()> take, std::function<void()> go) const {
    Panel place = panel(id);
    bool waits = state == ECommonState::YES, taken = state == ECommonState::END;
    place.state("", waits ? "" : taken ? "taken" : state == ClaimLater ? "later" : go ? "go" : "wait");
    // Only YES gets `take`. In the other states the button gets `go`, and an empty `go` leaves it
    // without a handler.
    place.onTap("button", waits ? std::move(take) : std::move(go));
}

void Panel::tabs(std::vector<std::string> ids, std::function<void(int)> chosen, std::function<bool(int)> opens) const {
    for (std::size_t i = 0; i < ids.size(); ++i) {
        part<Button>(ids[i]).sound = "tab";
        onTap(ids[i], [*this, i] {
            if (int(i) == selectedTab()) return;
            selectTab(int(i));
            // False if `opens` has refused the tab, or if `chosen` has moved on to another.
            upkeep().tabs.tapped = selectedTab() == int(i);
        });
    }
    // Starts with nothing selected (-1), so selectTab() must follow before a page is chosen.
    upkeep().tabs = {std::move(ids), std::move(chosen), std::move(opens)};
}

Panel Panel::tabRow(std::string_view row, std::function<void(int)> chosen, std::function<bool(int)> opens) const {
    Panel tabs = panel(row);
    std::vector<std::string> ids;
    for (Node* child : tabs.root().children())
        if (auto* tab = dynamic_cast<Button*>(child)) {
            // Numbered by its place among the buttons: in the row "kind", a third button without
            // an id becomes "kind3", even if the first two have ids of their own.
            if (tab->id.empty()) tab->id = std::string(row) + std::to_string(ids.size() + 1);
            ids.push_back(tab->id);
        }
    tabs.tabs(std::move(ids), std::move(chosen), std::move(opens));
    // The tabs are kept in the row's own Upkeep, so the caller selects through this panel, not
    // through the one around it.
    return tabs;
}

void Panel::selectTab(int index) const {
    auto& tabs = upkeep().tabs;
    // A tab that the player tapped outlasts calls made while isUnasked() is true: with tab 2
    // tapped, selectTab(0) then chooses 2 again and calls `chosen` with 2. Other calls clear the
    // mark.
    if (isUnasked() && tabs.tapped) index = tabs.selected;
    else tabs.tapped = false;
    if (index < 0 || index >= int(tabs.ids.size()) || (tabs.opens && !tabs.opens(index))) return;
    tabs.selected = index;
    for (int i = 0; i < int(tabs.ids.size()); ++i) {
        part<Button>(tabs.ids[i]).setSelected(i == index);
        if (Node* page = root_->find(tabs.ids[i] + "_page")) page->visible = i == index;
    }
    fire(tabs.chosen, index);
}

// An unknown or empty id falls back to the selected tab, or else to the first that is visible and
// not grey. If there is none, the index equals the number of tabs and selectTab(int) turns it
// down.
void Panel::selectTab(std::string_view id) const {
    auto& ids = upkeep().tabs.ids;
    auto place = std::ranges::find(ids, id);
    if (place != ids.end()) return selectTab(int(place - ids.begin()));
    if (!id.empty()) warning("there is no tab %s", id);
    if (selectedTab() >= 0) return selectTab(selectedTab());
    place = std::ranges::find_if(ids, [this](auto& tab) { return part(tab).visible && !part(tab).grey; });
    selectTab(int(place - ids.begin()));
}

int Panel::selectedTab() const {
    Upkeep* upkeep = findUpkeep();
    return upkeep ? upkeep->tabs.selected : -1;
}

Sequence& Panel::run(std::string_view place) const {
    auto& sequence = upkeep().sequences[std::string(place)];
    if (sequence) sequence->end();
    sequence = std::make_shared<Sequence>(part(place));
    return *sequence;
}

bool Panel::isRunning() const {
    Upkeep* upkeep = findUpkeep();
    return upkeep && std::ranges::any_of(upkeep->sequences, [](auto& entry) { return entry.second->running(); });
}

void Panel::skip(std::string_view place) const {
    auto& sequences = upkeep().sequences;
    // The copied pointer keeps the sequence alive while its steps may replace or erase the entry.
    if (auto entry = sequences.find(place); entry != sequences.end()) std::shared_ptr(entry->second)->skip();
}
