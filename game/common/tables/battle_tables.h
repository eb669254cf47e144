// Battle data other than heroes, skills and buffs.
#pragma once
#include "game/common/tables/table.h"

// The duration of an animation in a battle, whatever its artwork says.
struct AnimationLengthRow {
    int avatarId = 0;  // 0: all avatars without a row of their own
    std::string sequenceName;
    double seconds = 0;
    FIELDS(AnimationLengthRow, avatarId, sequenceName, seconds)
};
TABLE(AnimationLengthRow, animationLengths, "config/hero/tz_heroAnimationCsv", {.keys = 0})
double getAnimationLength(int avatarId, std::string_view sequenceName);

// The two teams of the test battle.
struct CombatTestData {
    int level = 1;
    std::vector<int> LeftHeroList, RightHeroList;  // templates by slot; 0: empty
    FIELDS(CombatTestData, level, LeftHeroList, RightHeroList)
};
SETTINGS(CombatTestData, tzCombatTest_Data, "config/tz_combatTestJson")
