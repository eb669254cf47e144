/*
 * Shows a long list with cells for the visible lines only. fill, refresh, select and scrollTo
 * merely note what has changed; arrange then does the work in a fixed order: rebuild the lines, go
 * to the goal, show the lines in sight, place their cells. Lines start with a guessed length and
 * get their real one when shown, which moves all lines behind them. Cells that leave the view wait
 * as spares by kind until a line needs them again.
 */
#include "engine/scene/list.h"

#include "engine/scene/button.h"
#include "engine/scene/last_tap.h"
#include "engine/scene/layout/box.h"
#include "engine/scene/stage.h"

ListView& ListView::fill(int count, Show show) {
    const bool moves = acting() && !wheeled_;  // by itself, not by the player
    // Must be worked out before count_ changes: it asks whether the list is on its way to what was
    // the last cell until now.
    const bool comesToEnd = goal_ && goal_->index == count_ - 1 && (goal_->time || moves);
    // The first fill jumps to the end, later ones glide there.
    if (followsEnd && (atEnd_ || comesToEnd)) scrollTo(count - 1, count_ > 0 ? 0.2f : 0);
    show_ = std::make_shared<Show>(std::move(show));
    count_ = count;
    asked_ = false;
    stale_ = true;
    return *this;
}

ListView& ListView::addedInFront(int count) {
    if (goal_) goal_->index += count;
    if (lines_.empty()) return *this;
    const Line& top = lines_[lineAt(glide().at)];
    // Remembers the top line by its new index and how far it is scrolled: if cell 3 leads it and 5
    // come in front, this is cell 8. makeLines restores the position from that.
    anchor_ = {top.first + count, glide().at - top.start};
    for (Line& line : lines_) line.first += count;
    count_ += count;
    if (selected_ >= 0) selected_ += count;
    return *this;
}

ListView& ListView::scrollTo(int index, float time) {
    stop("scroll");  // to an earlier goal
    goal_ = {index, time};
    return *this;
}

// Both the cell that loses the selection and the one that gets it are marked, so the next arrange
// calls the show function for them again.
void ListView::select(int index) {
    for (int changed : {std::exchange(selected_, index), index})
        if (auto cell = cells_.find(changed); cell != cells_.end()) cell->second.shown = false;
}

Node* ListView::cell(int index) const {
    auto cell = cells_.find(index);
    return cell == cells_.end() ? nullptr : cell->second.node;
}

std::pair<int, int> ListView::inSight() const {
    // An empty range: a loop from the first to the last does nothing.
    if (cells_.empty()) return {0, -1};
    return {cells_.begin()->first, cells_.rbegin()->first};
}

// --- lines

Rect ListView::lineRect(int index) const {
    if (lines_.empty()) return {};
    const Line& line = lines_[lineOf(index)];
    if (axes == Horizontal) return {line.start, 0, line.length, content().size().height};
    // y grows upwards while lines count from the top: in a content 1000 high, a line at 100 with
    // length 50 has its lower edge at 850.
    return {0, content().size().height - line.start - line.length, content().size().width, line.length};
}

int ListView::lineAt(float at) const {
    auto after = std::ranges::upper_bound(lines_, at, {}, &Line::start);
    return std::max(0, int(after - lines_.begin()) - 1);
}

int ListView::lineOf(int index) const {
    auto after = std::ranges::upper_bound(lines_, index, {}, &Line::first);
    return std::max(0, int(after - lines_.begin()) - 1);
}

float ListView::breadth(int columns) const {
    // 340 across with a padding of 10 on both sides leaves 320; three columns with gaps of 10 are
    // then 100 each.
    float all = across(size()) - (axes == Horizontal ? padding.top + padding.bottom : padding.left + padding.right);
    return (all - gap * (columns - 1)) / columns;
}

// Arranges a cell. Cells from a layout may fill their column, and be longer than all lines so far.
void ListView::give(Node& cell, const std::string& kind) const {
    float room = breadth(columnsOf(kind)), longest = std::max(along(content().size()), along(layoutScreen));
    if (auto* box = dynamic_cast<Box*>(&cell))
        box->room = axes == Horizontal ? Size{longest, room} : Size{room, longest};
    // A tick without time, after which the callers read the size of the cell.
    cell.tick(0);
}

// Lines before `from` keep their starts, so after one line has changed its length only those
// behind it are counted anew.
void ListView::count(std::size_t from) {
    float before = axes == Horizontal ? padding.left : padding.top;
    float after = axes == Horizontal ? padding.right : padding.bottom;
    for (std::size_t i = from; i < lines_.size(); ++i)
        lines_[i].start = i ? lines_[i - 1].start + lines_[i - 1].length + gap : before;
    float end = lines_.empty() ? 0 : lines_.back().start + lines_.back().length + after;
    content().setSize(axes == Horizontal ? Size{end, size().height} : Size{size().width, end});
}

void ListView::countColumns() {
    // Set first, because guess() below measures with side_: if the number is to be found, the cell
    // gets the whole breadth.
    side_ = std::max(1, columns);
    if (columns > 0) return;
    int index = 0;
    while (index < count_ && kind(index).starts_with("heading")) ++index;
    // n cells need only n - 1 gaps, so one gap is added to the room: 320 across, cells of 100 and
    // gaps of 10 make 330 / 110 = 3 columns.
    if (index < count_) side_ = std::max(1, int((breadth(1) + gap) / (across(guess(kind(index))) + gap)));
}

// Lines that were never shown are taken to be as long as an empty cell of their kind.
void ListView::makeLines() {
    // Comes first, since columnsOf relies on the number of columns it sets.
    countColumns();
    std::vector<Line> lines;
    for (int first = 0; first < count_; first += lines.back().count) {
        std::string leading = kind(first);
        Line line{.first = first, .count = 1};
        int most = std::min(columnsOf(leading), count_ - first);
        while (line.count < most && columnsOf(kind(first + line.count)) > 1) ++line.count;
        const Line* known = lines_.empty() ? nullptr : &lines_[lineOf(first)];
        // A line that begins with the same cell as before keeps its measured length. After
        // addedInFront the old lines already carry the new indices, so lengths stay with their
        // rows.
        line.length = known && known->first == first ? known->length : along(guess(leading));
        lines.push_back(line);
    }
    lines_ = std::move(lines);
    count(0);
    if (auto anchor = std::exchange(anchor_, {}); anchor && !lines_.empty())
        glide().at = lines_[lineOf(anchor->index)].start + anchor->hidden;
}

// --- cells

Size ListView::guess(const std::string& kind) {
    auto [known, isNew] = sizes_.try_emplace(kind);
    // Each kind is measured once, until arrange clears the sizes. The cell made for it stays among
    // the spares for showCell to use.
    if (isNew) {
        auto& spare = spare_[kind];
        if (spare.empty()) spare.push_back(makeCell(kind));
        give(*spare.back(), kind);
        known->second = spare.back()->size();
    }
    return known->second;
}

// Undoes what a press may have left on the cell before it serves another row. The caller has to
// remove the entry from cells_.
void ListView::drop(const Cell& cell) {
    cell.node->stopActions();
    cell.node->scale = {1, 1};
    spare_[cell.kind].push_back(cell.node->detach());
}

Node& ListView::showCell(int index) {
    std::string wanted = kind(index);
    auto found = cells_.find(index);
    const bool changesKind = found != cells_.end() && found->second.kind != wanted;
    // A spare only fits its own kind, so a row that has changed its kind gets another cell.
    if (changesKind) {
        drop(found->second);
        cells_.erase(found);
        found = cells_.end();
    }
    if (found == cells_.end()) {
        auto& spare = spare_[wanted];
        if (spare.empty()) give(*spare.emplace_back(makeCell(wanted)), wanted);  // a button's content follows late
        Node& node = content().adopt(std::move(spare.back()));
        spare.pop_back();
        // placeCells sets the middle of a cell.
        node.anchor = {0.5f, 0.5f};
        found = cells_.emplace(index, Cell{wanted, &node}).first;
        if (changesKind) noteChange(node);
    } else if (!found->second.shown) {
        noteRefill(*found->second.node);
    }
    Cell& cell = found->second;
    // Marked before the call, so that a refill or selection made by the show function is not
    // overwritten afterwards. The copied pointer keeps that function alive even if it calls `fill`
    // itself.
    if (!std::exchange(cell.shown, true)) {
        (*std::shared_ptr(show_))(*cell.node, index);
        give(*cell.node, wanted);
    }
    return *cell.node;
}

void ListView::showLine(int line) {
    float length = 0;
    for (int i = lines_[line].first, end = i + lines_[line].count; i < end; ++i)
        length = std::max(length, along(showCell(i).size()));
    float grown = length - lines_[line].length;
    if (std::abs(grown) < 0.5f) return;
    // If a line above was guessed at 50 and turns out to be 80, the position moves on by 30 as
    // well.
    if (lines_[line].start < glide().at) glide().at += grown;  // keeps what is in sight where it is
    lines_[line].length = length;
    count(line);
}

void ListView::showLines() {
    int first = lineAt(glide().at), last = lineAt(glide().at + along(size()));
    // Cells that leave are dropped first, so that the lines coming into sight can reuse them.
    std::erase_if(cells_, [&](auto& entry) {
        int line = lineOf(entry.first);
        if (entry.first < count_ && line >= first && line <= last) return false;
        drop(entry.second);
        return true;
    });
    // The limit is checked anew each time, because showLine may change lengths and the scroll
    // position.
    for (std::size_t i = first; i < lines_.size() && lines_[i].start <= glide().at + along(size()); ++i)
        showLine(int(i));
}

void ListView::placeCells() {
    for (auto& [index, cell] : cells_) {
        const Line& line = lines_[lineOf(index)];
        float width = breadth(columnsOf(cell.kind));
        float on = line.start + along(cell.node->size()) / 2;
        // The second cell of a line, with columns of 100 and gaps of 10, has its middle at 110 +
        // 50 = 160.
        float beside = (index - line.first) * (width + gap) + width / 2;
        cell.node->position = axes == Horizontal ? Point{on, size().height - padding.top - beside}
                                                 : Point{padding.left + beside, content().size().height - on};
    }
}

void ListView::reachGoal() {
    // Takes the time out, so that the goal is acted on once. The goal itself stays, because its
    // index is still needed on the way.
    const auto time = std::exchange(goal_->time, {});
    if (!time || shows(lineRect(goal_->index))) return;
    // Worked out anew on each call, as the line may move while others get their real lengths.
    auto place = [this] { return middle(lineRect(goal_->index)); };
    if (*time > 0) return travel(place, *time, [this] { goal_->time = 0; });
    for (int pass = 0; pass < 3; ++pass) {  // lines only have their real length once they are shown
        ScrollView::scrollTo(place(), 0);
        showLines();
    }
}

void ListView::arrange() {
    if (show_ && makeCell && along(size()) > 0) {
        // Makes the guessed sizes and the lines invalid together, since both depend on the
        // breadth.
        if (across(size()) != across_) {  // cells that fill their column change their length, too
            across_ = across(size());
            sizes_.clear();
            stale_ = true;
        }
        if (std::exchange(stale_, false)) {
            for (auto& [index, cell] : cells_) cell.shown = false;
            makeLines();
        }
        if (goal_) reachGoal();
        showLines();
        // Has to follow showLines, which may still change the starts of lines and the size of the
        // content.
        placeCells();
        atEnd_ = glide().at >= (axes == Horizontal ? end().x : end().y) - 4;
        // asked_ is only set once the last cell is in sight, and `fill` clears it.
        if (count_ > 0 && inSight().second == count_ - 1 && !std::exchange(asked_, true)) fire(onEnd);
    }
    ScrollView::arrange();
}

// --- touches

int ListView::cellAt(const Touch& touch) const {
    for (auto& [index, cell] : cells_)
        if (cell.node->contains(touch.position)) return index;
    return -1;
}

bool ListView::onTouchBegan(const Touch& touch) {
    release();  // what another finger holds
    pressedBy_ = touch.id;
    pressed_ = onTap ? cellAt(touch) : -1;
    // Keeps the function of this moment, so a `fill` during the press doesn't redirect the tap.
    meant_ = onTap;
    if (Node* node = cell(pressed_)) sink(*node);
    return true;
}

void ListView::release() {
    // Forgets the pressed cell at once, so a second release does nothing; for -1 there is no cell.
    if (Node* node = cell(std::exchange(pressed_, -1))) spring(*node);
}

bool ListView::takesOver(const Touch& touch) {
    if (!ScrollView::takesOver(touch)) return false;
    // The touch has become a scroll, so lifting the finger no longer taps.
    release();
    return true;
}

void ListView::onTouchCancelled(const Touch& touch) {
    release();
    ScrollView::onTouchCancelled(touch);
}

// A pressed cell shrinks, which may leave a finger on its edge just outside.
static bool isAtOrBeside(const Node& cell, const Touch& touch) {
    constexpr float Slack = 12;
    Size size = cell.size();
    // Measured in the cell's own coordinates: a cell 60 high takes touches from -12 to 72.
    return Rect{-Slack, -Slack, size.width + 2 * Slack, size.height + 2 * Slack}.contains(
        cell.ownPoint(touch.position));
}

void ListView::onTouchEnded(const Touch& touch) {
    ScrollView::onTouchEnded(touch);
    if (touch.id != pressedBy_) return;  // another finger has pressed a row since
    // Read before release() resets it.
    int index = pressed_;
    release();
    // No cell was pressed, or it has left the view since, or the finger has moved off it.
    if (!cell(index) || !isAtOrBeside(*cell(index), touch)) return;
    select(index);
    fire(stage().onControl, *cell(index), "tap");
    fire(meant_, index);
}
