// The merge board as it is seen: pieces that drop and fall, and connectors that join those of one colour. It only follows
// the board, so a tap counts at once, wherever the pieces are just then. As a tag: <fusionBoard id="board"/>
#pragma once
#include "game/common/window/panel.h"
#include "game/offers/merge_board/fusion_board.h"

class FusionView : public Node {
public:
    FusionView();

    void showMove(const FusionBoard& board, const FusionMove& move);
    void showConnectors(const FusionBoard& board);  // those of the cells that a move has changed wait for this

    std::function<void(FusionCell)> onTouch;

private:
    struct Connector {
        std::string kind;               // of its picture
        std::vector<FusionCell> cells;  // that it joins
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
