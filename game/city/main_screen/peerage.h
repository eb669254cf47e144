// The tracker on the main screen: what leads the player to his next title, and how far he is.
#pragma once
#include "game/common/window/panel.h"

void showPeerage(Panel panel);  // of the main screen
