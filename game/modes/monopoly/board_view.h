// The cells and the walker. The board has no rules: it moves the walker to where the server has put him, and shows what
// waits at each cell that he enters, also in passing.
#pragma once
#include "game/modes/monopoly/land_item.h"

class tzMonopolyMap {
public:
    explicit tzMonopolyMap(Panel window);

    void onShow();
    void onHide();   // a move stops where it is, and goes on with the next refresh
    void refresh();  // from the handler; during a move, when that has ended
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
    int curIndex = 0;  // 0: he has not been set down yet
    bool isMove_ = false, refreshWaits_ = false;
};
