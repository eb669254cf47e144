// The home screen: the city, surrounded by everything the player can reach from there. Lower wings open it through
// game/common/window/main_screen.h.
#pragma once
#include "game/common/window/main_screen.h"

void enterMain();  // right after login; also shows the news
bool isMainVisible();
void setMainUIVisible(bool visible);  // the controls around the city; hidden while the menu covers them
