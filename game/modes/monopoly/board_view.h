// The cells and the walker. The board has no rules: it moves the walker to where the server put it, and shows what
// happens on each cell along the way.
#pragma once
#include "game/modes/monopoly/land_item.h"

class tzMonopolyMap {
public:
    explicit tzMonopolyMap(Panel window);

    void onShow();
    void onHide();   // pauses a move until the next refresh
    void refresh();  // from the handler's data; during a move, once that has ended
    void onUpgradeLandAck(const std::vector<int>& cells);

    bool isMove() const { return isMove_; }
    std::function<void(int eventType)> onHeroesChanged;

private:
    tzMonopolyLandItem& cell(int index) const { return *landItems[index - 1]; }
    void refreshLandInfo();
    void refreshCellHero();
    void hopTowards(int goal);
    void flashToCell(int goal);
    void stopOn(int index);
    void setCurIndex(int index);
    void showAward(const AwardInfo& award);

    std::vector<tzMonopolyLandItem*> landItems;
    qnUIAnimation* walker_;
    Node* awardFloat_;
    int curIndex = 0;  // 0 until the walker has been placed
    bool isMove_ = false, refreshWaits_ = false;
};
