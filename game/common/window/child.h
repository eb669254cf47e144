#pragma once
#include "game/common/window/panel.h"

// Finds a part without an id by its position. Like any other part, it is created if a damaged layout lacks it.
inline Panel childOf(const Panel& panel, std::size_t place = 0) {
    auto parts = panel.root().children();
    return place < parts.size() ? Panel(*parts[place]) : panel.panel(format("number %d", place));
}
