// The bar at the bottom of each main screen, which leads to the others
#pragma once
#include "game/common/window/panel.h"

struct EMainMenuTab {
    static constexpr int Force = 1, Homeland = 2, World = 3, Hero = 4, Task = 5, Menu = 6;
};

// `panel`: in a layout that uses "city/menu_panel"; `host`: the tab of the screen it belongs to
void showMainMenu(Panel panel, int host);
