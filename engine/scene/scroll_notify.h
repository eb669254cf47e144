// Arrows at the ends of a list, for what wants to be seen and is out of sight there, such as a row with a red point. A
// tap scrolls to it.
#pragma once
#include "engine/scene/list.h"

// The picture points up. `flagged` is asked once a second; a second call replaces the first.
void scrollNotify(ListView&, std::string_view picture, std::function<bool(int index)> flagged);
