// What the city asks of features that are still to come.
#pragma once
#include "engine/std.h"

struct CityHooks {
    std::function<bool(int function)> isLockNoTip = [](int) { return false; }, isLockAndTip = [](int) { return false; };
    std::function<bool(int function)> isNew = [](int) { return false; }, hasRedPoint = [](int) { return false; };
    std::function<int()> getCurForceId = [] { return 1; };  // the campaign chapter that the player fights in
    std::function<bool()> isOnlyMainVisible = [] { return true; };
};
inline CityHooks cityHooks;
