// What others see of a player, apart from RoleBaseInfo
#pragma once
#include "engine/base/record.h"

struct ERoleState {
    static constexpr int Init = 0, Offline = 1, Online = 2;  // Init: the role has still to be created
};
struct RoleStateInfo {
    int State = ERoleState::Offline;
    std::int64_t LoginTm = 0;
    FIELDS(RoleStateInfo, State, LoginTm)
};
struct RoleAuxInfo {
    std::int64_t LegionId = 0;
    std::string LegionName;  // empty: in no guild
    std::optional<std::int64_t> HomeScore;
    FIELDS(RoleAuxInfo, LegionId, LegionName, HomeScore)
};
