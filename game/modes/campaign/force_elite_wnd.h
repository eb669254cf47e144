// The elite campaign: the globe by night, where a boss bars the road at each level, and the selected level's panel.
#pragma once
#include "game/common/tables/force_tables.h"
#include "game/common/window/base_wnd.h"

class Globe;

class tzForceEliteWnd : public qnBaseWnd {
public:
    tzForceEliteWnd();
    void refresh(int index = 0);    // a level's index; 0 for the next level to fight
    void gotoNextForce(int index);  // walks to that level
    void onFight() const;           // fights the selected level
    int selectedIndex() const { return record->index; }

    void onShow() override;
    void onHide() override;

private:
    void refreshLevelDetail();
    void showStrip();
    void showCell(Panel cell, const ForceEliteLevelRow& level);
    void showMarker(Panel marker, int index);
    void onLevelTap(const ForceEliteLevelRow& level);
    void onLockGoto();

    Globe& globe_;
    const ForceEliteLevelRow* record;  // the selected level
    int listed_ = 0;                   // levels in the strip, which never gets shorter
};

void showForceEliteWnd();
