// The rules of the merge board: five by five pieces, where touching pieces of one colour merge into a greater one. It
// has no nodes: each move describes what has moved, for the view to show.
#pragma once
#include "game/common/tables/contest_tables.h"
#include "protocol/fusion.h"

inline constexpr int FusionSize = 5;

struct FusionCell {
    int x = 0, y = 0;  // from 0, at the lower left
    bool operator==(const FusionCell&) const = default;
};
std::vector<FusionCell> allFusionCells();  // column by column, each from the bottom

struct FusionMove {
    struct Fall {
        FusionCell from, to;
    };
    std::vector<Fall> falls;
    std::vector<FusionCell> fresh;     // where new pieces dropped in
    std::optional<FusionCell> merged;  // where the merged piece came to rest
};

class FusionBoard {
public:
    FusionMove deal();                      // a new game
    bool restore(const FusionData& saved);  // returns false and changes nothing if no game could have led to it
    FusionData save() const;

    const FusionPiece& at(FusionCell cell) const { return cells_[cell.x][cell.y]; }
    int score() const;
    int sharedColor(const std::vector<FusionCell>& cells) const;  // 0 if they differ, or are too great to merge
    bool canMerge(FusionCell cell) const { return groupOf(cell).size() > 1; }
    bool hasMove() const;

    // `lastScore` decides how many colours the new pieces have.
    FusionMove merge(FusionCell cell, int lastScore);
    FusionMove clean(FusionCell cell, int lastScore);

private:
    FusionPiece& edit(FusionCell cell) { return cells_[cell.x][cell.y]; }
    std::vector<FusionCell> groupOf(FusionCell cell) const;
    int topLevel() const;
    FusionMove settle(std::optional<FusionCell> merged, int topLevel, int lastScore);

    FusionCells cells_{};
};

// The counters of a game.
void beginFusionGame(FusionBase& counters);
void countFusionScore(FusionBase& counters, int score);  // each threshold earns a clean, once per game
bool arePlausible(const FusionBase& counters);
