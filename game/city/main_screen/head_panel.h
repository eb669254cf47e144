// The player himself, as the main screen and the menu show him. A tap on his picture leads to his settings.
#pragma once
#include "game/common/window/panel.h"

void showHead(Panel panel);  // of a layout that uses "city/head"
