// A player's name, and before it the flag that he flies.
#pragma once
#include "game/common/window/panel.h"

// Fills a <flagName/>, or any part with a label "name" and, if it wants, an image "flag". Flag 0: he has none.
void setFlagAndName(const Panel& place, std::string_view name, int flagTid);
