// The main screen, and the bar that leads to the others like it, for all who open them. The city defines them.
#pragma once
#include "game/common/window/panel.h"

void showMain();
bool isOnlyMainVisible();                               // no other window is open
std::optional<Point> mainPlace(std::string_view part);  // where things fly to; none until first shown

// The bar at the bottom of each main screen, which leads to the others
struct EMainMenuTab {
    static constexpr int Force = 1, Homeland = 2, World = 3, Hero = 4, Task = 5, Menu = 6;
};
// `panel`: in a layout that uses "city/menu_panel"; `host`: the tab of the screen it belongs to
void showMainMenu(Panel panel, int host);
