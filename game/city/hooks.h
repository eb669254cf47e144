// What the city asks of features that are still to come.
#pragma once
#include "protocol/role.h"

struct CityHooks {
    std::function<bool(int function)> isLockNoTip = [](int) { return false; }, isLockAndTip = [](int) { return false; };
    std::function<bool(int function)> isNew = [](int) { return false; }, hasRedPoint = [](int) { return false; };
    std::function<int()> getCurForceId = [] { return 1; };  // the campaign chapter that the player fights in
    std::function<bool()> isOnlyMainVisible = [] { return true; };

    using Players = std::vector<RoleBaseInfo>;
    std::function<Players()> friends = [] { return Players(); }, strangers = friends;
    std::function<void(std::int64_t roleId, bool isFriend)> showPlayer = [](std::int64_t, bool) {};
    std::function<double()> giftEnd = [] { return 0; };  // until when the elf offers a gift, on the server's clock
    std::function<void()> openGift = [] {};
};
inline CityHooks cityHooks;
