#pragma once
#include "game/common/window/panel.h"

// Fills a <wearers/> with a badge for each type of hero that can wear or learn a thing. A tap on one explains it.
void showWearers(const Panel& wearers, const std::vector<int>& heroTypes);
