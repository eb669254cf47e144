// The player picks the enemy at whom his heroes shall aim. The battle waits meanwhile.
#pragma once
#include "game/battle/screen/battle_hold.h"
#include "game/common/window/base_wnd.h"

void showCombatFocus();

class tzCombatFocusWnd : public qnBaseWnd {
public:
    tzCombatFocusWnd();
    void refresh();
    void onTouch(int number);  // of the enemies in their list, from 1; his button is "target" and that number

    void onShow() override { hold_.hold(); }
    void onHide() override { hold_.release(); }

private:
    BattleHold hold_;
};
