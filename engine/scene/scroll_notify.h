// Arrows at the ends of a list that point to rows out of sight, such as those with a red point. A tap scrolls there.
#pragma once
#include "engine/scene/list.h"

// The picture must point up. `flagged` is checked once a second; a second call replaces the first.
void scrollNotify(ListView&, std::string_view picture, std::function<bool(int index)> flagged);
