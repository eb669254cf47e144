// A player's name, with their flag in front.
#pragma once
#include "game/common/window/panel.h"

// Fills a <flagName/>, or any part with a label "name" and, optionally, an image "flag". flagTid 0: no flag.
void setFlagAndName(const Panel& place, std::string_view name, int flagTid);
