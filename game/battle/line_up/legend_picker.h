// A choice among the legends: those that the player hasn't woken are seen, but can't be taken.
#pragma once
#include "game/common/window/base_wnd.h"

struct FormationRow;

class LegendPicker : public qnBaseWnd {
public:
    LegendPicker();
    void refresh(int formation, std::function<void(int formation)> onChange);
    void onTouch(int formation);  // selects it
    virtual void onChange();      // hands the selected one on, and closes
    int selected() const { return selectId; }

private:
    void fill();
    void showLegend(Panel card, const FormationRow& row);

    int FormationId = 0, selectId = 0;  // the one that it was opened with, and the one under the marker
    std::function<void(int)> onChange_;
};
