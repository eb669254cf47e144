// What runs for a time, in a column at the side of the main screen; it can be folded away.
#pragma once
#include "game/common/window/panel.h"

void showActivities(Panel panel);  // of a layout that uses "city/activities"
