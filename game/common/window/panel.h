// Everything that windows, panels and cells do with the nodes of their layout, each in one line:
//
//     text("name", mail.Title);
//     text("count", "%d/%d", mail.Read, mail.All);
//     say("level", 10460, hero.Level);                       // a text from the string table
//     onTap("get", [=] { send(GS_Mail_GetAward_Req{mail.MailId}); });
//     onTap("sell", chosen.empty() ? 10696 : 0, [=] { ... });  // if so, grey, and a tap says "Choose something first."
//     cost("buy", EMoneyType::Diamond, 50, [=] { ... });       // without 50 diamonds, a tap shows where to get them
//     claim("award", task.State, [=] { send(GS_DailyTask_Award_Req{task.TaskType}); });
//     badge("tab2", [] { return hasGift(2); });
//     countdown("time", info.EndTm, {.text = 13019});
//     list("mails").fill(mails, [](Panel cell, const MailInfo& mail) { cell.text("title", mail.Title); });
//
// A Panel is only a handle: it may be copied, and what it sets up lasts as long as the node. A part that the layout
// lacks is created with one warning, so nobody has to check whether it exists.
#pragma once
#include "engine/scene/button.h"
#include "engine/scene/list.h"
#include "game/common/foundation/event.h"
#include "game/common/foundation/taking.h"
#include "game/common/text/formats.h"
#include "game/common/text/language.h"
#include "game/common/window/red_point.h"
#include "game/common/window/sequence.h"
#include "protocol/enums.h"
#include "protocol/holdings.h"

class Panel;
class tzItem;
class qnMoneyPanel;
struct ItemShow;

struct CountdownShow {
    int text = 0;                                // text id, with the time as its value: "Ends in %s"
    std::string (*form)(double) = getPassTime1;  // one of game/common/text/formats.h
    std::string after{};                         // text while nothing is counting
    std::function<void()> over{};                // called once, at the end
};

inline constexpr int ClaimLater = -1;  // opens tomorrow

class qnTableViewHelper {
public:
    explicit qnTableViewHelper(ListView& view) : view(view) {}
    ListView& view;

    // `show` takes the cell, the item and, optionally, the index.
    template <class Items, class Show>
    qnTableViewHelper fill(Items items, Show show) const;
    qnTableViewHelper scrollTo(int index, float time = 0) const {
        if (!isUnasked()) view.scrollTo(index, time);
        return *this;
    }
    // Call it before a fill with so many more rows in front: the view then stays in place.
    qnTableViewHelper addedInFront(int count) const {
        view.addedInFront(count);
        return *this;
    }
    // For several types of cell: the template for each index. One called "heading" spans a grid.
    qnTableViewHelper kinds(std::function<std::string(int)> kind) const {
        view.kindOf = std::move(kind);
        return *this;
    }
};

// Slots for any number of things: `<row id="awards"><item scale="0.7"/></row>` gets more of them when needed, one with
// repeat="5" shows five at most. Surplus slots are hidden.
class PanelSlots {
public:
    explicit PanelSlots(Node& places) : places(places) {}
    Node& places;

    void fill(const AwardList& awards) const;  // icons without names
    void fill(const AwardList& awards, const ItemShow& show) const;
    // `show` takes the slot, the thing and, optionally, the index. Returns how many found a slot.
    template <class Items, class Show>
    std::size_t fill(const Items& items, Show show) const;
    void appear(float each = 0.06f, float wait = 0) const;  // one after another, each in a flash of light

private:
    std::vector<Node*> take(std::size_t count) const;  // the slots in use
};

class Panel {
public:
    explicit Panel(Node& root) : root_(&root) {}
    Node& root() const { return *root_; }
    template <class T = Node>
    T& part(std::string_view id) const {
        if (T* found = id.empty() ? dynamic_cast<T*>(root_) : root_->findAs<T>(id)) return *found;
        return static_cast<T&>(makeUp(id, std::make_unique<T>()));
    }
    Panel panel(std::string_view id) const { return Panel(part(id)); }

    // Content. An empty id means the root.
    template <class T, class... Values>
    void text(std::string_view id, const T& text, const Values&... values) const {  // for a label or a button
        if constexpr (sizeof...(Values) > 0) write(id, format(std::string_view(text), values...));
        else if constexpr (std::is_convertible_v<const T&, std::string_view>) write(id, text);
        else if constexpr (std::is_convertible_v<const T&, std::string>) write(id, std::string(text));
        else write(id, format("%s", text));
    }
    template <class... Values>
    void say(std::string_view id, int text, const Values&... values) const {
        write(id, getStringTable(text, values...));
    }
    void plainText(std::string_view id, std::string_view typed) const;  // typed by a player, so markup has no effect
    void picture(std::string_view id, std::string_view name) const;     // for an image, a button, or behind a container
    void show(std::string_view id, bool visible = true) const { part(id).visible = visible; }
    void state(std::string_view id, std::string_view name) const;  // a named state of the layout
    void bar(std::string_view id, double now, double full) const;  // a progress bar or ring
    void enable(std::string_view id, bool on = true) const;        // off: grey, and ignores taps

    // Behaviour
    void onTap(std::string_view id, std::function<void()> f) const;
    // For a button that can refuse. `whyNot` is a notice, or its number: while there is one, the button is grey, and a
    // tap only shows the notice. So call this again whenever that may have changed, as in `refresh`.
    void onTap(std::string_view id, const std::string& whyNot, std::function<void()> f) const;
    void onTap(std::string_view id, int whyNot, std::function<void()> f) const {
        onTap(id, whyNot ? getStringTable(whyNot) : "", std::move(f));
    }
    template <class... Values, class F>
    void onEvent(Event<Values...>& event, F f) const {
        listeners().on(event, std::move(f));
    }
    void everySecond(std::string name,
                     std::function<void()> f) const;  // also at once; replaces one of the same name

    // Common elements of screens
    qnTableViewHelper list(std::string_view id) const;
    PanelSlots slots(std::string_view id) const { return PanelSlots(part(id)); }
    tzItem& item(std::string_view id) const;
    void stars(std::string_view id, int lit, int all = 5) const;
    void quality(std::string_view id, int quality) const;  // a picture gets the frame, a text the colour
    // The player's balance, along the top: money({EMoneyType::Diamond, EMoneyType::Gold}). See money.h.
    qnMoneyPanel& money(std::vector<int> types, std::string_view id = "money") const;
    // A price in a <cost/> or a <buy/> button, red if the player has too little. With `buy`, a tap on the button does
    // that, or shows where to get more. It replaces an onTap: a button that can also refuse calls `afford` there.
    void cost(std::string_view id, const AwardInfo& need, std::function<void()> buy = {}) const;
    void cost(std::string_view id, int money, std::int64_t count, std::function<void()> buy = {}) const {
        cost(id, {EResourceType::Money, money, count}, std::move(buy));
    }
    void badge(std::string_view id, std::function<bool()> lit) const;  // a red point, checked once a second
    void badge(std::string_view id, const RedPoint& point) const {
        badge(id, [&point] { return hasRedPoint(point); });
    }
    void newTag(std::string_view id, std::function<bool()> isNew) const;             // instead of the red point
    void countdown(std::string_view id, double end, CountdownShow show = {}) const;  // `end`: server time
    // Ties a button to the lock of a function: grey until it is unlocked, and a tap says when that is.
    void lock(std::string_view id, int function) const;
    // A <claim> for an award: not yet, now, or taken (ECommonState or ClaimLater). With `go`, "not yet" leads to where
    // it is earned.
    void claim(std::string_view id, int state, std::function<void()> take, std::function<void()> go = {}) const;
    // Tab buttons, each with the page "ID_page" if the layout has one. `chosen` fills the page; `opens` may refuse, and
    // tells the player why. Hide an unavailable tab with show(id, false).
    void tabs(std::vector<std::string> ids, std::function<void(int)> chosen, std::function<bool(int)> opens = {}) const;
    // The same for all buttons of a row; a window may have several. Call selectTab and selectedTab on the result.
    Panel tabRow(std::string_view row, std::function<void(int)> chosen, std::function<bool(int)> opens = {}) const;
    void selectTab(int index) const;
    void selectTab(std::string_view id) const;         // empty: keeps the selection, or takes the first tab
    int selectedTab() const;                           // -1 before the first selection
    Sequence& run(std::string_view place = {}) const;  // ends what was running on that part
    void skip(std::string_view place = {}) const;      // finishes the rest of it at once
    bool isRunning() const;                            // whether anything started by `run` still plays

    // Ends everything set up above, in its parts, too. Lists call it before a cell shows something else.
    void reset() const;

private:
    class Upkeep;
    Upkeep* findUpkeep() const;
    Upkeep& upkeep() const;
    void write(std::string_view id, std::string_view text) const;
    void mark(std::string_view id, std::string_view picture, Point inward, std::function<bool(Node&)> when) const;
    Listeners& listeners() const;
    Node& makeUp(std::string_view id, std::unique_ptr<Node> node) const;
    Node* root_;
};

// Whether the player has that much. If not, shows where to get more: if (afford(cost)) send(...);
bool afford(const AwardInfo& need);
inline bool afford(int money, std::int64_t count) { return afford({EResourceType::Money, money, count}); }

template <class Items, class Show>
std::size_t PanelSlots::fill(const Items& items, Show show) const {
    auto nodes = take(std::size(items));
    auto item = std::begin(items);
    for (std::size_t i = 0; i < nodes.size(); ++i, ++item)
        if constexpr (std::is_invocable_v<Show&, Panel, decltype(*item), int>) show(Panel(*nodes[i]), *item, int(i));
        else show(Panel(*nodes[i]), *item);
    return nodes.size();
}

template <class Items, class Show>
qnTableViewHelper qnTableViewHelper::fill(Items items, Show show) const {
    view.fill(std::move(items), [show = std::move(show)](Node& cell, const auto& item, int index) {
        Panel(cell).reset();
        if constexpr (std::is_invocable_v<const Show&, Panel, decltype(item), int>) show(Panel(cell), item, index);
        else show(Panel(cell), item);
    });
    return *this;
}
