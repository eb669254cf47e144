/*
 * Holds the rules of a merging game on a square board: touching pieces of one colour join into the
 * tapped cell, pieces fall towards y = 0 and new ones fill the gaps. deal, merge and clean all end
 * in settle, which leaves no cell empty and reports what moved for the caller to show. Level 0
 * marks an empty cell, and a piece's level always has to match its experience. The rest checks
 * saved boards and keeps the score counters.
 */
#include "game/offers/merge_board/fusion_board.h"

// Pieces have one of four ordinary colours until the great level, where they all turn the same colour. Great pieces
// merge once more, into giants, which can't merge.
constexpr int OrdinaryColors = 4, GreatColor = 5, GiantColor = 6;
constexpr int GreatLevel = 10;

static bool isOnBoard(FusionCell cell) {
    return cell.x >= 0 && cell.x < FusionSize && cell.y >= 0 && cell.y < FusionSize;
}

static int levelOf(int exp) {
    auto level = fusionByExp.reached(exp);
    return level ? level->lv : 0;
}

// A piece of colour 3 keeps it up to level 9, turns 5 at level 10 and 6 above that.
static int colorAt(int level, int ordinary) {
    return level > GreatLevel ? GiantColor : level == GreatLevel ? GreatColor : ordinary;
}

// Goes column by column with y rising. settle depends on this order to pack a column in place.
std::vector<FusionCell> allFusionCells() {
    std::vector<FusionCell> cells;
    for (int x = 0; x < FusionSize; ++x)
        for (int y = 0; y < FusionSize; ++y) cells.push_back({x, y});
    return cells;
}

// ---- Saved boards

static bool isPossible(const FusionSavedPiece& piece) {
    constexpr int MostExp = 1'000'000;
    // The clamp changes a wrong ordinary colour so that the comparison fails: at level 3, colour 7
    // becomes 4 and is refused. From the great level on, the level alone fixes the colour.
    return piece.Level > 0 && piece.Exp <= MostExp && piece.Level == levelOf(piece.Exp) &&
           piece.Color == colorAt(piece.Level, std::clamp(piece.Color, 1, OrdinaryColors));
}

// Reads into a separate board, so a refused save leaves the current one untouched. The exact size
// together with the ban on taken cells means that each cell is filled once.
bool FusionBoard::restore(const FusionData& saved) {
    if (saved.size() != FusionSize * FusionSize) return false;
    FusionBoard read;
    for (auto& piece : saved) {
        if (piece.Column < 1 || piece.Row < 1) return false;
        const FusionCell cell{piece.Column - 1, piece.Row - 1};
        if (!isOnBoard(cell) || read.at(cell).curLevel || !isPossible(piece)) return false;
        read.edit(cell) = {piece.Level, piece.Color, piece.Exp};
    }
    *this = read;
    return true;
}

FusionData FusionBoard::save() const {
    FusionData saved;
    // Saved columns and rows count from 1, and restore subtracts 1 again.
    for (auto cell : allFusionCells())
        saved.push_back({cell.x + 1, cell.y + 1, at(cell).curExp, at(cell).curLevel, at(cell).curColor});
    return saved;
}

// ---- The current position

int FusionBoard::score() const {
    int sum = 0;
    for (auto cell : allFusionCells()) sum += qnFusionTable[at(cell).curLevel].score;
    return sum;
}

int FusionBoard::topLevel() const {
    int top = 0;
    for (auto cell : allFusionCells()) top = std::max(top, at(cell).curLevel);
    return top;
}

// Needs at least one cell. 0 means that the colours differ or that the pieces are giants, which
// never share.
int FusionBoard::sharedColor(const std::vector<FusionCell>& cells) const {
    const int color = at(cells.front()).curColor;
    const bool isShared = std::ranges::all_of(cells, [&](auto cell) { return at(cell).curColor == color; });
    return isShared && color != GiantColor ? color : 0;
}

std::vector<FusionCell> FusionBoard::groupOf(FusionCell cell) const {
    std::vector<FusionCell> group{cell};
    // The group grows while it is walked, so the loop uses an index; an iterator would become
    // invalid after push_back.
    for (std::size_t i = 0; i < group.size(); ++i) {
        const auto [x, y] = group[i];
        for (FusionCell next : {FusionCell{x + 1, y}, {x - 1, y}, {x, y + 1}, {x, y - 1}})
            if (isOnBoard(next) && sharedColor({cell, next}) && !std::ranges::count(group, next)) group.push_back(next);
    }
    return group;
}

bool FusionBoard::hasMove() const {
    return std::ranges::any_of(allFusionCells(), [this](auto cell) { return canMerge(cell); });
}

// ---- Moves

FusionMove FusionBoard::deal() {
    cells_ = {};
    return settle({}, 0, 0);
}

FusionMove FusionBoard::merge(FusionCell cell, int lastScore) {
    const int top = topLevel(), color = at(cell).curColor;
    int exp = 0;
    // The whole group is found before the first cell is emptied, and colour and top level are read
    // even earlier, as they can't be read afterwards.
    for (auto member : groupOf(cell)) exp += std::exchange(edit(member), {}).curExp;
    // Ordinary pieces stop at the great level however many join. If level 10 starts at 500, a sum
    // of 620 becomes 500, and only great pieces can go beyond it.
    if (color != GreatColor) exp = std::min(exp, qnFusionTable[GreatLevel].exp);
    edit(cell) = {levelOf(exp), colorAt(levelOf(exp), color), exp};
    return settle(cell, top, lastScore);
}

FusionMove FusionBoard::clean(FusionCell cell, int lastScore) {
    const int top = topLevel();
    edit(cell) = {};
    return settle({}, top, lastScore);
}

// Pieces fall into the gaps, and new ones fill the rest.
FusionMove FusionBoard::settle(std::optional<FusionCell> merged, int topLevel, int lastScore) {
    FusionMove move{.merged = merged};
    std::array<int, FusionSize> packed{};  // pieces in each column so far
    for (auto from : allFusionCells()) {
        if (!at(from).curLevel) continue;
        // The target is never above the source, and it is free by now. In a column with a gap at y
        // = 1, the piece at 2 falls to 1 and the one at 3 to 2.
        const FusionCell to{from.x, packed[from.x]++};
        if (to == from) continue;
        edit(to) = std::exchange(edit(from), {});
        move.falls.push_back({from, to});
        if (merged == from) move.merged = to;
    }
    for (auto cell : allFusionCells()) {
        if (at(cell).curLevel) continue;
        FusionPiece piece = randomCurItem(topLevel, cell.x, cell.y, cells_, lastScore);
        // The experience comes from the level's row, so that the new piece passes the check in
        // restore.
        piece.curExp = qnFusionTable[piece.curLevel].exp;
        edit(cell) = piece;
        move.fresh.push_back(cell);
    }
    return move;
}

// ---- The counters

static int cleansEarnedBy(int score) {
    return int(std::ranges::count_if(kFusionBaseTable->cleanScore, [=](auto threshold) { return threshold <= score; }));
}

void beginFusionGame(FusionBase& counters) {
    counters.Score = counters.BestScore = 0;
    counters.Clean = kFusionBaseTable->cleanBase;
}

void countFusionScore(FusionBase& counters, int score) {
    const int best = std::max(counters.BestScore, score);
    // Cleans are earned by the best score only, so regaining lost points gives nothing. With
    // thresholds 100 and 300, a best score rising from 90 to 320 adds 2.
    counters.Clean += cleansEarnedBy(best) - cleansEarnedBy(counters.BestScore);
    counters.Score = score;
    counters.BestScore = best;
    counters.HistoryScore = std::max(counters.HistoryScore, best);
}

bool arePlausible(const FusionBase& counters) {
    // The upper bound is a board full of the table's last piece, so the last row must have the
    // highest score.
    const int mostScore = FusionSize * FusionSize * qnFusionTable.records().back().score;
    return counters.Score >= 0 && counters.Score <= counters.BestScore && counters.BestScore <= mostScore &&
           counters.Clean >= 0 && counters.Clean <= kFusionBaseTable->cleanBase + cleansEarnedBy(counters.BestScore);
}
