// What every window, panel and cell does with the nodes of its layout, each in a line:
//
//     text("name", mail.Title);
//     text("count", "%d/%d", mail.Read, mail.All);
//     say("level", 10460, hero.Level);                       // a text of the string table
//     onTap("get", [=] { send(GS_Mail_GetAward_Req{.Id = mail.Id}); });
//     claim("award", task.State, [=] { send(GS_Task_Award_Req{.Id = task.Id}); });
//     badge("tab2", [] { return hasGift(2); });
//     countdown("time", info.EndTm, {.text = 13019});
//     list("mails").fill(mails, [](Panel cell, const MailInfo& mail) { cell.text("title", mail.Title); });
//
// A Panel is only a handle: it may be copied, and what is asked of it lasts as long as the node. A part that the layout
// lacks costs one warning and is made up, so that nothing has to ask whether it is there.
#pragma once
#include "engine/scene/button.h"
#include "engine/scene/list.h"
#include "game/common/foundation/event.h"
#include "game/common/text/formats.h"
#include "game/common/text/language.h"
#include "game/common/window/red_point.h"
#include "game/common/window/sequence.h"
#include "protocol/enums.h"
#include "protocol/holdings.h"

// While a window takes what the player hasn't asked for, all his data anew or a returning point of stamina: the tab that he
// has tapped, his place in the lists and what he has chosen stay.
inline bool g_keepsPlace = false;

class Panel;
class tzItem;
class qnMoneyPanel;
struct ItemShow;

struct CountdownShow {
    int text = 0;                                // of the string table, for the time: "Ends in %s"
    std::string (*form)(double) = getPassTime1;  // one of game/common/text/formats.h
    std::string after{};                         // what stands there while nothing is counted
    std::function<void()> over{};                // called once, at the end
};

inline constexpr int ClaimLater = -1;  // it opens tomorrow

class qnTableViewHelper {
public:
    explicit qnTableViewHelper(ListView& view) : view(view) {}
    ListView& view;

    // `show` takes the cell, the item and, if it wants, the index.
    template <class Items, class Show>
    qnTableViewHelper fill(Items items, Show show) const;
    qnTableViewHelper scrollTo(int index, float time = 0) const {
        if (!g_keepsPlace) view.scrollTo(index, time);
        return *this;
    }
    // Before a filling with so many more rows in front: the view doesn't move.
    qnTableViewHelper addedInFront(int count) const {
        view.addedInFront(count);
        return *this;
    }
    // With several kinds of cell: the template for each index. One called "heading" spans a grid.
    qnTableViewHelper kinds(std::function<std::string(int)> kind) const {
        view.kindOf = std::move(kind);
        return *this;
    }
};

// Places for as many things as there are: `<row id="awards"><item scale="0.7"/></row>` gets more of them when it needs
// them, one with repeat="5" shows five at most. Surplus places are hidden.
class PanelSlots {
public:
    explicit PanelSlots(Node& places) : places(places) {}
    Node& places;

    void fill(const AwardList& awards) const;  // icons without names
    void fill(const AwardList& awards, const ItemShow& show) const;
    // `show` takes the place, the thing and, if it wants, the index. Tells how many have found a place.
    template <class Items, class Show>
    std::size_t fill(const Items& items, Show show) const;
    void appear(float each = 0.06f, float wait = 0) const;  // one after another, each in a flash of light

private:
    std::vector<Node*> take(std::size_t count) const;  // those that show something now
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

    // What it shows. An empty id means the root.
    template <class T, class... Values>
    void text(std::string_view id, const T& text, const Values&... values) const {  // of a label or a button
        if constexpr (sizeof...(Values) > 0) write(id, format(std::string_view(text), values...));
        else if constexpr (std::is_convertible_v<const T&, std::string_view>) write(id, text);
        else if constexpr (std::is_convertible_v<const T&, std::string>) write(id, std::string(text));
        else write(id, format("%s", text));
    }
    template <class... Values>
    void say(std::string_view id, int text, const Values&... values) const {
        write(id, getStringTable(text, values...));
    }
    void plainText(std::string_view id, std::string_view typed) const;  // by a player: markup does nothing
    void picture(std::string_view id, std::string_view name) const;     // of an image, a button, or behind a container
    void show(std::string_view id, bool visible = true) const { part(id).visible = visible; }
    void state(std::string_view id, std::string_view name) const;  // a named state of the layout
    void bar(std::string_view id, double now, double full) const;  // a progress bar or ring
    void enable(std::string_view id, bool on = true) const;        // off: grey, and no taps

    // What it does.
    void onTap(std::string_view id, std::function<void()> f) const;
    template <class... Values, class F>
    void onEvent(Event<Values...>& event, F f) const {
        listeners().on(event, std::move(f));
    }
    void everySecond(std::string name,
                     std::function<void()> f) const;  // at once, too; a name replaces what it named before

    // What recurs on screens.
    qnTableViewHelper list(std::string_view id) const;
    PanelSlots slots(std::string_view id) const { return PanelSlots(part(id)); }
    tzItem& item(std::string_view id) const;
    void stars(std::string_view id, int lit, int all = 5) const;
    void quality(std::string_view id, int quality) const;  // a picture gets the frame, a text the colour
    // What the player owns, along the top: money({EMoneyType::Diamond, EMoneyType::Gold}). See money.h.
    qnMoneyPanel& money(std::vector<int> types, std::string_view id = "money") const;
    // A price, red while there is too little: of a <cost/>, or of a <buy/> button.
    void cost(std::string_view id, const AwardInfo& need) const;
    void cost(std::string_view id, int money, std::int64_t count) const {
        cost(id, {EResourceType::Money, money, count});
    }
    void badge(std::string_view id, std::function<bool()> lit) const;  // a red point, asked for once a second
    void badge(std::string_view id, const RedPoint& point) const {
        badge(id, [&point] { return hasRedPoint(point); });
    }
    void newTag(std::string_view id, std::function<bool()> isNew) const;             // in place of the red point
    void countdown(std::string_view id, double end, CountdownShow show = {}) const;  // `end`: of the server's clock
    void appear(const std::vector<std::string>& ids, float step) const;              // one after the other
    // A button with the lock of a function: grey until it opens, and a tap tells the player when that is.
    void lock(std::string_view id, int function) const;
    // A <claim> for an award that waits (ECommonState or ClaimLater): not yet, now, taken. With `go`, "not yet" leads to where
    // it is earned.
    void claim(std::string_view id, int state, std::function<void()> take, std::function<void()> go = {}) const;
    // Buttons of which one is chosen, each with the page "ID_page" where the layout has one. `chosen` fills the page;
    // `opens` may refuse, and tells the player why. Hide a tab that isn't there with show(id, false).
    void tabs(std::vector<std::string> ids, std::function<void(int)> chosen, std::function<bool(int)> opens = {}) const;
    // The same for all buttons of a row: a window may have several. What it gives answers selectTab and selectedTab for it.
    Panel tabRow(std::string_view row, std::function<void(int)> chosen, std::function<bool(int)> opens = {}) const;
    void selectTab(int index) const;
    void selectTab(std::string_view id) const;         // an empty one keeps what is chosen, or takes the first
    int selectedTab() const;                           // -1 before the first choice
    Sequence& run(std::string_view place = {}) const;  // ends what still ran on that place
    void skip(std::string_view place = {}) const;      // does at once what is left of it
    bool isRunning() const;                            // anything that was begun so

    // Ends all that was asked for above, of its parts too. A list does so before it shows another thing in a cell.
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

// Whether the player has that much. If not, he is led to where he can get more: if (afford(cost)) send(...);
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
