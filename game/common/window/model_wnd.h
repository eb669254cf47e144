// Full-screen layers for moments that must not be interrupted.
#pragma once
#include "engine/std.h"

// Blocks all touches and the back key. Calls aren't counted: one hide ends any number of shows.
void showModelWnd();
void hideModelWnd();

// A button that skips something, such as a long animation or a talk. The back key closes it without skipping.
void showSkipWnd(std::function<void()> skip);
void hideSkipWnd();
