// The campaign: how far the player has come
#pragma once
#include "protocol/section.h"

inline constexpr int AllStars = 3;  // per level

struct ForceLevelStar {
    int LevelId = 0, Star = 0;  // 0 to 3
    FIELDS(ForceLevelStar, LevelId, Star)
};
struct ForceChapter {
    int ForceId = 0;
    std::vector<ForceLevelStar> LevelList;  // levels fought so far
    FIELDS(ForceChapter, ForceId, LevelList)
    int stars() const {
        int sum = 0;
        for (auto& level : LevelList) sum += level.Star;
        return sum;
    }
};
struct ForceTargetInfo {
    int TargetAward = 0, PerfectCount = 0;  // highest target claimed; perfect chapters, which count towards the targets
    FIELDS(ForceTargetInfo, TargetAward, PerfectCount)
};
struct ForceInfo {
    int LevelId = 0;  // the last one passed; 0: none yet
    std::vector<ForceChapter> ForceList;
    ForceTargetInfo ForceTarget;
    FIELDS(ForceInfo, LevelId, ForceList, ForceTarget)
    int starsOf(int levelId) const {
        for (auto& chapter : ForceList)
            for (auto& level : chapter.LevelList)
                if (level.LevelId == levelId) return level.Star;
        return 0;
    }
};

SECTION(::ForceInfo, ForceInfo)
