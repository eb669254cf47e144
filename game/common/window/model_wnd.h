// Layers over the whole screen, while something must not be interrupted.
#pragma once
#include "engine/std.h"

// Keeps every touch and the back key from what lies beneath. It isn't counted: one hide ends any number of shows.
void showModelWnd();
void hideModelWnd();

// A button that cuts something short: a long animation, a talk. The back key closes it without skipping.
void showSkipWnd(std::function<void()> skip);
void hideSkipWnd();
