// The tracker on the main screen: what leads to the player's next title, and the progress towards it
#pragma once
#include "game/common/window/panel.h"

void showPeerage(Panel panel);  // of the main screen
