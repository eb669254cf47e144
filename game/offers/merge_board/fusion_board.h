// The rules of the merge board: five by five pieces, of which those that touch and share a colour merge into a greater one.
// It knows no node; a move tells what has moved, for whoever shows it.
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
    std::vector<FusionCell> fresh;     // where new pieces have dropped in
    std::optional<FusionCell> merged;  // where the merged piece has come to rest
};

class FusionBoard {
public:
    FusionMove deal();                      // a new game
    bool restore(const FusionData& saved);  // false, and nothing changes: no game could have led to it
    FusionData save() const;

    const FusionPiece& at(FusionCell cell) const { return cells_[cell.x][cell.y]; }
    int score() const;
    int sharedColor(const std::vector<FusionCell>& cells) const;  // 0: they differ, or are too great to merge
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
void countFusionScore(FusionBase& counters, int score);  // each threshold earns a clean, once in a game
bool arePlausible(const FusionBase& counters);
