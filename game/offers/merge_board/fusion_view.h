// Shows the merge board: pieces that drop and fall, and connectors between those of one colour. It only follows the
// board, so a tap counts at once, even while pieces are moving. As a tag: <fusionBoard id="board"/>
#pragma once
#include "game/common/window/panel.h"
#include "game/offers/merge_board/fusion_board.h"

class FusionView : public Node {
public:
    FusionView();

    void showMove(const FusionBoard& board, const FusionMove& move);
    void showConnectors(const FusionBoard& board);  // after a move, the connectors of changed cells wait for this

    std::function<void(FusionCell)> onTouch;

private:
    struct Connector {
        std::string kind;               // of its picture
        std::vector<FusionCell> cells;  // the cells it joins
        Sprite* sprite;
    };

    void addConnector(std::string kind, std::vector<FusionCell> cells);
    void addCell(FusionCell cell);
    Node& piece(FusionCell cell) const { return *pieces_[cell.x][cell.y]; }
    void showPiece(const FusionBoard& board, FusionCell cell, float from, float seconds);
    void showLevelUp(FusionCell cell, int level);

    std::array<std::array<Node*, FusionSize>, FusionSize> pieces_{};
    std::vector<Connector> connectors_;
    Node* levelLabel_;
};
