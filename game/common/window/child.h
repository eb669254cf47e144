#pragma once
#include "game/common/window/panel.h"

// A part that has no id, by its place. Like any other, it is made up when a damaged layout lacks it.
inline Panel childOf(const Panel& panel, std::size_t place = 0) {
    auto parts = panel.root().children();
    return place < parts.size() ? Panel(*parts[place]) : panel.panel(format("number %d", place));
}
