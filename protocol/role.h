// The player's role itself
#pragma once
#include "protocol/section.h"

struct RoleBaseInfo {
    std::int64_t RoleId = 0;
    std::string RoleName;
    int Level = 0, VipLevel = 0;
    std::int64_t FV = 0;  // fight value
    int AvatarId = 0, HeadId = 0, HeadFrameId = 0, FlagTid = 0, SloganId = 1, StyleId = 1, ServerId = 0;
    FIELDS(RoleBaseInfo, RoleId, RoleName, Level, VipLevel, FV, AvatarId, HeadId, HeadFrameId, FlagTid, SloganId,
           StyleId, ServerId)
};
struct RoleCommonInfo {
    std::int64_t RoleExp = 0, NextRefresh = 0;  // the server time of the next daily refresh
    int RolenameChange = 0, DailyLike = 0;
    FIELDS(RoleCommonInfo, RoleExp, NextRefresh, RolenameChange, DailyLike)
};
struct VipExpInfo {
    std::int64_t VipExp = 0, NextExp = 0;  // NextExp: at which the next level is reached
    FIELDS(VipExpInfo, VipExp, NextExp)
};
struct CapacityInfo {  // how much the bags hold
    int Equip = 0, Mowen = 0;
    FIELDS(CapacityInfo, Equip, Mowen)
};
struct BuildingEntry {
    int BuildingId = 0;
    FIELDS(BuildingEntry, BuildingId)
};
struct FuncAwardInfo {
    std::vector<int> FuncList;  // functions whose unlock award was taken
    std::vector<BuildingEntry> BuildingList;
    FIELDS(FuncAwardInfo, FuncList, BuildingList)
};
struct GameEnv {
    std::int64_t ServTime = 0;
    double TimeZone = 0;  // hours
    FIELDS(GameEnv, ServTime, TimeZone)
};

SECTION(::RoleBaseInfo, RoleBaseInfo)
SECTION(::RoleCommonInfo, RoleCommonInfo)
SECTION(::VipExpInfo, VipExpInfo)
SECTION(::CapacityInfo, CapacityInfo)
SECTION(::FuncAwardInfo, FuncAwardInfo)
SECTION(GameEnv, GameEnvInfo)
SECTION(std::vector<int>, HeadFrameList)
SECTION(std::vector<int>, PlayerStyleList)
