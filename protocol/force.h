// The campaign: how far the player has come.
#pragma once
#include "protocol/section.h"

struct ForceLevelStar {
    int LevelId = 0, Star = 0;  // 0 to 3
    FIELDS(ForceLevelStar, LevelId, Star)
};
struct ForceChapter {
    int ForceId = 0;
    std::vector<ForceLevelStar> LevelList;  // those that he has fought in
    FIELDS(ForceChapter, ForceId, LevelList)
};
struct ForceTargetInfo {
    int TargetAward = 0, PerfectCount = 0;  // the highest target whose award was taken; what counts towards them
    FIELDS(ForceTargetInfo, TargetAward, PerfectCount)
};
struct ForceInfo {
    int LevelId = 0;  // the last one passed; 0: none yet
    std::vector<ForceChapter> ForceList;
    ForceTargetInfo ForceTarget;
    FIELDS(ForceInfo, LevelId, ForceList, ForceTarget)
};

SECTION(::ForceInfo, ForceInfo)
