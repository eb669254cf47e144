// The player's own panel, on the main screen and in the menu. A tap on the picture opens the settings.
#pragma once
#include "game/common/window/panel.h"

void showHead(Panel panel);  // in a layout that uses "city/head"
