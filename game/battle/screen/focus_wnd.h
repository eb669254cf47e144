// Lets the player pick the enemy that the heroes aim at. The battle pauses meanwhile.
#pragma once
#include "game/battle/screen/battle_hold.h"
#include "game/common/window/base_wnd.h"

void showCombatFocus();

class tzCombatFocusWnd : public qnBaseWnd {
public:
    tzCombatFocusWnd();
    void refresh();
    void onTouch(int number);  // place in the list of enemies, from 1; the button's id is "target" and that number

    void onShow() override { hold_.hold(); }
    void onHide() override { hold_.release(); }

private:
    BattleHold hold_;
};
