// Temporary activities, in a foldable column at the side of the main screen
#pragma once
#include "game/common/window/panel.h"

void showActivities(Panel panel);  // in a layout that uses "city/activities"
