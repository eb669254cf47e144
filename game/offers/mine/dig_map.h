// The shaft of the mine: the player aims a tool with a finger, and the server's answer is played on the cells.
#pragma once
#include "game/common/foundation/animation.h"
#include "game/common/window/panel.h"
#include "protocol/mine.h"

class tzEndlessMineMap : public Node {
public:
    static constexpr float CellSize = 90;
    tzEndlessMineMap();

    void refresh();  // from the handler's data
    void finish();   // shows all pending finds at once
    void onEndlessMineProps(int tool, int cellIndex, const AwardList& finds);
    Point screenPointOf(MinePlace place) const;

    int tool = MinePickaxe;
    std::function<void()> onToolUsed;  // also called if the cell can't be dug

    bool onTouchBegan(const Touch&) override;
    void onTouchMoved(const Touch& touch) override { aim(touch); }
    void onTouchEnded(const Touch&) override;
    void onTouchCancelled(const Touch&) override;

private:
    static constexpr int Rows = 21, Breaks = 5;
    struct Cell {
        Panel parts;
        MinePlace place{};
        std::optional<MineCellInfo> info{};
        void show(std::optional<MineCellInfo> shown, MinePlace at);
        Point centre() const { return parts.root().position; }
    };
    struct Pool {  // reusable one-shot animations
        std::vector<qnUIAnimation*> all;
        std::size_t next = 0;
        void playAt(Point place);
    };

    Pool makePool(const char* skeleton, int count);
    void aim(const Touch&);
    void clearMarks();
    void pointWhereToDig();
    void use(const Cell& cell);
    std::vector<Cell*> filledInReach(int usedTool, MinePlace aimedAt);
    void crumble(Cell& cell);
    void drillDown(const std::vector<Cell*>& reached);
    void hit(int usedTool, Cell& target, const std::vector<Cell*>& reached);
    void showFinds();
    void slide();

    Node &grid_, &effects_;
    Sprite& cursor_;
    qnUIAnimation& finger_;
    std::vector<Cell> cells_;
    Cell* current_ = nullptr;
    std::map<int, Pool> tools_;
    Pool explosion_, clodBreaks_, stoneBreaks_;
    std::vector<Panel> popUps_;
    AwardList finds_;  // finds of the last stroke that aren't shown yet
    Point foundAt_;
    int curDepath = 0;
};
