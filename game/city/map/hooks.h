// Other players walk in the city, too. What tells more of them answers here.
#pragma once
#include "engine/std.h"

struct CityHooks {
    std::function<void(std::int64_t roleId, bool isFriend)> showPlayer = [](std::int64_t, bool) {};
};
inline CityHooks cityHooks;
