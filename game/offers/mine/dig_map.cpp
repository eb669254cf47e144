/*
 * Shows the mine as a fixed grid of reused cells, and turns touches into strokes for the server.
 * refresh() copies the handler's rows into the cells. A touch aims and marks the reach of the
 * current tool, and its release sends the request without changing the grid. The outcome arrives
 * at onEndlessMineProps, which plays the stroke on cells that still show the state before it, then
 * slides the grid up and refreshes. `curDepath` is the depth last drawn, while the handler may
 * already hold a greater one; the difference is how far to slide.
 */
#include "game/offers/mine/dig_map.h"

#include "engine/scene/layout/layout.h"
#include "game/common/awards/awards.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/message.h"
#include "game/common/window/bubble.h"
#include "game/common/window/item_icon.h"
#include "game/offers/mine/endless_mine_handler.h"

using Plot = EEndlessMinePlotType;
// The grid hangs from this height: the first row of cells lies just below it, and later rows
// follow downwards.
constexpr float Height = 12 * tzEndlessMineMap::CellSize;  // taller than any screen
constexpr float SlideTime = 0.3f;
constexpr const char* Boom = "audio/sound/tz_bomb_2.mp3";

static auto& mine = g_Self::kEndlessMineHandler;

// Without info the slot is hidden altogether, which is how places beyond the known rows or columns
// are left blank. An empty cell stays visible and only loses its plot picture.
void tzEndlessMineMap::Cell::show(std::optional<MineCellInfo> shown, MinePlace at) {
    constexpr int CrackedStone = 21;
    info = shown;
    place = at;
    parts.show("", info.has_value());
    if (!info) return;
    // A stone that has been struck but not yet broken has a picture of its own, outside the
    // numbering of the plot types.
    bool cracked = info->Plot == Plot::Stone && info->Prog > 0;
    parts.show("plot", !info->isEmpty());
    if (!info->isEmpty())
        parts.picture("plot",
                      format("image/tz_operate/endlessmine/endless_plot%d.png", cracked ? CrackedStone : info->Plot));
    parts.show("progress", cracked);
    parts.show("cover", info->Visible != ETrueORFalse::True);
    parts.show("mark", false);
}

// Takes the animations in turn, so when more are wanted than the pool holds, the one started
// longest ago is moved to the new place.
void tzEndlessMineMap::Pool::playAt(Point place) {
    qnUIAnimation& animation = *all[next++ % all.size()];
    animation.position = place;
    animation.visible = true;
    animation.setAnimation("animation");
}

tzEndlessMineMap::Pool tzEndlessMineMap::makePool(const char* skeleton, int count) {
    Pool pool;
    while (count-- > 0) {
        auto& animation = *pool.all.emplace_back(&effects_.add<qnUIAnimation>());
        animation.refreshBone(format("ui/ui_wakuang_%s", skeleton));
        animation.visible = false;
    }
    return pool;
}

tzEndlessMineMap::tzEndlessMineMap()
    : grid_(add<Node>()), effects_(add<Node>()), cursor_(add<Sprite>()), finger_(add<qnUIAnimation>()) {
    setSize({MineColumns * CellSize, Height});
    for (int slot = 0; slot < Rows * MineColumns; ++slot) {
        Node& cell = grid_.adopt(loadLayout("offers/mine/tb_endlessplot"));
        // Slots run from left to right and then downwards: slot 0 is the upper left cell, and slot
        // MineColumns begins the second row. refresh() and screenPointOf() rely on this order.
        cell.anchor = {0.5f, 0.5f};
        cell.position = {(float(slot % MineColumns) + 0.5f) * CellSize,
                         Height - (float(slot / MineColumns) + 0.5f) * CellSize};
        cells_.push_back({Panel(cell)});
    }
    auto& limit = grid_.add<Sprite>("mine/limit");  // the lowest row in reach ends here
    limit.position = {size().width / 2, Height - MineRowsInReach * CellSize};
    clodBreaks_ = makePool("nitusuilie", Breaks);
    stoneBreaks_ = makePool("shitousuilie", Breaks);
    explosion_ = makePool("zhakai", 1);
    // Keyed by the tool's id. A new tool needs an entry here, because onEndlessMineProps looks it
    // up with at(), which throws for an unknown one.
    tools_ = {
        {MinePickaxe, makePool("gaozi", 1)}, {MineDrill, makePool("zuantou", 1)}, {MineBomb, makePool("zhadan", 1)}};
    finger_.refreshBone("ui_xinshouyindao_20200915");
    finger_.setAnimation("animation", true);
    for (int i = 0; i < Breaks; ++i)
        popUps_.emplace_back(adopt(loadLayout("offers/mine/endless_find"))).show("", false);
}

// Redraws everything from the handler and ends any slide. The handler's rows have to be in
// ascending order without gaps, because they fill the cells one after another while
// screenPointOf() works out a cell from its row number.
void tzEndlessMineMap::refresh() {
    clearMarks();
    // A touch in progress keeps its cell, unless the rows have moved.
    if (curDepath != mine->getEndlessCurDepth()) current_ = nullptr;
    curDepath = mine->getEndlessCurDepth();
    auto cell = cells_.begin();
    if (mine->EndlessMineInfo)
        for (const MineRowInfo& row : mine->EndlessMineInfo->EndlessMineMap) {
            // Skips rows that lie above the reach. The first row drawn is curDepath -
            // MineRowsInReach, so at depth 0 the rows in reach have negative numbers, up to -1.
            if (row.Row < curDepath - MineRowsInReach || cell == cells_.end()) continue;
            for (int column = 0; column < MineColumns; ++column)
                (cell++)->show(column < std::ssize(row.CellList) ? std::optional(row.CellList[column]) : std::nullopt,
                               {row.Row, column});
        }
    while (cell != cells_.end()) (cell++)->show({}, {});
    // After a slide the cells now hold the rows that had moved up into their places, so putting
    // the grid back in the same step leaves the picture unchanged.
    grid_.stopActions();
    grid_.position = {};
    touchable = true;
    pointWhereToDig();
}

// Until anything has been dug, points at the deepest diggable cell, and of several at the one nearest the middle.
void tzEndlessMineMap::pointWhereToDig() {
    const Cell* best = nullptr;
    // Compares rows first, then closeness to the middle. With 5 columns, column 2 would give 0 and
    // column 0 would give -4. Of two equally near cells the first found stays.
    auto rank = [](MinePlace at) { return std::pair(at.row, -std::abs(2 * at.column - MineColumns + 1)); };
    for (const Cell& cell : cells_)
        if (cell.info && cell.info->takes(MinePickaxe) && cell.place.row < curDepath &&
            (!best || rank(cell.place) > rank(best->place)))
            best = &cell;
    // Any depth other than 0 means that digging has begun, and the finger is no longer needed.
    finger_.visible = best && !curDepath;
    if (best) finger_.position = best->centre();
}

// Jumps to the end of a stroke: what was found is still shown, the remaining steps are dropped,
// and the grid takes on the handler's state without a slide.
void tzEndlessMineMap::finish() {
    showFinds();
    effects_.stopActions();
    current_ = nullptr;
    refresh();
}

Point tzEndlessMineMap::screenPointOf(MinePlace place) const {
    // The reverse of the filling in refresh(): row curDepath - MineRowsInReach is the first row of
    // cells. A place above that row or below the last cell makes at() throw.
    return screenPoint(cells_.at((place.row - curDepath + MineRowsInReach) * MineColumns + place.column).centre());
}

// ---- Aiming

bool tzEndlessMineMap::onTouchBegan(const Touch& touch) {
    // While a cell is aimed at, a second finger is refused.
    if (current_ || !contains(touch.position)) return false;
    aim(touch);
    return true;
}

void tzEndlessMineMap::clearMarks() {
    cursor_.visible = false;
    for (Cell& cell : cells_) cell.parts.show("mark", false);
}

void tzEndlessMineMap::aim(const Touch& touch) {
    auto under =
        std::ranges::find_if(cells_, [&](const Cell& cell) { return cell.parts.root().contains(touch.position); });
    // If no cell lies under the finger, the last one stays aimed at.
    if (under != cells_.end()) current_ = &*under;
    clearMarks();
    // Rows at or below the current depth are out of reach, so nothing is marked there.
    int depth = mine->getEndlessCurDepth();
    if (!current_ || !current_->info || current_->place.row >= depth) return;
    cursor_.setPicture(qnPropsTable[tool].icon);
    cursor_.position = current_->centre();
    cursor_.visible = true;
    for (Cell& cell : cells_)
        if (cell.info && isInReach(tool, current_->place, cell.place, depth)) {
            // The colour tells whether the tool fits the aimed cell, so all marks of one aim look
            // alike, whatever the other cells hold.
            cell.parts.picture("mark", format("image/tz_operate/endlessmine/endless_%sbg.png",
                                              current_->info->takes(tool) ? "green" : "red"));
            cell.parts.show("mark");
        }
}

void tzEndlessMineMap::onTouchCancelled(const Touch&) {
    clearMarks();
    current_ = nullptr;
}

void tzEndlessMineMap::onTouchEnded(const Touch&) {
    clearMarks();
    // The aim is cleared before the cell is used, so the next touch can begin even if the stroke
    // is refused.
    if (Cell* cell = std::exchange(current_, nullptr);
        cell && cell->info && cell->place.row < mine->getEndlessCurDepth())
        use(*cell);
}

void tzEndlessMineMap::use(const Cell& cell) {
    // Copied before onToolUsed() runs, so the checks and the request keep to the tool that was
    // aimed with, even if that callback changes `tool`.
    const int used = tool;
    const MineStroke stroke{cell.info->Index};
    if (mine->getPropsInfoById(used).Count <= 0) return g_Bubble.bubbleInfo(10485);  // "Not enough materials."
    onToolUsed();
    if (cell.info->Visible != ETrueORFalse::True)
        return g_Bubble.bubbleInfo(11856);  // "Clear the way to this cell first."
    // "There is nothing to dig here.", "This tool needs an empty cell."
    if (!cell.info->takes(used)) return g_Bubble.bubbleInfo(used == MinePickaxe ? 11857 : 11858);
    if (used == MinePickaxe) send(GS_EndlessMine_Dig_Req{stroke});
    else if (used == MineDrill) send(GS_EndlessMine_Drill_Req{stroke});
    else send(GS_EndlessMine_Bomb_Req{stroke});
    g_Audio->playSound("audio/sound/tz_ui_click.mp3");
}

// ---- What a stroke does

std::vector<tzEndlessMineMap::Cell*> tzEndlessMineMap::filledInReach(int usedTool, MinePlace aimedAt) {
    // Measures from the drawn depth rather than the handler's, which may already include the
    // result of this very stroke.
    std::vector<Cell*> reached;
    for (Cell& cell : cells_)
        if (cell.info && !cell.info->isEmpty() && isInReach(usedTool, aimedAt, cell.place, curDepath))
            reached.push_back(&cell);
    return reached;
}

void tzEndlessMineMap::onEndlessMineProps(int usedTool, int cellIndex, const AwardList& finds) {
    showFinds();  // those of an earlier stroke that is still playing
    auto target =
        std::ranges::find_if(cells_, [=](const Cell& cell) { return cell.info && cell.info->Index == cellIndex; });
    // Stored only after showFinds() above, which empties `finds_`; the other way round, the new
    // finds would appear before the stroke is seen.
    finds_ = finds;
    // With the struck cell not on the grid, or the grid still sliding, there is nothing to play
    // the stroke on, so its result is shown at once.
    if (target == cells_.end() || grid_.acting()) return finish();
    foundAt_ = target->centre();

    constexpr float DrillMiddle = Height - 600;
    auto reached = filledInReach(usedTool, target->place);
    tools_.at(usedTool).playAt(usedTool == MineDrill ? Point{foundAt_.x, DrillMiddle} : foundAt_);
    if (usedTool == MineDrill) drillDown(reached);
    // The moment at which each tool's animation strikes: about 0.27 s for the pickaxe, 0.9 s for
    // the drill and 0.47 s for the bomb. The slide follows 0.3 s after that.
    float untilHit = usedTool == MinePickaxe ? 4 / 15.f : usedTool == MineDrill ? 0.9f : 7 / 15.f;
    effects_.run(sequence(delay(untilHit), call([=, this] { hit(usedTool, *target, reached); }), delay(SlideTime),
                          call([this] { slide(); })),
                 "stroke");
}

// Only hides the pictures. The cell's info keeps the old state until refresh() replaces it.
void tzEndlessMineMap::crumble(Cell& cell) {
    (cell.info->Plot == Plot::Clod ? clodBreaks_ : stoneBreaks_).playAt(cell.centre());
    cell.parts.show("plot", false);
    cell.parts.show("progress", false);
}

void tzEndlessMineMap::drillDown(const std::vector<Cell*>& reached) {
    std::vector<Act> steps;
    // Goes from the upper row to the lowest in reach. A row with nothing to break still gets its
    // delay.
    for (int row = curDepath - MineRowsInReach; row < curDepath; ++row) {
        steps.push_back(delay(steps.empty() ? 1 / 30.f : 2 / 15.f));
        for (Cell* cell : reached)
            if (cell->place.row == row)
                steps.push_back(call([this, cell] {
                    explosion_.playAt(cell->centre());
                    g_Audio->playSound(Boom);
                    crumble(*cell);
                }));
    }
    effects_.run(all(std::move(steps), true), "drill");
}

// Works with the state before the stroke. A clod breaks at the first blow of the pickaxe; a stone
// with Prog 0 stays and appears cracked after the refresh, and one with Prog above 0 breaks. The
// drill only adds its sound and finds here, because drillDown() has already broken its cells.
void tzEndlessMineMap::hit(int usedTool, Cell& target, const std::vector<Cell*>& reached) {
    bool onStone = usedTool == MinePickaxe && target.info->Plot == Plot::Stone;
    g_Audio->playSound(onStone ? "audio/sound/tz_skill_jian2.mp3" : Boom);
    if (usedTool == MineBomb) {
        explosion_.playAt(target.centre());
        for (Cell* cell : reached) crumble(*cell);
    } else if (usedTool == MinePickaxe && (!onStone || target.info->Prog > 0)) {
        (onStone ? stoneBreaks_ : clodBreaks_).playAt(target.centre());
        target.parts.show("plot", false);
    }
    showFinds();
}

void tzEndlessMineMap::showFinds() {
    // Taking the finds out makes repeated calls harmless: the hit, finish() and the next stroke
    // all call this, and each find is shown once.
    AwardList finds = std::exchange(finds_, {});
    if (finds.empty()) return;
    if (finds.size() > 1 || finds.front().Type == EResourceType::Box) return showReceived(finds);
    auto free = std::ranges::find_if(popUps_, [](Panel popUp) { return !popUp.root().visible; });
    // If all pop-ups are still rising, the first is taken over.
    Panel popUp = free == popUps_.end() ? popUps_.front() : *free;
    popUp.picture("icon", getAwardIconPath(finds.front().Type, finds.front().Id));
    popUp.text("count", "+%d", finds.front().Count);
    popUp.root().anchor = {0.5f, 0.5f};
    // One cell to the right of the find, but no further than the last column's centre. A find in
    // the last column therefore rises from its own cell.
    popUp.root().position = {std::min(foundAt_.x + CellSize, size().width - CellSize / 2), foundAt_.y};
    popUp.root().run(sequence(::show(), moveBy(0.8f, {0, 50}), ::show(false)), "rise");
}

// By now the handler holds the new depth. If it has grown by 2, the grid moves up two cells before
// the redraw; touches are off until refresh() turns them on again, as the cells are not in their
// places meanwhile.
void tzEndlessMineMap::slide() {
    int gained = mine->getEndlessCurDepth() - curDepath;
    if (gained <= 0) return refresh();
    touchable = false;
    grid_.run(sequence(moveTo(SlideTime, {0, CellSize * float(gained)}), call([this] { refresh(); })));
}
