#pragma once
#include "game/common/window/panel.h"

// Fills a <wearers/>: a badge for each type of heroes that may wear or learn a thing, each explained at a tap.
void showWearers(const Panel& wearers, const std::vector<int>& heroTypes);
