#pragma once
#include "engine/std.h"

inline std::function<void()> g_quitFight = [] {
};  // set by the battle: ends it, even a paused one, and hides its window
