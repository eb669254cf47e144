// A list or grid that only holds the cells in sight, however many rows there are: a cell that leaves at one end is
// reused at the other. Cells are as long as their content.
//
//     list.makeCell = [](std::string_view kind) { return loadTemplate(list, kind); };  // layouts do this
//     list.fill(mails, [](Node& cell, const Mail& mail) { ... }).scrollTo(firstUnread);
//
// In a grid, a cell whose kind begins with "heading" has a line to itself.
#pragma once
#include "engine/scene/scroll.h"

// Converts to the type of cell that the called function takes: showMail(MailCell& cell, ...).
struct AnyCell {
    Node& node;
    template <class T>
    operator T&() const {
        return dynamic_cast<T&>(node);
    }
};

class ListView : public ScrollView {
public:
    using Show = std::function<void(Node& cell, int index)>;

    explicit ListView(Axes axes = Vertical) : ScrollView(axes) {}

    std::function<std::unique_ptr<Node>(std::string_view kind)> makeCell;
    std::function<std::string(int index)> kindOf;  // for lists with several kinds of cell; set before `fill`
    int columns = 1;                               // rows, in a horizontal list; 0: as many as fit
    float gap = 10;
    Insets padding;
    bool followsEnd = false;      // stays at the newest line, unless the player scrolls away from it
    std::function<void()> onEnd;  // the last cell came into sight: time to load more; once per `fill`
    // A cell was tapped outside its buttons; it is then the selected one. If rows may change under a finger, set this
    // again with every `fill`: a tap calls what was set when the finger came down.
    std::function<void(int)> onTap;

    // Keeps the scroll position, and the cells that stay in sight.
    ListView& fill(int count, Show);
    // The list keeps the items. `show` takes the cell, the item and optionally the index.
    template <class Items, class F>
        requires(!std::is_integral_v<Items>)
    ListView& fill(Items items, F show) {
        int count = int(std::size(items));
        return fill(count, [items = std::move(items), show = std::move(show)](Node& cell, int i) {
            auto&& item = std::begin(items)[i];
            if constexpr (std::is_invocable_v<const F&, AnyCell, decltype(item), int>) show(AnyCell{cell}, item, i);
            else show(AnyCell{cell}, item);
        });
    }
    // Call before a `fill` that has this many more rows in front: those in sight stay where they are.
    ListView& addedInFront(int count);
    int count() const { return count_; }
    void refresh() { stale_ = true; }  // updates the cells in sight after their data has changed

    using ScrollView::scrollTo;
    ListView& scrollTo(int index, float time = 0);  // to the middle, unless it is in sight
    void select(int index);                         // -1: none
    int selected() const { return selected_; }
    Node* cell(int index) const;          // null while it is out of sight
    std::pair<int, int> inSight() const;  // the first and the last visible cell

    bool onTouchBegan(const Touch&) override;
    void onTouchEnded(const Touch&) override;
    void onTouchCancelled(const Touch&) override;
    bool takesOver(const Touch&) override;
    void arrange() override;

private:
    struct Line {
        float start = 0, length = -1;  // along the list
        int first = 0, count = 0;      // its cells
    };
    struct Cell {
        std::string kind;
        Node* node;
        bool shown = false;
    };

    float along(Size s) const { return axes == Horizontal ? s.width : s.height; }
    float across(Size s) const { return axes == Horizontal ? s.height : s.width; }
    Glide& glide() { return axes == Horizontal ? x_ : y_; }
    float breadth(int columns) const;  // of one column out of this many
    void give(Node& cell, const std::string& kind) const;
    std::string kind(int index) const { return kindOf ? kindOf(index) : ""; }

    int columnsOf(const std::string& kind) const { return kind.starts_with("heading") ? 1 : side_; }

    void countColumns();
    void makeLines();
    void count(std::size_t from);  // updates the starts of the lines from this one on
    int lineAt(float at) const;
    int lineOf(int index) const;
    Rect lineRect(int index) const;
    void showLines();
    void reachGoal();
    void showLine(int line);
    Node& showCell(int index);
    void drop(const Cell&);
    void placeCells();
    Size guess(const std::string& kind);
    int cellAt(const Touch&) const;
    void release();

    std::shared_ptr<Show> show_;
    std::function<void(int)> meant_;
    int count_ = 0, side_ = 1, selected_ = -1, pressed_ = -1, pressedBy_ = 0;
    struct Goal {
        int index;                  // moves along if lines come in front of it
        std::optional<float> time;  // waits until the lines are known; none: on its way, or there
    };
    std::optional<Goal> goal_;
    struct Anchor {
        int index;
        float hidden;  // how much of its line is scrolled out of sight
    };
    std::optional<Anchor> anchor_;  // the cell that stays in its place
    float across_ = 0;
    std::vector<Line> lines_;
    std::map<int, Cell> cells_;  // the visible ones
    std::map<std::string, std::vector<std::unique_ptr<Node>>> spare_;
    std::map<std::string, Size> sizes_;  // of an empty cell of each kind
    bool stale_ = false, atEnd_ = true, asked_ = false;
};
