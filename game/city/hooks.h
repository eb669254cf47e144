// Who else walks in the city. Friends and other players answer here.
#pragma once
#include "protocol/role.h"

struct CityHooks {
    using Players = std::vector<RoleBaseInfo>;
    std::function<Players()> friends = [] { return Players(); }, strangers = friends;
    std::function<void(std::int64_t roleId, bool isFriend)> showPlayer = [](std::int64_t, bool) {};
};
inline CityHooks cityHooks;
