/*
 * Draws the merge board with nodes that are created once and then reused. A piece node belongs to
 * a cell rather than to a piece, so a fall is shown by giving the target cell's node its new
 * pictures and starting it at the height of the old cell. showMove expects the board as it is
 * after the move, and hides the connectors of the cells it touches. They stay hidden until
 * showConnectors is called, which the owner does once the pieces have landed.
 */
#include "game/offers/merge_board/fusion_view.h"

#include "engine/scene/button.h"
#include "engine/scene/last_tap.h"
#include "engine/scene/layout/layout.h"
#include "engine/scene/layout/tag.h"
#include "engine/scene/sprite.h"

constexpr Size Pitch{119, 120};
constexpr float DropHeight = 550, RowTime = 0.1f;  // seconds for a fall, and per row of a drop

static LayoutTag<FusionView> tag{"fusionBoard"};

// The centre of a cell: {2, 0} gives (2.5 * 119, 0.5 * 120) = (297.5, 60).
static Point slotOf(FusionCell cell) {
    return {(float(cell.x) + 0.5f) * Pitch.width, (float(cell.y) + 0.5f) * Pitch.height};
}

static std::string pictureOf(std::string_view kind, int color) {
    return format("image/tz_operate/fusion/%s_%d.jpg", kind, color);
}

FusionView::FusionView() {
    setSize({FusionSize * Pitch.width, FusionSize * Pitch.height});
    clips = true;
    // Each cell looks only to the right and upwards, so each neighbouring pair gets one connector:
    // 20 across, 20 upright, and 16 for the squares of four.
    for (auto [x, y] : allFusionCells()) {
        const bool hasRight = x + 1 < FusionSize, hasAbove = y + 1 < FusionSize;
        if (hasRight) addConnector("colcolor", {{x, y}, {x + 1, y}});
        if (hasAbove) addConnector("rowcolor", {{x, y}, {x, y + 1}});
        if (hasRight && hasAbove) addConnector("hole", {{x, y}, {x + 1, y}, {x, y + 1}, {x + 1, y + 1}});
    }
    for (auto cell : allFusionCells()) addCell(cell);
    levelLabel_ = &adopt(loadLayout("offers/fusion_level"));
    levelLabel_->visible = false;
}

void FusionView::addConnector(std::string kind, std::vector<FusionCell> cells) {
    auto& sprite = add<Sprite>();
    sprite.id = kind;
    // The middle of the first and last cells is also the middle of a square, as long as its list
    // begins and ends with opposite corners. For the square at {0, 0} that is (119, 120).
    sprite.position = (slotOf(cells.front()) + slotOf(cells.back())) * 0.5f;
    sprite.visible = false;
    connectors_.push_back({std::move(kind), std::move(cells), &sprite});
}

void FusionView::addCell(FusionCell cell) {
    Node& piece = adopt(loadLayout("offers/tb_fusion"));
    piece.id = format("piece%d%d", cell.x + 1, cell.y + 1);
    pieces_[cell.x][cell.y] = &piece;
    // The button is placed apart from the piece and keeps to its cell, so a tap reaches the right
    // cell while the piece is still falling.
    auto& button = add<Button>();
    button.id = format("cell%d%d", cell.x + 1, cell.y + 1);
    button.moves = {piece.id};
    button.sound = "none";
    button.setSize(Pitch);
    button.position = slotOf(cell);
    button.onTap = [this, cell, &button] {
        noteChange(button);  // another piece will lie there, which a double tap doesn't mean
        fire(onTouch, cell);
    };
}

// `from`: the height at which it begins to fall.
void FusionView::showPiece(const FusionBoard& board, FusionCell cell, float from, float seconds) {
    Panel parts(piece(cell));
    parts.picture("tile", pictureOf("color", board.at(cell).curColor));
    parts.picture("building", qnFusionTable[board.at(cell).curLevel].icon);
    piece(cell).position = {slotOf(cell).x, from};
    piece(cell).run(moveTo(seconds, slotOf(cell)), "fall");
    // The cell may have changed colour, so every connector that touches it goes, including those
    // shared with cells that did not move.
    for (auto& connector : connectors_)
        if (std::ranges::count(connector.cells, cell)) connector.sprite->visible = false;
}

void FusionView::showMove(const FusionBoard& board, const FusionMove& move) {
    // The merged piece is set in place at once, with no fall time, only to get its new pictures.
    if (move.merged) showPiece(board, *move.merged, slotOf(*move.merged).y, 0);
    for (auto [from, to] : move.falls) showPiece(board, to, slotOf(from).y, RowTime);
    // The lowest row takes 0.1 s and the top one 0.5 s, so lower pieces land first. The board
    // window waits just as long before it shows the connectors; a longer drop or a taller board
    // needs a longer wait there.
    for (auto cell : move.fresh) showPiece(board, cell, slotOf(cell).y + DropHeight, RowTime * float(cell.y + 1));
    if (move.merged) showLevelUp(*move.merged, board.at(*move.merged).curLevel);
}

// There is one label for the whole board, so a second merge soon after the first takes it over.
void FusionView::showLevelUp(FusionCell cell, int level) {
    piece(cell).run(playTimeline("grow"), "grow");
    Panel(*levelLabel_).say("level", 10014, level);  // "Lv.%d"
    levelLabel_->position = slotOf(cell);
    levelLabel_->visible = true;
    levelLabel_->run(sequence(playTimeline("rise"), show(false)), "rise");
}

void FusionView::showConnectors(const FusionBoard& board) {
    for (auto& [kind, cells, sprite] : connectors_) {
        // 0 means no common colour and hides the connector. A "hole" therefore shows only when all
        // four cells of its square match.
        const int color = board.sharedColor(cells);
        sprite->visible = color;
        if (color) sprite->setPicture(pictureOf(kind, color));
    }
}
