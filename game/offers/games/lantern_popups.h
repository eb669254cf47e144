// The two popups of the wishing lanterns. Each takes the id of its event.
#pragma once
#include "engine/base/record.h"

void showPrayLanternWnd(const GivenId& event);         // chooses the wish
void showPrayLanternPreviewWnd(const GivenId& event);  // all that can be won
