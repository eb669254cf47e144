// What runs for a time, in a column at the side of the main screen; it can be folded away.
#pragma once
#include "game/window/panel.h"

void showActivities(Panel panel);  // of a layout that uses "main/activities"
