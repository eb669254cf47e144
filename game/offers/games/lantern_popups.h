// The two popups of the wishing lanterns. Each takes the id of its event.
#pragma once
#include "engine/std.h"

void showPrayLanternWnd(const std::string& event);         // chooses the wish
void showPrayLanternPreviewWnd(const std::string& event);  // all that can be won
