// What a battle reads besides heroes, skills and buffs.
#pragma once
#include "game/common/tables/table.h"

// How long an animation counts as lasting in a battle, whatever its art says.
struct AnimationLengthRow {
    int avatarId = 0;  // 0: of all that have no row of their own
    std::string sequenceName;
    double seconds = 0;
    FIELDS(AnimationLengthRow, avatarId, sequenceName, seconds)
};
TABLE(AnimationLengthRow, animationLengths, "config/hero/tz_heroAnimationCsv", {.keys = 0})
double getAnimationLength(int avatarId, std::string_view sequenceName);

// The two teams of the test battle.
struct CombatTestData {
    int level = 1;
    std::vector<int> LeftHeroList, RightHeroList;  // templates by slots; 0: nobody
    FIELDS(CombatTestData, level, LeftHeroList, RightHeroList)
};
SETTINGS(CombatTestData, tzCombatTest_Data, "config/tz_combatTestJson")
