// A choice of legends. Those that the player hasn't awakened are shown, but can't be chosen.
#pragma once
#include "game/common/window/base_wnd.h"

struct FormationRow;

class LegendPicker : public qnBaseWnd {
public:
    LegendPicker();
    void refresh(int formation, std::function<void(int formation)> onChange);
    void onTouch(int formation);  // selects it
    virtual void onChange();      // passes on the selection, and closes
    int selected() const { return selectId; }

private:
    void fill();
    void showLegend(Panel card, const FormationRow& row);

    int FormationId = 0, selectId = 0;  // the one it was opened with, and the selected one
    std::function<void(int)> onChange_;
};

void showTechChangeWnd(int* kept = nullptr);  // where a team keeps its own legend; null: the line-up's
